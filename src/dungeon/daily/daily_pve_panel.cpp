/*
 * Shows the daily stages as a scrolling list and decides what a click on one of them does. Each
 * draw takes the stages from the pool, moves those open now to the front and lets every
 * DailyPveItem fill itself from its record. Opening draws at once with what the pool has, then
 * asks the server; the answer and the dungeon's update event both lead back to the same draw.
 * Lock, win and price are judged by the helpers at the top, so the item and the click agree.
 */
#include "dungeon/daily/daily_pve_panel.h"

#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "playerdata/data_pool.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kPassed = 1055, kNoInfo = 1056, kPassedTip = 1057;  // texts

bool isOpen(const DailyPveInfoPoolDT& stage) {
  return DailyPveInfoPool::f_CheckTime(*stage.m_DailyPveInfoDT, BaseSocket::f_GetServerTime());
}

// One that has been won is no longer told when it is open.
bool isLocked(const DailyPveInfoPoolDT& stage) {
  // A stage won today never counts as locked, even if it has closed since. Locked and passed
  // therefore exclude each other, and the item relies on this for its texts.
  return stage.TodayPassTimes == 0 && !isOpen(stage);
}

// What there is to win, as the first difficulty has it.
AwardList awardOf(const DailyPveInfoPoolDT& stage) {
  const DailyPveInfoPool::Gates gates = DailyPveInfoPool::f_GetGates(stage.iId());
  return gates.empty() ? AwardList{} : readAwards(gates.front()->szAward);
}

ResourceCommonDT costOf(const DailyPveInfoDT& stage) {
  return moneyOf(eUserAttr_Energy, stage.iTiLi);
}

// The list comes by value, so the swaps leave the caller's order alone. Open stages keep their
// order among themselves, closed ones may not: with only C open, A B C becomes C B A.
DailyPveInfoPool::List openOnesFirst(DailyPveInfoPool::List stages) {
  std::size_t place = 0;
  for (auto& stage : stages)
    if (isOpen(*stage)) std::swap(stages[place++], stage);
  return stages;
}

}  // namespace

void DailyPvePanel::f_Open() {
  SubPanelBase::f_Open();
  draw();
  list_.f_ResetView();
  // The list is already drawn by now, so the player sees the last known state while the request
  // runs. Only opening resets the view; draw() leaves that out.
  pools().m_DailyPveInfoPool->f_DailyPveInfo(mParentUI->f_Wait(redraw(), kNoInfo));
}

void DailyPvePanel::f_RegEvent() {
  uiEvents().f_AddListener(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE, redraw());
}

void DailyPvePanel::f_UnregEvent() {
  uiEvents().f_RemoveListener(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE, redraw());
}

void DailyPvePanel::draw() {
  constexpr int kPitch = 320, kPerLine = 2, kWidth = 800, kRows = 6;
  const auto show = [](Node& item, const DailyPveInfoPool::Ref& stage) {
    item.name("DailyPve" + std::to_string(stage->iId()));
    item.get<DailyPveItem>()->f_UpdateByInfo(*stage);
  };
  list_.f_Show(kPitch, kPerLine, kWidth, kRows, grid_, item_,
               openOnesFirst(pools().m_DailyPveInfoPool->f_GetAll()), {this, show},
               {this, &DailyPvePanel::f_OnDailyPveItemClick});
}

void DailyPvePanel::f_OnDailyPveItemClick(Node& /*item*/, const DailyPveInfoPool::Ref& stage) {
  const DailyPveInfoDT& row = *stage->m_DailyPveInfoDT;
  // The lock comes first, because a locked stage also has no wins today. The energy is looked at
  // last, for a stage that could really be fought.
  if (isLocked(*stage)) return UITool::Ui_Trip(DailyPveInfoPool::f_GetOpenStr(row));
  if (stage->TodayPassTimes > 0) return UITool::Ui_Trip(kPassedTip);
  if (UITool::f_IsEnough(costOf(row))) ccUIManage::f_Open("SelectDifficultyPage", stage);
}

void DailyPveItem::f_UpdateByInfo(const DailyPveInfoPoolDT& stage) {
  const DailyPveInfoDT& row = *stage.m_DailyPveInfoDT;
  const bool locked = isLocked(stage), isPassed = stage.TodayPassTimes > 0;
  const AwardList award = awardOf(stage);
  // Grey is set both ways, so an item drawn again after its stage has opened loses it.
  const auto setPicture = [locked](Sprite& sprite, int picture) {
    sprite.sprite(UITool::f_GetDungeonSprite(picture));
    sprite.grey(locked);
  };
  setPicture(*tImage, ccMath::atoi(row.szIcon));
  setPicture(*tRoleImage, row.iRoleIcon);
  tLockIcon->active(locked);
  mZeroTimesTip->active(isPassed);
  tTitle->text(formatted(locked ? "[C4BDAAFF]{0}" : "[FFD571FF]{0}", row.szName));
  tOpenStr->text(locked     ? formatted("[D6D6CCFF]{0}", DailyPveInfoPool::f_GetOpenStr(row))
                 : isPassed ? CommonTools::f_GetTransLanguage(kPassed)
                            : "");
  // A price makes sense only while the stage can still be fought: it goes away when the stage is
  // locked and when it is won.
  tCost->active(!locked && !isPassed);
  UITool::f_SetPrice(tCost->child("Energy"), costOf(row));
  LabelTimes->node().active(!locked);
  LabelTimes->text(formatted("[F4E0B2FF]{0}/1", stage.TodayPassTimes));
  // The list is empty when the stage has no difficulty, and front() must not be called then. Of
  // several awards only the first is shown.
  tAward->active(!award.empty());
  if (!award.empty()) UITool::f_SetItem(tAward, award.front(), UITool::EM_CommonItemShowType::Icon);
  UITool::f_UpdateReddot(&node(), DailyPveInfoPool::f_IsWaiting(stage) ? 1 : 0);
}
