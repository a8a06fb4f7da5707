#include "ui/tips/pay_tip_page.h"

#include "engine/ui/label.h"
#include "ui/navigation.h"

void PccaccyTipPage::f_CustomAwake() {
  constexpr int kRecharge = 2;
  f_RegClickEvent("BtnClose", this, [this] { UI_CLOSE(); });
  f_RegClickEvent("BtnPay", this, [this] { UITool::f_GotoPage(*this, "ShowVip", kRecharge); });
}

void PccaccyTipPage::UI_OPEN(const Arg& text) {
  UIFramwork::UI_OPEN(text);
  f_SetText("Content", text.text());
}
