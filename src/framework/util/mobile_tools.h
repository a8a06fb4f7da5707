// What the device is, for problem reports.
#pragma once

#include <string>

class MobileTools {
 public:
  // One line a property: "DM: ...\n".
  static std::string GetMobileInfo();
};
