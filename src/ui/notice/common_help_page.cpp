/*
 * Fills the window with the text it is opened with and resets its scroll view.
 */
#include "ui/notice/common_help_page.h"

#include "engine/ui/panel.h"

void CommonHelpPage::f_CustomAwake() {
  f_CloseBy({"BlackBG", "BtnClose"});
}

void CommonHelpPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_SetText("LabelContent", data.text());
  f_GetObject<ScrollView>("ScrollView")->reset();
}
