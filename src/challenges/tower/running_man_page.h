// The tower: the stages of the chapter that is being climbed, and what the run has brought so far.
#pragma once

#include "challenges/tower/running_man_pool.h"
#include "engine/ui/label.h"
#include "ui/ui_framwork.h"

// Opened with the Battle2MenuProcessParam of an elite fight, it leads on to the elite stages.
// Behind a chapter it has the player choose a buff, and opens the chest.
class RunningManPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void f_OnNewDay() override;
  void UI_UPDATE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_BtnChallenge();
  void f_BtnReset();
  void f_BtnSweep();
  void f_BtnEliteChallenge();
  void reload(Callback<> then = {});
  void goOn();
  void f_ChapBoxHandle(const RunningManPool::Ref& chapter);
};

// One of the three stages: who waits there, or with how many stars he was beaten.
class RunningManItem : public Component {
 public:
  // The run may have ended at this one, after so many wins.
  void f_UpdateByInfo(const RunningManTollgatePoolDT& stage, bool isCurrent, int winsOfLostRun);

  FIELDS(mCurTip, mPassTip, mLabelParent, mStarsParent, mRoleParent, mFailParent, mIdxLabel,
         mNameLabel, mFailDesc)

 private:
  Handle<Node> mCurTip, mPassTip, mLabelParent, mStarsParent, mRoleParent, mFailParent;
  Handle<Label> mIdxLabel, mNameLabel, mFailDesc;
  int role_ = 0;  // the model that stands there
};
