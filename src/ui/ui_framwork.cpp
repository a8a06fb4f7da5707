// What the pages of the game and their panels do in the same way.
#include "ui/ui_framwork.h"

#include "framework/util/message_box.h"

void UIFramwork::onButtonMissing(std::string_view name) {
  MessageBox::ASSERT("没有找到对应的物件，注册失败 {0}", name);
}

void SubPanelBase::f_Init(UIFramwork& parentUI) {
  mParentUI = &parentUI;
  mPanel->active(false);
}

void SubPanelBase::f_Open() {
  if (mPanel->active()) return;
  mPanel->active(true);
  f_RegEvent();
}

void SubPanelBase::f_Close() {
  if (!mPanel->active()) return;
  mPanel->active(false);
  f_UnregEvent();
}
