/*
 * Registers the pages of the arena, the card battle and the cross-server battle with the component
 * types, each under its class name. It also gives the milestones a function for the arena rank, so
 * that they can ask for it without including the arena's headers.
 */
#include "pvp/types.h"

#include "engine/scene/component_type.h"
#include "playerdata/data_pool.h"
#include "playerdata/milestones.h"
#include "pvp/arena/arena_page.h"
#include "pvp/arena/arena_rank_page.h"
#include "pvp/arena/arena_result_pages.h"
#include "pvp/cardbattle/card_battle_page.h"
#include "pvp/cardbattle/card_battle_windows.h"
#include "pvp/crossserver/cross_server_battle_finish_page.h"
#include "pvp/crossserver/cross_server_battle_page.h"
#include "pvp/crossserver/cross_server_battle_rank_page.h"

void registerPvpTypes(ComponentTypes& types) {
  types.add<ArenaBreakAwardPage>("ArenaBreakAwardPage");
  types.add<ArenaFinishPage>("ArenaFinishPage");
  types.add<ArenaPage>("ArenaPage");
  types.add<ArenaRankPage>("ArenaRankPage");
  types.add<ArenaSweepPage>("ArenaSweepPage");
  types.add<CardBattleApplyPage>("CardBattleApplyPage");
  types.add<CardBattleChallengePage>("CardBattleChallengePage");
  types.add<CardBattleClothPage>("CardBattleClothPage");
  types.add<CardBattleFinishPage>("CardBattleFinishPage");
  types.add<CardBattlePage>("CardBattlePage");
  types.add<CrossServerBattleFinishPage>("CrossServerBattleFinishPage");
  types.add<CrossServerBattlePage>("CrossServerBattlePage");
  types.add<CrossServerBattleRankPage>("CrossServerBattleRankPage");
  // The lambda looks the pool up when it is called, not here, so registration needs no player data
  // and a later call reads the rank of that moment.
  milestones().arenaRank = [] { return pools().m_ArenaPool->m_iHighstRank(); };
}
