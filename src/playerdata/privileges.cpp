#include "playerdata/privileges.h"

#include <algorithm>

#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/game_param.h"
#include "tables/vip_privilege.h"

namespace {

constexpr int kVipExpRow = 1;

}  // namespace

int f_GetSysOpenLevel(EM_NeedLevel system) {
  const GameParamDT* row = tables().m_GameParamSC.f_GetSC(system);
  return row ? row->iParam1 : 0;
}

bool f_GetIsOpensystem(EM_NeedLevel system) {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level) >= f_GetSysOpenLevel(system);
}

int f_GetVipLv(int vipExp) {
  const VipPrivilegeDT* row = tables().m_VipPrivilegeSC.f_GetSC(kVipExpRow);
  if (!row) return 0;
  int level = 0;
  while (level < VipPrivilegeDT::kTopLevel && row->iLv(level) <= vipExp) ++level;
  return level;
}
