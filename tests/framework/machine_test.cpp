// State machines.
#include <gtest/gtest.h>

#include "framework/machine/machine_manager.h"
#include "framework/machine/parallel_machine.h"
#include "framework/util/message_box.h"

namespace {

// Drives two kinds of state machine with states that record what is done to them. A State appends
// "+id" with its argument on entry, " id" for a step and "-id" on exit to one string shared with
// the fixture, so that string shows the order of the calls. The states of the parallel machine
// count their steps instead.
class MachineTest : public testing::Test {
 protected:
  struct State : ccMachineStateBase {
    State(int id, std::string& log) : ccMachineStateBase(id), log(log) {}
    void f_Enter(const Arg& Obj) override { log += formatted("+{0}{1}", iId(), Obj.text()); }
    void f_Execute() override { log += formatted(" {0}", iId()); }
    void f_Exit() override { log += formatted("-{0}", iId()); }
    std::string& log;
  };

  MachineTest() {
    machine.f_RegState(one);
    machine.f_RegState(two);
  }

  // Comes before the states, which keep a reference to it, and they come before the machine, which
  // is built from loop.
  std::string log;
  std::shared_ptr<State> loop = std::make_shared<State>(9, log);
  std::shared_ptr<State> one = std::make_shared<State>(1, log);
  std::shared_ptr<State> two = std::make_shared<State>(2, log);
  ccMachineManager machine{loop, true};
};

TEST_F(MachineTest, SwitchesAtTheNextUpdate) {
  machine.f_Update();
  machine.f_ChangeState(1, "x");
  machine.f_Update();
  one->f_SetComplete(9, "y");
  one->f_SetComplete(2, "z");  // the later one counts
  // This update only switches, "-1+2z"; state 2 has its first step, " 2", in the next one.
  machine.f_Update();
  machine.f_Update();
  EXPECT_EQ(log, "+1x 1-1+2z 2");
  EXPECT_EQ(machine.f_GetCurMachineState(), two);
  EXPECT_EQ(one->f_GetOtherStateBase(2), two);
}

TEST_F(MachineTest, WithoutANextStateItLoops) {
  machine.f_ChangeState(one);
  for (const int nowhere : {kNone, 77, 0}) {
    log.clear();
    // Rounds two and three start in state 9 itself, so it is entered again. The "x" is lost on the
    // way: the log ends with "+9", not "+9x".
    machine.f_GetCurMachineState()->f_SetComplete(nowhere, "x");
    machine.f_Update();
    EXPECT_TRUE(log.ends_with("+9")) << log;
  }
  machine.f_ChangeState(5);
  EXPECT_EQ(machine.f_GetCurMachineState(), loop);
}

TEST_F(MachineTest, ReportsASwitchFromOutside) {
  std::string reports;
  MachineMessageBox::f_RegLogCall(
      [&](int type, const std::string& text) { reports += formatted("{0}{1}|", type, text); });
  machine.f_ChangeState(one);
  // State 1 is current, not two. The call is reported as coming from outside, yet the switch 1>>9
  // is carried out at the update.
  two->f_SetComplete(9);
  machine.f_Update();
  machine.f_ChangeState(nullptr);
  MachineMessageBox::f_RegLogCall({});
  EXPECT_EQ(machine.f_GetCurMachineState(), loop);
  EXPECT_EQ(reports,
            "0切换新状态1|0非当前状态内切换操作，跨状态切换。|0结束状态自己进入新状态1>>9|"
            "0当前状态完成，切换下一状态1>>9|0切换新状态9|1状态数据非法|");
}

TEST(ParallelMachineTest, EndsWhenAllAreComplete) {
  struct State : ccParallelMachineBaseState {
    using ccParallelMachineBaseState::ccParallelMachineBaseState;
    void f_Execute() override {
      // The id is also the number of steps that a state needs.
      if (++steps == iId()) f_SetComplete();
    }
    int steps = 0;
  };
  ccParallelMachineManager machine;
  const auto quick = std::make_shared<State>(1), slow = std::make_shared<State>(3);
  machine.f_RegState(quick);
  machine.f_RegState(slow);
  int ends = 0;
  machine.f_Start([&] { ++ends; });
  for (int i = 0; i < 3; ++i) machine.f_Update();
  // The third update has not called the end yet; it comes once within the next three.
  EXPECT_EQ(ends, 0);
  for (int i = 0; i < 3; ++i) machine.f_Update();
  EXPECT_EQ(ends, 1);
  EXPECT_EQ(quick->steps, 1);
}

}  // namespace
