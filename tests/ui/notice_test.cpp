// Timed notices: when they come up, who may close them, and what waits behind them.
#include "engine/ui/touch.h"
#include "support/pages_test.h"
#include "support/pools_test.h"
#include "ui/notice/game_notice_pool.h"

namespace {

constexpr int kNow = 1'000'000;

struct NoticeTest : test::WithPages<test::PoolsTest>, Tracked {
  NoticeTest() {
    staticValue().m_curScene = EM_Scene::GameMain;
    session().m_iNewServerTime(kNow);
    // The time is read back from the session, so that start and end of a notice refer to the clock
    // the pool goes by.
    now = session().f_GetServerTime();
  }
  int now = 0;

  // As the home screen does.
  void listen() {
    uiEvents().f_AddListener(
        UIMessageDef::UI_OpenGameNotice,
        {this, [](const Arg& notice) { ccUIManage::f_Open("GameNoticePage", notice); }});
  }
  // start and end are seconds from now and may be negative. The id doubles as the title, by which
  // shown() tells the notices apart.
  void notice(int id, int start, int end, int locks = 0, int quits = 0) {
    CMsc_SC_GameNotice notice{id, now + start, now + end, locks, quits, {}, {}};
    notice.szTitle = std::to_string(id);
    push(SocketCommand::SC_GameNotice, notice);
    pass(0);
  }
  void pass(double seconds) {
    app.turns(seconds);
    tick();
    app.turn(0.1);
  }
  static Handle<Node> part(const char* id) { return page("GameNoticePage")->f_GetObject(id); }
  // The title of the notice on the screen.
  std::string shown() {
    return isOpen("GameNoticePage") ? part("Title")->get<Label>()->text() : "";
  }
  void tapBeside() { tap({900, 500}); }
};

TEST_F(NoticeTest, ComeAtTheirTimeAndOneAfterTheOther) {
  listen();
  // Notice 1 arrives first but starts at 30, notice 2 at 10. After 12 seconds only the second is
  // due.
  notice(1, 30, 90);
  notice(2, 10, 40);
  EXPECT_EQ(shown(), "");
  pass(12);
  EXPECT_EQ(shown(), "2") << "the first whose time has come";
  // At 32 seconds both are due, yet the one on the screen stays until it is closed, and the other
  // follows after that.
  pass(20);
  EXPECT_EQ(shown(), "2");
  EXPECT_TRUE(part("Hint")->active()) << "only the grey button looks as if it had to be waited for";
  tapBeside();
  pass(1);
  EXPECT_EQ(shown(), "1");
}

TEST_F(NoticeTest, WaitForTheMainSceneAndForWhoListens) {
  // The notice is already due when it arrives, but the scene is the wrong one.
  staticValue().m_curScene = EM_Scene::Login;
  notice(1, -5, 60, 1);
  staticValue().m_curScene = EM_Scene::GameMain;
  pass(2);
  // The scene is right now, but nobody has opened the notice, so it must stay in the pool and not
  // count as shown.
  EXPECT_EQ(pools().m_GameNoticePool->f_GetAll().size(), 1U);
  listen();
  pass(2);
  EXPECT_EQ(shown(), "1");
}

TEST_F(NoticeTest, ALockedGameOpensAtTheEndOfTheNotice) {
  listen();
  notice(1, -5, 10, 1);
  const Handle<Node> button = part("BtnSuc");
  // A locking notice counts down to its end, here 10 seconds. Until then neither the button nor a
  // tap beside it closes the window.
  EXPECT_EQ(button->getBelow<Label>()->text(), "10");
  tap("GameNoticePage", "BtnSuc");
  tapBeside();
  EXPECT_EQ(shown(), "1");
  EXPECT_FALSE(part("Hint")->active());
  // Eleven seconds are past the end, so the button changes its text and works.
  pass(11);
  EXPECT_EQ(button->getBelow<Label>()->text(), "确定");
  tap("GameNoticePage", "BtnSuc");
  EXPECT_EQ(shown(), "");
}

TEST_F(NoticeTest, SomeLeaveOnlyTheWayOut) {
  listen();
  notice(1, -5, 10, 0, 1);
  EXPECT_FALSE(part("BtnSuc")->active());
  EXPECT_TRUE(part("BtnExit")->active());
  // Even after its end such a notice can't be closed by a tap beside it, unlike a locking one,
  // which can be confirmed then.
  pass(11);
  tapBeside();
  EXPECT_EQ(shown(), "1");
}

TEST_F(NoticeTest, ThoseThatAreOverAreNotShown) {
  listen();
  notice(1, -20, -10);
  EXPECT_EQ(shown(), "");
  // The outdated notice must not stand in the way of the next one.
  notice(2, -5, 10);
  EXPECT_EQ(shown(), "2");
}

}  // namespace
