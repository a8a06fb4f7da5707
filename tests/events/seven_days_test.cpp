// The seven days in the client: what counts as done, and what waits.
#include "events/seven_activity_task_pool.h"

#include "events/sevenday/seven_day_tasks.h"
#include "playerdata/reddot_message_pool.h"
#include "support/pools_test.h"

namespace {

using Kind = EM_eSevenDay;

constexpr int kDay = 24 * 3600;
constexpr int kOpened = 1'804'608'000;  // a midnight where the game is at home

// The rows belong to day 2, which matters for the kinds that look at a single day.
SevenActivityTaskDT task(Kind kind, int first, int second = 0) {
  SevenActivityTaskDT row;
  row.itype = static_cast<int>(kind);
  row.iDayNum = 2;
  row.iCondition1 = first;
  row.iCondition2 = second;
  return row;
}

TEST(SevenDayTaskTest, AsksForWhatItsKindMeans) {
  SevenDayStanding player;
  player.level = 12;
  player.power = 5000;
  player.chapters = 1;
  player.yuan = 98;
  player.yuanOfDay[1] = 30;
  player.hasMonthCard = {false, true};
  // Recharge_X reads yuanOfDay[1], the 30 of day 2, because days count from 1 and the array from
  // 0; Days_Recharge_X reads the 98 in yuan. For a month card the condition 25 or 50 picks the
  // card and is no amount to reach: progress 1 is enough for 50.
  const struct {
    Kind kind;
    int first, second, progress;
    bool isReached;
  } cases[] = {
      {Kind::Login, 1, 0, 1, true},        {Kind::Lv_X, 12, 0, 12, true},
      {Kind::Lv_X, 13, 0, 12, false},      {Kind::FightPower_X, 50000, 0, 5000, false},
      {Kind::MainPve_X, 1, 0, 1, true},    {Kind::Days_Recharge_X, 98, 0, 98, true},
      {Kind::Recharge_X, 30, 0, 30, true}, {Kind::MonthCard, 25, 0, 0, false},
      {Kind::MonthCard, 50, 0, 1, true},   {Kind::Battle_X_Card_Q_X, 4, 2, 0, false},
  };
  for (const auto& [kind, first, second, progress, isReached] : cases) {
    const SevenActivityTaskDT row = task(kind, first, second);
    EXPECT_EQ(SevenDayTask::f_GetProgress(row, player), progress) << row.itype;
    // The expected progress is passed in and not the computed one, so a mistake in one function
    // does not hide a mistake in the other.
    EXPECT_EQ(SevenDayTask::f_IsReached(row, progress), isReached) << row.itype;
  }
  // A kind that the standing cannot answer gives no value, which is different from a progress of
  // 0.
  EXPECT_EQ(SevenDayTask::f_GetProgress(task(Kind::Arena_Win_X, 5), player), std::nullopt);
  // Ranks are better when lower, so the comparison turns around: 500 reaches a limit of 500 and
  // 501 does not.
  EXPECT_TRUE(SevenDayTask::f_IsReached(task(Kind::Arena_Rank_X, 500), 500));
  EXPECT_FALSE(SevenDayTask::f_IsReached(task(Kind::Arena_Rank_X, 500), 501));
}

// The clock stands one hour after the opening, but the pool learns of the opening only through
// open(). That lets the first test look at a pool that has not been told.
struct SevenDaysPoolTest : test::PoolsTest {
  SevenActivityTaskPool& pool = *pools().m_SevenActivityTaskPool;

  SevenDaysPoolTest() { time(kOpened + 3600); }
  void open() { push(SocketCommand::SC_OpenServTime, OpenSeverTime{kOpened}); }
  void tell(Kind kind, int value) {
    push(SocketCommand::SC_SevenDayTaskInfo,
         std::vector<taskInfo>{{static_cast<uint8_t>(kind), value}});
  }
  static int dot() { return dots(EM_ReddotMsgType::SevenDayTask); }
  bool isDone(int id) { return pool.f_GetForId(id)->isFinsh; }
};

TEST_F(SevenDaysPoolTest, NothingWaitsBeforeTheServerHasOpened) {
  // Without an opening time the day is 0, which stands for no day at all, and loading must cope
  // with that.
  pool.f_LoadDate();
  EXPECT_EQ(pool.f_GetDay(), 0);
  EXPECT_FALSE(pool.f_IsOpen());
  EXPECT_EQ(dot(), 0);
}

TEST_F(SevenDaysPoolTest, TasksWaitFromTheirDayOnUntilTheyAreTaken) {
  constexpr int kLogin = 101, kWins = 104;
  open();
  // Nine wins are one short, so only the login task waits. The tenth adds the second task, and the
  // extra argument below narrows the two down to one.
  tell(Kind::MainPve_Win_X, 9);
  EXPECT_EQ(pool.f_GetWaiting(1), 1);
  EXPECT_FALSE(isDone(kWins));
  tell(Kind::MainPve_Win_X, 10);
  EXPECT_EQ(pool.f_GetWaiting(1, 2), 1);
  EXPECT_EQ(dot(), 2);
  // The last number tells whether the award was taken. With 1 the task stops waiting; the next
  // test sends 0, which means done but not yet taken.
  push(SocketCommand::SC_SevenDayTaskAward, std::vector<taskGain>{{kLogin, 1, 1}},
       EM_Change::Changed);
  EXPECT_EQ(dot(), 1);
  EXPECT_EQ(pool.f_GetWaiting(2), 0);
  // A minute into the second day its task begins to wait, once f_LoadDate has looked at the clock
  // again.
  time(kOpened + kDay + 60);
  pool.f_LoadDate();
  EXPECT_EQ(pool.f_GetWaiting(2), 1);
  time(kOpened + 10 * kDay + 60);
  pool.f_LoadDate();
  EXPECT_EQ(dot(), 0) << "nothing can be taken any more";
}

TEST_F(SevenDaysPoolTest, WhatTheServerCallsDoneCanBeTaken) {
  constexpr int kWins = 104, kNextDay = 201;
  open();
  push(SocketCommand::SC_SevenDayTaskAward, std::vector<taskGain>{{kWins, 1, 0}, {kNextDay, 1, 0}},
       EM_Change::Changed);
  // A count of 9 would not be enough by itself, and it must not take back what the server has
  // called done.
  tell(Kind::MainPve_Win_X, 9);
  EXPECT_TRUE(isDone(kWins));
  EXPECT_EQ(pool.f_GetWaiting(2), 0) << "not before its day";
}

TEST_F(SevenDaysPoolTest, ARankThatWasReachedCountsForEver) {
  constexpr int kRank = 603;
  open();
  time(kOpened + 6 * kDay);
  tell(Kind::Arena_Rank_X, 4001);
  EXPECT_FALSE(isDone(kRank));
  tell(Kind::Arena_Rank_X, 400);
  // The rank falls back from 400 to 900, and the task must stay done.
  tell(Kind::Arena_Rank_X, 900);
  EXPECT_TRUE(isDone(kRank));
}

}  // namespace
