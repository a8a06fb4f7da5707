// The client's main object, for pages that are heard.
#pragma once

#include "boot/glo_main.h"
#include "engine/app/app.h"

namespace test {

// It is inactive, and so starts nothing.
inline void addClient(engine::App& app) {
  const engine::Handle<engine::Node> client = app.world().addPersistent("glo_Main");
  client->active(false);
  client->add<glo_Main>();
}

}  // namespace test
