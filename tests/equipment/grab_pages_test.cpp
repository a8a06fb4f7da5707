// Grabbing treasures: where the player goes on, and how a run of grabs ends.
#include "battle/battle_config.h"
#include "equipment/grab_treasure_pool.h"
#include "equipment/treasure_fragment_pool.h"
#include "framework/game/events.h"
#include "playerdata/privileges.h"
#include "support/destination_test.h"

namespace {

using Command = SocketCommand;

constexpr int kTally = 5004, kPendant = 5005, kScript = 5008;

// The tests play the server as well as the player: they push fragments and results, answer
// requests, and then see which page is open.
struct GrabPagesTest : test::DestinationTest {
  // Level 80 opens the series of grabs, so tests that are not about this limit are not stopped by
  // it.
  GrabPagesTest() { ownHeroes({kLeader}, 80); }

  GrabTreasurePool& grabs = *pools().m_GrabTreasurePool;

  void ownFragments(const std::vector<int>& kinds) {
    std::vector<SC_TreasureFragmentInfo> stacks;
    for (const int kind : kinds) stacks.push_back({kind, kind, 1});
    push(Command::SC_TreasureFragmentInfo, stacks);
  }
  // Hides the helper of the base, which it calls by its full name. The extra turn lets the pages
  // act on the answer before a test looks at them.
  void answer(Command command, int result = OR_Succeed) {
    PoolsTest::answer(command, result);
    app.turn(0.1);
  }
  // Opens the page the way a battle does when it ends. The list is empty, so what is selected can
  // only come from the pool.
  void comeBack() {
    ccUIManage::f_Open("GrabTreasurePage",
                       std::make_shared<Battle2MenuProcessParam>(
                           EM_Battle2MenuProcess::GrabTreasure, std::vector<Arg>{}));
  }
  bool isAsked() { return isOpen("WaitTipPage"); }
};

TEST_F(GrabPagesTest, WhatCanBeMadeComesFirst) {
  const auto listed = [] {
    std::vector<int> ids;
    for (const TreasureDT* row : pools().m_TreasureFragmentPool->f_GetListNeedFixTreasure())
      ids.push_back(row->iId);
    return ids;
  };
  EXPECT_EQ(listed(), (std::vector{5004, 5005, 5006, 5007}));
  // Three fragments complete 5005, which moves to the front. One fragment of 5008 brings that
  // treasure into the list, ahead of those without any.
  ownFragments({6081, 6051, 6052, 6053});
  EXPECT_EQ(listed(), (std::vector{kPendant, kScript, 5004, 5006, 5007}));
}

TEST_F(GrabPagesTest, BeginsWithWhatItIsOpenedFor) {
  ownFragments({6081});
  const auto shown = [&](const Arg& data) {
    ccUIManage::f_Open("GrabTreasurePage", data);
    return grabs.curSelectTreasure;
  };
  EXPECT_EQ(shown(kPendant), kPendant);
  // Opened for nothing in particular, the page picks the treasure a fragment is owned for. A
  // treasure that cannot be grabbed leads to the same choice.
  EXPECT_EQ(shown({}), kScript);
  EXPECT_EQ(shown(5019), kScript) << "nobody can grab it yet";
  grabs.curSelectTreasure = kTally;
  comeBack();
  EXPECT_EQ(grabs.curSelectTreasure, kTally);
  // A fragment also works as the thing to open for, and stands for the treasure it belongs to.
  EXPECT_EQ(shown(pools().m_TreasureFragmentPool->f_GetForId(6081)), kScript);
}

TEST_F(GrabPagesTest, AFragmentIsSeenWhenItComes) {
  ccUIManage::f_Open("GrabTreasurePage", kTally);
  const Handle<Node> series = page("GrabTreasurePage")->f_GetObject("BtnOnKey");
  EXPECT_TRUE(series->active());
  ownFragments({6041, 6042, 6043});
  // The events are run by hand here, and the turn after them lets the open page redraw, so the
  // button is only read after both.
  uiEvents().f_Update();
  app.turn(0.1);
  EXPECT_FALSE(series->active()) << "the treasure can be made";
}

TEST_F(GrabPagesTest, SeriesOpenAtALevelOrForVips) {
  // Returns the hints of both buttons, split by a bar: first the series, then the five grabs.
  // Vigor is given so that a lack of it cannot be the reason for a hint.
  const auto tell = [&](int level, int vip) {
    ownHeroes({kLeader}, level);
    own(eUserAttr_Vip, vip);
    own(eUserAttr_Vigor, 10);
    ccUIManage::f_Open("GrabTreasurePage", kTally);
    tap("GrabTreasurePage", "BtnOnKey");
    const std::string series = happened();
    // When the series is allowed its page has opened, and it must go before the next button is
    // tapped.
    ccUIManage::f_Close("OneKeyGrabTreasurePage");
    ccUIManage::f_Open("SelectOpponentPage", 6041);
    // The opponents have to be there before the answer, since the button tapped next belongs to
    // the first of them.
    push(Command::SC_GrabTreasureInfo, SC_GrabTreasureInfo{});
    answer(Command::CS_GrabTreasureInfo);
    const Handle<Node> robot = page("SelectOpponentPage")->f_GetObject("ItemParent")->child(0);
    tap(robot->child("BtnFiveGrab")->worldPosition().xy());
    return series + "|" + happened();
  };
  EXPECT_EQ(tell(18, 0), "一键夺宝80级或VIP4开启|夺宝5次19级或VIP1开启");
  EXPECT_EQ(tell(18, f_GetVipNeedExp(3)), "|");
}

TEST_F(GrabPagesTest, WhoHasNotWonTheFragmentTriesAgainOnce) {
  // Plays one fight up to the return and tells whether the opponents are shown again without being
  // asked for. They are closed before, so an open page is a new one.
  const auto fight = [&](int16_t fragment, int16_t stars) {
    push(Command::SC_GrabTreasure, SC_GrabTreasure{.treaFragId = fragment, .star = stars});
    ccUIManage::f_Open("GrabTreasureFinishPage");
    ccUIManage::f_Close("GrabTreasureFinishPage");
    ccUIManage::f_Close("SelectOpponentPage");
    comeBack();
    return isOpen("SelectOpponentPage");
  };
  EXPECT_TRUE(fight(0, 0));
  // Three stars do not matter when no fragment was won. Only the fragment decides, and 0 means
  // none.
  EXPECT_TRUE(fight(0, 3));
  EXPECT_FALSE(fight(6041, 3));
  EXPECT_TRUE(fight(0, 1));
  ccUIManage::f_Close("SelectOpponentPage");
  // No fight lies between these two returns, so the wish to try again was used up by the first.
  comeBack();
  EXPECT_FALSE(isOpen("SelectOpponentPage"));
}

TEST_F(GrabPagesTest, ARunGoesOnUntilTheTreasureIsComplete) {
  own(eUserAttr_Vigor, 10);
  grabs.curSelectTreasure = kTally;
  ccUIManage::f_Open("OneKeyGrabTreasurePage");
  const auto close = [&] {
    tap("OneKeyGrabTreasurePage", "CloseBtn");
    return !isOpen("OneKeyGrabTreasurePage");
  };
  // Each round begins with a request that the run has made by itself. Two results take two half
  // seconds to show, and only then does it go on.
  for (int requests = 0; requests < 2; ++requests) {
    EXPECT_TRUE(isAsked());
    push(Command::SC_GrabTreasureOneKey, std::vector<OneKeyFragmentInfo>(2));
    answer(Command::CS_GrabTreasureOneKey);
    EXPECT_FALSE(isAsked());
    EXPECT_FALSE(close()) << "its results are still being shown";
    // The fragments arrive while the last results are still shown, so the run finds the set
    // complete and makes no third request.
    if (requests == 1) ownFragments({6041, 6042, 6043});
    app.turn(0.5);
    app.turn(0.5);
  }
  EXPECT_FALSE(isAsked());
  const Handle<Node> complete = page("OneKeyGrabTreasurePage")->f_GetObject("SucDesc");
  EXPECT_EQ(complete->getBelow<Label>()->text(), "碎片已集齐，可以合成[00b9fd]虎符[-]");
  EXPECT_TRUE(close());
}

TEST_F(GrabPagesTest, ARunThatCannotGoOnCanBeClosed) {
  grabs.curSelectTreasure = kTally;
  // Takes the vigor and the way the run ends. One vigor is too little for a request, so in that
  // case nothing is asked and there is nothing to answer.
  const auto run = [&](int vigor, auto end) {
    own(eUserAttr_Vigor, vigor);
    ccUIManage::f_Open("OneKeyGrabTreasurePage");
    EXPECT_EQ(isAsked(), vigor > 1);
    end();
    EXPECT_FALSE(isAsked());
    tap("OneKeyGrabTreasurePage", "CloseBtn");
    EXPECT_FALSE(isOpen("OneKeyGrabTreasurePage"));
  };
  run(1, [] {});
  run(2, [&] { answer(Command::CS_GrabTreasureOneKey, eOR_ParamErr); });
  // A success without results must end the run as well, or it would go on asking with nothing to
  // show.
  run(2, [&] { answer(Command::CS_GrabTreasureOneKey); });  // it has brought nothing
}

TEST_F(GrabPagesTest, AnswersForAClosedRunAreNone) {
  own(eUserAttr_Vigor, 10);
  grabs.curSelectTreasure = kTally;
  ccUIManage::f_Open("OneKeyGrabTreasurePage");
  ccUIManage::f_Close("OneKeyGrabTreasurePage");
  push(Command::SC_GrabTreasureOneKey, std::vector<OneKeyFragmentInfo>(1));
  answer(Command::CS_GrabTreasureOneKey);
  // A minute is far more than one result needs, so a run that was still alive would have made its
  // next request by now.
  app.turns(60);
  EXPECT_FALSE(isAsked()) << "nothing more is asked for";
  // Without vigor the new run sends nothing, so the late result must have been cleared by the
  // opening itself.
  own(eUserAttr_Vigor, 0);
  ccUIManage::f_Open("OneKeyGrabTreasurePage");
  EXPECT_TRUE(grabs.m_GrabTreasureOneKeyResult.empty());
}

}  // namespace
