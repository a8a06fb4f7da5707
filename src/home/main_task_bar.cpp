/*
 * Shows one main task of MainTaskPool and turns taps on its buttons into actions. Showing the page
 * and UI_TASKMAINUPDATE both lead to MainTaskInit, which picks the task, sets texts and buttons
 * and, if the task may begin, asks the server to start it. The server's new state then comes back
 * through the pool as another update. The click handlers rely on shown_, which MainTaskInit sets.
 */
#include "home/main_task_bar.h"

#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "home/main_task_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/game/game_param_const.h"
#include "tables/social/task_daily.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_framwork.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
constexpr int kOpensAt = 8, kNotPaid = 48, kNotStarted = 49;

// A goal of 5 with a progress of 3 puts 5 in place of the flag in the description and adds
// "(3/5)".
std::string textOf(const TaskDailyDT& task, int progress) {
  const std::string goal = std::to_string(task.iConditionParam);
  const std::string text =
      CommonTools::f_Replace(std::string(task.szDesc), GameParamConst::ReplaceFlag, goal);
  return formatted("{0}({1}/{2})", text, progress, goal);
}

ResourceCommonDT awardOf(const TaskDailyDT& task) {
  return {EM_ResourceType::Money, eUserAttr_Money, task.iAwardMoney};
}

}  // namespace

void MainTaskBar::onStart() {
  UIFramwork& page = *node().getAbove<UIFramwork>();
  page.f_RegClickEvent(mGoto, this, &MainTaskBar::UI_BtnTaskGoto);
  page.f_RegClickEvent(mGet, this, &MainTaskBar::UI_BtnTaskGet);
  uiEvents().f_AddListener(UIMessageDef::UI_TASKMAINUPDATE, {this, &MainTaskBar::MainTaskInit});
}

void MainTaskBar::onShow() {
  MainTaskInit();
}

// Once a task is paid for, the next one is shown; it starts as soon as the player's level allows.
void MainTaskBar::MainTaskInit() {
  const MainTaskPool& tasks = *pools().m_MainTaskPool;
  // A task that is done but not yet paid stays on the bar, so that its award can still be fetched.
  const bool isNext = !tasks.isStarted() || (tasks.isDone() && tasks.isPaid());
  const TaskDailyDT* task = isNext ? tasks.f_GetNextMainTask() : tasks.m_Task();
  shown_ = task;
  mBar->active(task != nullptr);
  if (!task) return;

  // While the next task is shown, the pool's isDone still speaks of the one before it.
  const bool isDone = !isNext && tasks.isDone();
  // With iOpenLv 10, level 9 is locked and level 10 is open. A finished task is never locked.
  const bool isLocked =
      !isDone && pools().m_UserData->f_GetProperty(eUserAttr_Level) < task->iOpenLv;
  mText->text(textOf(*task, isNext ? 0 : tasks.mMainTaskValue()));
  mLockHint->text("（" + CommonTools::f_GetTransLanguage(kOpensAt, task->iOpenLv) + "）");
  mLockHint->node().active(isLocked);
  mGoto->active(!isDone && !isLocked);
  mGet->active(isDone);
  UITool::f_SetItem(mAward, awardOf(*task));
  if (isNext && !isLocked) startTask(task->iId);
}

void MainTaskBar::startTask(int taskId) {
  // Each redraw comes through here, so without this check the same request would go out again
  // before the state has changed.
  if (startedId_ == taskId) return;
  startedId_ = taskId;
  const auto failed = [this] {
    // Forgetting the id lets a later redraw ask again.
    startedId_ = 0;
    UITool::Ui_Trip(kNotStarted);
  };
  pools().m_MainTaskPool->f_TaskMainInit(taskId, {{}, {this, failed}});
}

void MainTaskBar::UI_BtnTaskGoto() {
  UITool::f_DailyGoto(*node().getAbove<ccUIBase>(),
                      static_cast<EM_DailyTaskCondition>(shown_->iCondition));
}

void MainTaskBar::UI_BtnTaskGet() {
  const ResourceCommonDT award = awardOf(*shown_);  // the next task comes before the answer
  const auto paid = [award] { ccUIManage::f_Open(GainAwardShowParam{{award}}); };
  pools().m_MainTaskPool->f_TaskTaskMainAward(
      node().getAbove<UIFramwork>()->f_Wait({this, paid}, kNotPaid));
}
