#include "playerdata/time_window.h"

#include "framework/game/session.h"
#include "framework/util/math.h"

namespace {

int64_t timeOf(std::string_view text) {
  constexpr int kHomeZone = 8 * 3600;
  const std::vector<int> parts = ccMath::f_String2ArrayInt(text, ";");
  const auto part = [&](std::size_t index) { return index < parts.size() ? parts[index] : 0; };
  if (parts.size() < 3) return 0;
  return engine::toSeconds({.year = part(0),
                            .month = part(1),
                            .day = part(2),
                            .hour = part(3),
                            .minute = part(4),
                            .second = part(5)}) -
         kHomeZone;
}

}  // namespace

TimeWindow TimeWindow::ofDays(int firstDay, int endDay) {
  return {ccMath::f_Data2Int(firstDay), ccMath::f_Data2Int(endDay)};
}

TimeWindow TimeWindow::ofTexts(std::string_view begin, std::string_view end) {
  return {timeOf(begin), timeOf(end)};
}

bool TimeWindow::isOpen() const {
  return holds(session().f_GetServerTime());
}
