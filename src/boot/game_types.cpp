/*
 * Passes the table on to registerUiTypes, which does the registering.
 */
#include "boot/game_types.h"

#include "ui/types.h"

void registerGameTypes(engine::ComponentTypes& types) {
  registerUiTypes(types);
}
