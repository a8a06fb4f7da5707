// The battle between servers: what a fight earns, its rankings, and the one way into the battle.
#include "engine/ui/sprite.h"
#include "playerdata/user_data_unit.h"
#include "pvp/crossserver/cross_server_battle_pool.h"
#include "support/pools_test.h"
#include "support/tips_test.h"
#include "ui/windows/buy_times_page.h"

namespace {

// The tests play the server by hand: they push messages into the client, answer the request it has
// sent, and then look at the battle pool or the open pages. What `battle` refers to belongs to the
// fixture's pools, so the tests read the same object that the messages change. Where a page lets
// time go by before its next step, app.turns brings that time about.
struct CrossServerTest : test::WithTips<test::PoolsTest> {
  CrossServerBattlePool& battle = *pools().m_CrossServerBattlePool;

  CrossServerTest() {
    pools().m_UserData->f_UpdateLeader(30, 0);
    time(1'700'020'800);
  }
  void tell(CMsg_SC_CrossBattleInfor info) { push(SocketCommand::SC_CrossBattleInfor, info); }
  // The battle information comes before the answer to the page's request, and the tick last, so
  // that the page has worked on both when a test goes on.
  void open() {
    ccUIManage::f_Open("CrossServerBattlePage");
    tell({.iZone = 1, .iCrossLv = 2, .iCrossIntegral = 1, .iLeftTimes = 5, .iWinningTimes = 3});
    answer(SocketCommand::CS_CrossBattleInfor);
    tick();
  }
};

TEST_F(CrossServerTest, AFightEarnsWhatTheStreakBeforeItWasWorth) {
  tell({.iZone = 1, .iCrossLv = 1, .iLeftTimes = 5, .iWinningTimes = 3});
  battle.f_MatchBattle({});
  EXPECT_FALSE(battle.IsFinish());
  // This already counts the new win before the result is there. The score still goes by the 3 wins
  // known when the match began: 20 + 3 * 2 = 26, where the later 4 would give 28.
  tell({.iZone = 2, .iCrossLv = 1, .iLeftTimes = 4, .iWinningTimes = 4});
  push(SocketCommand::SC_CrossBattleResult, CMsg_SC_CrossBattleResult{0, 1});
  EXPECT_TRUE(battle.IsFinish() && battle.IsWon());
  EXPECT_EQ(battle.ResultScore(), 20 + 3 * 2);
}

TEST_F(CrossServerTest, WhoIsFoundIsShownBeforeTheBattle) {
  open();
  EXPECT_EQ(
      page("CrossServerBattlePage")->f_GetObject("StarGrid")->child(0)->get<Sprite>()->sprite(),
      "Icon_RMStar");
  tap("CrossServerBattlePage", "BtnMatch");
  push(SocketCommand::SC_CrossBattlePlayer,
       CMsg_SC_CrossBattlePlayer{.userId = 7, .iServerId = 1, .uFrameId = 4, .szRoleName = "来客"});
  // The result is there before the request is answered, yet the page holds the battle back until
  // the opponent has been shown.
  push(SocketCommand::SC_CrossBattleResult, CMsg_SC_CrossBattleResult{0, 1});
  answer(SocketCommand::CS_CrossBattle);
  EXPECT_FALSE(isOpen("LoadingPage"));
  app.turns(1.2);
  EXPECT_TRUE(page("CrossServerBattlePage")->f_GetObject("EndMatchEnemy")->active());
  app.turns(3.2);
  EXPECT_TRUE(isOpen("LoadingPage"));
}

TEST_F(CrossServerTest, ARefusalAndALeftPageLeadNowhere) {
  open();
  tap("CrossServerBattlePage", "BtnMatch");
  answer(SocketCommand::CS_CrossBattle, eOR_CrossBattleTims);
  EXPECT_EQ(tip(), "今日挑战次数已用完");
  EXPECT_TRUE(page("CrossServerBattlePage")->f_GetObject("BtnMatch")->active());
  tap("CrossServerBattlePage", "BtnMatch");
  ccUIManage::f_Close("CrossServerBattlePage");
  push(SocketCommand::SC_CrossBattleResult, CMsg_SC_CrossBattleResult{0, 1});
  // That is longer than the 1.2 + 3.2 after which the loading page is open in the test above, so a
  // late start would be noticed.
  app.turns(6);
  EXPECT_FALSE(isOpen("LoadingPage"));
}

// Each one costs more than the one before, and there are only so many.
TEST_F(CrossServerTest, FurtherFightsHaveTheirPrice) {
  push(SocketCommand::SC_UserAttr, std::vector{SC_UserAttr{eUserAttr_Sycee, 100}});
  std::string bought;
  // One bought of one allowed leaves nothing to sell, so the tip comes and no page opens.
  BuyTimesParam offer{.title = "挑战次数", .left = 2, .bought = 1, .limit = 1};
  offer.buy = {[&](int times, const SocketCallbackDT& answer) {
    bought += std::to_string(times) + " ";
    answer.m_ccCallbackFail(5);
  }};
  offer.failText = "购买失败：";
  ccUIManage::f_Open(offer);
  EXPECT_EQ(tip(), "没有可购买次数");
  EXPECT_FALSE(isOpen("LegionDungeonBuyPage"));
  offer.limit = 9;
  ccUIManage::f_Open(offer);
  const Handle<Node> count = page("LegionDungeonBuyPage")->f_GetObject("Count");
  const auto price = [] {
    return page("LegionDungeonBuyPage")
        ->f_GetObject("SyceeCost")
        ->child("Num")
        ->get<Label>()
        ->text();
  };
  EXPECT_EQ(price(), "20");
  // Three fights cost 90 of the 100 ingots and a fourth is too dear, so the ten are cut down to 3
  // instead of being refused.
  tap(count->child("BtnAddTen")->worldPosition().xy());
  EXPECT_EQ(tip(), "元宝不足，最多购买3次");
  EXPECT_EQ(price(), "90");
  tap("LegionDungeonBuyPage", "SureBtn");
  EXPECT_EQ(bought, "3 ");
  EXPECT_EQ(tip(), "购买失败：5");
  EXPECT_FALSE(isOpen("LegionDungeonBuyPage"));
}

TEST_F(CrossServerTest, AShortPageOfAZoneIsItsLast) {
  const auto send = [&](int zone, int rows) {
    // Blank nodes will do, as the rows are merely counted: 10 leave the zone open, and 4 more end
    // it at 14.
    const std::vector<CMsg_SC_CrossRankNode> nodes(rows);
    const BodyExtras extras{.values = {zone}, .text = {}};
    push(SocketCommand::SC_CrossRank,
         messageBody(SocketCommand::SC_CrossRank, std::span(nodes), extras));
  };
  auto& ranks = battle.RankDict().at(2);
  for (const int rows : {10, 4}) {
    ranks.f_Next({});
    send(2, rows);
    answer(SocketCommand::CS_CrossRank);
  }
  EXPECT_EQ(ranks.f_GetAll().size(), 14U);
  EXPECT_FALSE(ranks.f_HasMore());
  EXPECT_TRUE(battle.RankDict().at(1).f_HasMore());
}

}  // namespace
