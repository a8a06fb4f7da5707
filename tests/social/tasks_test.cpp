// Daily tasks, their boxes, and achievements: what waits, what comes next, and what a new day
// leaves.
#include "playerdata/reddot_message_pool.h"
#include "social/tasks/task_achv_pool.h"
#include "social/tasks/task_daily_pool.h"
#include "support/team_test.h"

namespace {

using enum SocketCommand;
using enum EM_BoxGetState;

struct TasksTest : test::TeamTest {
  // Rows of the task table, and what they ask for.
  static constexpr int kStages = 1, kStrengthen = 2, kPatrol = 16;

  TasksTest() { level(1); }
  static void level(int now) {
    // The level is stored before it is broadcast, so that whoever hears the event finds the new
    // one already in place.
    pools().m_UserData->f_UpdateLeader(now, 0);
    gameEvents().f_Broadcast(MessageDef::PlayerLvUpdate, now);
    tick();
  }
  void progress(EM_DailyTaskCondition kind, int times) {
    push(SC_TaskDaily, std::vector<SC_TaskDailyData>{{static_cast<uint8_t>(kind), times}},
         EM_Change::Changed);
  }
  void achieve(EM_AchievementTaskCondition kind, int value) {
    f_TaskAchvUpdateProgress(kind, value);
    tick();
  }
  // What the server tells: the value that it counts, and the last row whose award has been taken,
  // 0 for none.
  void told(EM_AchievementTaskCondition kind, int value, int lastId) {
    push(SC_TaskAchievement,
         std::vector<SC_TaskAchievementInfo>{{static_cast<uint8_t>(kind), value, lastId}},
         EM_Change::Changed);
  }
  std::vector<EM_BoxGetState> boxStates() {
    std::vector<EM_BoxGetState> states;
    for (int i = 0; i < TaskRules::kBoxes; ++i) states.push_back(daily.f_GetBoxInfo(i).mBoxState);
    return states;
  }
  static std::vector<int64_t> ids(const auto& records) {
    std::vector<int64_t> all;
    for (const auto& record : records) all.push_back(record->iId());
    return all;
  }

  TaskDailyPool& daily = *pools().m_TaskDailyPool;
  TaskAchvPool& achievements = *pools().m_TaskAchvPool;
};

TEST_F(TasksTest, TheDayOffersWhatTheLevelAllows) {
  EXPECT_EQ(ids(daily.CurLvTaskList()), (std::vector<int64_t>{1, 2, 3}));
  progress(EM_DailyTaskCondition::EquipIntensify, 9);
  EXPECT_EQ(ids(daily.CurLvTaskList()), (std::vector<int64_t>{2, 1, 3})) << "it can be taken";
  // A task whose award has been taken goes to the end, and more progress does not bring it back to
  // the front.
  push(SC_TaskDailyAwarded, std::vector<basicNode1>{{kStrengthen}, {99}}, EM_Change::Changed);
  progress(EM_DailyTaskCondition::EquipIntensify, 10);
  EXPECT_EQ(ids(daily.CurLvTaskList()), (std::vector<int64_t>{1, 3, 2}));
  level(19);
  EXPECT_FALSE(std::ranges::count(ids(daily.CurLvTaskList()), kPatrol));
  level(20);
  EXPECT_TRUE(std::ranges::count(ids(daily.CurLvTaskList()), kPatrol));
}

TEST_F(TasksTest, PayGrowsWithTheLevel) {
  const TaskDailyDT& row = *daily.f_GetForId(kStages)->mTemplate;
  // The award changes every ten levels, starting with iAwardId1 below 10, and from level 100 on it
  // stays at iAwardId11.
  const std::pair<int, int> cases[] = {{9, row.iAwardId1},
                                       {10, row.iAwardId2},
                                       {99, row.iAwardId10},
                                       {100, row.iAwardId11},
                                       {150, row.iAwardId11}};
  for (const auto& [level, award] : cases)
    EXPECT_EQ(TaskRules::f_GetPay(row, level).award, award) << level;
}

TEST_F(TasksTest, BoxesOpenWithPoints) {
  EXPECT_EQ(boxStates(), (std::vector{Lock, Lock, Lock, Lock, Lock}));
  // There are 30 points, and five decimal digits for the five boxes, the first digit for box 0: in
  // 10100 boxes 0 and 2 have been taken. Box 1 is within reach of the points, 3 and 4 are not.
  push(SC_TaskBox, ::SC_TaskBox{30, 10'100});
  EXPECT_EQ(boxStates(), (std::vector{AlreadyGet, CanGet, AlreadyGet, Lock, Lock}));
  EXPECT_EQ(daily.f_GetBoxInfo(5).mBoxState, Invalid);
  progress(EM_DailyTaskCondition::MainTollgate, 10);
  // One dot is for box 1 and one for the finished task.
  EXPECT_EQ(dots(EM_ReddotMsgType::TaskPage_Daily), 2);

  level(20);
  EXPECT_EQ(boxStates(), (std::vector{AlreadyGet, Lock, AlreadyGet, Lock, Lock}))
      << "those of this level take more points";
  // Box 1 waits again at this level, so that the missing dots below are the work of the new day.
  level(19);

  gameEvents().f_Broadcast(MessageDef::TheNextDay);
  tick();
  EXPECT_EQ(dots(EM_ReddotMsgType::TaskPage_Daily), 0);
  EXPECT_EQ(daily.mScore(), 0);
}

TEST_F(TasksTest, AchievementsGoFromGoalToGoal) {
  using enum EM_AchievementTaskCondition;
  const auto line = [&](EM_AchievementTaskCondition kind) {
    return achievements.f_GetForId(static_cast<int64_t>(kind));
  };
  // Level 12 reaches rows 101 and 102 but not the one after them.
  achieve(eAchv_Level, 12);
  EXPECT_EQ(dots(EM_ReddotMsgType::TaskPage_Achievement), 1);
  EXPECT_EQ(achievements.CurTaskPoolList().front(), line(eAchv_Level));
  // The 0 told here does not lower the 12 that the client knows: once 101 has been taken, 102 is
  // still finished.
  told(eAchv_Level, 0, 101);
  EXPECT_EQ(line(eAchv_Level)->mTemplate->iId, 102);
  EXPECT_EQ(line(eAchv_Level)->mTaskState(), EM_TaskState::Finish) << "more than one is reached";
  told(eAchv_Level, 0, 102);
  EXPECT_EQ(line(eAchv_Level)->mTaskState(), EM_TaskState::Unfinished);
  // With 113 taken no goal is left, so the whole line leaves the list.
  told(eAchv_Level, 0, 113);
  EXPECT_FALSE(std::ranges::count(achievements.CurTaskPoolList(), line(eAchv_Level)));

  achieve(eAchv_Power, 20'000);
  // Power follows its latest value, not its highest.
  achieve(eAchv_Power, 5'000);
  EXPECT_EQ(line(eAchv_Power)->mTaskState(), EM_TaskState::Unfinished) << "he is weaker again";

  level(20);
  // The client's own 50 is ignored here; the server's 5 is what finishes the goal and lights the
  // dot.
  achieve(eAchv_Patrol, 50);
  EXPECT_EQ(line(eAchv_Patrol)->mProgress, 0) << "only the server counts them";
  told(eAchv_Patrol, 5, 0);
  EXPECT_EQ(dots(EM_ReddotMsgType::TaskPage_Achievement), 1);
}

}  // namespace
