#include "events/types.h"

#include "engine/scene/component_type.h"
#include "events/sevenday/every_day_hot_sale_page.h"
#include "events/sevenday/seven_day_activity_page.h"

void registerEventsTypes(engine::ComponentTypes& types) {
  types.add<EveryDayHotSalePage>("EveryDayHotSalePage");
  types.add<SevenDayActivityPage>("SevenDayActivityPage");
}
