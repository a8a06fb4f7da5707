// Where the player recharges, and sees what each VIP level gives.
#pragma once

#include "ui/ui_framwork.h"

struct PccaccyDT;

// Opened with one of its pages.
class ShowVip : public UIFramwork {
 public:
  enum EM_PageIndex { Vip = 1, Recharge };

  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_CheckPay();
  void f_Show(EM_PageIndex page);
  void f_ShowLevel(int level);
  void f_ShowHead();
  void f_ShowGift();
  void f_ShowTier(Node& item, const PccaccyDT& tier);
  void f_Pay(const PccaccyDT& tier);
  void f_BuyGift();

  bool isCanPay_ = true;  // as the server said the last time
  int shownLevel_ = 0;
};
