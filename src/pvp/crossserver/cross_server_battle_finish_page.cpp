/*
 * Shows how the last cross-server fight ended: won or lost, its points, and the player's title
 * with its stars.
 */
#include "pvp/crossserver/cross_server_battle_finish_page.h"

#include "engine/ui/grid.h"
#include "playerdata/data_pool.h"
#include "pvp/crossserver/cross_server_battle_pool.h"
#include "ui/painters.h"

void CrossServerBattleFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const CrossServerBattlePool& battle = *pools().m_CrossServerBattlePool;
  f_ShowResult(battle.IsWon());
  // The pool fixed both possible amounts before the fight, so a streak changed since does not
  // alter this.
  f_SetText("Score", formatted("积分: +{0}", battle.ResultScore()));
  f_SetText("JobTitle", std::string(battle.TitleTemplate().szName));
  UITool::f_UpdateStarNum(f_GetObject("StarGrid"), battle.TitleStar(),
                          battle.TitleTemplate().iStarNum);
  f_GetObject("StarGrid")->get<Layout>()->layOut();
}
