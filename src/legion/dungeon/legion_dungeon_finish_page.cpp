#include "legion/dungeon/legion_dungeon_finish_page.h"

#include "legion/dungeon/legion_dungeon_pool.h"
#include "playerdata/data_pool.h"

// Whoever has struck has helped, whether the camp has fallen or not.
void LegionDungeonFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const auto& [damage, contribution, exp] = pools().m_LegionDungeonPool->m_sChallengeRet;
  f_SetText("DamageLabel", std::to_string(damage));
  f_SetText("ContributionLabel", std::to_string(contribution));
  f_SetText("LegionExpLabel", std::to_string(exp));
  f_GetObject("LegionExp")->active(exp != 0);
  f_ShowResult(true);
}
