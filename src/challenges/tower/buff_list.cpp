/*
 * Fills one row per buff, or shows a notice when there are none, and scrolls back to the start
 * after the rows are set.
 */
#include "challenges/tower/buff_list.h"

#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "ui/lists/grid_util.h"
#include "ui/texts/texts.h"

void TowerBuffList::f_ShowReferrerProperty(const RunningManPool::BuffList& buffs) {
  NullProperty->active(buffs.empty());
  const auto write = [](Node& row, const RunningManBuffProperty& buff) {
    row.get<Label>()->text(f_GetBuffText(buff));
  };
  GridUtil::f_SetGridView(ItemGrid, ShowItem, buffs, {this, write});
  ItemGrid->getAbove<ScrollView>()->reset();
}

std::string f_GetBuffText(const RunningManBuffProperty& buff) {
  // Values are hundredths of a percent: 250 gives 2.5. Dividing by a double keeps the fraction.
  constexpr double kToPercent = 100;
  return formatted("[F5BF3DFF]{0}[-] [00FF00FF]+{1}%", UITool::f_GetProName(buff.m_iPropertyType),
                   buff.m_iPropertyValue / kToPercent);
}
