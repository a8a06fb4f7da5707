/*
 * Lists what the fates of the hero ask for, with a button on each row that shows the ways to get
 * it.
 */
#include "cards/property/fate_tab.h"

#include "cards/card_texts.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "tables/cards/card_fate_data.h"
#include "team/card_fate.h"
#include "team/team_pool.h"
#include "ui/lists/grid_util.h"
#include "ui/needs.h"

void FateTab::UpdateGUI() {
  pools().m_TeamPool->f_UpdateCardFate(card());
  std::vector<Partner> partners;
  // One row for each thing, not for each fate: a fate that asks for three gives three rows with
  // the same title and note.
  for (const auto& [fate, isOk] : card().m_aFateList)
    for (const int id : f_GetFateGoods(*fate)) partners.push_back({fate, id});
  GridUtil::f_SetGridView(f_GetObject("FateCard_Grid"), f_GetObject("FateCard_Item"), partners,
                          {this, &FateTab::UpdateFateItem});
  f_GetObject<ScrollView>("FateCard_ScrollView")->reset();
}

void FateTab::UpdateFateItem(Node& row, const Partner& partner) {
  const auto type = static_cast<EM_ResourceType>(partner.fate->iGoodsType);
  UITool::f_SetItem(row.child("Item"), {type, partner.id, 0});
  row.find("Texts/Title")->get<Label>()->text(partner.fate->szName);
  row.find("Texts/Note")->get<Label>()->text(CardTexts::f_GetFateDesc(*partner.fate));
  // The click comes long after this call, so type and id are captured by value rather than through
  // partner.
  f_RegClickEvent(row.child("GoWay"), this,
                  [this, type, id = partner.id] { UITool::f_ShowWays(page(), type, id); });
}
