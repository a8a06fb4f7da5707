#include "activities/types.h"

#include "activities/activity_page.h"
#include "activities/exchange_code_ctl.h"
#include "engine/scene/component_type.h"

void registerActivitiesTypes(engine::ComponentTypes& types) {
  types.add<ActivityPage>("ActivityPage");
  types.add<ExchangeCodeCtl>("ExchangeCodeCtl");
}
