// When something takes place: the one rule for the dates of tables.
#pragma once

#include <cstdint>
#include <string_view>

// From the first second of a day up to the first one of the end. All times are the server's.
struct TimeWindow {
  int64_t begin = 0, end = 0;

  // 20270101, 20270201. What comes anew each month is dated to January of 2000 in tables, and ends
  // in February there: these days are those of the present month.
  static TimeWindow ofDays(int firstDay, int endDay) { return {ofDay(firstDay), ofDay(endDay)}; }
  static int64_t ofDay(int day);  // its first second
  // "2027;1;1;0;0;0", as some tables write it.
  static TimeWindow ofTexts(std::string_view begin, std::string_view end);

  // When that changes, everything that is seen is drawn anew.
  bool isOpen() const;
  bool holds(int64_t time) const { return begin <= time && time < end; }
};

// Seconds that are left of a pause, or of how long something is good; 0 = it is over. So is one
// that has begun later than now: the clock was set back.
int f_GetPauseLeft(int64_t begunAt, int seconds);

// The first row that takes place now, or null.
//   f_GetOpenRow(tables().m_NewYearSellingSC.f_GetAll(), &NewYearSellingDT::iStarTime,
//   &NewYearSellingDT::iEndTime)
template <class Rows, class Row = std::remove_pointer_t<typename Rows::value_type>>
Row* f_GetOpenRow(const Rows& rows, int std::remove_const_t<Row>::* begin,
                  int std::remove_const_t<Row>::* end) {
  for (Row* row : rows)
    if (TimeWindow::ofDays(row->*begin, row->*end).isOpen()) return row;
  return nullptr;
}
