// The buses of the running application.
#include "framework/game/events.h"

#include "engine/app/app.h"

namespace {

struct Buses {
  ccMessagePoolV2 game, ui;
};

Buses& buses() {
  return App::get().single<Buses>();
}

}  // namespace

ccMessagePoolV2& gameEvents() {
  return buses().game;
}

ccMessagePoolV2& uiEvents() {
  return buses().ui;
}
