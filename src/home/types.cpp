/*
 * Enters the classes of the home screen in the component table under their own names, then hooks
 * guidance into the moments service. Code that reports a level or an award needs to know only that
 * service, and the callbacks here pass the news on to the guidance pool.
 */
#include "home/types.h"

#include "engine/scene/component_type.h"
#include "home/challenge_menu_page.h"
#include "home/fold_out.h"
#include "home/guidance/guidance_manage.h"
#include "home/guidance/guidance_pool.h"
#include "home/hero_ring.h"
#include "home/home_buttons.h"
#include "home/home_dots.h"
#include "home/level_up_page.h"
#include "home/main_menu.h"
#include "home/main_task_bar.h"
#include "home/notice_panel.h"
#include "home/ranks/rank_list_page.h"
#include "home/sleep_time_page.h"
#include "home/ticker.h"
#include "playerdata/data_pool.h"
#include "services/moments.h"

void registerHomeTypes(ComponentTypes& types) {
  types.add<CardTicker>("CardTicker");
  types.add<ChallengeMenuPage>("ChallengeMenuPage");
  types.add<FoldOut>("FoldOut");
  types.add<GuidanceArr>("GuidanceArr");
  types.add<GuidanceEsc>("GuidanceEsc");
  types.add<GuidanceManage>("GuidanceManage");
  types.add<HeroRing>("HeroRing");
  types.add<HeroSlot>("HeroSlot");
  types.add<HomeButtons>("HomeButtons");
  types.add<HomeDots>("HomeDots");
  types.add<LevelUpPage>("LevelUpPage");
  types.add<MainMenu>("MainMenu");
  types.add<MainTaskBar>("MainTaskBar");
  types.add<NoticePanel>("NoticePanel");
  types.add<NoticeTicker>("NoticeTicker");
  types.add<RankListLegionSubPanel>("RankListLegionSubPanel");
  types.add<RankListPage>("RankListPage");
  types.add<RankListPowerSubPanel>("RankListPowerSubPanel");
  types.add<SleepTimePage>("SleepTimePage");

  // Without a pool the answer is no.
  moments().isBeingGuided = [] {
    return pools().m_GuidancePool && pools().m_GuidancePool->IsEnter();
  };
  // The pool is looked up when the moment comes, so it may be created after this function has run,
  // but before a level is reported. The handlers are appended: a second run would add them twice.
  moments().levelsReached.push_back(
      [] { pools().m_GuidancePool->f_ChangeGuidanceType(EM_GuidanceType::UpLevel); });
  moments().awardsTaken.push_back(
      [] { pools().m_GuidancePool->f_ChangeGuidanceType(EM_GuidanceType::GetAward); });
}
