// The stages of a chapter: the way through it, who waits at the chosen one, and what can be won.
#pragma once

#include "dungeon/dungeon_pool.h"
#include "ui/ui_framwork.h"

// Opened with a DungeonTollgatePageParam.
class DungeonTollgatePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void f_OnNewDay() override;
  // However much news comes at once, it is drawn once, in the next step.
  void UpdateGUI() override { isOutdated_ = true; }
  void f_Update() override;

 private:
  DungeonTollgatePoolDT& stage() const { return mData_->mTollgateList.at(selected_); }
  int f_GetUsualStage() const;
  void f_SelectItemClik(int index);
  void f_UpdateSelectItemScrollBarValue();
  void BackBtnHandle();

  // --- What is seen ---
  void draw();
  void f_UpdateTollgateInfo();
  void f_UpdateSelectItem();
  void f_UpdateMode();
  void f_UpdateChapterBoxs();

  // --- Fights ---
  void f_ChallengeBtnClick();
  void f_SweepBtnClick();
  void f_ResetBtnClick();
  void OnConfirmResetClick(const Arg& price);

  // --- Chests ---
  void f_ChapterBoxClick(int index);
  void DungeonChapterBox_GetClick(const Arg& boxIdx);
  void f_TaskBoxClickHandle(int index);
  void f_TaskBoxGetHandle(const Arg& index);
  ccCallback gained(int awardId);

  DungeonPool::Ref mData_;
  int selected_ = 0;
  int shownMode_ = 0;  // whose figure stands there
  bool isOutdated_ = false;
};
