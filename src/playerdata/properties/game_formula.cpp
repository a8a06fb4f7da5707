/*
 * Turns costs, levels and counts of purchases into rewards and prices. Experience and money
 * multiply level, cost and a factor that is read from the game parameters at each call; money then
 * gets a fixed base and is rounded. The prices follow from the arguments alone, so the caller has
 * to bring the current counts.
 */
#include "playerdata/properties/game_formula.h"

#include <algorithm>
#include <cmath>

#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_param.h"
#include "tables/legion/legion_skill.h"
#include "tables/util/math_ex.h"

namespace {

enum FactorRow { EnergyExp = 3, VigorExp, EnergyMoney, VigorMoney };

constexpr int kLeastMoney = 360;
constexpr int kEliteCost = 30, kEliteCostStep = 10;

// A missing row counts as 0: experience is then 0 and money only the base of 360.
int factor(FactorRow row) {
  const GameParamDT* param = tables().m_GameParamSC.f_GetSC(row);
  return param ? param->iParam1 : 0;
}

int upToTens(int money) {
  return static_cast<int>(MathEx::RoundUp(money, -1));
}

}  // namespace

int GameFormula::f_EnergyCost2Exp(int level, int energyCost) {
  return level * energyCost * factor(EnergyExp);
}

int GameFormula::f_VigorCost2Exp(int level, int vigorCost) {
  return level * vigorCost * factor(VigorExp);
}

// Divides after multiplying, so that little is cut off: level 7, cost 5 and factor 3 give 105 / 5
// + 360 = 381 before rounding.
int GameFormula::f_EnergyCost2Money(int level, int energyCost) {
  return upToTens(level * energyCost * factor(EnergyMoney) / 5 + kLeastMoney);
}

int GameFormula::f_VigorCost2Money(int level, int vigorCost) {
  return upToTens(level * vigorCost * factor(VigorMoney) / 2 + kLeastMoney);
}

int GameFormula::f_Exp2AddExp(int exp) {
  return f_Exp2AddExp(exp, pools().m_UserData->m_Learned.ofExp);
}

// A count of 500 is 5 percent: 1230 experience gives 61.5, cut to 61.
int GameFormula::f_Exp2AddExp(int exp, const LegionSkillDT* skill) {
  if (!skill || skill->iBuffID != EM_RoleProperty::ExpR) return 0;
  const float rate = static_cast<float>(skill->iBuffCount) / 10'000;
  return static_cast<int>(std::floor(static_cast<float>(exp) * rate));
}

int GameFormula::f_TollgateResetCost(int resets) {
  constexpr int kCosts[] = {20, 50, 100, 150};
  return kCosts[std::clamp(resets, 0, static_cast<int>(std::size(kCosts)) - 1)];
}

int GameFormula::f_RMEliteBuyTimesCost(int bought) {
  return kEliteCost + kEliteCostStep * bought;
}

// Price 10 with 2 bought and 3 wanted: 30 + 40 + 50 = 120.
int GameFormula::f_CrossServerBattleBuyTimesCost(int price, int bought, int buying) {
  int cost = 0;
  for (int time = bought + 1; time <= bought + buying; ++time) cost += price * time;
  return cost;
}
