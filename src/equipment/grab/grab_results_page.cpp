/*
 * Lists the results of repeated grabs, adding one row for each result as it comes in and scrolling
 * to it. Each result is turned into money and experience by the player's level, and that
 * experience is added to the level at once. The notice of a new level is held from opening the
 * page until it closes.
 */
#include "equipment/grab/grab_results_page.h"

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "equipment/grab_treasure_pool.h"
#include "playerdata/level_up.h"
#include "playerdata/player_level_info.h"
#include "playerdata/properties/game_formula.h"
#include "services/static_value.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

void GrabResultsPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_HoldLevelUp(*this);
  results_.clear();
  f_ShowRows(0);
}

void GrabResultsPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  f_ShowLevelUp();
}

void GrabResultsPage::f_AddResult(const Result& result) {
  using namespace GameFormula;
  constexpr int kVigor = GrabTreasurePool::kVigorCost;
  PlayerLevelInfo& level = staticValue().m_Param<PlayerLevelInfo>();
  const int exp = f_VigorCost2Exp(level.m_iAddLv(), kVigor), more = f_Exp2AddExp(exp);
  // Money and experience are worked out before f_AddExp(), so the row shows what the level before
  // this grab gives.
  results_.push_back(
      {result, f_VigorCost2Money(level.m_iAddLv(), kVigor), UITool::f_GetExp(exp, more)});
  level.f_AddExp(exp + more);
  f_ShowRows(static_cast<int>(results_.size()) - 1);
}

void GrabResultsPage::f_ShowRows(int last) {
  constexpr int kLine = 146, kLines = 7, kLinesSeen = 4;
  rows_.f_Show(kLine, 1, 0, kLines, f_GetObject("ItemParent"), f_GetObject("Item"), &results_,
               {this, &GrabResultsPage::OnRow});
  // Takes an index from 0, so f_AddResult() passes the size less one.
  rows_.f_ViewGotoRealIdx(last, kLinesSeen);
}

void GrabResultsPage::OnRow(Node& row, const Row& result) {
  const auto write = [&row](const char* label, const std::string& text) {
    setText(row, label, text);
  };
  write("LabelTimes", result.times);
  write("LabelHint", f_GetGrabHint(result.fragment, result.noFragment));
  write("LabelMoneyCount", std::to_string(result.money));
  write("LabelEx", result.exp);
  row.child("WarSuc")->active(result.isWon);
  // Both signs are set each time, so a row that showed another result before comes out right.
  row.child("WarFail")->active(!result.isWon);
  const Handle<Node> award = row.child("AwardGoods");
  // A won grab can come without an award, with resource id 0; the item is then hidden and not
  // filled.
  award->active(result.isWon && result.award.mResourceId != 0);
  if (award->active()) UITool::f_SetItem(award, result.award);
}
