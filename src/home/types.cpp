#include "home/types.h"

#include "engine/scene/component_type.h"
#include "home/notice_panel.h"

void registerHomeTypes(ComponentTypes& types) {
  types.add<NoticePanel>("NoticePanel");
}
