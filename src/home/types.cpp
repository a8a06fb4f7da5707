#include "home/types.h"

#include "engine/scene/component_type.h"
#include "home/challenge_menu_page.h"
#include "home/fold_out.h"
#include "home/hero_ring.h"
#include "home/main_menu.h"
#include "home/main_task_bar.h"
#include "home/notice_panel.h"
#include "home/sleep_time_page.h"

void registerHomeTypes(ComponentTypes& types) {
  types.add<ChallengeMenuPage>("ChallengeMenuPage");
  types.add<FoldOut>("FoldOut");
  types.add<HeroRing>("HeroRing");
  types.add<HeroSlot>("HeroSlot");
  types.add<MainMenu>("MainMenu");
  types.add<MainTaskBar>("MainTaskBar");
  types.add<NoticePanel>("NoticePanel");
  types.add<SleepTimePage>("SleepTimePage");
}
