/*
 * Fills the two pages that close a patrol matter: one shows the outcome that the pool holds and
 * the pass award of the land just fought for, the other a fixed award beside a fixed model.
 */
#include "challenges/patrol/patrol_result_pages.h"

#include "battle/battle_config.h"
#include "challenges/patrol/patrol_pool.h"
#include "playerdata/data_pool.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "ui/painters.h"

void PatrolBattleFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const bool isWon = pools().m_PatrolPool->m_iIsWin > 0;
  const PatrolLandDT* land =
      tables().m_PatrolLandSC.f_GetSC(staticValue().m_Param<BattleCommonConfig>().m_iTollgateId);
  f_ShowResult(isWon);
  // A loss shows an empty list, and so does a tollgate id without a row in the land table.
  f_ShowAwards(isWon && land ? readAwards(land->szPassAward) : AwardList{});
}

// It is always the same.
void PatrolPacifyAwardPage::f_CustomAwake() {
  constexpr int kModel = 13071, kOrder = 23;
  f_CloseBy({"CloseMask"});
  UITool::f_CreateRole(f_GetObject("RoleParent"), HeroLook::ofModel(kModel), kOrder);
  UITool::f_SetItems(f_GetObject("AwardGrid"), readAwards(PatrolPool::kPacifyAward));
}
