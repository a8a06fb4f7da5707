/*
 * Shows the line-up with the chosen hero's model, values, skills, fates and gear, and leads from
 * taps to other pages. The chosen place is kept in the team pool as CurrentSelectCardPos, not in
 * the page: f_Choose and the opening and closing of the page set it, entry() and card() look it
 * up, and UpdateGUI draws from it. Whoever changes the place therefore has to set it first and
 * redraw afterwards. f_CustomAwake ties the buttons, panels and messages to these methods.
 */
#include "team/lineup/line_up_page.h"

#include "cards/card_box.h"
#include "cards/card_texts.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "equipment/gear_boxes.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/role_property_tools.h"
#include "playerdata/user_data_unit.h"
#include "services/static_value.h"
#include "tables/battle/magic.h"
#include "team/lineup/one_inten.h"
#include "team/lineup/team_heads.h"
#include "team/reinforce/reinforce_view.h"
#include "team/team_red_points.h"
#include "ui/getway/get_way_page.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kReinforceOpensAt = 62, kTreasureOpensAt = 65, kNoGreenPiece = 67, kNoMaster = 68;
constexpr int kCanBePlaced = 76, kCanBeRaised = 77, kByBreakthrough = 78, kByLevel = 79;
constexpr int kNotThere = 1931, kNobodyLeft = 81, kOpensPlaceAt = 1;

TeamPool& team() {
  return *pools().m_TeamPool;
}

bool isOpenPlace(EM_FormationPos position) {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level) >= f_GetTeamPosOpenLevel(position);
}

}  // namespace

// --- The page ---

void LineUpPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BtnReturn", this, &LineUpPage::f_GoBack);
  // The index of a head is passed on as its EM_FormationPos, and showHeads casts it in the same
  // way, so the order of kTeamHeads has to follow that enum.
  for (int position = 0; position < std::ssize(kTeamHeads); ++position)
    f_RegClickEvent(kTeamHeads[position], this, &LineUpPage::OnCardClick, position);
  for (const GearPlace& place : kGearPlaces)
    f_RegClickEvent(place.button, this, &LineUpPage::OnEquipClick, place.part);
  f_RegClickEvent("ModelHero", this, &LineUpPage::OnModelHeroClick);
  f_GetObject<OneInten>("OneInten")->f_Init(*this);
  f_GetObject<ReinforceView>("Reinforce")->f_Init(*this);
  f_RegClickEvent("BtnStrengthQuick", this, [this] {
    // Without a hero at the chosen place the tap does nothing; with one, the panel gets the place
    // and gathers his pieces itself.
    if (card()) f_GetObject<OneInten>("OneInten")->f_Start(team().CurrentSelectCardPos);
  });
  f_RegClickEvent("BtnStrengthMaster", this, &LineUpPage::OnStrenthMaster);
  f_RegClickEvent("BtnClothArray", this, [] { UITool::f_OpenPage("ClothArrayPage"); });
  f_RegClickEvent("BtnCardPropertyDetail", this, [this] {
    ccUIManage::f_Open("CardPropertyDetailPage",
                       std::make_shared<RoleProperty>(team().f_GetCardAllProperty(*card())));
  });
  f_RegClickEvent("BtnFateDetail", this,
                  [] { ccUIManage::f_Open("FateIntroDetailPage", team().CurrentSelectCardPos); });
  // The messages can arrive while the page is closed. Nothing is drawn then, since UI_OPEN redraws
  // anyway.
  const auto redraw = [this] {
    if (f_IsOpen()) UpdateGUI();
  };
  for (const char* change :
       {UIMessageDef::UI_UPDATE_MODELINFOR, UIMessageDef::UI_ClothArrayChanged})
    uiEvents().f_AddListener(change, {this, redraw});
}

void LineUpPage::UI_OPEN(const Arg& position) {
  UIFramwork::UI_OPEN(position);
  // Without a place in the argument the one in the team pool is kept. Anything outside Main to
  // Assist5 falls back to the main hero for the first drawing.
  const auto wanted = position.toEnum(team().CurrentSelectCardPos);
  const bool isHero = wanted >= eFormationPos_Main && wanted <= eFormationPos_Assist5;
  team().CurrentSelectCardPos = isHero ? wanted : eFormationPos_Main;
  UpdateGUI();
  // These two go through f_Choose, which may refuse them with a notice. The page has been drawn
  // for the main hero by then, so a refusal leaves a complete page behind.
  if (wanted == eFormationPos_Pet || wanted == eFormationPos_Reinforce) f_Choose(wanted);
}

void LineUpPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  f_GetObject<OneInten>("OneInten")->f_Close();
  // UI_OPEN takes its default from here, so the main hero becomes that default again.
  team().CurrentSelectCardPos = eFormationPos_Main;
  ccUIManage::f_Close("FateTrip");
}

// An entry without a card gives null as well, so callers that got an entry may use its hero
// without another test.
std::shared_ptr<TeamPoolDT> LineUpPage::entry() const {
  const auto entry = team().f_GetForId(team().CurrentSelectCardPos);
  return entry && entry->m_CardPoolDT ? entry : nullptr;
}

CardPool::Ref LineUpPage::card() const {
  return team().f_GetFormationPosCardPoolDT(team().CurrentSelectCardPos);
}

// --- What it shows ---

void LineUpPage::UpdateGUI() {
  // The heads come before the branch because they stay in view for the reinforcements too, where
  // the mark of the chosen head and the red dots must be up to date.
  showHeads();
  const bool isReinforcement = team().CurrentSelectCardPos == eFormationPos_Reinforce;
  const Handle<ReinforceView> reinforcements = f_GetObject<ReinforceView>("Reinforce");
  f_GetObject("HeroView")->active(!isReinforcement);
  // Leaves early: HeroView is hidden by now, and its parts are drawn again when a hero's place is
  // chosen.
  if (isReinforcement) return reinforcements->f_Open();
  reinforcements->f_Close();
  const CardPool::Ref hero = card();
  showGear();
  f_GetObject("HeroInfo")->active(hero != nullptr);
  f_GetObject("HeroPlates")->active(hero != nullptr);
  f_GetObject("NoHeroInfo")->active(!hero);
  f_GetObject("IconNoCard")->active(!hero);
  const std::string text = hint(hero);
  f_GetObject("CardRedPointHint")->active(!text.empty());
  setText(f_GetObject("CardRedPointHint"), "Label", text);
  // At an empty place the model of the hero shown before has to be taken away, as nothing else
  // here replaces it.
  hero ? showHero(hero) : UITool::f_DestroyRole(f_GetObject("ModelPoint"));
}

void LineUpPage::showHeads() const {
  for (int i = 0; i < std::ssize(kTeamHeads); ++i) {
    const auto position = static_cast<EM_FormationPos>(i);
    const Handle<Node> head = f_GetObject(kTeamHeads[i]);
    head->child("SelectEffect")->active(position == team().CurrentSelectCardPos);
    // The heads behind Assist5 stand for no single hero, so they get just the selection mark and
    // the red dot.
    if (position <= eFormationPos_Assist5)
      f_ShowHead(head, team().f_GetFormationPosCardPoolDT(position).get(),
                 f_GetTeamPosOpenLevel(position));
    UITool::f_UpdateReddot(head, f_CheckTeamRedPoint(position));
  }
}

// What could be done with the hero, or with the place where nobody stands.
std::string LineUpPage::hint(const CardPool::Ref& card) const {
  if (!card) {
    // An empty place gives a hint when the player's level has opened it and a card is left to put
    // there. In the other cases the text is empty, which makes UpdateGUI hide the hint.
    const bool canBePlaced =
        isOpenPlace(team().CurrentSelectCardPos) && pools().m_CardPool->f_CheckHasCardLeft();
    return canBePlaced ? CommonTools::f_GetTransLanguage(kCanBePlaced) : "";
  }
  const CardRedPoint can = f_CheckTeamCardRedPoint(*card);
  if (!can) return "";
  // When both are possible, the level is named and not the breakthrough.
  const std::string how = CommonTools::f_GetTransLanguage(can.canLvUp ? kByLevel : kByBreakthrough);
  return CommonTools::f_GetTransLanguage(kCanBeRaised, how, how);
}

void LineUpPage::showHero(const CardPool::Ref& card) {
  UITool::f_CreateRole(f_GetObject("ModelPoint"), *card);
  f_SetText("LabelCardName", UITool::f_GetCardName(*card));
  f_SetText("LabelCardLevel", std::to_string(card->m_iLv));
  f_SetText("LabelCardQualification", std::to_string(card->m_CardDT()->iImportant));
  showAttributes(*card);
  showSkills(*card);
  showFates(*card);
}

void LineUpPage::showAttributes(CardPoolDT& card) {
  const auto write = [this](const char* label, int64_t value) {
    f_SetText(label, std::to_string(value));
  };
  RoleProperty property = team().f_GetCardAllProperty(card);
  // The battle power has to be read before f_UpdateAddProperty works on the property, and the four
  // values below after it. Changing this order would change the numbers shown.
  write("LabelFightValue", RolePropertyTools::f_GetBattlePower(property));
  RolePropertyTools::f_UpdateAddProperty(property);
  write("LabelHPValue", property.f_GetHp());
  write("LabelAttackValue", property.f_GetProperty(EM_RoleProperty::Atk));
  write("LabelDefenseValue", property.f_GetProperty(EM_RoleProperty::Def));
  write("LabelMagDefenseValue", property.f_GetProperty(EM_RoleProperty::MDef));
}

void LineUpPage::showSkills(const CardPoolDT& card) {
  const auto show = [this](Node& item, const MagicDT* const& skill) {
    item.child("Class")->get<Sprite>()->sprite(CardTexts::f_GetSkillSprite(*skill));
    setText(item, "Name", std::string(skill->szName));
    // The handler keeps its own copy of the pointer, because the parameter is a reference that
    // need not last until the tap.
    f_RegClickEvent(Handle<Node>(&item), this, [skill = skill] {
      ccUIManage::f_Open("SkillIntroDetailPage", CardTexts::f_GetSkill(*skill));
    });
  };
  GridUtil::f_SetGridView(f_GetObject("SkillIconRoot"), f_GetObject("SkillItem"),
                          CardTexts::f_GetSkills(*card.m_CardDT()), {this, show});
}

void LineUpPage::showFates(const CardPoolDT& card) const {
  GridUtil::f_SetGridView(f_GetObject("Fates"), f_GetObject("FateLabel"), card.m_aFateList,
                          {[](Node& label, const CardFate& fate) {
                            label.get<Label>()->text(CardTexts::f_GetFateName(fate));
                          }});
}

void LineUpPage::showGear() const {
  // With null, f_ShowGear draws the cells as empty, and the test in front of
  // f_CheckTeamGearRedPoint keeps the null from being dereferenced and turns the dot off.
  const auto worn = entry();
  for (const GearPlace& place : kGearPlaces) {
    const Handle<Node> cell = f_GetObject(place.button);
    f_ShowGear(cell, place, worn.get());
    UITool::f_UpdateReddot(cell, worn && f_CheckTeamGearRedPoint(*worn, place.part));
  }
}

// --- Heroes ---

void LineUpPage::f_Choose(EM_FormationPos position) {
  // Leaves before the choice is stored, so the place chosen until now stays. The same holds for
  // places that are still closed.
  if (position == eFormationPos_Pet) return UITool::Ui_Trip(kNotThere);
  if (!isOpenPlace(position)) {
    // A tap on the closed place of the reinforcements is answered with the level that opens it.
    // The closed place of a hero is passed over in silence.
    if (position == eFormationPos_Reinforce)
      UITool::Ui_Trip(kReinforceOpensAt, f_GetTeamPosOpenLevel(position));
    return;
  }
  team().CurrentSelectCardPos = position;
  UpdateGUI();
}

void LineUpPage::OnModelHeroClick() {
  // The tests go from the strongest reason to the weakest: a hero who stands there is opened, then
  // a closed place names its level, then an empty bag is reported. What remains is an open place
  // and a card to fill it, so the choice of cards can open.
  const EM_FormationPos position = team().CurrentSelectCardPos;
  if (const CardPool::Ref hero = card()) {
    UITool::f_GotoPage(*this, CardBox{hero, CardBox::OpenType::battleArray});
  } else if (!isOpenPlace(position)) {
    UITool::Ui_Trip(kOpensPlaceAt, f_GetTeamPosOpenLevel(position));
  } else if (!pools().m_CardPool->f_CheckHasCardLeft()) {
    UITool::Ui_Trip(kNobodyLeft);
  } else {
    UITool::f_OpenPage("SelectCardPage");
  }
}

// --- What he wears ---

void LineUpPage::OnEquipClick(Node&, const Arg& place) {
  const auto worn = entry();
  // Gear belongs to a hero, so at an empty place the tap has no effect.
  if (!worn) return;
  const auto part = place.toEnum<EM_EquipPart>();
  // Has to be stored before a page is opened below, since SelectEquipPage gets no argument that
  // would tell it the part.
  team().CurrentSelectEquipPart = part;
  // A worn piece is opened before the level is looked at, so the level for treasures matters for
  // empty places alone. After that a free piece in the bag leads to the choice; without one, the
  // player is sent to where he can get it.
  if (f_GotoGear(worn, part)) return;
  if (isTreasure(part) && !f_GetIsOpensystem(EM_NeedLevel::GrabTreasureLevel))
    UITool::Ui_Trip(kTreasureOpensAt, f_GetSysOpenLevel(EM_NeedLevel::GrabTreasureLevel));
  else if (f_CheckHasEquipLeft(part))
    UITool::f_OpenPage("SelectEquipPage");
  else if (isTreasure(part))
    UITool::f_GotoPage(*this, "GrabTreasurePage");
  else
    findEquip(part);
}

// False when he wears nothing there.
bool LineUpPage::f_GotoGear(const std::shared_ptr<TeamPoolDT>& worn, EM_EquipPart part) {
  // Treasures and equipment have different boxes, so each branch looks up its own kind. The result
  // tells OnEquipClick whether a page was opened or it has to go on.
  if (isTreasure(part)) {
    const auto& treasure = worn->f_GetTreasurePoolDT(part);
    if (treasure)
      UITool::f_GotoPage(*this, TreasureBox{.tTreasurePoolDT = treasure, .m_TeamPoolDT = worn});
    return treasure != nullptr;
  }
  const auto& piece = worn->f_GetEquipPoolDT(part);
  if (piece)
    UITool::f_GotoPage(
        *this,
        EquipBox{.tEquipPoolDT = piece, .oType = EquipBox::OpenType::Battle, .m_TeamPool = worn});
  return piece != nullptr;
}

// Masters count for who has all of their places filled.
void LineUpPage::OnStrenthMaster() {
  const auto worn = entry();
  if (!worn) return;
  const auto isThere = [](const auto& piece) { return piece != nullptr; };
  // One full set is enough: all equipment without a treasure passes, and so do all treasures
  // without equipment. A single gap in both sets gives the notice.
  const bool hasMaster = std::ranges::all_of(worn->m_aEquipPoolDT, isThere) ||
                         std::ranges::all_of(worn->m_aTreamPoolDT, isThere);
  if (hasMaster)
    UITool::f_OpenPage("StrengthenMasterPage");
  else
    UITool::Ui_Trip(kNoMaster);
}

// Where the player gets the first piece that is worth something.
void LineUpPage::findEquip(EM_EquipPart part) {
  constexpr int kGreen = 2;
  for (const EquipDT* row : tables().m_EquipSC.f_GetAll()) {
    // Takes the first row in the order of the table that fits the part and has colour 2; better
    // pieces are not looked for.
    if (row->iSite != part || row->iColour != kGreen) continue;
    // Set before the ways are shown, so that the line-up page and the wanted piece are already on
    // record when the player follows one of them.
    staticValue().m_Param<GetWayToBattleParam>() = {EM_GetWayToBattle::LineUpPage,
                                                    EM_ResourceType::Equip, row->iId};
    return UITool::f_ShowWays(*this, EM_ResourceType::Equip, row->iId);
  }
  // Reached when the table has no row of that colour for the part.
  UITool::Ui_Trip(kNoGreenPiece);
}
