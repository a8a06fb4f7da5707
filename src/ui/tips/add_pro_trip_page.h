// Which attributes have grown, and by how much.
#pragma once

#include "playerdata/properties/property_gain.h"
#include "ui/tips/line_tip_page.h"

//   ccUIManage::f_Open(AddProTripPageParam{gainsOf(after - before)});
struct AddProTripPageParam {
  static constexpr const char* kPage = "AddProTripPage";
  std::vector<PropertyGain> gains = {};  // those of 0 have no line
  Vec2 place = {};                       // of the lines on the screen
  std::vector<std::string> lines = {};   // other texts, above them
};

class AddProTripPage : public LineTipPage {
 public:
  void UI_OPEN(const Arg& data) override;
};
