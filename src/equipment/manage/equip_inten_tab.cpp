/*
 * Raises the level of the shown piece for money. Both buttons lead to one common step that works
 * out how many levels can really be had, checks them and the price, and asks the equipment pool
 * for the new level. The level from before the request travels with the callback, so that the
 * answer can be told as a difference. The tab itself keeps nothing between clicks.
 */
#include "equipment/manage/equip_inten_tab.h"

#include "playerdata/privileges.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

// Texts of the translation table.
constexpr int kTop = 1752, kNoMoney = 1753, kFiveOpenAt = 1754, kLevels = 1757, kLucky = 1758;

// How many more levels there are for it at the player's level, of so many.
int levelsFor(const EquipPoolDT& equip, int wanted) {
  // The count is first cut to the levels left below the maximum, then lowered while its price is
  // 0, which stands for a rise that cannot be had. With 5 wanted at level 97 of 100 it starts from
  // 3; if 3 has no price but 2 has one, the result is 2.
  int levels = std::min(wanted, EquipPool::f_GetEquipIntenMax() - equip.m_lvIntensify);
  while (levels > 0 && equip.f_GetEquipIntenCon(levels) == 0) --levels;
  return levels;
}

}  // namespace

void EquipIntenTab::f_CustomAwake() {
  f_RegClickEvent("Intensify_Butten", this, &EquipIntenTab::Intensify_Butten);
  f_RegClickEvent("Intensify_Butten5", this, &EquipIntenTab::Intensify_Butten5);
}

void EquipIntenTab::UpdateGUI() {
  const EquipDT& row = *equip().m_EquipDT();
  const int level = equip().m_lvIntensify, most = EquipPool::f_GetEquipIntenMax();
  const bool canRise = levelsFor(equip(), 1) > 0;
  f_ShowSteps("Intensify_Steps",
              {{"强化等级", formatted("{0}/{1}", level, most),
                formatted(canRise ? "{0}/{1}" : "[cf3a26]{0}/{1}[-]", level + 1, most)},
               f_GetStep(row.iIntenProId, equip().f_GetEquipPro(), row.iAddPro, true)});
  UITool::f_SetPrice(f_GetObject("Intensify_Consume"),
                     {Money, eUserAttr_Money, equip().f_GetEquipIntenCon(1)});
}

void EquipIntenTab::Intensify_Butten() {
  f_Strengthen(1);
}

void EquipIntenTab::Intensify_Butten5() {
  using enum EM_NeedLevel;
  if (!f_GetIsOpensystem(EquipIntenFiveLevel))
    return UITool::Ui_Trip(kFiveOpenAt, f_GetSysOpenLevel(EquipIntenFiveLevel));
  f_Strengthen(5);
}

void EquipIntenTab::f_Strengthen(int wanted) {
  // Five wanted levels may have shrunk to fewer here, and the price is that of the smaller count.
  // With none left the first condition below fails and no request goes out.
  const int level = equip().m_lvIntensify, levels = levelsFor(equip(), wanted);
  const int cost = equip().f_GetEquipIntenCon(levels);
  if (!UITool::f_HasAll(page(), {{.isMet = levels > 0, .tip = kTop},
                                 UITool::f_Cost({Money, eUserAttr_Money, cost}, kNoMoney)}))
    return;
  // The pool is given the level to reach, not the number of levels to add.
  pools().m_EquipPool->f_LevelUp(equip().iId(), level + levels,
                                 f_Wait({this, [this, level] { InterSuc(level); }}));
}

void EquipIntenTab::InterSuc(int levelBefore) {
  const EquipDT& row = *equip().m_EquipDT();
  // Taken from the piece after the answer, not from what was asked for. From level 10 to 13 with
  // an iAddPro of 8, the texts tell of 3 levels and a gain of 24.
  const int levels = equip().m_lvIntensify - levelBefore;
  page().f_Celebrate("zhenrong_zbqh_01", AudioEffectType::EquipInten);
  page().UpdateHead();
  f_TellGains({CommonTools::f_GetTransLanguage(kLevels) + " + " + std::to_string(levels),
               CommonTools::f_GetTransLanguage(kLucky) + " " +
                   std::to_string(pools().m_EquipPool->m_EquipIntensify().critTimes)},
              {{row.iIntenProId, row.iAddPro * levels}});
}
