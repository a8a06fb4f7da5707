/*
 * Adds experience to a local copy of the player's level, using the level table for the steps. The
 * start stays as it was, so that both ends can be shown.
 */
#include "playerdata/player_level_info.h"

#include "playerdata/data_pool.h"
#include "playerdata/level_walk.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/car_lv_up.h"

namespace {

// The price of leaving a level stands in the row of the next one; no such row means the top.
int64_t expFrom(int level) {
  const CarLvUpDT* next = tables().m_CarLvUpSC.f_GetSC(level + 1);
  return next ? next->iCardType : 0;
}

}  // namespace

float f_GetExpPercent(int level, int exp) {
  return f_GetShare({level, exp}, expFrom);
}

void PlayerLevelInfo::f_UpdateInfo() {
  const UserDataUnit& user = *pools().m_UserData;
  f_UpdateInfo(user.f_GetProperty(eUserAttr_Level), user.f_GetProperty(eUserAttr_Exp));
}

void PlayerLevelInfo::f_UpdateInfo(int lv, int exp) {
  startLevel_ = level_ = lv;
  startExp_ = exp_ = exp;
  totalExp_ = 0;
}

void PlayerLevelInfo::f_AddExp(int exp) {
  totalExp_ += exp;
  const LevelReached reached = f_WalkUp({level_, exp_}, exp, expFrom);
  level_ = reached.level;
  // At the top the surplus is dropped here, while totalExp_ still counts it.
  exp_ = expFrom(level_) > 0 ? static_cast<int>(reached.points) : 0;
}
