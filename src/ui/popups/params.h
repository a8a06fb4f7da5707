// What the message boxes show and call. TopPopupMenuParams stands in framework/game/popup.h.
//
//   ccUIManage::f_Open(PopupMenuParams{.mTitle = "退出军团",
//                                      .mContent = "确定要退出吗？",
//                                      .mBtn1Label = "确定",
//                                      .mBtn1ClickHandle = {this, &LegionPage::OnQuit},
//                                      .mBtn2Label = "取消"});
#pragma once

#include <string>

#include "framework/engine.h"

// A text and one or two buttons. The handler is called before the box closes.
struct PopupMenuParams {
  static constexpr const char* kPage = "PopupMenuPage";

  std::string mTitle = {};  // empty = none
  std::string mContent = {};
  std::string mBtn1Label = {};  // empty = no such button
  ccCallback mBtn1ClickHandle = {};
  std::string mBtn2Label = {};
  ccCallback mBtn2ClickHandle = {};
  Arg mParam1 = {}, mParam2 = {};  // for the handlers
  bool mNeedsTap = false;          // the return key does not press the first button
};

// A text to type. The handlers get it without blanks around it, and never
// with a word that is blocked.
struct LabelPopupMenuPageParam {
  static constexpr const char* kPage = "LabelPopupMenuPage";

  bool AutoClose = true;  // else the handler closes it
  std::string PageTitle = {};
  std::string LabelTitel = {};    // above the field
  std::string DefaultLabel = {};  // in the field while it is empty
  int MostBytes = 0;              // that can be typed; 0 = no limit
  std::string BtnLabel1 = {};
  ccCallback BtnHandle1 = {};
  std::string BtnLabel2 = {};
  ccCallback BtnHandle2 = {};
};

// Two ways to go on. The callbacks close it.
struct SelectPageParam {
  static constexpr const char* kPage = "SelectPage";

  std::string strContent = {};
  std::string btnLeftTitle = {};
  ccCallback OnBtnLeftCallback = {};
  std::string btnRightTitle = {};
  ccCallback onBtnRightCallback = {};
  Arg LeftCallbakcParam = {}, RightCallbakcParam = {};
};
