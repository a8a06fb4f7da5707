// What the message box above everything shows, for those who open it by name: "TopPopupMenuPage".
#pragma once

#include <string>

#include "framework/engine.h"

struct TopPopupMenuParams {
  std::string mTitle;
  std::string mContent;
  std::string mBtn1Label;
  ccCallback mBtn1ClickHandle;
};
