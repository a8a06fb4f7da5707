// The game-data tables, for answers that go by them.
#pragma once

#include "tables/base/sc_pool.h"

namespace server {

// Those that the build packs, with the dates of this month. The client has its own, and may not
// have loaded them yet.
SC_Pool& gameData();
void setMonth(int32_t month);         // as Clock numbers it
extern const char* const kTableFile;  // their file

}  // namespace server
