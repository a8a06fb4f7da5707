// The daily stages: on which days they are open, and what counts as won.
#include "dungeon/daily/daily_pve_info_pool.h"
#include "dungeon/daily/select_difficulty_page.h"
#include "framework/util/math.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "support/pages_test.h"
#include "support/pools_test.h"
#include "tables/base/sc_pool.h"

namespace {

// Feeds server messages to the pool of daily stages and reads back win counts, dots and the
// difficulty page. The constructor sets level 80 and a Wednesday noon, so silver starts open, and
// a test changes only what it is about. Level and time have to be set before the pool or the page
// is asked, because the answers depend on both.
struct DailyPveTest : test::WithPages<test::PoolsTest> {
  DailyPveInfoPool& stages = *pools().m_DailyPveInfoPool;
  const DailyPveInfoPool::Ref silver = stages.f_GetForId(1);  // open on days 0, 1, 3 and 5

  DailyPveTest() {
    level(80);
    time(ccMath::f_Time_String2Int(2023, 11, 15, 12, 0, 0));  // a Wednesday
  }
  void level(int level) { pools().m_UserData->f_UpdateLeader(level, 0); }
  int dots() { return pools().m_ReddotMessagePool->f_GetNum(EM_ReddotMsgType::DailyPve); }
  // The message carries stars but no stage, so the stage has to be known from an earlier
  // f_Challenge.
  void end(int stars) {
    push(SocketCommand::SC_DailyPveFight, SC_DailyPveFight{static_cast<uint8_t>(stars)});
  }
  void tellWon(std::vector<SC_DailyPveFightInfo> won) {
    push(SocketCommand::SC_DailyPveFightInfo,
         messageBody(SocketCommand::SC_DailyPveFightInfo, std::span(std::as_const(won))));
  }
};

TEST_F(DailyPveTest, StagesAreOpenOnTheirDays) {
  DailyPveInfoDT row;
  // With no day set, nothing stands between the two halves of the text.
  EXPECT_EQ(DailyPveInfoPool::f_GetOpenStr(row), "周开启");
  row.iOpen0 = row.iOpen6 = 1;
  EXPECT_EQ(DailyPveInfoPool::f_GetOpenStr(row), "周日六开启");
  const auto isOpen = [&](int day, int hour) {
    return DailyPveInfoPool::f_CheckTime(row,
                                         ccMath::f_Time_String2Int(2023, 11, day, hour, 30, 0));
  };
  // The 17th is a Friday and the 20th a Monday, so the half hours on both sides of midnight show
  // where the weekend begins and ends.
  EXPECT_FALSE(isOpen(17, 23));
  EXPECT_TRUE(isOpen(18, 0) && isOpen(19, 23)) << "as the days of the game go";
  EXPECT_FALSE(isOpen(20, 0));
}

TEST_F(DailyPveTest, OnlyWinsCount) {
  const DailyPveGateDT& gate = *DailyPveInfoPool::f_GetGates(silver->iId()).front();
  stages.f_Challenge(gate, {});
  EXPECT_FALSE(stages.isFinish);
  end(0);
  // A lost fight is finished too, but leaves the win count at 0.
  EXPECT_TRUE(stages.isFinish);
  EXPECT_EQ(silver->TodayPassTimes, 0);
  // The list has two entries, silver and id 99. Silver still gets exactly one win.
  tellWon({{static_cast<int>(silver->iId())}, {99}});
  EXPECT_EQ(silver->TodayPassTimes, 1);
  end(3);
  EXPECT_EQ(silver->TodayPassTimes, 2);
  EXPECT_EQ(stages.Star, 3);

  gameEvents().f_ForceBroadcast(MessageDef::TheNextDay);
  EXPECT_EQ(silver->TodayPassTimes, 0);
}

TEST_F(DailyPveTest, ADotTellsThatOneCanBeFought) {
  // The level is set before the pool is asked, so that the dot is counted for the new level.
  const auto count = [&](int playerLevel) {
    level(playerLevel);
    stages.f_DailyPveInfo({});
    return dots();
  };
  const int lowest = DailyPveInfoPool::f_GetGates(silver->iId()).front()->iLevelLimit1;
  EXPECT_EQ(count(lowest - 1), 0);
  EXPECT_EQ(count(lowest), 1);
  std::vector<SC_DailyPveFightInfo> won;
  for (const auto& stage : stages.f_GetAll()) won.push_back({static_cast<int>(stage->iId())});
  tellWon(won);
  EXPECT_EQ(dots(), 0);
  // Asking again at a sufficient level must not bring back the dot of stages already won.
  EXPECT_EQ(count(lowest), 0);
}

// The table may have fewer of them than the page has room for.
TEST_F(DailyPveTest, DifficultiesShowWhoIsHighEnough) {
  const DailyPveInfoPool::Gates gates = DailyPveInfoPool::f_GetGates(silver->iId());
  // One level short of the second gate, which leaves the first item open and the second locked.
  level(gates[1]->iLevelLimit1 - 1);
  const auto item = [&](const char* name) {
    return page("SelectDifficultyPage")->f_GetObject(name);
  };
  ccUIManage::f_Open("SelectDifficultyPage", silver);
  EXPECT_TRUE(item("Item1")->child("BtnCharllenge")->active());
  EXPECT_FALSE(item("Item1")->child("OpenLevel")->active());
  EXPECT_FALSE(item("Item2")->child("BtnCharllenge")->active());
  EXPECT_EQ(item("Item2")->child("OpenLevel")->get<Label>()->text(),
            std::to_string(gates[1]->iLevelLimit1) + "级解锁");
  // This stage is made by hand and has no gates to show, so the items must be hidden and not keep
  // silver's contents.
  const auto unknown = std::make_shared<DailyPveInfoPoolDT>();
  ccUIManage::f_Open("SelectDifficultyPage", unknown);
  EXPECT_FALSE(item("Item1")->active() || item("Item6")->active());
}

TEST_F(DailyPveTest, DifficultiesAreOfferedWhileTheStageCanBeWon) {
  const auto open = [&] {
    ccUIManage::f_Open("SelectDifficultyPage", silver);
    tick();
    return isOpen("SelectDifficultyPage");
  };
  EXPECT_TRUE(open());
  tellWon({{static_cast<int>(silver->iId())}});
  tick();
  EXPECT_FALSE(isOpen("SelectDifficultyPage")) << "won, though the line broke with the answer";
  // The win is taken back by hand, so that the next closing can only come from the change of day.
  silver->TodayPassTimes = 0;
  EXPECT_TRUE(open());
  // One second into Thursday, day 4, which is not among silver's days.
  time(ccMath::f_Time_String2Int(2023, 11, 16, 0, 0, 1));
  ccUIManage::GetInstance().f_Renew(MessageDef::TheNextDay);
  tick();
  EXPECT_FALSE(isOpen("SelectDifficultyPage")) << "it is closed on Thursdays";
}

}  // namespace
