#include "cards/property/card_property.h"

#include "boot/static_value.h"
#include "cards/card_pool.h"
#include "cards/property/card_tab.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/game/popup.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/privileges.h"
#include "playerdata/role_property_tools.h"
#include "playerdata/user_data_unit.h"
#include "team/team_pool.h"
#include "team/team_red_points.h"
#include "ui/getway/get_way_page.h"
#include "ui/navigation.h"
#include "ui/texts.h"
#include "ui/tips/add_pro_trip_page.h"
#include "ui/ui_tool.h"

namespace {

using BoxType = CardBox::BoxType;

struct Tab {
  BoxType type;
  const char* button;
  const char* panel;
};
constexpr Tab kTabs[] = {
    {BoxType::Intro, "IntroduceBtn", "Introduce"},
    {BoxType::Inten, "UpBtn", "UpLv"},
    {BoxType::Refine, "MForwardBtn", "Quality"},
    {BoxType::Awaken, "AwakenBtn", "Awanken"},
    {BoxType::Sky, "SkyBtn", "Sky"},
    {BoxType::Artifact, "ArtifactBtn", "ArtifactRoot"},
    {BoxType::GetWay, "GetWayBtn", "GetWay"},
    {BoxType::Fate, "FateBtn", "Fate"},
};

// Texts of the translation table.
constexpr int kNobodyLeft = 103, kSkyTitle = 104, kSkyHint = 105, kLeave = 106;
constexpr int kFirstCamp = 111;  // of camp 0, and the others after it

constexpr int kStarsFrom = 50;  // level of a hero

int playerLevel() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level);
}

std::string fightTypeSprite(int fightType) {
  constexpr const char* kTypes[] = {"", "PhyAtt", "MagAtt", "Sup", "Tank"};
  const bool isKnown = fightType > 0 && fightType < std::ssize(kTypes);
  return std::string("Icon_Fight") + (isKnown ? kTypes[fightType] : "");
}

}  // namespace

void CardProperty::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money});
  for (const Tab& tab : kTabs)
    f_RegClickEvent(tab.button, this, &CardProperty::UI_ChageTab, tab.type);
  f_RegClickEvent("ExitBtn", this, &CardProperty::UI_Exit);
  f_RegClickEvent("Chage", this, &CardProperty::UI_Chage);
  f_RegClickEvent("Arrow_Lift", this, &CardProperty::UI_Arrow, -1);
  f_RegClickEvent("Arrow_Rigt", this, &CardProperty::UI_Arrow, 1);
}

void CardProperty::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto box = data.object<CardBox>();
  if (!box || !box->m_Card) return MessageBox::ASSERT("CardProperty 必须传入 CardBox");
  stopTabs();
  card_ = box->m_Card;
  openType_ = box->m_oType;
  showHero();
  showTab(isOffered(box->m_bType) ? box->m_bType : BoxType::Intro);
}

void CardProperty::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  stopTabs();
  ccUIManage::f_Close(AddProTripPageParam::kPage);
  staticValue().m_Param<GetWayToBattleParam>() = {};
}

void CardProperty::UI_HOLD(const Arg& data) {
  UIFramwork::UI_HOLD(data);
  stopTabs();
}

void CardProperty::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  if (!card_) return;
  UpdateCard();  // the player may have got what was missing
  tabOf(tab_).UpdateGUI();
}

// --- The hero ---

void CardProperty::showHero() {
  const CardDT& row = *card_->m_CardDT();
  UITool::f_CreateRole(f_GetObject("Image_Card"), *card_);
  f_GetObject<Label>("Card_Camp")
      ->text(CommonTools::f_GetTransLanguage(kFirstCamp + row.iCardCamp));
  f_GetObject<Sprite>("CardFight_Type")->sprite(fightTypeSprite(row.iCardFightType));
  const bool isInLineUp = openType_ == OpenType::battleArray;
  f_GetObject("Arrow_Lift")->active(isInLineUp);
  f_GetObject("Arrow_Rigt")->active(isInLineUp);
  for (const Tab& tab : kTabs) f_GetObject(tab.button)->active(isOffered(tab.type));
  f_GetObject<Layout>("Btn_Grid")->layOut();
  UpdateCard();
}

void CardProperty::UpdateCard() {
  property_ = RolePropertyTools::f_Disp(*card_, {}, 0, {}, pools().m_TeamPool->f_GetCards());
  f_GetObject<Label>("Card_Name")->text(UITool::f_GetCardName(*card_));
  f_GetObject<Label>("Ce_Label")
      ->text(std::to_string(RolePropertyTools::f_GetBattlePower(property_)));
  UITool::f_UpdateStarNum(f_GetObject("AwakenStar"), card_->m_iLvAwaken / 10);
  CheckRedPoint();
}

void CardProperty::CheckRedPoint() {
  const CardRedPoint can = isBook() ? CardRedPoint{} : f_CheckTeamCardRedPoint(*card_);
  UITool::f_UpdateReddot(f_GetObject("UpBtn"), can.canLvUp);
  UITool::f_UpdateReddot(f_GetObject("MForwardBtn"), can.canEvolve);
}

void CardProperty::f_ShowHero(bool isShown) {
  f_GetObject("Image_Card")->active(isShown);
  f_GetObject("Card_Explain")->active(isShown);
}

void CardProperty::f_PlayEffect(std::string_view name, float life) {
  UITool::f_CreateEffect(f_GetObject("Particle"), name, {.life = life});
}

// --- The tabs ---

bool CardProperty::isOffered(BoxType tab) const {
  switch (tab) {
    case BoxType::Intro:
      return true;
    case BoxType::GetWay:
      return openType_ == OpenType::handbook || openType_ == OpenType::SelectAward;
    case BoxType::Fate:
      return isOffered(BoxType::GetWay) && card_->m_CardDT()->iImportant > 2;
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

CardTab& CardProperty::tabOf(BoxType tab) const {
  const Tab& row = *std::ranges::find(kTabs, tab, &Tab::type);
  return *f_GetObject<CardTab>(row.panel);
}

bool CardProperty::isBusy() const {
  return std::ranges::any_of(kTabs, [this](const Tab& tab) { return tabOf(tab.type).f_IsBusy(); });
}

void CardProperty::stopTabs() {
  for (const Tab& tab : kTabs) tabOf(tab.type).f_Stop();
}

// Whether the player is there now.
bool CardProperty::UI_ChangeUI(BoxType tab, bool checkSky) {
  showTabButtons();  // the touched one has lit up already
  if (isBusy()) return false;
  if (checkSky && tab_ == BoxType::Sky && tab != BoxType::Sky && card_->uSkyDestinyExp != 0) {
    askToLeaveSky(tab);
    return false;
  }
  stopTabs();
  showTab(tab);
  return true;
}

// What has been gained towards the next level is worth another try.
void CardProperty::askToLeaveSky(BoxType tab) {
  const auto text = [](int id) { return CommonTools::f_GetTransLanguage(id); };
  ccUIManage::f_Open(
      TopPopupMenuParams{text(kSkyTitle), text(kSkyHint), text(kLeave), {this, [this, tab] {
                                                                           UI_ChangeUI(tab, false);
                                                                         }}});
}

void CardProperty::showTab(BoxType tab) {
  tab_ = tab;
  const bool isArtifact = tab == BoxType::Artifact;
  for (const Tab& one : kTabs) f_GetObject(one.panel)->active(one.type == tab);
  f_ShowHero(!isArtifact);
  f_GetObject("AwakenStar")->active(!isArtifact && card_->m_iLv >= kStarsFrom);
  f_GetObject("Chage")->active(!isArtifact && openType_ == OpenType::battleArray &&
                               !card_->isLeader());
  showTabButtons();
  tabOf(tab).UpdateGUI();
}

void CardProperty::showTabButtons() {
  const Tab& shown = *std::ranges::find(kTabs, tab_, &Tab::type);
  f_GetObject<Toggle>(shown.button)->on(true);
}

// --- Other heroes, and the way back ---

void CardProperty::UI_Arrow(Node&, const Arg& step) {
  if (!UI_ChangeUI(BoxType::Intro)) return;
  const TeamPool::Cards& cards = pools().m_TeamPool->f_GetCards();
  if (cards.empty()) return;
  const auto shown = std::ranges::find(cards, card_) - cards.begin();
  const auto count = std::ssize(cards);
  card_ = cards[static_cast<std::size_t>((shown + step.toInt() + count) % count)];
  showHero();
  showTab(BoxType::Intro);
}

// The one who is seen gives way, also when he came by an arrow.
void CardProperty::UI_Chage() {
  if (isBusy()) return;
  TeamPool& team = *pools().m_TeamPool;
  if (!pools().m_CardPool->f_CheckHasCardLeft()) return UITool::Ui_Trip(kNobodyLeft);
  if (const auto place = team.f_GetTeamPoolDTForCard(card_->iId()))
    team.CurrentSelectCardPos = place->m_eFormationPos();
  f_GoBack();
  UITool::f_OpenPage("SelectCardPage");
}

void CardProperty::UI_Exit() {
  if (isBusy()) return;
  const bool isAboveWindow = openType_ == OpenType::handbook || openType_ == OpenType::SelectAward;
  f_GoBack();
  if (isAboveWindow) ccUIHoldPool::GetInstance().f_UnHold();
}
