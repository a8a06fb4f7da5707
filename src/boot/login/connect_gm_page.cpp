/*
 * Puts the text it is opened with into its label.
 */
#include "boot/login/connect_gm_page.h"

void ConnectGMPage::f_CustomAwake() {
  f_CloseBy({"BlackBG"});
}

void ConnectGMPage::UI_OPEN(const Arg& text) {
  UIFramwork::UI_OPEN(text);
  f_SetText("LabelContent", text.text());
}
