/*
 * Keeps the main object's handle in a single of the application.
 */
#include "services/main_object.h"

#include "engine/app/app.h"

engine::Handle<engine::Node>& mainObject() {
  struct MainObject {
    engine::Handle<engine::Node> node;
  };
  return engine::App::get().single<MainObject>().node;
}
