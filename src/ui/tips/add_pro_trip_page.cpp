/*
 * Shows attribute gains as floating lines: the caller's own texts come first, then one formatted
 * line for each gain that is not 0, all handed to the base page, which plays and closes them.
 */
#include "ui/tips/add_pro_trip_page.h"

#include "framework/util/message_box.h"

void AddProTripPage::UI_OPEN(const Arg& data) {
  LineTipPage::UI_OPEN(data);
  const auto param = data.object<AddProTripPageParam>();
  if (!param) return MessageBox::ASSERT("AddProTripPage 必须传入 AddProTripPageParam");
  std::vector<std::string> lines = param->lines;
  for (const auto& [property, value] : param->gains) {
    if (value != 0) lines.push_back(f_GetChange(property, value));
  }
  f_GetObject("Place")->position(param->place);
  f_ShowLines(lines);
}
