// The arena: what a place is worth, whom the player can meet, and what its pages let him do.
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "playerdata/user_data_unit.h"
#include "pvp/arena/arena_pool.h"
#include "support/pools_test.h"
#include "support/tips_test.h"

namespace {

constexpr int64_t kSelf = 100'001;

struct ArenaTest : test::WithTips<test::PoolsTest> {
  ArenaPool& arena = *pools().m_ArenaPool;

  ArenaTest() {
    // The arena recognises the player's own entry in a list by this id, so it is set before any
    // list arrives.
    session().m_iUserId = kSelf;
    session().m_szRoleName = "阿虎";
    time(1'700'020'800);
  }
  // A rank of 0 is sent as having no place at all.
  void stand(int rank, int best = 1) {
    push(SocketCommand::SC_Arena, CMsg_SC_Arena{rank > 0, rank, best, 3});
  }
  // An entry of the ladder carries just an id and a place. Without this the opponent has no name
  // and is left out of the list.
  void know(int64_t id) {
    push(ChatSocketCommand::RC_UserView, RC_UserView{id, {.m_szName = "对手"}});
  }
  void offer(std::vector<CMsg_RTC_ArenaListNode> nodes) {
    push(ChatSocketCommand::RC_ArenaList,
         messageBody(ChatSocketCommand::RC_ArenaList, std::span(std::as_const(nodes))));
  }
  std::string places() const {
    std::string all;
    for (const auto& entry : arena.f_GetArenaList()) all += std::to_string(entry->m_iRank) + " ";
    return all;
  }
  // The result is handed to both sockets, so a caller need not know which of them the request went
  // through.
  static void answer(SocketCommand request, int result = OR_Succeed) {
    GameSocket::GetInstance().answer(static_cast<int32_t>(request), result);
    ChatSocket::GetInstance().answer(static_cast<int32_t>(request), result);
  }
};

TEST_F(ArenaTest, PassedPlacesArePaidByTheirBands) {
  EXPECT_EQ(ArenaPool::f_GetRankBreakSycee(5, 0), 0);
  // The first number is the place reached, the second how many places were passed on the way
  // there.
  EXPECT_EQ(ArenaPool::f_GetRankBreakSycee(5, 3), 3 * 50);
  // From 13 up to 8 the places 8, 9 and 10 pay 50 each and 11 and 12 pay 10 each, 170 together.
  EXPECT_EQ(ArenaPool::f_GetRankBreakSycee(8, 5), 3 * 50 + 2 * 10);
  EXPECT_EQ(ArenaPool::f_GetRankBreakSycee(4980, 21), 50) << "the ladder ends there";
  // Place 0 means no place, so nothing is paid whatever was passed.
  EXPECT_EQ(ArenaPool::f_GetRankBreakSycee(0, 5), 0);
}

TEST_F(ArenaTest, TheNextBetterAwardIsTheGoal) {
  // Without a place, or beyond the ladder, the goal is its last award at 5000. The first place
  // stays its own goal.
  for (const auto& [rank, target] :
       {std::pair(0, 5000), {1, 1}, {2, 1}, {7, 3}, {4600, 4500}, {9999, 5000}}) {
    stand(rank);
    EXPECT_EQ(arena.m_iTargetRank(), target) << rank;
  }
}

TEST_F(ArenaTest, OpponentsStandInTheOrderOfTheLadder) {
  know(7);
  know(8);
  // The list is sorted from the worst place to the best. The player himself is kept although
  // know() was not called for him.
  offer({{8, 12}, {kSelf, 40}, {9, 20}, {7, 30}});
  EXPECT_EQ(places(), "40 30 12 ") << "nobody knows who 9 is";
  // A new list replaces the old one instead of adding to it.
  offer({{7, 31}});
  EXPECT_EQ(places(), "31 ");
}

// A lost place is shown at once, and whom he can meet from the new one.
TEST_F(ArenaTest, WhoLosesHisPlaceMeetsOthers) {
  know(7);
  ccUIManage::f_Open("ArenaPage");
  stand(40);
  offer({{kSelf, 40}, {7, 30}});
  answer(SocketCommand::CS_ArenaList);
  // The page is open, so losing the place makes it ask for opponents again, and the second answer
  // below belongs to that question.
  stand(60);
  offer({{kSelf, 60}, {7, 50}});
  answer(SocketCommand::CS_ArenaList);
  EXPECT_EQ(page("ArenaPage")->f_GetObject<Label>("RankLabel")->text(), "60");
  // The player stands at 60 and fills the first row, so the rival at 50 is child 1.
  const Handle<Node> rival = page("ArenaPage")->f_GetObject("ArenaGrid")->child(1);
  EXPECT_EQ(rival->child("Rank")->get<Label>()->text(), "50");
}

TEST_F(ArenaTest, AFailedRankListIsAskedForAgain) {
  know(7);
  int failures = 0, answers = 0;
  const auto ask = [&] {
    arena.f_GetRankList().f_First({[&](int result, bool) { ++(result ? failures : answers); }});
  };
  ask();
  // A failure reaches the caller and leaves the list unloaded, so the next call asks once more.
  answer(SocketCommand::CS_ArenaRankList, 5);
  ask();
  CMsg_RTC_ArenaRankList ranks;
  // The index is the place less one, so this is the third. The other ids stay empty and give no
  // entries.
  ranks.rankUserId[2] = 7;
  push(ChatSocketCommand::RC_ArenaRankList, ranks);
  answer(SocketCommand::CS_ArenaRankList);
  // The list is loaded by now, and the callback runs without a new request.
  ask();
  EXPECT_EQ(std::pair(failures, answers), std::pair(1, 2)) << "the last one needs no answer";
  ASSERT_EQ(arena.f_GetRankList().f_GetAll().size(), 1U);
  EXPECT_EQ(arena.f_GetRankList().f_GetAll()[0]->m_iRank, 3);
}

TEST_F(ArenaTest, ARecordIsToldOnceWhateverComesFirst) {
  stand(4700);
  push(SocketCommand::SC_ArenaRet, CMsg_SC_ArenaRet{1, 4700, 4490, 210, "对手"});
  // This has to hold before the record is read, because f_GetInfo gives null when there is none.
  ASSERT_TRUE(arena.m_bShowInfo());
  EXPECT_EQ(arena.f_GetInfo()->mBreakSyceeNum, 50);
  // Reading the record takes it away, so it cannot be shown twice.
  EXPECT_FALSE(arena.f_GetInfo());
  push(SocketCommand::SC_ArenaRet, CMsg_SC_ArenaRet{1, 4490, 4480, 10, "对手"});
  EXPECT_FALSE(arena.m_bShowInfo()) << "it is worth nothing";
}

TEST_F(ArenaTest, OnlyTheFirstTwentyReachTheTop) {
  // With enough vigor, the taps below are judged by place alone.
  push(SocketCommand::SC_UserAttr, std::vector{SC_UserAttr{eUserAttr_Vigor, 30}});
  for (const int64_t id : {7, 8}) know(id);
  ccUIManage::f_Open("ArenaPage");
  stand(21);
  // The grid shows them from the worst place to the best: child 0 is 23, child 1 the player at 21,
  // and child 2 the opponent at 8.
  offer({{kSelf, 21}, {7, 8}, {8, 23}});
  answer(SocketCommand::CS_ArenaList);
  const auto item = [&](int index) {
    return page("ArenaPage")->f_GetObject("ArenaGrid")->child(index);
  };
  const auto tapOn = [&](int index, const char* part) {
    tap(item(index)->child(part)->worldPosition().xy());
    return tip();
  };
  EXPECT_TRUE(item(0)->child("BtnSweep")->active()) << "he stands below";
  EXPECT_TRUE(item(1)->child("SelfTip")->active());
  EXPECT_EQ(tapOn(1, "Head"), "这是你自己");
  EXPECT_EQ(tapOn(2, "BtnChallenge"), "进入前20名才能挑战前10名");
  // No new list is sent, so the same opponent at 8 is tapped, and a player at 20 may challenge
  // him.
  stand(20);
  EXPECT_EQ(tapOn(2, "BtnChallenge"), "");
}

// Who gets none is led home as well.
TEST_F(ArenaTest, AWonFightEndsWithACardOrWithout) {
  // Sent once, the rise from 120 to 87 serves both rounds of the loop.
  push(SocketCommand::SC_ArenaRet, CMsg_SC_ArenaRet{1, 120, 87, 0, "对手"});
  for (const bool isGiven : {true, false}) {
    ccUIManage::f_Open("ArenaFinishPage");
    app.turns(1);
    EXPECT_TRUE(page("ArenaFinishPage")->f_GetObject("UpTip")->active());
    tap("ArenaFinishPage", "MaskClose");
    // The card has to arrive before the answer, since the answer decides which page comes next. In
    // the other round there is no card and the request fails.
    if (isGiven) {
      CMsg_SC_ArenaChooseAward card{.idx = 1, .awards = {{{1, 8, 5}, {1, 7, 6}, {1, 8, 7}}}};
      push(SocketCommand::SC_ArenaChooseAward, card);
    }
    answer(SocketCommand::CS_ArenaChooseAward, isGiven ? OR_Succeed : 5);
    EXPECT_EQ(isOpen("ChooseAwardPage"), isGiven);
    EXPECT_EQ(isOpen("LoadingPage"), !isGiven);
    // It is closed so that the next round does not find it open and pass or fail because of it.
    if (isGiven) ccUIManage::f_Close("ChooseAwardPage");
  }
}

}  // namespace
