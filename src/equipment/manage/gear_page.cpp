/*
 * Runs what the pages of equipment and treasures have in common: the head, the tabs and the
 * buttons for changing what a hero wears. A derived page calls f_Open with its settings, which
 * draws the head and begins a tab. Stepping stops the tabs, lets the derived page take another
 * thing, and begins the same tab again. Stepping, changing and taking off are refused while the
 * page is busy.
 */
#include "equipment/manage/gear_page.h"

#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"
#include "team/lineup/gear_places.h"
#include "team/team_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kNoOtherTreasure = 1726, kNoOtherEquip = 1727, kTakenOff = 1728, kStaysOn = 1729;
constexpr int kWornBy = 1732;

}  // namespace

void GearPage::f_CustomAwake() {
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money});
  f_RegClickEvent("Btn_Back", this, &GearPage::UI_Exit);
  f_RegClickEvent("Btn_Left", this, &GearPage::UI_Step, -1);
  f_RegClickEvent("Btn_Right", this, &GearPage::UI_Step, 1);
  f_RegClickEvent("Btn_Chage", this, &GearPage::UI_Chage);
  f_RegClickEvent("Btn_Down", this, &GearPage::UI_Down);
}

void GearPage::f_Open(Way way, int tab) {
  way_ = std::move(way);
  // UI_Step and UI_Down use the wearer without a check, so hiding their buttons is what keeps them
  // from running without one.
  for (const char* button : {"Btn_Left", "Btn_Right", "Btn_Chage", "Btn_Down"})
    f_GetObject(button)->active(way_.wearer != nullptr);
  // Calls the derived version, so way_ and the thing to show must be set by now.
  UpdateHead();
  f_Begin(tab);
}

void GearPage::UpdateGUI() {
  UpdateHead();
  DetailPage::UpdateGUI();
}

void GearPage::UpdateHead() {
  const ResourceCommonDT thing = f_Thing();
  const Gear gear = f_Gear();
  UITool::f_SetItem(f_GetObject("Icon"), thing, UITool::EM_CommonItemShowType::Icon);
  UITool::f_SetEquipEffect(f_GetObject("Icon"), thing.mImportant());
  f_SetText("EquipName", UITool::f_GetImporentForName(thing.mImportant(), thing.mName()));
  f_SetText("Colour", UITool::f_GetEquipColur(thing.mImportant()));
  // An empty answer means that nobody wears it, and the line is blanked.
  const std::string wearer = UITool::f_GetHowEquip(gear.id);
  f_SetText("PutOn", wearer.empty() ? "" : CommonTools::f_GetTransLanguage(kWornBy, wearer));
  UITool::f_UpdateReddot(f_GetObject("Btn_Intensify"), gear.can.canLvUp);
  UITool::f_UpdateReddot(f_GetObject("Btn_Chage"), gear.can.canEquip);
}

// --- What the hero wears ---

// To the next place that is not empty, round in a circle.
void GearPage::UI_Step(Node&, const Arg& step) {
  if (f_IsBusy()) return;
  const EM_EquipPart shown = f_Gear().part;
  // The places of each kind are taken to be consecutive numbers from the first one on, 2 for
  // treasures and 4 for equipment.
  const int first = isTreasure(shown) ? eEquipPare_MagicLeft : eEquipPart_Weapon;
  const int places = isTreasure(shown) ? 2 : 4;
  // The tabs finish with the thing shown now, before f_Take replaces it.
  f_StopTabs();
  for (int i = 1; i < places; ++i) {
    // Adding places keeps the sum from going negative, where % would give a negative rest. From
    // place 0 with step -1 of 4 it visits 3, 2 and 1. The place shown is left out, so if the
    // others are empty the same thing stays.
    const int place = (shown - first + i * (places + step.toInt())) % places;
    if (f_Take(*way_.wearer, static_cast<EM_EquipPart>(first + place))) break;
  }
  UpdateHead();
  f_Begin(f_Tab());
}

void GearPage::UI_Chage() {
  if (f_IsBusy()) return;
  const EM_EquipPart part = f_Gear().part;
  if (!f_CheckHasEquipLeft(part))
    return UITool::Ui_Trip(isTreasure(part) ? kNoOtherTreasure : kNoOtherEquip);
  // The place is noted in the pool before this page goes, for the choice that is opened next.
  pools().m_TeamPool->CurrentSelectEquipPart = part;
  f_GoBack();
  UITool::f_OpenPage("SelectEquipPage");
}

void GearPage::UI_Down() {
  if (f_IsBusy()) return;
  // The place is empty now, so there is nothing left to show here. After a refusal the page stays
  // open.
  const auto done = [this] {
    UITool::Ui_Trip(kTakenOff);
    f_GoBack();
  };
  const auto refused = [](const Arg& code) {
    UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kStaysOn) + UITool::f_GetError(code.toInt()));
  };
  // The 0 stands where the id of a new thing would, so the place is left empty.
  pools().m_TeamPool->f_ChangeTeamEquip(way_.wearer->m_eFormationPos(), 0, f_Gear().part,
                                        f_Wait({this, done}, {this, refused}));
}
