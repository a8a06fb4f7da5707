/*
 * Shows the ranking of one zone at a time, with the player's own row. The tabs are made once, from
 * the pool's lists by zone; a click hands the chosen list to the paged view, which draws its rows
 * through f_UpdateByInfo. f_OnShown redraws the tip and the own row, both after the own rank has
 * been answered and when the view reports.
 */
#include "pvp/crossserver/cross_server_battle_rank_page.h"

#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

CrossServerBattlePool& pool() {
  return *pools().m_CrossServerBattlePool;
}

void draw(Node& row, const CrossServerBattleRankPoolDT& rank) {
  UITool::f_SetRank(&row, rank.m_Rank);
  setText(row, "Name", asWritten(rank.m_PlayerName));
  setText(row, "Server", rank.m_ServerName);
  setText(row, "JobTitle", rank.m_TitleName);
  setText(row, "Power", UITool::f_CountToChineseStr(rank.m_PlayerPower));
}

}  // namespace

void CrossServerBattleRankPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  const Handle<Node> tabs = f_GetObject("TabGrid");
  for (const auto& [id, ranks] : pool().RankDict()) {
    const CrossServerBattleZoneDT& zone = *tables().m_CrossServerBattleZoneSC.f_GetSC(id);
    const Handle<Node> tab = f_GetObject("TabItem")->copyTo(*tabs);
    tab->active(true);
    setText(*tab, "Label", zone.szName);
    setText(tab->child("On"), "Label", zone.szName);
    f_RegClickEvent(tab, this, [this, id = id] { f_OnZoneTabClick(id); });
  }
  tabs->get<Layout>()->layOut();
}

// Begins with the player's own zone.
void CrossServerBattleRankPage::UI_OPEN(const Arg& data) {
  WindowPage::UI_OPEN(data);
  pool().f_RankListSelf({{this, &CrossServerBattleRankPage::f_OnShown}, {}});
  // Forgets the zone of the last visit; otherwise f_OnZoneTabClick could take the own zone for the
  // one already open and return without opening its list.
  m_CurZoneId_ = 0;
  const int own = pool().ZoneTemplate().iId;
  int index = 0;
  // The tabs were made in the order of this map, so the index counts along with it.
  for (const auto& [id, ranks] : pool().RankDict())
    f_GetObject("TabGrid")->child(index++)->get<Toggle>()->on(id == own);
  f_OnZoneTabClick(own);
}

void CrossServerBattleRankPage::f_OnZoneTabClick(int zone) {
  const auto ranks = pool().RankDict().find(zone);
  // An unknown zone returns before m_CurZoneId_ is touched. On zone 2, a click on 2 changes
  // nothing; a click on 3 stores 3 and opens its list.
  if (ranks == pool().RankDict().end() || std::exchange(m_CurZoneId_, zone) == zone) return;
  ranks_.f_Open(ranks->second, f_GetObject("ItemParent"), f_GetObject("RankItem"));
}

void CrossServerBattleRankPage::f_UpdateByInfo(Node& row, const std::shared_ptr<Rank>& rank) {
  draw(row, *rank);
}

// Among those of another zone the player has no place.
void CrossServerBattleRankPage::f_OnShown() {
  const auto ranks = pool().RankDict().find(m_CurZoneId_);
  f_GetObject("NullDataTip")
      ->active(ranks == pool().RankDict().end() || ranks->second.f_GetAll().empty());
  // A copy, so that clearing the rank leaves the pool's own one as it is.
  CrossServerBattleRankPoolDT own = pool().SelfRankInfo();
  if (m_CurZoneId_ != pool().ZoneTemplate().iId) own.m_Rank = 0;
  draw(*f_GetObject("SelfRankItem"), own);
}
