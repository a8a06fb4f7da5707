/*
 * Shows the text it is opened with, and leads from BtnPay to the recharge page.
 */
#include "ui/tips/pay_tip_page.h"

#include "ui/navigation.h"

void PccaccyTipPage::f_CustomAwake() {
  f_CloseBy({"BtnClose"});
  f_RegClickEvent("BtnPay", this, [this] { UITool::f_GotoPage(*this, Places::kRecharge); });
}

void PccaccyTipPage::UI_OPEN(const Arg& text) {
  UIFramwork::UI_OPEN(text);
  f_SetText("Content", text.text());
}
