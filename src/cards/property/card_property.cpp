/*
 * Runs the page of one hero and the tabs on it. UI_OPEN takes the hero and the open type from a
 * CardBox; both of them decide which tabs are offered, and the type also decides on the arrows and
 * the way out. UpdateCard works out the attributes, power, stars and red points again, and tabs
 * call it after a success. An arrow or a change of tab first asks whether progress in destiny may
 * be left behind. A new hero comes in one order: stop the tabs, swap card_, show him, begin a tab.
 */
#include "cards/property/card_property.h"

#include "cards/card_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/role_property_tools.h"
#include "playerdata/user_data_unit.h"
#include "tables/cards/awaken_card.h"
#include "team/lineup/card_offers.h"
#include "team/team_pool.h"
#include "team/team_red_points.h"
#include "ui/navigation.h"
#include "ui/popups/params.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kNobodyLeft = 103, kSkyTitle = 104, kSkyHint = 105, kLeave = 106;

constexpr int kStarsFrom = 50;  // level of a hero

int playerLevel() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level);
}

RoleProperty attributesOf(CardPoolDT& hero) {
  return RolePropertyTools::f_Disp(hero, {}, 0, {}, pools().m_TeamPool->f_GetCards());
}

std::string fightTypeSprite(int fightType) {
  constexpr const char* kTypes[] = {"", "PhyAtt", "MagAtt", "Sup", "Tank"};
  // Both ends are tested before the array is read: 5 or -1 would lie outside it. They give the
  // bare Icon_Fight, as 0 does.
  const bool isKnown = fightType > 0 && fightType < std::ssize(kTypes);
  return std::string("Icon_Fight") + (isKnown ? kTypes[fightType] : "");
}

}  // namespace

std::vector<PropertyGain> f_GetGrowth(const RoleProperty& before, const RoleProperty& now) {
  using Role = EM_RoleProperty;
  // Health has a getter of its own and is turned into an int after the subtraction; the others are
  // read by id. A loss comes out as a negative number.
  std::vector<PropertyGain> growth = {
      {Role::Hp, ccMath::f_ToInt(now.f_GetHp() - before.f_GetHp())}};
  for (const int id : {Role::Atk, Role::Def, Role::MDef})
    growth.push_back({id, now.f_GetProperty(id) - before.f_GetProperty(id)});
  return growth;
}

void CardProperty::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money});
  // The order is binding: tab numbers are cast to BoxType and back, so a tab in the wrong place
  // would follow the rules of another one.
  f_AddTabs({{"IntroduceBtn", "Introduce"},  // by BoxType
             {"UpBtn", "UpLv"},
             {"MForwardBtn", "Quality"},
             {"AwakenBtn", "Awanken"},
             {"SkyBtn", "Sky"},
             {"GetWayBtn", "GetWay"},
             {"FateBtn", "Fate"},
             {"ArtifactBtn", "ArtifactRoot"}});
  f_RegClickEvent("ExitBtn", this, &CardProperty::UI_Exit);
  f_RegClickEvent("Chage", this, &CardProperty::UI_Chage);
  f_RegClickEvent("Arrow_Lift", this, &CardProperty::UI_Arrow, -1);
  f_RegClickEvent("Arrow_Rigt", this, &CardProperty::UI_Arrow, 1);
}

void CardProperty::UI_OPEN(const Arg& data) {
  DetailPage::UI_OPEN(data);
  const auto box = data.object<CardBox>();
  if (!box || !box->m_Card) return MessageBox::ASSERT("CardProperty 必须传入 CardBox");
  // The tabs are stopped while card_ is still the former hero, so that whatever they do on
  // stopping concerns him and not the new one.
  f_StopTabs();
  card_ = box->m_Card;
  openType_ = box->m_oType;
  showHero();
  f_Begin(static_cast<int>(box->m_bType));
}

void CardProperty::UpdateGUI() {
  // UpdateCard and the tabs need a hero, so nothing is drawn before one is set.
  if (!card_) return;
  UpdateCard();
  DetailPage::UpdateGUI();
}

ResourceCommonDT CardProperty::f_Thing() const {
  return {EM_ResourceType::Card, card_->m_iTempleteId(), 1};
}

// --- The hero ---

void CardProperty::showHero() {
  const CardDT& row = *card_->m_CardDT();
  UITool::f_CreateRole(f_GetObject("Image_Card"), *card_);
  f_SetText("Card_Camp", UITool::f_GetCardCamp(row.iCardCamp));
  f_GetObject<Sprite>("CardFight_Type")->sprite(fightTypeSprite(row.iCardFightType));
  const bool isInLineUp = openType_ == OpenType::battleArray;
  f_GetObject("Arrow_Lift")->active(isInLineUp);
  f_GetObject("Arrow_Rigt")->active(isInLineUp);
  UpdateCard();
}

void CardProperty::UpdateCard() {
  property_ = attributesOf(*card_);
  f_SetText("Card_Name", UITool::f_GetCardName(*card_));
  f_SetText("Ce_Label", std::to_string(RolePropertyTools::f_GetBattlePower(property_)));
  UITool::f_UpdateStarNum(f_GetObject("AwakenStar"),
                          card_->m_iLvAwaken / AwakenCardDT::kLevelsOfAStar);
  showStars();
  CheckRedPoint();
}

RoleProperty CardProperty::f_ProIf(const std::function<void(CardPoolDT& hero)>& change) const {
  // The change is made to a copy, so the hero's own fields and property_ stay as they are.
  CardPoolDT other = *card_;
  change(other);
  return attributesOf(other);
}

void CardProperty::CheckRedPoint() {
  // For a book the default value is used instead of leaving the dots alone, so that none stay from
  // a hero shown before.
  const CardRedPoint can = isBook() ? CardRedPoint{} : f_CheckTeamCardRedPoint(*card_);
  UITool::f_UpdateReddot(f_GetObject("UpBtn"), can.canLvUp);
  UITool::f_UpdateReddot(f_GetObject("MForwardBtn"), can.canEvolve);
}

void CardProperty::f_ShowHero(bool isShown) {
  f_GetObject("Image_Card")->active(isShown);
  f_GetObject("Card_Explain")->active(isShown);
}

// --- The tabs ---

bool CardProperty::f_IsOffered(int tab) const {
  switch (static_cast<BoxType>(tab)) {
    case BoxType::Intro:
      return true;
    case BoxType::GetWay:
      return openType_ == OpenType::handbook || openType_ == OpenType::SelectAward;
    case BoxType::Fate:
      // Fate goes by the rule of GetWay and also needs an iImportant of 3 or more.
      return f_IsOffered(static_cast<int>(BoxType::GetWay)) && card_->m_CardDT()->iImportant > 2;
    case BoxType::Inten:
      return !isBook() && !card_->isLeader();
    case BoxType::Refine:
      return !isBook();
    case BoxType::Awaken:
      return !isBook() && f_GetIsOpensystem(EM_NeedLevel::CardAwaken);
    case BoxType::Sky:
      return !isBook() && f_GetIsOpensystem(EM_NeedLevel::CardSky);
    case BoxType::Artifact:
      return !isBook() && CardPool::f_GetArtifactLvMax(playerLevel()) > 0;
  }
  return false;
}

bool CardProperty::f_MayLeaveFor(int next) {
  // The same tab has to be tested first, because f_AskToLeave opens a window. If it does, this
  // returns false and the tab stays; the button for leaving then calls f_ChangeTab itself.
  return next == f_Tab() || !f_AskToLeave({this, [this, next] { f_ChangeTab(next, true); }});
}

// What has been gained towards the next level of destiny is worth another try. False when he may go
// without being asked.
bool CardProperty::f_AskToLeave(ccCallback go) {
  if (tab() != BoxType::Sky || card_->uSkyDestinyExp == 0) return false;
  const auto text = [](int id) { return CommonTools::f_GetTransLanguage(id); };
  ccUIManage::f_Open(PopupMenuParams{.mTitle = text(kSkyTitle),
                                     .mContent = text(kSkyHint),
                                     .mBtn1Label = text(kLeave),
                                     .mBtn1ClickHandle = std::move(go),
                                     .mBtn2Label = "取消"});
  return true;
}

void CardProperty::showStars() {
  // It depends on the tab and on the level, so both f_OnTab and UpdateCard call it: a hero who
  // rises from 49 to 50 gets his stars without a change of tab.
  f_GetObject("AwakenStar")->active(tab() != BoxType::Artifact && card_->m_iLv >= kStarsFrom);
}

void CardProperty::f_OnTab() {
  const bool isArtifact = tab() == BoxType::Artifact;
  f_ShowHero(!isArtifact);
  showStars();
  f_GetObject("Chage")->active(!isArtifact && openType_ == OpenType::battleArray &&
                               !card_->isLeader());
}

// --- Other heroes, and the way back ---

void CardProperty::UI_Arrow(Node&, const Arg& step) {
  // The step is read from the argument now, since go may run only after the question is answered.
  // It runs here if nothing was asked, and otherwise from the window, so never twice for one
  // click.
  const ccCallback go(this, [this, step = step.toInt()] { f_Step(step); });
  if (!f_IsBusy() && !f_AskToLeave(go)) go({});
}

void CardProperty::f_Step(int step) {
  const TeamPool::Cards& cards = pools().m_TeamPool->f_GetCards();
  if (cards.empty()) return;
  f_StopTabs();
  const auto shown = std::ranges::find(cards, card_) - cards.begin();
  const auto count = std::ssize(cards);
  // count is added so that the remainder cannot be negative: with 5 heroes, a step back from the
  // first is (0 - 1 + 5) % 5 = 4, the last one. A step on from the last is (4 + 1 + 5) % 5 = 0.
  card_ = cards[static_cast<std::size_t>((shown + step + count) % count)];
  f_Shows(std::make_shared<CardBox>(CardBox{card_, openType_}));
  showHero();
  // Intro is offered in every case. The tab that was open may not be, as Inten is not for the
  // leader.
  f_Begin(static_cast<int>(BoxType::Intro));
}

// The one who is seen gives way, also when he came by an arrow, and also to another of his kind.
void CardProperty::UI_Chage() {
  if (f_IsBusy()) return;
  TeamPool& team = *pools().m_TeamPool;
  const auto place = team.f_GetTeamPoolDTForCard(card_->iId());
  // A hero without a place in the team leaves the position that was selected before.
  const EM_FormationPos position = place ? place->m_eFormationPos() : team.CurrentSelectCardPos;
  if (f_GetCardOffers(position, team.CurrentSelectReinforcePos).empty())
    return UITool::Ui_Trip(kNobodyLeft);
  // The position is changed only once it is clear that there is someone to offer, so a refusal
  // leaves the selection as it was. It is set before SelectCardPage opens.
  team.CurrentSelectCardPos = position;
  f_GoBack();
  UITool::f_OpenPage("SelectCardPage");
}

void CardProperty::UI_Exit() {
  f_Leave(openType_ == OpenType::handbook || openType_ == OpenType::SelectAward);
}
