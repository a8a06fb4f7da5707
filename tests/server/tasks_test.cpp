// The chain of main tasks on the local server: what counts for which of them.
#include "net/messages/friends.h"
#include "server/deeds.h"
#include "support/realm_test.h"

namespace {

using Command = SocketCommand;

struct TasksTest : test::RealmTest {
  // Rows of the task table.
  static constexpr int kPassStage = 101, kReachLevelThree = 102, kRecruitSuperior = 107;

  void start(int task) { ASSERT_EQ(ask(Command::CS_TaskMainInit, task), OR_Succeed); }
  int done() { return player().find<SC_TaskMainInit>()->uValue; }
  int32_t recruit(int kind) {
    constexpr uint8_t kOnce = 1, kFree = 1;
    return ask(Command::CS_ShopLotteryBuy, kind, kOnce, kFree);
  }
};

TEST_F(TasksTest, CountWhatTheyAskFor) {
  clock.set(1'770'000'000);
  start(kRecruitSuperior);
  EXPECT_EQ(recruit(1), OR_Succeed);
  EXPECT_EQ(done(), 0);
  EXPECT_EQ(ask(Command::CS_TaskMainAward), eOR_ParamErr);
  EXPECT_EQ(recruit(2), OR_Succeed);
  EXPECT_EQ(done(), 1);
  EXPECT_EQ(ask(Command::CS_TaskMainAward), OR_Succeed);

  start(kPassStage);
  server::note(player(), server::Deed::MainStage, 5);
  EXPECT_EQ(done(), 1) << "more than all of it is not told";
}

TEST_F(TasksTest, LevelsCountHoweverTheyCome) {
  start(kReachLevelThree);
  EXPECT_EQ(done(), 1);
  reachLevel(4);
  server::note(player(), server::Deed::DailyStage);
  EXPECT_EQ(done(), 4);
}

}  // namespace
