#include "ui/ui_tool.h"

#include "framework/ui/ui_manage.h"

void UITool::Ui_Trip(const std::string& text) {
  ccUIManage::f_Open("LabelTipPage", text);
}

void UITool::f_OpenOrCloseWaitTip(bool isOpen, bool isForce) {
  if (isOpen)
    ccUIManage::f_Open("WaitTipPage", isForce);
  else
    ccUIManage::f_Close("WaitTipPage");
}
