#include "ui/tips/pay_tip_page.h"

#include "framework/ui/ui_manage.h"
#include "ui/navigation.h"

void PccaccyTipPage::f_CustomAwake() {
  f_CloseBy({"BtnClose"});
  f_RegClickEvent("BtnPay", this, &PccaccyTipPage::f_Pay);
}

void PccaccyTipPage::UI_OPEN(const Arg& text) {
  UIFramwork::UI_OPEN(text);
  f_SetText("Content", text.text());
}

// Who recharges already only needs to see where: there is one way back from there.
void PccaccyTipPage::f_Pay() {
  const PageTab& there = Places::kRecharge;
  if (!ccUIManage::GetInstance().f_CheckUIIsOpen(there.page)) {
    UITool::f_GotoPage(*this, there);
    return;
  }
  UI_CLOSE();
  ccUIManage::f_Open(there.page, there.tab);
}
