#include "legion/types.h"

#include "engine/scene/component_type.h"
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
  types.add<LegionClouds>("LegionClouds");
  types.add<LegionCreatePage>("LegionCreatePage");
  types.add<LegionHallPage>("LegionHallPage");
  types.add<LegionListPage>("LegionListPage");
  types.add<LegionMenuPage>("LegionMenuPage");
  types.add<LegionRankPage>("LegionRankPage");
  types.add<LegionRedPacketPage>("LegionRedPacketPage");
  types.add<LegionRedRankPage>("LegionRedRankPage");
  types.add<LegionSacrifice>("LegionSacrifice");
  types.add<LegionSkillPage>("LegionSkillPage");
  types.add<LegionUpSuc>("LegionUpSuc");
  types.add<LegionWatch>("LegionWatch");
  milestones().legionLevel = [] { return pools().m_LegionInfor->f_getUserLegion()->Lv; };
}
