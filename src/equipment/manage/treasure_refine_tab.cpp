/*
 * Raises the refine level of the page's treasure by one for money, pills and sometimes copies of
 * the same treasure. The row of costs steers it all: while there is one, the tab shows the next
 * level and its price, and a null row means that the top is reached. The button looks the costs up
 * again, checks them against what the player has, and OnRefined tells the gains after the reply.
 */
#include "equipment/manage/treasure_refine_tab.h"

#include "engine/ui/grid.h"
#include "equipment/gear_levels.h"
#include "tables/equipment/treasure_refine_consume.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

// Texts of the translation table.
constexpr int kTop = 1789, kNoMoney = 1790, kNoPills = 1791, kNoCopies = 1792, kRisen = 1793;

}  // namespace

void TreasureRefineTab::f_CustomAwake() {
  f_RegClickEvent("Refine_BtnRefine", this, &TreasureRefineTab::Refine_BtnRefine);
}

void TreasureRefineTab::UpdateGUI() {
  const TreasureDT& row = *treasure().m_TreasureDT();
  const TreasureRefineConsumeDT* cost = treasure().f_GetTreasureRefinePillNum();
  const int level = treasure().m_lvRefine;
  const auto levelText = [](int level) {
    return formatted("{0}/{1}", level, kTopRefineOfTreasure);
  };
  const auto [first, second] = treasure().f_GetTreasureRefinePro();
  // cost doubles as the flag for a next level: when it is null, the steps show present values
  // only.
  f_ShowSteps("Refine_Steps", {{"精炼等级", levelText(level), cost ? levelText(level + 1) : ""},
                               f_GetStep(row.iRefinProId1, first, row.iRefinPro1, cost),
                               f_GetStep(row.iRefinProId2, second, row.iRefinPro2, cost)});
  f_GetObject("Consume")->active(cost != nullptr);
  // All below reads cost, so the top level has to end here, with the block of costs already
  // hidden.
  if (!cost) return;
  const ResourceCommonDT pills{Good, cost->iRefinePillId, cost->iRefineNum};
  UITool::f_SetItem(f_GetObject("Refine_Pill"), {Good, cost->iRefinePillId, 0});
  UITool::f_SetHaveNum(f_GetObject("Refine_PillNum"), pills);
  // Some steps may ask for no copies. The layout further down comes after this, so that it works
  // with the blocks as they are now shown.
  f_GetObject("Copies")->active(cost->iTreasureNum > 0);
  UITool::f_SetItem(f_GetObject("Refine_Equip"), {Treasure, treasure().m_iTempleteId(), 0});
  UITool::f_SetHaveNum(f_GetObject("Refine_EquipNum"),
                       pools().m_TreasurePool->f_GetTreasureNum(treasure()), cost->iTreasureNum);
  f_GetObject<Layout>("Costs")->layOut();
  UITool::f_SetPrice(f_GetObject("Consume_Money"), {Money, eUserAttr_Money, cost->iGoldNum});
}

void TreasureRefineTab::Refine_BtnRefine() {
  const TreasureRefineConsumeDT* cost = treasure().f_GetTreasureRefinePillNum();
  if (!cost) return UITool::Ui_Trip(kTop);
  // Copies are counted by the treasure pool and compared by hand, so they enter the needs as a
  // finished condition and not through f_Cost.
  const int copies = pools().m_TreasurePool->f_GetTreasureNum(treasure());
  if (!UITool::f_HasAll(page(),
                        {UITool::f_Cost({Money, eUserAttr_Money, cost->iGoldNum}, kNoMoney),
                         UITool::f_Cost({Good, cost->iRefinePillId, cost->iRefineNum}, kNoPills),
                         {.isMet = copies >= cost->iTreasureNum, .tip = kNoCopies}}))
    return;
  pools().m_TreasurePool->f_Refine(treasure().iId(), f_Wait({this, &TreasureRefineTab::OnRefined}));
}

void TreasureRefineTab::OnRefined() {
  const TreasureDT& row = *treasure().m_TreasureDT();
  page().f_Celebrate("zr_fabaojinglian_01", AudioEffectType::TreasureRfine);
  page().UpdateHead();
  // One refining is one level, so the gain per level is passed on unmultiplied, unlike in feeding,
  // where several levels can come at once.
  f_TellGains({CommonTools::f_GetTransLanguage(kRisen)},
              {{row.iRefinProId1, row.iRefinPro1}, {row.iRefinProId2, row.iRefinPro2}});
}
