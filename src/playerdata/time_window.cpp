/*
 * Turns the dates of tables into server seconds and tells whether now lies between two of them.
 */
#include "playerdata/time_window.h"

#include "framework/game/session.h"
#include "framework/util/math.h"

namespace {

int64_t timeOf(std::string_view text) {
  // The texts are in the time of a zone eight hours ahead, which is taken off. Without a full date
  // the result is 0; a missing hour, minute or second counts as 0.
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

int64_t TimeWindow::ofDay(int day) {
  // In March 2027, 20000115 becomes 20270315 and 20000201 becomes 20270401. In December 2027 the
  // latter becomes 20280101.
  constexpr int kEachMonth = 2000'01, kItsEnd = 2000'02;
  const int month = day / 100;
  if (month != kEachMonth && month != kItsEnd) return ccMath::f_Data2Int(day);
  const DateTime now = ccMath::time_t2DateTime(session().f_GetServerTime());
  const bool isNextYear = month == kItsEnd && now.month == 12;
  const int year = now.year + (isNextYear ? 1 : 0);
  const int inYear = isNextYear ? 1 : now.month + month - kEachMonth;
  return ccMath::f_Data2Int((year * 100 + inYear) * 100 + day % 100);
}

TimeWindow TimeWindow::ofTexts(std::string_view begin, std::string_view end) {
  return {timeOf(begin), timeOf(end)};
}

bool TimeWindow::isOpen() const {
  const int64_t now = session().f_GetServerTime();
  // The next moment at which the answer changes; after the end there is none.
  if (now < end) session().f_HoldsUntil(now < begin ? begin : end);
  return holds(now);
}

int f_GetPauseLeft(int64_t begunAt, int seconds) {
  const int64_t passed = session().f_GetServerTime() - begunAt;
  return passed < 0 || passed >= seconds ? 0 : static_cast<int>(seconds - passed);
}
