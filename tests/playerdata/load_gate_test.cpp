// Data that are asked for once, however many want them.
#include "playerdata/lists/load_gate.h"

#include "framework/game/session.h"
#include "support/app_test.h"

namespace {

struct LoadGateTest : test::AppTest, Tracked {
  std::vector<SocketCallbackDT> asked;
  std::string heard;

  void load(LoadGate& gate) {
    gate.f_Load({{this, [this] { heard += "+"; }}, {this, [this] { heard += "-"; }}},
                [this](SocketCallbackDT answer) { asked.push_back(std::move(answer)); });
  }
};

TEST_F(LoadGateTest, OnlyASuccessCounts) {
  session().m_iNewServerTime(1'700'000'000);
  LoadGate gate;
  load(gate);
  load(gate);
  ASSERT_EQ(asked.size(), 1);
  asked[0].m_ccCallbackFail(OR_Fail);
  EXPECT_EQ(heard, "--");
  load(gate);
  ASSERT_EQ(asked.size(), 2);
  asked[1].m_ccCallbackSuc(OR_Succeed);
  load(gate);
  EXPECT_EQ(heard, "--++");
  EXPECT_EQ(asked.size(), 2);
}

TEST_F(LoadGateTest, ANewDayAsksAgain) {
  constexpr int kDay = 86'400;
  session().m_iNewServerTime(1'700'000'000);
  LoadGate daily(LoadGate::Again::NextDay), once;
  for (LoadGate* gate : {&daily, &once}) {
    load(*gate);
    asked.back().m_ccCallbackSuc(OR_Succeed);
  }
  session().m_iNewServerTime(1'700'000'000 + kDay);
  EXPECT_FALSE(daily.f_IsLoaded());
  EXPECT_TRUE(once.f_IsLoaded());
}

}  // namespace
