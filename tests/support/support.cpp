// The start of every test program, and what its tests share.
#include "support/support.h"

#include <cstdlib>

#include "engine/service/files.h"
#include "server/game_data.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"

namespace test {

void loadTables() {
  const bool isThere = !tables().m_CardSC.f_GetAll().empty();  // not only a few rows of some test
  if (!isThere) tables().f_LoadSC(tableFile());
}

std::vector<uint8_t> tableFile() {
  return engine::files::read(server::kTableFile).value();
}

}  // namespace test

int main(int argc, char** argv) {
  // The same on every machine: no screen, no loudspeaker, the game's home time zone.
  setenv("SDL_VIDEODRIVER", "dummy", 1);
  setenv("SDL_AUDIODRIVER", "dummy", 1);
  setenv("TZ", "CST-8", 1);
  testing::InitGoogleTest(&argc, argv);
  return RUN_ALL_TESTS();
}
