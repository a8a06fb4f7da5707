#include "server/game_data.h"

#include "engine/service/files.h"

namespace server {

SC_Pool& gameData() {
  static SC_Pool& loaded = []() -> SC_Pool& {
    auto& pool = *new SC_Pool;  // never destroyed, like the client's
    pool.f_LoadSC(engine::files::read(kTableFile).value());
    return pool;
  }();
  return loaded;
}

}  // namespace server
