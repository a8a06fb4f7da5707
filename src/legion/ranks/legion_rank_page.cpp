/*
 * Shows two rankings of legions in one list, by level or by dungeon progress. f_Show switches
 * between them, draws what the pool already has and asks for the chosen ranking; the answer draws
 * it again.
 */
#include "legion/ranks/legion_rank_page.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "engine/ui/touch.h"
#include "legion/legion_tool.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/legion/legion_tollgate.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

LegionRankPool& pool() {
  return *pools().m_LegionRankPool;
}

}  // namespace

void LegionRankPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
  f_RegClickEvent("BtnLevelTap", this, [this] { f_Show(false); });
  f_RegClickEvent("BtnDungeonTap", this, [this] { f_Show(true); });
}

void LegionRankPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // The page may have been left on the dungeon ranking, so the tab is set back together with the
  // content.
  f_GetObject<Toggle>("BtnLevelTap")->on(true);
  f_Show(false);
}

// What came the last time is seen until there is something new.
void LegionRankPage::f_Show(bool isDungeon) {
  // Must be set before show, because UpdateGUI picks the list by it. An answer that arrives after
  // a switch also draws the ranking chosen by then, not the one it was asked for.
  isDungeon_ = isDungeon;
  const auto show = [this] {
    UpdateGUI();
    ranks_.f_ResetView();
  };
  show();
  const auto fail = [] { UITool::Ui_Trip("查询失败！"); };
  isDungeon ? pool().f_GetPveRank(f_Wait({this, show}, {this, fail}))
            : pool().f_GetLvRank(f_Wait({this, show}, {this, fail}));
}

void LegionRankPage::UpdateGUI() {
  constexpr int kLine = 140, kLines = 7;
  const auto& ranks = isDungeon_ ? pool().listDungeonRankLegion() : pool().listLevelRankLegion();
  f_GetObject("NullTip")->active(ranks.empty());
  ranks_.f_Show(kLine, 1, 0, kLines, f_GetObject("RankItemParent"), f_GetObject("RankItem"), &ranks,
                {this, &LegionRankPage::f_UpdateByInfo});
}

void LegionRankPage::f_UpdateByInfo(Node& row, const LegionRankPoolDT& rank) {
  const LegionInfoPoolDT& legion = *rank.legionInfoPoolDT;
  const LegionTollgateDT* stage = tables().m_LegionTollgateSC.f_GetSC(rank.progress);
  UITool::f_SetRank(&row, rank.Rank);
  row.child("Icon")->get<Sprite>()->sprite(UITool::f_GetIconSprite(legion.Icon));
  setText(row, "Name", asWritten(legion.LegionName));
  setText(row, "Note", "团长: " + asWritten(rank.m_szLeaderName));
  setText(row, "Level", formatted("{0}级军团", legion.Lv));
  // The limit is worked out from the legion's level; only the number of members comes with the
  // entry.
  setText(row, "Members",
          formatted("成员: {0}/{1}", legion.MemberNum, LegionTool::f_GetMemberLimit(legion.Lv)));
  // Needs both the dungeon ranking and a known stage: a progress that the table lacks gives null,
  // and the row stays without this part.
  row.child("Progress")->active(isDungeon_ && stage);
  if (stage) setText(row.child("Progress"), "Stage", std::string(stage->szName));
}
