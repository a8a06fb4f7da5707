/*
 * Switches between the three panels of the hall and keeps the visible one up to date. Awake
 * initialises the panels and registers their buttons and the update events; opening the page
 * selects the first panel. A panel draws itself when it opens, and UpdateGUI passes later changes
 * on to it.
 */
#include "legion/hall/legion_hall_page.h"

#include "framework/game/events.h"
#include "legion/legion_infor.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "ui/red_dots.h"

namespace {

// Each has its button, "Info" has "InfoBtn".
constexpr const char* kPanels[] = {"Info", "Member", "Dynamic"};
constexpr auto kApplicants = EM_ReddotMsgType::LegionApplicantList;

}  // namespace

void LegionHallPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
  for (const std::string panel : kPanels) {
    f_GetObject<SubPanelBase>("Hall" + panel + "SubPanel")->f_Init(*this);
    // The name is copied into the callback, since the loop's string is gone by the time of a
    // click.
    f_RegClickEvent(panel + "Btn", this, [this, name = panel] { f_UpdateByType(name.c_str()); });
  }
  for (const char* event :
       {UIMessageDef::UI_SELF_LEGION_INFO_UPDATE, UIMessageDef::UI_LEGION_MEMBER_DATA_UPDATE})
    uiEvents().f_AddListener(event, {this, &LegionHallPage::UpdateGUI});
}

void LegionHallPage::InitRaddot() {
  UITool::f_BindReddot(f_GetObject<HallInfoSubPanel>("HallInfoSubPanel")->mApplicantListBtn,
                       {kApplicants});
}

void LegionHallPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(kApplicants);
}

void LegionHallPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Sets the toggle to match the panel opened next.
  f_GetObject<Toggle>("InfoBtn")->on(true);
  f_UpdateByType(kPanels[0]);
}

void LegionHallPage::f_UpdateByType(const char* panel) {
  for (const std::string other : kPanels)
    if (other != panel) f_GetObject<SubPanelBase>("Hall" + other + "SubPanel")->f_Close();
  f_GetObject<SubPanelBase>(std::string("Hall") + panel + "SubPanel")->f_Open();
}

void LegionHallPage::UpdateGUI() {
  for (const std::string name : kPanels) {
    const Handle<HallSubPanel> panel = f_GetObject<HallSubPanel>("Hall" + name + "SubPanel");
    // Hidden panels are passed over; they catch up in f_Open, which draws them before use.
    if (panel->mPanel->active()) panel->f_Update();
  }
}

void HallSubPanel::f_Open() {
  SubPanelBase::f_Open();
  f_Update();
}
