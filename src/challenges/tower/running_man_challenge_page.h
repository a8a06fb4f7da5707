// A stage of the tower: for how many stars the player fights, and what they take and bring.
#pragma once

#include "challenges/tower/running_man_pool.h"
#include "engine/ui/label.h"
#include "ui/ui_framwork.h"

// Opened with the RunningManTollgatePoolDT of the stage.
class RunningManChallengePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_UpdateByInfo();
  void f_TollgateChallengeHandle(int stars);

  std::shared_ptr<RunningManTollgatePoolDT> mData_;
};

class RunningManChallengeItem : public Component {
 public:
  void f_UpdateByInfo(const RunningManTollgateDT& stage, int stars);

  Handle<Node> mBtnChallenge;
  FIELDS(mBtnChallenge, mMoneyLabel, mPrestigeLabel, mPassConditon)

 private:
  Handle<Label> mMoneyLabel, mPrestigeLabel, mPassConditon;
};
