// The windows that ask how many: to sell, to use, to compose.
#pragma once

#include "ui/count_chooser.h"
#include "ui/ui_framwork.h"
#include "ui/windows/params.h"

// What they have in common: a thing, the chooser and two buttons.
class CountWindow : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_UPDATE(const Arg& /*data*/) override { UI_CLOSE(); }  // he may have less now

 protected:
  // The callback gets the number when the window has closed.
  void f_Ask(const std::string& title, const ResourceCommonDT& goods, CountRange range,
             Callback<int> onConfirm);
  virtual void f_OnCount(int) {}

 private:
  void f_ConfirmHandle();

  Callback<int> onConfirm_;
};

class MutiOperatePage : public CountWindow {
 public:
  void UI_OPEN(const Arg& data) override;
};

class SellPage : public CountWindow {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void f_OnCount(int count) override;

  int moneyType_ = 0;
  int sellNum_ = 0;
};
