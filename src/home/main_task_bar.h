// The main task on the home page: what to do next, and what it pays.
#pragma once

#include "engine/ui/label.h"
#include "framework/engine.h"

struct TaskDailyDT;

class MainTaskBar : public Component {
 public:
  void onStart() override;
  void onShow() override;

  FIELDS(mBar, mText, mAward, mLockHint, mGoto, mGet)

 private:
  void MainTaskInit();
  void startTask(int taskId);
  void UI_BtnTaskGoto();
  void UI_BtnTaskGet();

  Handle<Node> mBar, mAward, mGoto, mGet;
  Handle<Label> mText, mLockHint;
  const TaskDailyDT* shown_ = nullptr;
  int startedId_ = 0;  // of the task that the server has been asked to start
};
