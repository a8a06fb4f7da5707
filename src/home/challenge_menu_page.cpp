/*
 * One table carries the page: a row ties a button to the page it opens, the kinds of fight that
 * lead back to it and the red dots it shows. Set-up, dots and locks walk the rows, so a new mode
 * needs a row and a button of that name with "Writing/Locked" below it. UI_OPEN reads the table
 * the other way round, from a fight to its page.
 */
#include "home/challenge_menu_page.h"

#include "battle/battle_config.h"
#include "challenges/patrol/patrol_pool.h"
#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"

namespace {

using enum EM_Battle2MenuProcess;
using enum EM_ReddotMsgType;

struct Mode {
  const char* button;
  const char* page;
  std::vector<EM_Battle2MenuProcess> fights;
  std::vector<EM_ReddotMsgType> waiting;
};

const std::vector<Mode> kModes = {
    {"Btn_Arena", "ArenaPage", {Arena}, {}},
    {"Btn_GrabTreasure", "GrabTreasurePage", {GrabTreasure}, {TreasureCanFix}},
    {"Btn_RunningMan", "RunningManPage", {RunningMan, RunningManElite}, {RunningManEliteLeftTimes}},
    {"Btn_Patrol", "PatrolPage", {EM_Battle2MenuProcess::Patrol}, {PatrolGetAward}},
    {"Btn_RebelArmy", "RebelArmy", {CrusadeRebel}, {RebelArmy, RebelArmyAward}},
    {"Btn_CrossServerBattle", "CrossServerBattlePage", {CrossServerBattle}, {}},
    {"Btn_CardBattle", "CardBattlePage", {CardBattle}, {}},
};

}  // namespace

void ChallengeMenuPage::f_CustomAwake() {
  f_RegClickEvent("BackBtn", this, &ChallengeMenuPage::f_GoBack);
  // The click handler keeps a reference to the row, so kModes must stay in place as long as the
  // buttons can be tapped.
  for (const Mode& mode : kModes)
    f_RegClickEvent(mode.button, this, [this, &mode] { UITool::f_GotoPage(*this, mode.page); });
}

void ChallengeMenuPage::InitRaddot() {
  for (const Mode& mode : kModes) UITool::f_BindReddot(f_GetObject(mode.button), mode.waiting);
}

void ChallengeMenuPage::UpdateReddotUI() {
  pools().m_PatrolPool->f_CheckPatrolReddot();  // heroes may have come back meanwhile
  for (const Mode& mode : kModes)
    for (const EM_ReddotMsgType type : mode.waiting)
      pools().m_ReddotMessagePool->f_ForceUpdateUI(type);
}

void ChallengeMenuPage::UpdateGUI() {
  for (const Mode& mode : kModes)
    UITool::f_SetLock(*f_GetObject(mode.button)->find("Writing/Locked"), mode.page);
}

void ChallengeMenuPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  const auto note = data.object<Battle2MenuProcessParam>();
  if (!note) return;
  // RunningManElite, for example, is found in the row of RunningMan and leads to RunningManPage. A
  // kind that is in no row leaves the player on this page.
  const auto belongs = [&](const Mode& mode) {
    return std::ranges::find(mode.fights, note->m_emType) != mode.fights.end();
  };
  const auto mode = std::ranges::find_if(kModes, belongs);
  if (mode != kModes.end()) UITool::f_GotoPage(*this, mode->page, 0, data);
}
