// What the player can do today, what it pays, and which achievements are next.
#pragma once

#include "social/tasks/task_achv_pool.h"
#include "social/tasks/task_daily_pool.h"
#include "ui/tabs/award_steps.h"
#include "ui/ui_framwork.h"

// One page for two tabs: mCurTaskType_ decides which pool load and UpdateGUI turn to, and each tab
// has its own step handler.
class TaskPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void f_OnNewDay() override;
  void UpdateGUI() override;

 private:
  enum class EM_TaskType { Daily, Achievement };

  void f_UpdateTaskByType(EM_TaskType type);
  void load();
  void showDaily();
  void showAchievements();
  void showBox(int index) const;
  void onDailyStep(const AwardStep& step);
  void onAchievementStep(const AwardStep& step);
  void f_TaskBoxClickHandle(int index);
  void f_TaskBoxGetHandle(const Arg& index);
  // Makes the success callback for all three kinds of award.
  ccCallback thenGain(AwardList awards);

  EM_TaskType mCurTaskType_ = EM_TaskType::Daily;
  // Filled once in f_CustomAwake, one node for each box index; showBox relies on that.
  std::vector<Handle<Node>> boxes_;
};
