/*
 * Sets up the shared state of a new fight. The record itself is overwritten first, because place
 * reads it to work out the way home.
 */
#include "battle/battle_config.h"

#include "battle/fight_kinds.h"
#include "dungeon/dungeon_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/player_level_info.h"
#include "services/static_value.h"
#include "ui/dialog/dialog_pool.h"

void BattleCommonConfig::f_UpdateInfo(EM_Fight_Enum kind, int chapter, int tollgate) {
  *this = {kind, chapter, tollgate};
  const DungeonPool& dungeon = *pools().m_DungeonPool;
  pools().m_DialogPool->f_UpdateCurDialogData(static_cast<int>(kind), tollgate,
                                              dungeon.f_CheckIsFightTollgate(chapter, tollgate));
  const EM_Battle2MenuProcess home = f_GetFightKind(kind).home;
  // A kind without a home keeps the way back that was set before the call, and its place, null by
  // default, is not called.
  if (home != EM_Battle2MenuProcess::None)
    staticValue().m_Param<Battle2MenuProcessParam>() = {home, f_GetFightKind(kind).place(*this)};
  staticValue().m_Param<PlayerLevelInfo>().f_UpdateInfo();
  const bool isStage =
      kind == EM_Fight_Enum::eFight_DungeonMain || kind == EM_Fight_Enum::eFight_DungeonElite;
  // For kinds other than the two stage kinds the dungeon is not asked and this stays false.
  m_bIsHandle = isStage && dungeon.f_IsYetDungenon(chapter, tollgate);
}
