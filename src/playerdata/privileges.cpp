/*
 * Answers what the player may use, from his level, his VIP level and the tables of game parameters
 * and privileges. Nearly all VIP questions end in GetTimesByVip, where a value above 0 means that
 * the level has the privilege. The VIP level itself comes from the same table, whose Exp row holds
 * the thresholds.
 */
#include "playerdata/privileges.h"

#include <algorithm>

#include "playerdata/data_pool.h"
#include "playerdata/time_window.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_param.h"
#include "tables/game/game_param_const.h"
#include "tables/shop/vip_privilege.h"

namespace {

// Their value is in hundredths of a percent.
constexpr int kChances[] = {EM_VipPrivilege::DoubleStrengthening,
                            EM_VipPrivilege::TripleStrengthening};

// Puts the value in place of the first flag in the description; a text without one stays as it is.
// A chance of 1500 reads "15%", and fractions of a percent are cut off.
std::string vipText(const VipPrivilegeDT& privilege, int value) {
  const bool isChance = std::ranges::find(kChances, privilege.iId) != std::end(kChances);
  std::string text = privilege.szDesc;
  const std::size_t place = text.find(GameParamConst::ReplaceFlag);
  if (place != std::string::npos)
    text.replace(place, GameParamConst::ReplaceFlag.size(),
                 isChance ? formatted("{0}%", value / 100) : std::to_string(value));
  return text;
}

}  // namespace

int f_GetSysOpenLevel(EM_NeedLevel system) {
  const GameParamDT* row = tables().m_GameParamSC.f_GetSC(system);
  // A system without a row counts as open from level 0.
  return row ? row->iParam1 : 0;
}

bool f_GetIsOpensystem(EM_NeedLevel system) {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level) >= f_GetSysOpenLevel(system);
}

bool f_IsValentine() {
  constexpr int kValentine = 49;  // of the game parameters: first day and end
  const GameParamDT* days = tables().m_GameParamSC.f_GetSC(kValentine);
  return days && TimeWindow::ofDays(days->iParam1, days->iParam2).isOpen();
}

int f_GetVipLv(int vipExp) {
  // Without this row each threshold would read as 0, and anybody would get the top level.
  if (!tables().m_VipPrivilegeSC.f_GetSC(EM_VipPrivilege::Exp)) return 0;
  // With thresholds of 10, 50 and 100 for levels 0, 1 and 2, an experience of 60 passes the first
  // two and gives level 2. Reaching a threshold exactly is enough.
  int level = 0;
  while (level < VipPrivilegeDT::kTopLevel && f_GetVipNeedExp(level) <= vipExp) ++level;
  return level;
}

int f_GetVipNeedExp(int vipLevel) {
  return GetTimesByVip(EM_VipPrivilege::Exp, vipLevel);
}

int GetTimesByVip(int privilege, int vipLevel) {
  const VipPrivilegeDT* row = tables().m_VipPrivilegeSC.f_GetSC(privilege);
  return row ? row->iLv(vipLevel) : 0;
}

int f_GetVipLvLimit(int privilege) {
  for (int level = 0; level <= VipPrivilegeDT::kTopLevel; ++level)
    if (GetTimesByVip(privilege, level) > 0) return level;
  return 0;
}

bool Unlock::isOpen() const {
  const UserDataUnit& user = *pools().m_UserData;
  // Either way is sufficient. kNone has to be ruled out first, since it is a mark and not a level
  // to compare with.
  return (level != kNone && user.f_GetProperty(eUserAttr_Level) >= level) ||
         GetTimesByVip(privilege, user.m_iVipLv()) > 0;
}

std::string Unlock::requirement() const {
  // 0 also stands for a privilege that no VIP level has, so the VIP part is left out in both
  // cases.
  const int vip = f_GetVipLvLimit(privilege);
  const std::string byLevel = level == kNone ? "" : formatted("{0}级", level);
  const std::string byVip = vip == 0 ? "" : formatted("VIP{0}", vip);
  // The "或" joins the two conditions only when both are there.
  return name + byLevel + (byLevel.empty() || byVip.empty() ? "" : "或") + byVip + "开启";
}

int f_GetBagCapacity() {
  return GetTimesByVip(EM_VipPrivilege::BagRoom, pools().m_UserData->m_iVipLv());
}

std::vector<std::string> f_GetVipDesc(int vipLevel) {
  std::vector<std::string> texts;
  // The Exp row is a threshold and not a benefit, and a value of 0 means that this level does not
  // have the privilege; neither is listed.
  for (const VipPrivilegeDT* row : tables().m_VipPrivilegeSC.f_GetAll())
    if (const int value = row->iLv(vipLevel); row->iId != EM_VipPrivilege::Exp && value != 0)
      texts.push_back(vipText(*row, value));
  return texts;
}
