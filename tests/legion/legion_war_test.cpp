// The legion's dungeon and its battles as the client knows them: tries, chests, times, and who has
// to hear what.
#include "legion/battle/legion_battle_pool.h"
#include "legion/dungeon/legion_dungeon_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "support/request_test.h"

namespace {

namespace Dungeon = LegionDungeonRules;
namespace Battle = LegionBattleRules;
using Command = LegionSocketCmd;

constexpr int64_t kHimself = 100001;

// All times lie in November 2023, so that a test needs to give only the day and the hour.
int64_t at(int day, int hour, int minute = 0) {
  return ccMath::f_Time_String2Int(2023, 11, day, hour, minute, 0);
}
// Days of that month which fall on these weekdays; the battles below depend on the weekday, so the
// numbers cannot be chosen freely.
constexpr int kMonday = 13, kTuesday = 14, kWednesday = 15, kThursday = 16;

TEST(LegionDungeonRules, TriesComeEveryTwoHoursWhileItIsOpen) {
  EXPECT_FALSE(Dungeon::f_IsOpen(at(1, 9, 59)));
  EXPECT_TRUE(Dungeon::f_IsOpen(at(1, 10)));
  EXPECT_TRUE(Dungeon::f_IsOpen(at(1, 21, 59)));
  EXPECT_FALSE(Dungeon::f_IsOpen(at(1, 22)));
  // One try comes for every two full hours since 10: at 21 o'clock 11 / 2 gives 5, at 22 it is 12
  // / 2 = 6. Before the opening it is 0, and after closing it stays at 6.
  for (const auto& [hour, tries] : {std::pair{3, 0}, {11, 0}, {12, 1}, {21, 5}, {22, 6}, {23, 6}})
    EXPECT_EQ(Dungeon::f_GetRegained(at(1, hour)), tries) << hour;
  EXPECT_EQ(Dungeon::f_GetNextTry(at(1, 13, 20)), at(1, 14));
  EXPECT_EQ(Dungeon::f_GetMidnight(at(1, 13)), at(2, 0));
}

TEST(LegionBattleRules, ALegionLooksAtTheBattleThatItCanFight) {
  // Battles begin on Tuesday and Thursday at 12. The second argument is a time that decides
  // whether a battle already running still counts for this legion; 0 means that there is none.
  EXPECT_EQ(Battle::f_GetWindow(at(kMonday, 9), 0).begin, at(kTuesday, 12));
  EXPECT_EQ(Battle::f_GetWindow(at(kTuesday, 12, 30), 0).begin, at(kThursday, 12));
  // Monday lies before the beginning, so the running battle is shown. In the next check 12:10 is
  // after it, and the legion has to wait for Thursday.
  EXPECT_EQ(Battle::f_GetWindow(at(kTuesday, 12, 30), at(kMonday, 9)).begin, at(kTuesday, 12));
  EXPECT_EQ(Battle::f_GetWindow(at(kTuesday, 12, 30), at(kTuesday, 12, 10)).begin,
            at(kThursday, 12));
  EXPECT_EQ(Battle::f_GetWindow(at(kTuesday, 23, 56), at(kMonday, 9)).begin, at(kThursday, 12));
  // Thursday's battle is over by 23:56, so the next one lies in the following week, on the 21st.
  EXPECT_EQ(Battle::f_GetWindow(at(kThursday, 23, 56), 0).begin, at(kTuesday + 7, 12));
  EXPECT_EQ(Battle::f_GetAwardByStar(-1), 0);
  EXPECT_EQ(Battle::f_GetAwardByStar(0), 14);
  // More stars than there are count as the highest number, 3, while a negative one gives nothing.
  EXPECT_EQ(Battle::f_GetAwardByStar(9), Battle::f_GetAwardByStar(3));
}

struct LegionWarTest : test::RequestTest {
  LegionDungeonPool& dungeon = *pools().m_LegionDungeonPool;
  LegionBattlePool& battle = *pools().m_LegionBattlePool;

  LegionWarTest() {
    session().m_iUserId = kHimself;
    // Wednesday at 14 o'clock is within the opening hours, with (14 - 10) / 2 = 2 tries regained;
    // the tries counted below rely on this.
    time(at(kWednesday, 14));
  }
  // Values that are left out go as 0, but the first one is read unchecked and has to be given.
  template <class Record>
  void tell(CommandId command, const std::vector<Record>& records, std::vector<int32_t> values) {
    push(command, messageBody(command, std::span(records),
                              {.values = {values[0], values.size() > 1 ? values[1] : 0,
                                          values.size() > 2 ? values[2] : 0},
                               .text = {}}));
  }
  void stand(int current, int passed, bool isBack = false) {
    tell(Command::SC_LegionDungeonInitFiniChapter, std::vector<CMsg_ByteNode>(),
         {current, passed, isBack});
  }
};

TEST_F(LegionWarTest, FurtherTriesLastUntilMidnight) {
  push(Command::SC_LegionDungeonTimes, CMsg_GTC_LegionDungeonTimes{.uTimes = 3, .uBuyTimes = 2});
  // 5 to begin with, 2 regained by 14 o'clock and 2 bought, less 3 used: 6.
  EXPECT_EQ(dungeon.f_GetLeftTimes(), 5 + 2 + 2 - 3);
  // Unlike a forced broadcast this one is delivered by the tick. The clock itself stays at 14
  // o'clock, so the 2 regained tries still count afterwards.
  gameEvents().f_Broadcast(MessageDef::TheNextDay);
  tick();
  EXPECT_EQ(dungeon.m_iDungeonBuyTimes(), 0);
  EXPECT_EQ(dungeon.f_GetLeftTimes(), 5 + 2);
}

TEST_F(LegionWarTest, AWornCampIsKnownAndAnUnknownChapterIsNoHarm) {
  // Each pair is a camp's remaining strength and its killer: the first camp is at 0 and fell to
  // player 7, the second has 5 left, which is also the total.
  push(Command::SC_LegionDungeonInitChapter,
       CMsg_GTC_LegionDungeonInitChapter{.chapId = 1, .hpKillerNode = {{{0, 7}, {5, 0}}}});
  const auto chapter = dungeon.f_GetForId(1);
  EXPECT_TRUE(chapter->mTollgates[0].f_IsBeaten());
  EXPECT_EQ(chapter->mTollgates[0].mKillerId, 7);
  EXPECT_EQ(chapter->mTotalHp(), 5);
  // No chapter 99 exists; the message has to be dropped without touching chapter 1.
  push(Command::SC_LegionDungeonInitChapter, CMsg_GTC_LegionDungeonInitChapter{.chapId = 99});
  EXPECT_EQ(chapter->mTotalHp(), 5);
}

// Whoever has just seen the last camp of a chapter fall can go on in the next one.
TEST_F(LegionWarTest, HowTheNextChapterStandsIsAskedFor) {
  stand(1, 0);  // pages ask for that one
  // The push itself causes the request: once chapter 2 becomes the current one, its state is asked
  // for without any page doing so.
  EXPECT_EQ(sent([this] { stand(2, 1); }), "13060 02");
}

TEST_F(LegionWarTest, ChestsCountForTheAwardWhoseNumberTheyCarry) {
  const int key = Dungeon::f_GetKey(1, 2);
  LegionTollgateBoxes& chests = dungeon.f_GetBoxes(1, 2);
  ASSERT_EQ(chests.boxes.size(), 60u);
  // A record names chest, player and award. Chests count from 1 to 60, so 0 and 61 are dropped,
  // chest 4 lands in boxes[3], and chest 5 stays closed because award 0 is none.
  tell(Command::SC_LegionDungeonInitTollgate,
       std::vector<CMsg_AwardInfoNode>{{0, 9, 1}, {4, 9, 5}, {5, 9, 0}, {61, 9, 1}}, {key});
  EXPECT_EQ(chests.f_GetOpened(5), 1);
  EXPECT_EQ(chests.boxes[3].m_cAwardTemplate->number, 5);
  EXPECT_EQ(chests.boxes[4].m_iGetPlayer, 0);
  EXPECT_TRUE(chests.canOpen);
  // The second message adds to the first, so the chest with award 5 remains open. Having opened
  // one himself, he may not open another here.
  tell(Command::SC_LegionDungeonInitTollgate, std::vector<CMsg_AwardInfoNode>{{6, kHimself, 1}},
       {key});
  EXPECT_FALSE(chests.canOpen);
  EXPECT_EQ(chests.f_GetOpened(5), 1);
  dungeon.f_InitTollgate(dungeon.f_GetForId(1)->mTollgates[1], {});
  EXPECT_FALSE(dungeon.f_GetBoxes(1, 2).canOpen) << "whether the server answers or not";
}

TEST_F(LegionWarTest, AnAwardWaitsForEachPassedChapter) {
  // Chapter 2 is only under way; the single dot stands for chapter 1, which has been passed.
  stand(2, 1);
  EXPECT_EQ(dots(EM_ReddotMsgType::LegionChapetAward), 1);
  push(Command::SC_UserLegionInit,
       CMsg_GTC_UserLegionInit{.legionId = 0, .uDungeonAwardChaper = 1});
  EXPECT_EQ(dots(EM_ReddotMsgType::LegionChapetAward), 0);
}

TEST_F(LegionWarTest, NobodyLosesMoreThanThreeStars) {
  tell(SocketCommand::SC_LegionBattleDefenceList,
       std::vector<CMsg_SC_LegionBattleDefenceNode>{{7, 9}, {8, 1}}, {1, eLegionGate_Main});
  // Kept as a reference, so that the last check sees the same list after the second message.
  const auto& defenders = battle.f_GetSide(false).f_GetGateNode(eLegionGate_Main).m_DefenderNodes;
  ASSERT_EQ(defenders.size(), 2u);
  EXPECT_EQ(defenders[0].m_iStarNum, 3);
  // No gate has the number 9, so the defenders of the main gate must stay as they are.
  tell(SocketCommand::SC_LegionBattleDefenceList,
       std::vector<CMsg_SC_LegionBattleDefenceNode>{{7, 0}}, {1, 9});
  EXPECT_EQ(defenders.size(), 2u);
}

TEST_F(LegionWarTest, PairingsMayComeInParts) {
  for (int time = 0; time < 2; ++time) {
    // Each request starts the table anew. The two packets after it fill it together, and in the
    // second round there must again be 2 pairings, not 4.
    battle.f_LegionBattleTable({});
    for (const char* name : {"虎豹骑", "白马义从"})
      tell(SocketCommand::SC_LegionBattleTable,
           std::vector<CMsg_SC_LegionBattleTabeNode>{{0, name, "陷阵营"}}, {1, 2});
    EXPECT_EQ(battle.m_TableList().size(), 2u);
  }
}

}  // namespace
