/*
 * Hands out the application's one Moments object, created by its single.
 */
#include "services/moments.h"

#include "engine/app/app.h"

Moments& moments() {
  return engine::App::get().single<Moments>();
}
