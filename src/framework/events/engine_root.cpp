// Finds or makes the object.
#include "framework/events/engine_root.h"

#include "engine/app/app.h"

engine::Node& EngineRoot::Get() {
  engine::App& app = engine::App::get();
  // A reference, so that a newly made node is kept for the next call.
  auto& node = app.single<EngineRoot>().node_;
  if (!node) node = app.world().addPersistent("ccEngine");
  return *node;
}
