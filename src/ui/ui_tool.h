// What pages of all features do alike.
#pragma once

#include <string>

class UITool {
 public:
  // A short text that floats up and fades.
  static void Ui_Trip(const std::string& text);
  // Nothing can be touched while the server works. What tells so comes after a second, or at once.
  static void f_OpenOrCloseWaitTip(bool isOpen, bool isForce = false);
};
