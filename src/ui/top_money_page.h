// The player's money at the top of a page.
#pragma once

#include <vector>

#include "ui/ui_framwork.h"

//   ccUIManage::f_Open(TopMoneyParam{{eUserAttr_Sycee, eUserAttr_Money, 105}});
// Opened without kinds it only draws itself anew.
class TopMoneyPage : public UIFramwork {
 public:
  void f_InitMessage() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void draw();
  void drawKind(int slot, int money);
  void onMore(Node& button, const Arg& money);

  std::vector<int> listMoneyType_;
};
