/*
 * Fetches the StaticValue that the running App holds.
 */
#include "services/static_value.h"

#include "engine/app/app.h"

StaticValue& staticValue() {
  return engine::App::get().single<StaticValue>();
}
