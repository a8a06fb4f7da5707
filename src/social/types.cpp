#include "social/types.h"

#include "engine/scene/component_type.h"
#include "social/tasks/task_page.h"

void registerSocialTypes(engine::ComponentTypes& types) {
  types.add<TaskPage>("TaskPage");
}
