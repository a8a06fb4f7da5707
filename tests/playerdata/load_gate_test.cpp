// Data that are asked for once, however many want them.
#include "playerdata/lists/load_gate.h"

#include "framework/game/events.h"
#include "support/app_test.h"

namespace {

// Drives a LoadGate by hand: each request that it sends is kept in asked until the test answers
// it, and heard notes which callback the waiting callers received. Callers that arrive while a
// request is under way share its answer, and later ones are served without a request once it has
// succeeded.
struct LoadGateTest : test::AppTest, Tracked {
  std::vector<SocketCallbackDT> asked;
  std::string heard;

  void load(LoadGate& gate) {
    gate.f_Load({{this, [this] { heard += "+"; }}, {this, [this] { heard += "-"; }}},
                [this](SocketCallbackDT answer) { asked.push_back(std::move(answer)); });
  }
};

TEST_F(LoadGateTest, OnlyASuccessCounts) {
  LoadGate gate;
  load(gate);
  load(gate);
  ASSERT_EQ(asked.size(), 1);
  asked[0].m_ccCallbackFail(OR_Fail);
  // Both callers hang on the one request, so a single failure is told twice; after it the gate is
  // open for another attempt.
  EXPECT_EQ(heard, "--");
  load(gate);
  ASSERT_EQ(asked.size(), 2);
  asked[1].m_ccCallbackSuc(OR_Succeed);
  load(gate);
  EXPECT_EQ(heard, "--++");
  EXPECT_EQ(asked.size(), 2);
}

// What was there is asked for again at once, and nothing else.
TEST_F(LoadGateTest, NewDaysAndBrokenLinesAskAgain) {
  // The third gate is not loaded at any point, so it shows that neither broadcast starts a first
  // request.
  LoadGate daily(LoadGate::Again::NextDay), once, never;
  for (LoadGate* gate : {&daily, &once}) {
    load(*gate);
    asked.back().m_ccCallbackSuc(OR_Succeed);
  }
  gameEvents().f_ForceBroadcast(MessageDef::TheNextDay);
  EXPECT_FALSE(daily.f_IsLoaded());
  EXPECT_TRUE(once.f_IsLoaded());
  // Two first loads and the daily gate's own repeat make three.
  EXPECT_EQ(asked.size(), 3);
  gameEvents().f_ForceBroadcast(MessageDef::TheLineIsBack);
  EXPECT_FALSE(once.f_IsLoaded());
  // The daily gate is still waiting for its repeat, so the fourth request comes from the other
  // gate.
  ASSERT_EQ(asked.size(), 4);
  load(once);
  asked.back().m_ccCallbackSuc(OR_Succeed);
  // The repeat itself has no listener; the third plus belongs to the caller who joined it.
  EXPECT_EQ(heard, "+++");
  EXPECT_EQ(asked.size(), 4);
}

}  // namespace
