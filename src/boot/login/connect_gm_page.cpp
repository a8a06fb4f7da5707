#include "boot/login/connect_gm_page.h"

#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"

void ConnectGMPage::f_CustomAwake() {
  f_RegClickEvent("BlackBG", this, [] { ccUIManage::f_Close("ConnectGMPage"); });
}

void ConnectGMPage::UI_OPEN(const Arg& text) {
  UIFramwork::UI_OPEN(text);
  f_SetText("LabelContent", text.text());
}
