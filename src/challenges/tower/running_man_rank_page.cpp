/*
 * Shows the star ranking in a paged view. Opening hands the pool's list to the view, whose two
 * callbacks then fill the rows and decide whether the tip for an empty list is shown.
 */
#include "challenges/tower/running_man_rank_page.h"

#include "engine/ui/label.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"

namespace {

constexpr int kStars = 839;  // text of the translation table

PagedList<RunningManRankPoolDT>& ranks() {
  return pools().m_RunningManPool->f_GetRankList();
}

}  // namespace

void RunningManRankPage::f_CustomAwake() {
  f_CloseBy({"BtnClose", "MaskClose"});
}

void RunningManRankPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Hidden until onShown has looked at the list, so that the page doesn't report it as empty too
  // early.
  f_GetObject("NullTip")->active(false);
  view_.f_Open(ranks(), f_GetObject("RankItemParent"), f_GetObject("RankItem"));
}

void RunningManRankPage::onShown() {
  f_GetObject("NullTip")->active(ranks().f_GetAll().empty());
}

void RunningManRankPage::f_RankListUpdateByInfo(
    Node& row, const std::shared_ptr<RunningManRankPoolDT>& entry) {
  UITool::f_SetRank(&row, entry->m_iRank);
  // An entry may come without player info; a default player then fills the row instead of a null
  // being followed.
  const BasePlayerPoolDT player = entry->m_PlayerInfo ? *entry->m_PlayerInfo : BasePlayerPoolDT();
  UITool::f_SetPlayer(&row, player);
  setText(row, "Note", asWritten(player.m_szLegion));
  setText(row, "Stars", CommonTools::f_GetTransLanguage(kStars, entry->m_iStarNum));
}
