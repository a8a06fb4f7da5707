/*
 * Fills the ladder page from the arena pool: the player's own place and award, the place he has to
 * reach for the next better award, and the list of ranked players. Opening writes the header once
 * and then hands the paged list to ranks_, which fills its rows through f_RankItemUpdateByInfo.
 * Header and rows take their awards from the same lookup by place.
 */
#include "pvp/arena/arena_rank_page.h"

#include "engine/ui/label.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kNotOnRank = 744, kIsYourself = 747, kNoAward = 759, kPower = 764;

AwardList awardOf(int rank) {
  return pools().m_AwardPool->f_GetArenaRankAward(rank);
}

}  // namespace

void ArenaRankPage::UI_OPEN(const Arg& data) {
  WindowPage::UI_OPEN(data);
  ArenaPool& arena = *pools().m_ArenaPool;
  const AwardList own = awardOf(arena.m_iRank());
  f_SetText("SelfRankLabel", arena.m_IsOnRank() ? std::to_string(arena.m_iRank())
                                                : CommonTools::f_GetTransLanguage(kNotOnRank));
  f_SetText("TargetRankLabel", std::to_string(arena.m_iTargetRank()));
  // Written on every opening, so that the text of an earlier one is wiped once there is an award.
  f_SetText("AwardNullLabel", own.empty() ? CommonTools::f_GetTransLanguage(kNoAward) : "");
  UITool::f_SetItems(f_GetObject("SelfAwardGrid"), own);
  UITool::f_SetItems(f_GetObject("TargetAwardGrid"), awardOf(arena.m_iTargetRank()));
  ranks_.f_Open(arena.f_GetRankList(), f_GetObject("ItemParent"), f_GetObject("ArenaRankItem"));
}

void ArenaRankPage::f_RankItemUpdateByInfo(Node& row, const std::shared_ptr<ArenaPoolDT>& entry) {
  const BasePlayerPoolDT& player = *entry->m_PlayerInfo;
  UITool::f_SetRank(&row, entry->m_iRank);
  UITool::f_SetPlayer(&row, player);
  setText(
      row, "Note",
      CommonTools::f_GetTransLanguage(kPower, UITool::f_CountToChineseStr(player.m_iBattlePower)));
  UITool::f_SetItems(row.child("Award"), awardOf(entry->m_iRank));
  // The entry is captured by value: its shared pointer keeps the record alive for a later tap,
  // even if the list has let go of it.
  f_RegClickEvent(row.child("Head"), this, [=] {
    if (entry->iId() == session().m_iUserId) return UITool::Ui_Trip(kIsYourself);
    UITool::f_OpenPage("LookPlayerInfoPage", 0, entry->m_PlayerInfo);
  });
}
