/*
 * Keeps the tables of each month that was asked for: setMonth loads a month once and later only
 * switches back to it, and gameData takes the clock's month if none was set.
 */
#include "server/game_data.h"

#include <map>

#include "engine/service/files.h"
#include "server/clock.h"
#include "server/months.h"

namespace server {

namespace {

struct Months {
  std::map<int32_t, SC_Pool*> loaded;  // never destroyed: somebody may still keep their rows
  SC_Pool* present = nullptr;
  int32_t number = 0;
};
Months& months() {
  static Months& all = *new Months;
  return all;
}

}  // namespace

SC_Pool& gameData() {
  if (!months().present) setMonth(Clock().month());
  return *months().present;
}

void setMonth(int32_t month) {
  if (months().present && months().number == month) return;
  // A reference into the map, so the pool made below is stored there too.
  SC_Pool*& pool = months().loaded[month];
  if (!pool) {
    pool = new SC_Pool;
    pool->f_LoadSC(datedFor(month, engine::files::read(kTableFile).value()));
  }
  months().present = pool;
  months().number = month;
}

}  // namespace server
