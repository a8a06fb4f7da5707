#include "ui/types.h"

#include "engine/scene/component_type.h"
#include "ui/sample_page.h"
#include "ui/screen_adaptive.h"

void registerUiTypes(ComponentTypes& types) {
  types.add<SamplePage>("SamplePage");
  types.add<ScreenAdaptive>("ScreenAdaptive");
  types.add<ScreenEdge>("ScreenEdge");
}
