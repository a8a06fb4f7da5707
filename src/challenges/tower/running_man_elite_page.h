// The elite stages of the tower: a few fights a day, each for a fixed award and a first-win bonus.
#pragma once

#include "challenges/tower/running_man_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class RunningManElitePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void showList();
  void f_EliteItemClickHandle(const RunningManPool::Elite& stage);
  void f_BtnChallenge();
  void f_BtnBuyTimes();

  RunningManPool::Elite mData_;  // the chosen one
  int role_ = 0;                 // the model that stands there
  UIWrapComponent list_;
};

class RunningManEliteItem : public Component {
 public:
  void f_UpdateByInfo(const RunningManElitePoolDT& stage, bool isChosen);

  FIELDS(mIcon, mTollgateName, mLockDesc, mLockObj, mSelectItem)

 private:
  Handle<Sprite> mIcon;
  Handle<Label> mTollgateName, mLockDesc;
  Handle<Node> mLockObj, mSelectItem;
};
