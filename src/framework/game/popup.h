// The message box above everything: ccUIManage::f_Open(TopPopupMenuParams{...})
#pragma once

#include <string>

#include "framework/engine.h"

struct TopPopupMenuParams {
  static constexpr const char* kPage = "TopPopupMenuPage";

  std::string mTitle;
  std::string mContent;
  std::string mBtn1Label;
  ccCallback mBtn1ClickHandle;
};
