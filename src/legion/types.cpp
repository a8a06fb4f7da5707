/*
 * Binds the windows and components of the legion to the names under which they can be asked for,
 * and tells the milestones how to find the legion's level. One call fills the registry handed in,
 * pairing each type with a string spelled like the type itself. The same call also sets a hook in
 * the shared milestones, so it reaches beyond the registry. No window is built here, and the
 * player's data is not read until somebody calls the hook.
 */
#include "legion/types.h"

#include "engine/scene/component_type.h"
#include "legion/battle/legion_battle_gate_page.h"
#include "legion/battle/legion_battle_page.h"
#include "legion/battle/legion_battle_windows.h"
#include "legion/dungeon/legion_chapter_page.h"
#include "legion/dungeon/legion_dungeon_finish_page.h"
#include "legion/dungeon/legion_tollgate_award_page.h"
#include "legion/dungeon/legion_tollgate_page.h"
#include "legion/hall/legion_applicant_page.h"
#include "legion/hall/legion_hall_page.h"
#include "legion/legion_infor.h"
#include "legion/list/legion_create_page.h"
#include "legion/list/legion_list_page.h"
#include "legion/members_only.h"
#include "legion/menu/legion_menu_page.h"
#include "legion/offering/legion_sacrifice.h"
#include "legion/packets/legion_red_packet_page.h"
#include "legion/packets/legion_red_rank_page.h"
#include "legion/ranks/legion_rank_page.h"
#include "legion/skills/legion_skill_page.h"
#include "playerdata/data_pool.h"
#include "playerdata/milestones.h"

void registerLegionTypes(ComponentTypes& types) {
  types.add<HallDynamicSubPanel>("HallDynamicSubPanel");
  types.add<HallInfoSubPanel>("HallInfoSubPanel");
  types.add<HallMemberSubPanel>("HallMemberSubPanel");
  types.add<LegionApplicantPage>("LegionApplicantPage");
  types.add<LegionBattleAwardPage>("LegionBattleAwardPage");
  types.add<LegionBattleChallengePage>("LegionBattleChallengePage");
  types.add<LegionBattleFinishPage>("LegionBattleFinishPage");
  types.add<LegionBattleGatePage>("LegionBattleGatePage");
  types.add<LegionBattleListPage>("LegionBattleListPage");
  types.add<LegionBattlePage>("LegionBattlePage");
  types.add<LegionChapterAwardPage>("LegionChapterAwardPage");
  types.add<LegionChapterPage>("LegionChapterPage");
  types.add<LegionChapterResetPage>("LegionChapterResetPage");
  types.add<LegionClouds>("LegionClouds");
  types.add<LegionCreatePage>("LegionCreatePage");
  types.add<LegionDungeonFinishPage>("LegionDungeonFinishPage");
  types.add<LegionHallPage>("LegionHallPage");
  types.add<LegionListPage>("LegionListPage");
  types.add<LegionMenuPage>("LegionMenuPage");
  types.add<LegionRankPage>("LegionRankPage");
  types.add<LegionRedPacketPage>("LegionRedPacketPage");
  types.add<LegionRedRankPage>("LegionRedRankPage");
  types.add<LegionSacrifice>("LegionSacrifice");
  types.add<LegionSkillPage>("LegionSkillPage");
  types.add<LegionTollgateAwardPage>("LegionTollgateAwardPage");
  types.add<LegionTollgateAwardPreviewPage>("LegionTollgateAwardPreviewPage");
  types.add<LegionTollgateChallengePage>("LegionTollgateChallengePage");
  types.add<LegionTollgatePage>("LegionTollgatePage");
  types.add<LegionUpSuc>("LegionUpSuc");
  types.add<LegionWatch>("LegionWatch");
  // The level is looked up anew at each call, since the lambda captures nothing and goes through
  // pools() when it runs; a legion that rises is seen without setting the hook again. It follows
  // both pointers directly, so the pool and the player's legion must be there when the hook is
  // called, though not yet at registration.
  milestones().legionLevel = [] { return pools().m_LegionInfor->f_getUserLegion()->Lv; };
}
