// The settings of the running application.
#include "framework/game/glo_data.h"

#include "engine/app/app.h"

GloData& gloData() {
  return engine::App::get().single<GloData>();
}
