/*
 * Shows daily tasks with their score boxes on one tab and achievements on the other. Both pools'
 * records are turned into the same AwardStep, so that one kind of list can draw them; a tap comes
 * back with the step, and its state decides between leading the player to the task and asking for
 * the award. Data is read from the pools at each drawing, and only the chosen tab and the box
 * nodes are kept here.
 */
#include "social/tasks/task_page.h"

#include "engine/ui/slider.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "team/team_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/red_dots.h"
#include "ui/tell_failure.h"
#include "ui/windows/params.h"

namespace {

// Texts of the translation table.
constexpr int kNewDay = 1266, kTaskFailed = 1268, kBoxFailed = 1269, kAchievementFailed = 1270;

TaskDailyPool& daily() {
  return *pools().m_TaskDailyPool;
}

TaskAchvPool& achievements() {
  return *pools().m_TaskAchvPool;
}

AwardList awardOf(const TaskDailyPoolDT& task) {
  const auto [award, score] = task.f_GetPay();
  // The points are put in as an award of their own beside those of the table, so the list and the
  // gain window show both.
  return pools().m_AwardPool->f_GetAwardPoolDTByAwardId(
      {EM_ResourceType::Money, eUserAttr_TaskScore, score}, award);
}

// A daily task or an achievement: both have these fields.
template <class Task>
AwardStep stepOf(const Task& task, int icon, AwardList awards) {
  // Needs a template, which CurTaskPoolList ensures for achievements by leaving out lines without
  // a goal.
  const int goal = task.mTemplate->iConditionParam;
  const EM_TaskState state = task.mTaskState();
  // The number shown stops at the goal: a progress of 12 for a goal of 10 reads (10/10). The id is
  // the record's key, by which the step handlers find their way back.
  return {.id = static_cast<int>(task.iId()),
          .title = CommonTools::f_Replace(std::string(task.mTemplate->szDesc),
                                          GameParamConst::ReplaceFlag, std::to_string(goal)),
          .note = formatted("({0}/{1})", std::min(task.mProgress, goal), goal),
          .awards = std::move(awards),
          .state = state == EM_TaskState::Finish         ? AwardStep::Ready
                   : state == EM_TaskState::AlreadyAward ? AwardStep::Taken
                                                         : AwardStep::Way,
          .icon = UITool::f_GetIconSprite(icon)};
}

}  // namespace

void TaskPage::f_CustomAwake() {
  constexpr int kCounsellor = 11021;  // the hero who stands beside the tasks
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
  f_RegClickEvent("BackBtn", this, &TaskPage::f_GoBack);
  f_RegClickEvent("DailyBtn", this, [this] { f_UpdateTaskByType(EM_TaskType::Daily); });
  f_RegClickEvent("AchievementBtn", this, [this] { f_UpdateTaskByType(EM_TaskType::Achievement); });
  UITool::f_CreateRole(f_GetObject("RoleParent"), HeroLook::ofModel(kCounsellor));
  for (int i = 0; i < TaskRules::kBoxes; ++i) {
    // The boxes are copies of one model node. Their order in boxes_ is the index that the pool
    // uses, while their names count from 1.
    boxes_.push_back(f_GetObject("BoxCommonItem")->copyTo(*f_GetObject("BoxItemParent")));
    boxes_.back()->name("Box" + std::to_string(i + 1));
    // The index is captured by value, so each box keeps its own.
    f_RegClickEvent(boxes_.back(), this, [this, i] { f_TaskBoxClickHandle(i); });
  }
  // Local progress can come while the page is closed; UpdateGUI then returns at once.
  gameEvents().f_AddListener(MessageDef::TaskAchvUpdateProgress, {this, &TaskPage::UpdateGUI});
}

void TaskPage::InitRaddot() {
  // These are the two messages that the pools set in their f_CheckRedPoint.
  UITool::f_BindReddot(f_GetObject("DailyBtn"), {EM_ReddotMsgType::TaskPage_Daily});
  UITool::f_BindReddot(f_GetObject("AchievementBtn"), {EM_ReddotMsgType::TaskPage_Achievement});
}

void TaskPage::UpdateReddotUI() {
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::TaskPage_Daily);
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::TaskPage_Achievement);
}

void TaskPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Called for what it sets off; the returned power is not used.
  pools().m_TeamPool->f_GetTotalBattlePower();  // an achievement asks for it
  // The page may have been left on the other tab, so the toggle is set to match the list chosen
  // below.
  f_GetObject<Toggle>("DailyBtn")->on(true);
  f_UpdateTaskByType(EM_TaskType::Daily);
}

void TaskPage::f_UpdateTaskByType(EM_TaskType type) {
  // Must be set before load, since both the drawing and the request choose by it.
  mCurTaskType_ = type;
  load();
  // Only a change of tab or a new opening goes back to the start; a plain UpdateGUI does not ask
  // for it.
  f_GetObject<AwardSteps>(type == EM_TaskType::Daily ? "DailyTasks" : "AchievementTasks")
      ->f_ToStart();
}

void TaskPage::load() {
  // Draws what the pool has already, so that the tab is not blank while the request runs.
  UpdateGUI();
  if (mCurTaskType_ == EM_TaskType::Daily)
    daily().f_ExecuteAfterInit(f_Wait({}));
  else
    achievements().f_ExecuteAfterInit(f_Wait({}));
}

void TaskPage::UpdateGUI() {
  if (!f_IsOpen()) return;
  if (mCurTaskType_ == EM_TaskType::Daily)
    showDaily();
  else
    showAchievements();
}

// --- The tasks of the day ---

void TaskPage::showDaily() {
  std::vector<AwardStep> steps;
  for (const TaskDailyPool::Ref& task : daily().CurLvTaskList())
    steps.push_back(stepOf(*task, task->mTemplate->iIconId, awardOf(*task)));
  f_GetObject<AwardSteps>("DailyTasks")->f_Show(std::move(steps), {this, &TaskPage::onDailyStep});
  f_SetText("ScoreLabel", std::to_string(daily().mScore()));
  f_GetObject<Slider>("BoxSlider")
      ->value(static_cast<float>(daily().mScore()) / static_cast<float>(daily().mScoreMax()));
  for (int i = 0; i < TaskRules::kBoxes; ++i) showBox(i);
}

// Each one stands above the bar where it is filled so far.
void TaskPage::showBox(int index) const {
  const TaskBoxInfo box = daily().f_GetBoxInfo(index);
  const Handle<Node>& item = boxes_.at(index);
  // A place without an award, or a level without boxes, shows nothing.
  item->active(box.mBoxState != EM_BoxGetState::Invalid);
  const float width = f_GetObject<Widget>("BoxSlider")->size().x;
  const float share = static_cast<float>(box.mBoxScore) / static_cast<float>(daily().mScoreMax());
  // Positions count from the middle of the bar. On a bar 400 wide with a maximum of 120, a box for
  // 30 points has a share of 0.25 and stands at -100, and one for 60 stands at 0.
  item->position({width * (share - 0.5F), 0});
  UITool::f_SetBox(item, EM_BoxType::Task, box.mBoxState, formatted("{0}积分", box.mBoxScore),
                   true);
}

void TaskPage::onDailyStep(const AwardStep& step) {
  // The step knows only the task's id, while the way to it depends on the condition in the table.
  const TaskDailyPool::Ref task = daily().f_GetForId(step.id);
  if (step.state == AwardStep::Way) {
    UITool::f_DailyGoto(*this, static_cast<EM_DailyTaskCondition>(task->mTemplate->iCondition));
    return;
  }
  // The awards are those the step was drawn with, so the window shows what the player saw in the
  // list.
  daily().f_TaskDailyAwarded(step.id, f_Wait(thenGain(step.awards), f_TellFailure(kTaskFailed)));
}

void TaskPage::f_TaskBoxClickHandle(int index) {
  const TaskBoxInfo box = daily().f_GetBoxInfo(index);
  // Opens in every state, locked or taken too, so that the contents can be looked at; the state
  // goes along.
  ccUIManage::f_Open(BoxGetSubPageParam{.mBoxId = box.mBoxId,
                                        .mBoxIdx = index,
                                        .mExtradInfo = formatted("{0}积分", box.mBoxScore),
                                        .mBoxType = EM_BoxType::Task,
                                        .mBoxState = box.mBoxState,
                                        .mClickHandle = {this, &TaskPage::f_TaskBoxGetHandle},
                                        .mNeedHoldUI = this});
}

void TaskPage::f_TaskBoxGetHandle(const Arg& index) {
  // Read afresh, because the score, the day or the level may have changed while the sub-page was
  // open.
  const TaskBoxInfo box = daily().f_GetBoxInfo(index.toInt());
  ccUIManage::f_Close(BoxGetSubPageParam::kPage);
  // The sub-page closes in any case, but only a box that can be taken now leads to a request.
  if (box.mBoxState != EM_BoxGetState::CanGet) return;
  daily().f_TaskBoxAwarded(
      index.toInt(), f_Wait(thenGain(pools().m_AwardPool->f_GetAwardPoolDTByAwardId(box.mBoxId)),
                            f_TellFailure(kBoxFailed)));
}

void TaskPage::f_OnNewDay() {
  // Only tells the player; the daily pool clears its records on its own event.
  UITool::Ui_Trip(kNewDay);
}

// --- Achievements ---

void TaskPage::showAchievements() {
  std::vector<AwardStep> steps;
  for (const TaskAchvPool::Ref& line : achievements().CurTaskPoolList())
    steps.push_back(
        stepOf(*line, line->mTemplate->iIcon,
               pools().m_AwardPool->f_GetAwardPoolDTByAwardId(line->mTemplate->iAwardId)));
  // Stands in for the list when no line at the player's level has a goal left.
  f_GetObject("AllReached")->active(steps.empty());
  f_GetObject<AwardSteps>("AchievementTasks")
      ->f_Show(std::move(steps), {this, &TaskPage::onAchievementStep});
}

void TaskPage::onAchievementStep(const AwardStep& step) {
  if (step.state == AwardStep::Way) {
    // The id of an achievement step is its condition, so no lookup is needed, unlike for daily
    // tasks.
    UITool::f_AchievementGoto(*this, static_cast<EM_AchievementTaskCondition>(step.id));
    return;
  }
  // Names the kind and not the goal.
  achievements().f_GetAchievementAward(
      step.id, f_Wait(thenGain(step.awards), f_TellFailure(kAchievementFailed)));
}

// By then the line may be at its next goal already.
ccCallback TaskPage::thenGain(AwardList awards) {
  // The callback owns its list, so the awards outlive the step, which may be drawn anew before the
  // answer.
  return {this, [this, awards = std::move(awards)] {
            ccUIManage::f_Open(GainAwardShowParam{awards, this});
          }};
}
