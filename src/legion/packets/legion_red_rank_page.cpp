/*
 * Shows who has given most Sycee in red packets, with the player's own sum and rank. Opening it
 * draws the ranking held from before, asks the pool for a new one and draws again when the answer
 * comes. The pool has already sorted and numbered the entries, so the page only looks up the
 * players belonging to them.
 */
#include "legion/packets/legion_red_rank_page.h"

#include "engine/ui/label.h"
#include "legion/legion_infor.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

LegionRedPacketPool& pool() {
  return *pools().m_LegionRedPacketPool;
}

}  // namespace

void LegionRedRankPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
}

void LegionRedRankPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  UpdateGUI();
  const auto show = [this] {
    UpdateGUI();
    ranks_.f_ResetView();
  };
  pool().f_GetRankInfo(
      f_Wait({this, show}, {this, [] { UITool::Ui_Trip("查询排行榜信息失败！"); }}));
}

void LegionRedRankPage::UI_UPDATE(const Arg& data) {
  WindowPage::UI_UPDATE(data);
  // Asks quietly: without a failure message and without resetting the view, so an update leaves
  // the player's place in the list alone.
  pool().f_GetRankInfo({{this, &LegionRedRankPage::UpdateGUI}, {}});
}

void LegionRedRankPage::UpdateGUI() {
  constexpr int kLine = 140, kLines = 7;
  const auto& ranks = pool().listBlissRank();
  // Searched here for the rank, as the pool's own method gives only the sum. Without an entry the
  // sum reads 0 and the rank "未上榜".
  const auto own =
      std::ranges::find(ranks, session().m_iUserId, [](const auto& rank) { return rank->iId(); });
  f_SetText("LabelSycCount", std::to_string(pool().m_MySendSyceeCount()));
  f_SetText("LabelMyRank",
            "[F5BF3DFF]我的排名：[00FE0A]" +
                (own == ranks.end() ? std::string("未上榜") : std::to_string((*own)->m_Rank)));
  f_GetObject("LabelNoDataHint")->active(ranks.empty());
  ranks_.f_Show(kLine, 1, 0, kLines, f_GetObject("ItemParent"), f_GetObject("Item"), &ranks,
                {this, &LegionRedRankPage::OnItemUpdate});
}

void LegionRedRankPage::OnItemUpdate(Node& row,
                                     const std::shared_ptr<LegionRedPacketRankPoolDT>& rank) {
  GeneralPlayerPool& players = *pools().m_GeneralPlayerPool;
  const bool isSelf = rank->iId() == session().m_iUserId;
  // May be null for a player the pool does not know. The row then shows default data and VIP 0,
  // and a click on the head does nothing, as it does on the player's own row.
  const GeneralPlayerPool::Ref player =
      isSelf ? players.f_GetSelf() : players.f_GetForId(rank->iId());
  UITool::f_SetRank(&row, rank->m_Rank);
  UITool::f_SetPlayer(&row, player ? *player : BasePlayerPoolDT());
  setText(row, "Note",
          formatted("VIP{0}　[F5BF3DFF]军团：[-] {1}", player ? player->m_iVip : 0,
                    pools().m_LegionInfor->f_getUserLegion()->LegionName));
  setText(row, "Given", formatted("送出{0}元宝", rank->m_SyceeCount));
  f_RegClickEvent(row.child("Head"), this, [player, isSelf] {
    if (player && !isSelf) UITool::f_OpenPage("LookPlayerInfoPage", 0, player);
  });
}
