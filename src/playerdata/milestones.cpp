/*
 * Fetches the milestones from the App object, which holds them.
 */
#include "playerdata/milestones.h"

#include "engine/app/app.h"

Milestones& milestones() {
  return engine::App::get().single<Milestones>();
}
