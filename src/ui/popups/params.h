// What the message boxes show and call, for those who open them by name. TopPopupMenuParams stands
// in framework/game/popup.h.
#pragma once

#include <string>

#include "framework/engine.h"

// "PopupMenuPage": a text and one or two buttons. The handler is called before the box closes.
struct PopupMenuParams {
  std::string mTitle = {};  // empty = none
  std::string mContent = {};
  std::string mBtn1Label = {};  // empty = no such button
  ccCallback mBtn1ClickHandle = {};
  std::string mBtn2Label = {};
  ccCallback mBtn2ClickHandle = {};
  Arg mParam1 = {}, mParam2 = {};  // for the handlers
};

// "LabelPopupMenuPage": a text to type. The handlers get it without blanks around it, and never
// with a word that is blocked.
struct LabelPopupMenuPageParam {
  bool AutoClose = true;  // else the handler closes it
  std::string PageTitle = {};
  std::string LabelTitel = {};    // above the field
  std::string DefaultLabel = {};  // in the field while it is empty
  std::string BtnLabel1 = {};
  ccCallback BtnHandle1 = {};
  std::string BtnLabel2 = {};
  ccCallback BtnHandle2 = {};
};

// "SelectPage": two ways to go on. The callbacks close it.
struct SelectPageParam {
  std::string strContent = {};
  std::string btnLeftTitle = {};
  ccCallback OnBtnLeftCallback = {};
  std::string btnRightTitle = {};
  ccCallback onBtnRightCallback = {};
  Arg LeftCallbakcParam = {}, RightCallbakcParam = {};
};
