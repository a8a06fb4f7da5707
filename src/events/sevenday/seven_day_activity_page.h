// The seven days of a new server: for each of them tasks, and something at half the price.
#pragma once

#include "events/seven_activity_task_pool.h"
#include "ui/tabs/award_steps.h"
#include "ui/window_page.h"

class SevenDayActivityPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void f_OnNewDay() override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

 private:
  using Task = SevenActivityTaskPool::Ref;

  void ask();
  void f_ChangeDayNum(int day);
  void f_ChangePage(int tab);
  void showDays();
  void showTabs();
  void showTasks();
  void showOffer();
  void showTimes();
  void f_OpenPreview(int day) const;
  void f_OnTask(const AwardStep& task);
  void f_GetAward(int task);
  void f_GoWay(const SevenActivityTaskDT& task);
  void f_BuyHalf();

  int day_ = 1, tab_ = 1;
};
