/*
 * Shows what the arena pool holds after a fight or a sweep; neither page works out the outcome
 * itself. The finish page reads the last result, and on leaving a won fight it first asks for the
 * award card, then opens the card page or goes home. The sweep page runs a routine that reveals
 * one row after another and adds the experience of each to the shared level as it goes. Both look
 * up the pay by won or lost and read it in a fixed order: money, experience, fame.
 */
#include "pvp/arena/arena_result_pages.h"

#include "battle/fight.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/level_up.h"
#include "playerdata/player_level_info.h"
#include "playerdata/properties/game_formula.h"
#include "pvp/arena/arena_pool.h"
#include "services/static_value.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/windows/params.h"

namespace {

ArenaPool& pool() {
  return *pools().m_ArenaPool;
}

ResourceCommonDT thingOf(const SC_Award& award) {
  return {static_cast<EM_ResourceType>(award.resourceType), award.resourceId, award.resourceNum};
}

}  // namespace

// --- A fight ---

void ArenaFinishPage::UI_OPEN(const Arg& data) {
  FightResultPage::UI_OPEN(data);
  const CMsg_SC_ArenaRet result = pool().m_ArenaRet();
  const bool isWon = result.isWin != 0;
  f_ShowResult(isWon);
  f_SetText("NameLabel",
            formatted("恭喜你战胜玩家：[3688D4FF]{0}[-]", asWritten(result.szRivalName)));
  f_ShowRank(result.oldRank, result.curRank);
  const AwardList pay = pools().m_AwardPool->f_GetArenaAwardByResult(isWon);
  // The award list goes by position: 0 is money, 1 experience, 2 fame. An award table with fewer
  // than three entries would be read past its end.
  f_ShowPay(pay[1].mResourceNum, pay[0].mResourceNum);
  f_SetText("FameLabel", std::to_string(pay[2].mResourceNum));
}

void ArenaFinishPage::f_ShowRank(int oldRank, int curRank) {
  constexpr int kNotOnRank = 744;  // text of the translation table
  // An old place of 0 means that he was not on the ladder. From 0 to 4000 counts as a rise
  // although the number grows, from 50 to 40 as well, and from 40 to 40 hides the whole table.
  const bool isNew = oldRank == 0;
  f_GetObject("RankTable")->active(oldRank != curRank);
  f_GetObject("UpTip")->active(isNew || curRank < oldRank);
  f_SetText("RankOld",
            isNew ? CommonTools::f_GetTransLanguage(kNotOnRank) : std::to_string(oldRank));
  f_SetText("RankCur", std::to_string(curRank));
}

// Who gets no card goes home without.
void ArenaFinishPage::f_Return() {
  if (pool().m_ArenaRet().isWin == 0) return FightResultPage::f_Return();
  // When the request fails he still gets home by the second callback; otherwise a refused card
  // would hold him on this page.
  pool().f_ArenaChooseAward(f_Wait({this, &ArenaFinishPage::f_ShowCards},
                                   {this, [this] { FightResultPage::f_Return(); }}));
}

void ArenaFinishPage::f_ShowCards() {
  const auto& card = pool().m_sArenaChooseAwardRet();
  if (!card) return FightResultPage::f_Return();
  AwardList awards;
  for (const SC_Award& award : card->awards) awards.push_back(thingOf(award));
  // The battle is left only when the card page returns, so this page can close at once without
  // leaving it itself.
  ccUIManage::f_Open(ChooseAwardParam{.mListData = awards,
                                      .mChooseIndex = card->idx,
                                      .mOnReturnCallback = {[] { f_LeaveBattle(); }}});
  UI_CLOSE();
}

// --- A sweep ---

void ArenaSweepPage::f_CustomAwake() {
  f_CloseBy({"BtnClose"});
}

void ArenaSweepPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_HoldLevelUp(*this);
  f_GetObject("BtnClose")->active(false);
  // A routine left from an earlier opening is stopped first, or two of them would write the same
  // rows and add experience twice.
  cancel(showing_);
  showing_ = run(f_ShowResults());
}

void ArenaSweepPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  // Stops the rows still to come, and with them the experience they would have added. The close
  // button therefore stays hidden until f_ShowResults has reached its end.
  cancel(showing_);
  f_ShowLevelUp();
}

// Each fight is paid by the level that the ones before it have led to.
Routine ArenaSweepPage::f_ShowResults() {
  constexpr double kShowTime = 0.3;
  const Handle<Node> grid = f_GetObject("ArenaSweepItems");
  const std::vector<Handle<Node>> rows = grid->children();
  for (const Handle<Node>& row : rows) row->active(false);
  PlayerLevelInfo& level = staticValue().m_Param<PlayerLevelInfo>();
  for (std::size_t i = 0; i < rows.size(); ++i) {
    // The rows of the layout set the count, not the answer: the sweep has to hold at least as many
    // fights as there are rows.
    const CMsg_SC_ArenaSweepRetNode& fight = pool().m_sArenaSweepRet().nodes.at(i);
    const bool isWon = fight.isWin != 0;
    const AwardList pay = pools().m_AwardPool->f_GetArenaAwardByResult(isWon);
    const int exp = pay[1].mResourceNum, more = GameFormula::f_Exp2AddExp(exp);
    // Added only after the pay of this fight has been read, so it counts from the next row on.
    level.f_AddExp(exp + more);
    const Node& row = *rows[i];
    setText(row, "Title", formatted("第{0}次", i + 1));
    setText(row, "Money", std::to_string(pay[0].mResourceNum));
    setText(row, "Exp", UITool::f_GetExp(exp, more));
    setText(row, "Fame", std::to_string(pay[2].mResourceNum));
    row.child("Award")->active(isWon);
    row.child("Lost")->active(!isWon);
    if (isWon) UITool::f_SetItem(row.child("Award"), thingOf(fight.award));
    rows[i]->active(true);
    grid->get<Layout>()->layOut();
    co_await seconds(kShowTime);
  }
  f_GetObject("BtnClose")->active(true);
}
