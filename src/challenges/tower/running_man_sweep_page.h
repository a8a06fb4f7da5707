// What a sweep of the tower has brought, line by line: stages, buffs and chests, and all together.
#pragma once

#include "challenges/tower/running_man_pool.h"
#include "engine/ui/label.h"
#include "ui/ui_framwork.h"

class RunningManSweepPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;

 private:
  Routine f_ShowResult(std::vector<RunningManSweepResult> results);

  WaitId showing_ = 0;
};

// The template of each kind of line binds those of its parts that it has.
class RunningManSweepItem : public Component {
 public:
  void f_UpdateByInfo(const RunningManSweepResult& result);

  FIELDS(mTollgateName, mMoneyLabel, mPrestigeLabel, mBuffDesc, mStarCost, mAwardGrid)

 private:
  Handle<Label> mTollgateName, mMoneyLabel, mPrestigeLabel, mBuffDesc, mStarCost;
  Handle<Node> mAwardGrid;
};
