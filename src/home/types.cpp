#include "home/types.h"

#include "engine/scene/component_type.h"
#include "home/fold_out.h"
#include "home/hero_ring.h"
#include "home/main_menu.h"
#include "home/notice_panel.h"

void registerHomeTypes(ComponentTypes& types) {
  types.add<FoldOut>("FoldOut");
  types.add<HeroRing>("HeroRing");
  types.add<HeroSlot>("HeroSlot");
  types.add<MainMenu>("MainMenu");
  types.add<NoticePanel>("NoticePanel");
}
