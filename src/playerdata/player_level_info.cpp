#include "playerdata/player_level_info.h"

#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/car_lv_up.h"

float f_GetExpPercent(int level, int exp) {
  const CarLvUpDT* next = tables().m_CarLvUpSC.f_GetSC(level + 1);
  if (!next || next->iCardType <= 0) return 1;
  return static_cast<float>(exp) / static_cast<float>(next->iCardType);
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
  exp_ += exp;
  for (;;) {
    const CarLvUpDT* next = tables().m_CarLvUpSC.f_GetSC(level_ + 1);
    if (!next) break;
    if (next->iCardType > exp_) return;
    exp_ -= next->iCardType;
    ++level_;
  }
  exp_ = 0;
}
