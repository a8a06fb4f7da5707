#include "pvp/types.h"

#include "engine/scene/component_type.h"
#include "playerdata/data_pool.h"
#include "playerdata/milestones.h"
#include "pvp/arena/arena_page.h"
#include "pvp/arena/arena_rank_page.h"
#include "pvp/arena/arena_result_pages.h"

void registerPvpTypes(ComponentTypes& types) {
  types.add<ArenaBreakAwardPage>("ArenaBreakAwardPage");
  types.add<ArenaFinishPage>("ArenaFinishPage");
  types.add<ArenaPage>("ArenaPage");
  types.add<ArenaRankPage>("ArenaRankPage");
  types.add<ArenaSweepPage>("ArenaSweepPage");
  milestones().arenaRank = [] { return pools().m_ArenaPool->m_iHighstRank(); };
}
