/*
 * Enters two framework components under the class names by which templates refer to them.
 */
#include "framework/types.h"

#include "engine/scene/component_type.h"
#include "framework/ui/game_static.h"
#include "framework/ui/ui_event_listener.h"

void registerFrameworkTypes(ComponentTypes& types) {
  types.add<ccGameStatic>("ccGameStatic");
  types.add<ccUIEventListener>("ccUIEventListener");
}
