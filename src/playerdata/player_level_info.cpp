#include "playerdata/player_level_info.h"

#include "tables/base/sc_pool.h"
#include "tables/car_lv_up.h"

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
