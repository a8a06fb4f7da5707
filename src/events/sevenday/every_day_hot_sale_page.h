// What is sold for less today, while a new server's seven days last.
#pragma once

#include "events/sevenday/every_day_hot_sale_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

// Opened with the day, from 1.
class EveryDayHotSalePage : public WindowPage {
 public:
  void UI_OPEN(const Arg& day) override;
  void f_OnNewDay() override;
  void UpdateGUI() override;

 private:
  using Offer = EveryDayHotSalePool::Ref;

  void f_OnOffer(Node& row, const Offer& offer);
  void f_Buy(const Offer& offer);

  int day_ = 1;
  UIWrapComponent offers_;
};
