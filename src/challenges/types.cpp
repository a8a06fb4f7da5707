/*
 * Makes the components of the patrol, the rebels and the tower known by name, and connects two of
 * these features to services that others share. Each class is added under a string that equals its
 * class name. The last two statements go another way: they give moments() a function to call and
 * milestones() a getter to read, so that neither has to name the rebel or tower classes for it.
 */
#include "challenges/types.h"

#include "challenges/patrol/land/land_panels.h"
#include "challenges/patrol/land/patrol_pickers.h"
#include "challenges/patrol/patrol_award_onekey_page.h"
#include "challenges/patrol/patrol_onekey_page.h"
#include "challenges/patrol/patrol_page.h"
#include "challenges/patrol/patrol_result_pages.h"
#include "challenges/patrol/patrol_skill_page.h"
#include "challenges/patrol/patrol_visit_friend_page.h"
#include "challenges/rebels/rebel_army.h"
#include "challenges/rebels/rebel_award_panel.h"
#include "challenges/rebels/rebel_details_panel.h"
#include "challenges/rebels/rebel_fight_pages.h"
#include "challenges/rebels/rebel_rank_panel.h"
#include "challenges/tower/buff_list.h"
#include "challenges/tower/finish_pages.h"
#include "challenges/tower/running_man_award_page.h"
#include "challenges/tower/running_man_buff_add_page.h"
#include "challenges/tower/running_man_challenge_page.h"
#include "challenges/tower/running_man_elite_page.h"
#include "challenges/tower/running_man_page.h"
#include "challenges/tower/running_man_rank_page.h"
#include "challenges/tower/running_man_sweep_page.h"
#include "engine/scene/component_type.h"
#include "playerdata/data_pool.h"
#include "playerdata/milestones.h"
#include "services/moments.h"

// Changes the registry it is given and the shared moments and milestones too. Running it twice
// would append the rebel function a second time, while the star getter would just be replaced.
void registerChallengesTypes(ComponentTypes& types) {
  // The name is a string of its own, apart from the type: renaming a class in the code leaves the
  // registered name as it was. Change the string only together with whatever looks the component
  // up by it.
  types.add<CanAttackPanel>("CanAttackPanel");
  types.add<CanPatrolPanel>("CanPatrolPanel");
  types.add<PatrolAwardOnekeyPage>("PatrolAwardOnekeyPage");
  types.add<PatrolBattleFinishPage>("PatrolBattleFinishPage");
  types.add<PatrolItem>("PatrolItem");
  types.add<PatrolLandPage>("PatrolLandPage");
  types.add<PatrolOnekeyPage>("PatrolOnekeyPage");
  types.add<PatrolPacifyAwardPage>("PatrolPacifyAwardPage");
  types.add<PatrolPage>("PatrolPage");
  types.add<PatrolSelectCardPage>("PatrolSelectCardPage");
  types.add<PatrolSelectTimePage>("PatrolSelectTimePage");
  types.add<PatrolSelectTypePage>("PatrolSelectTypePage");
  types.add<PatrolSkillItem>("PatrolSkillItem");
  types.add<PatrolSkillPage>("PatrolSkillPage");
  types.add<PatrolTypeTimeItem>("PatrolTypeTimeItem");
  types.add<PatrolVisitFriendPage>("PatrolVisitFriendPage");
  types.add<PatrolingPanel>("PatrolingPanel");
  types.add<RebelArmy>("RebelArmy");
  types.add<RebelArmyFinish>("RebelArmyFinish");
  types.add<RebelAwardPanel>("RebelAwardPanel");
  types.add<RebelAymyTriggen>("RebelAymyTriggen");
  types.add<RebelDetailsPanel>("RebelDetailsPanel");
  types.add<RebelItem>("RebelItem");
  types.add<RebelRankPanel>("RebelRankPanel");
  types.add<RunningManAwardPage>("RunningManAwardPage");
  types.add<RunningManBattleFinishPage>("RunningManBattleFinishPage");
  types.add<RunningManBuffAddItem>("RunningManBuffAddItem");
  types.add<RunningManBuffAddPage>("RunningManBuffAddPage");
  types.add<RunningManChallengeItem>("RunningManChallengeItem");
  types.add<RunningManChallengePage>("RunningManChallengePage");
  types.add<RunningManEliteFinishPage>("RunningManEliteFinishPage");
  types.add<RunningManEliteItem>("RunningManEliteItem");
  types.add<RunningManElitePage>("RunningManElitePage");
  types.add<RunningManItem>("RunningManItem");
  types.add<RunningManPage>("RunningManPage");
  types.add<RunningManRankPage>("RunningManRankPage");
  types.add<RunningManSweepItem>("RunningManSweepItem");
  types.add<RunningManSweepPage>("RunningManSweepPage");
  types.add<TowerBuffList>("TowerBuffList");
  // Appended rather than assigned, so functions that others have put on the list stay there.
  moments().dungeonShown.push_back(&RebelAymyTriggen::f_TellOfRebel);
  // Captures nothing and goes through pools() at each call. The number is therefore the one of
  // that moment, and the tower's pool isn't touched while types are being registered; it has to
  // exist by the time the getter is called.
  milestones().towerStars = [] { return pools().m_RunningManPool->m_iHistoryStarNum(); };
}
