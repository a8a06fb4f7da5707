// A few lines that pop up together, rise and go: what somebody has gained.
#pragma once

#include <string>
#include <vector>

#include "ui/ui_framwork.h"

// Its template has "Floating", which moves, below it "Lines", which lays the lines out, and a
// "Line" with a label.
class LineTipPage : public UIFramwork {
 public:
  // "攻击  +30" in green, "攻击  -30" in red.
  static std::string f_GetChange(int property, int64_t by);

 protected:
  // In the place of those that are still there.
  void f_ShowLines(const std::vector<std::string>& lines);
};
