// The crusade against the rebels: its rules, who is shown, and what the player is told.
#include "challenges/rebels/rebel_army_pool.h"
#include "challenges/rebels/rebel_rules.h"
#include "framework/util/math.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "net/messages/friends.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "support/pages_test.h"
#include "support/pools_test.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/challenges/exploit_award.h"
#include "tables/challenges/rebel_army_rank_award.h"

namespace {

constexpr int64_t kSelf = 100'001;
constexpr int kNoon = 1'700'020'800;  // 12:00 on a day of the game

// The tests push what the server would tell and read the pool, the dots or the page. The clock
// stands at noon and the session has the player's id and name, because fleeing, the order of the
// rebels and the finder's name depend on them.
struct RebelsTest : test::WithPages<test::PoolsTest> {
  RebelArmyPool& rebels = *pools().m_RebelArmyPool;

  RebelsTest() {
    session().m_iUserId = kSelf;
    session().m_szRoleName = "阿虎";
    pools().m_UserData->f_UpdateLeader(50, 0);
    time(kNoon);
  }
  // The finder's id is also the id of the rebel in the pool, so each army in a list needs its own
  // finder. With 0 percent of health it is beaten, and from the second of EndTime on it has fled.
  static RebelInfo army(int64_t finder, int hp = 100, int end = kNoon + 600) {
    return {.discovererId = finder,
            .uDeployId = 1,
            .uRebelLv = 50,
            .color = 3,
            .hpPercent = hp,
            .EndTime = end};
  }
  // The list comes on the chat connection and replaces the one before, while the player's own
  // state in init() comes on that of the game.
  void list(std::vector<RebelInfo> armies) {
    push(ChatSocketCommand::RC_CrusadeRebelList,
         messageBody(ChatSocketCommand::RC_CrusadeRebelList, std::span(std::as_const(armies))));
  }
  void init(int exploit, RebelRules::AwardFlags taken = {}) {
    push(SocketCommand::SC_CrusadeRebelInit,
         SC_CrusadeRebelInit{.uExploit = exploit, .uAwardFlag = taken});
  }
  std::string shown() const {
    std::string all;
    for (const auto& rebel : rebels.f_GetShown()) all += std::to_string(rebel->iId()) + " ";
    return all;
  }
  static Handle<Node> object(const char* id) { return page("RebelArmy")->f_GetObject(id); }
  static void succeed(SocketCommand request) {
    GameSocket::GetInstance().answer(static_cast<int32_t>(request), OR_Succeed);
  }
  // The page, with the answers to what it asks for at the start.
  static void open() {
    ccUIManage::f_Open("RebelArmy");
    succeed(SocketCommand::CS_CrusadeRebelInit);
    // This request went out on the chat connection, so it needs an answer of its own there;
    // succeed() reaches only the game's.
    ChatSocket::GetInstance().answer(static_cast<int32_t>(ChatSocketCommand::CR_CrusadeRebelList),
                                     OR_Succeed);
  }
};

// --- Rules ---

TEST_F(RebelsTest, EachAwardHasItsDigit) {
  RebelRules::AwardFlags flags{};
  // A number holds ten awards as decimal digits, the first one leftmost. Places 0 and 3 give
  // 1,000,000,000 + 1,000,000, and place 12 is the third digit of the second number, 10,000,000.
  // Place 3 is taken twice to show that its digit stays 1 and does not count up.
  for (const std::size_t place : {0, 3, 12}) RebelRules::f_Take(flags, place);
  RebelRules::f_Take(flags, 3);
  EXPECT_EQ(flags, (RebelRules::AwardFlags{1'001'000'000, 10'000'000}));
  EXPECT_TRUE(RebelRules::f_IsTaken({100}, 7));
  EXPECT_TRUE(RebelRules::f_IsTaken({1}, 9));
  EXPECT_FALSE(RebelRules::f_IsTaken({1}, 0));
  EXPECT_FALSE(RebelRules::f_IsTaken(flags, 60)) << "there is room for sixty";
}

TEST_F(RebelsTest, AwardsFollowTheLevel) {
  const auto bandOf = [](int level) { return RebelRules::f_GetExploitAwards(level)[0]->iLvId; };
  EXPECT_EQ(bandOf(1), 1);
  EXPECT_EQ(bandOf(40), 1);
  EXPECT_EQ(bandOf(41), 2);
  EXPECT_EQ(bandOf(500), 4) << "above all of them it is the last one";

  // There may be no band, above the first rank for one, and that reads as 0 here. Rank 0, which is
  // none, and rank 150 are both outside the bands: they earn nothing, and the lowest band with its
  // 200 is the next to reach.
  const auto feats = [](const RebelArmyRankAwardDT* band) { return band ? band->iDmgNum : 0; };
  const auto awards = [&](int rank) {
    const auto [own, next] = RebelRules::f_GetRankAwards(rank);
    return std::pair(feats(own), feats(next));
  };
  EXPECT_EQ(awards(0), std::pair(0, 200));
  EXPECT_EQ(awards(1), std::pair(1000, 0));
  EXPECT_EQ(awards(5), std::pair(500, 700));
  EXPECT_EQ(awards(150), std::pair(0, 200));
}

TEST_F(RebelsTest, GoingAllOutIsCheapAtNoon) {
  constexpr int kHour = 3600;
  const auto cost = [](int time) { return RebelRules::f_GetCost(true, time); };
  EXPECT_EQ(cost(kNoon - 1), 2);
  EXPECT_EQ(cost(kNoon), 1);
  // The cheap time includes noon itself and ends just before 14:00.
  EXPECT_EQ(cost(kNoon + 2 * kHour - 1), 1);
  EXPECT_EQ(cost(kNoon + 2 * kHour), 2);
  EXPECT_EQ(RebelRules::f_GetCost(false, kNoon - 1), 1);
}

// --- What the server tells ---

TEST_F(RebelsTest, TheFirstTwoThatHaveNotFledAreShown) {
  // The first one ends at this very second and so has fled already. Of the three that remain two
  // are shown, in the order of the list.
  list({army(5, 100, kNoon), army(6), army(7), army(8)});
  EXPECT_EQ(shown(), "6 7 ");
  list({army(6), army(7, 0), army(kSelf)});
  EXPECT_EQ(shown(), "100001 6 ") << "who has found one comes to fight it";
  EXPECT_TRUE(rebels.f_GetForId(7)->isKilled());
  // No new list is needed: what is shown follows the clock, and at their end time they are gone.
  time(kNoon + 600);
  EXPECT_EQ(shown(), "");
}

TEST_F(RebelsTest, DotsTellOfAwardsAndOfAFoundRebel) {
  const auto awards = RebelRules::f_GetExploitAwards(50);
  RebelRules::AwardFlags taken{};
  // Reaching the second requirement includes the first, so two awards wait.
  init(awards[1]->iRequirement, taken);
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmyAward), 2);
  init(awards[1]->iRequirement, taken);
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmyAward), 4) << "they add up until somebody asks";
  // Asking for the state clears the dots, so the next answer counts from 0. With the first award
  // taken one is left.
  rebels.f_CrusadeRebelInit({});
  RebelRules::f_Take(taken, 0);
  init(awards[1]->iRequirement, taken);
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmyAward), 1);

  push(SocketCommand::SC_CrusadeRebelTrigger, army(kSelf));
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmy), 1);
  pools().m_ReddotMessagePool->f_Clear();  // the fight is over
  // The found rebel has not been seen yet, so the check sets its dot again after the pool was
  // cleared. Opening the page is what counts as seeing it.
  rebels.f_CheckRedPoint();
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmy), 1);
  ccUIManage::f_Open("RebelArmy");
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmy), 0);
}

TEST_F(RebelsTest, WhoComesIntoTheGameHearsOfThoseThatHeCanFight) {
  // One is beaten and one has fled, which leaves his own as the one he can fight. A token is
  // needed as well, and the check has to run again once it is there.
  list({army(7, 0), army(8, 40, kNoon), army(kSelf)});
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmy), 0) << "without a token";
  push(SocketCommand::SC_UserAttr, std::vector<SC_UserAttr>{{eUserAttr_CrusadeToken, 1}});
  rebels.f_CheckRedPoint();
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmy), 1);
  list({});
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmy), 0) << "others have beaten it";
  // After this a new army sets no dot, though there is a token and it can be fought.
  rebels.f_Seen();
  list({army(9)});
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmy), 0);
}

// --- The page ---

TEST_F(RebelsTest, AFinderWithoutANameIsAskedForOnce) {
  // Player 7 is in the pool but has no name, and player 8 is added only while the page is open.
  // The page has to bear with both, leaving the name blank and staying open.
  pools().m_GeneralPlayerPool->f_AddPlayer(7, {});
  list({army(7), army(8)});
  open();
  EXPECT_EQ(object("Rebel1")->child("Finder")->get<Label>()->text(), "发现者：");
  pools().m_GeneralPlayerPool->f_AddPlayer(8, {});
  EXPECT_TRUE(isOpen("RebelArmy"));
}

TEST_F(RebelsTest, ABeatenArmyCannotBeAttacked) {
  list({army(kSelf, 40), army(7, 0)});
  open();
  // 1 is the deploy id that army() gives to each rebel. Its color 3 makes the prefix and the color
  // code of the name.
  const CardDT& hero = *RebelRules::f_GetHero(1);
  EXPECT_EQ(object("Rebel1")->find("Panel/Name")->get<Label>()->text(),
            formatted("[00b9fd]勇猛{0}[-]", hero.szName));
  EXPECT_EQ(object("Rebel1")->child("Finder")->get<Label>()->text(), "发现者：阿虎");
  EXPECT_EQ(object("Rebel2")->child("Finder")->get<Label>()->text(), "");
  EXPECT_TRUE(object("Rebel2")->child("Kill")->active());
  EXPECT_FALSE(object("NoRebel")->active());
  // Rebel2 is the beaten one, so the tap must not open the details.
  tap("RebelArmy", "Rebel2");
  EXPECT_FALSE(object("ParticularsPanel")->child("Panel")->active());
}

TEST_F(RebelsTest, AnArmyMayFleeWhileItIsLookedAt) {
  list({army(kSelf, 40, kNoon + 3)});
  open();
  tap("RebelArmy", "Rebel1");
  const Handle<Node> details = object("ParticularsPanel")->child("Panel");
  EXPECT_TRUE(details->active());
  // The army has 3 seconds left, and five turns take the clock past them. The pool drops it and
  // the page behind shows that there is none, but the details stay until the player closes them.
  app.turns(5);
  EXPECT_EQ(rebels.f_Count(), 0);
  EXPECT_TRUE(details->active());
  EXPECT_TRUE(object("NoRebel")->active());
  tap("RebelArmy", "Btn_ClosePar");
  EXPECT_FALSE(details->active());
}

// The server has taken it off its list since the player has seen it.
TEST_F(RebelsTest, AnArmyThatOthersHaveBeatenMakesRoom) {
  list({army(7), army(8), army(9)});
  open();
  tap("RebelArmy", "Rebel1");
  const Handle<Node> details = object("ParticularsPanel")->child("Panel");
  list({army(8), army(9)});
  // The page takes up the new list in its next turn. The details still belong to army 7, which is
  // missing now and so is shown with no health left.
  tick();
  EXPECT_EQ(shown(), "8 9 ");
  EXPECT_EQ(details->getBelow<Slider>()->value(), 0);
  EXPECT_TRUE(details->active());
}

// Those of whom nothing is known have empty rows until the server has told of them.
TEST_F(RebelsTest, RanksFillWithWhatIsKnown) {
  push(SocketCommand::SC_CrusadeRebelExploitRank,
       SC_CrusadeRebelDmgRank{.userid = kSelf, .Info = {{{7, 500}, {kSelf, 300}}}});
  open();
  tap("RebelArmy", "Btn_Ranking");
  succeed(SocketCommand::CS_CrusadeRebelInit);
  // The ranking asks for the state first and then for the ranks, so the answers are given in that
  // order.
  succeed(SocketCommand::CS_CrusadeRebelExploitRank);
  const auto rows = app.world().find("PlayerParent");
  const auto read = [&](int row, const char* label) {
    return rows->child(row)->child(label)->get<Label>()->text();
  };
  // The feats come with the rank message, but name and power come from the player pool, where
  // player 7 is not known yet. The third row is hidden, as the message has only two players.
  EXPECT_EQ(read(0, "Name") + read(0, "Note"), "");
  EXPECT_EQ(read(0, "RankProNum"), "500");
  EXPECT_EQ(read(1, "RankProNum"), "300");
  EXPECT_FALSE(rows->child(2)->active());
  push(ChatSocketCommand::RC_UserView, RC_UserView{7, {.m_szName = "阿牛"}});
  push(ChatSocketCommand::RC_UserExtra, RC_UserExtra{7, {.iLv = 60, .iBattlePower = 123'456}});
  EXPECT_EQ(read(0, "Name"), "[ffffff]阿牛[-]");
  // The power is shown in units of 10,000 without the rest: 123,456 becomes 12.
  EXPECT_EQ(read(0, "Note"), "战力：12万");
}

// Two of them bring battle feats.
TEST_F(RebelsTest, WhatOneTapTakesIsSummedUp) {
  const auto awards = RebelRules::f_GetExploitAwards(50);
  // The two awards must be of the same kind, or they would not add up to one entry with one
  // number.
  ASSERT_EQ(awards[0]->iAward, awards[5]->iAward);
  open();
  tap("RebelArmy", "Btn_Exploit");
  RebelRules::AwardFlags taken{};
  for (const std::size_t place : {1, 2, 3, 4}) RebelRules::f_Take(taken, place);
  init(awards[5]->iRequirement, taken);
  succeed(SocketCommand::CS_CrusadeRebelInit);
  tap(app.world().find("OneKeyGet")->worldPosition().xy());
  // Awards 1 to 4 were taken before, so the tap takes 0 and 5. The server sends the new flags
  // first and its answer after them, and only then is the gain shown.
  for (const std::size_t place : {0, 5}) RebelRules::f_Take(taken, place);
  init(awards[5]->iRequirement, taken);
  succeed(SocketCommand::CS_CrusadeRebelExploitAward);
  ASSERT_TRUE(isOpen("GainAwardShowPage"));
  EXPECT_EQ(page("GainAwardShowPage")
                ->f_GetObject("AwardGrid")
                ->child("Grid")
                ->child(0)
                ->child("Num")
                ->get<Label>()
                ->text(),
            std::to_string(awards[0]->iNum + awards[5]->iNum));
  EXPECT_EQ(dots(EM_ReddotMsgType::RebelArmyAward), 0);
}

// --- Found in the dungeon ---

TEST_F(RebelsTest, AFoundRebelIsToldOfOnce) {
  push(SocketCommand::SC_CrusadeRebelTrigger, army(kSelf));
  ccUIManage::f_Open("DungeonChapterPage");
  ASSERT_TRUE(isOpen("RebelAymyTriggen"));
  EXPECT_EQ(page("RebelAymyTriggen")->f_GetObject<Label>("introduce")->text(),
            formatted("发现50级叛军[00b9fd]{0}[-]，速去讨伐！", RebelRules::f_GetHero(1)->szName));
  tap("RebelAymyTriggen", "Suc");
  EXPECT_FALSE(isOpen("RebelAymyTriggen"));
  EXPECT_TRUE(isOpen("RebelArmy"));
  EXPECT_FALSE(isOpen("DungeonChapterPage")) << "it waits";
  // Nobody has answered what the page asked for when it opened, so the waiting page still lies
  // over it. It has to go before the tap on the close button.
  ccUIManage::f_Close("WaitTipPage");
  tap("RebelArmy", "Btn_Close");
  EXPECT_TRUE(isOpen("DungeonChapterPage"));
  ccUIManage::f_Open("DungeonChapterPage");
  EXPECT_FALSE(isOpen("RebelAymyTriggen"));
}

}  // namespace
