// The home page: what runs across it, which buttons are there, and what their red dots show.
#include "framework/util/math.h"
#include "home/fold_out.h"
#include "home/types.h"
#include "net/messages/friends.h"
#include "playerdata/reddot_message_pool.h"
#include "support/destination_test.h"

namespace {

using Lines = std::vector<std::string>;

constexpr int kDay = 24 * 3600;
constexpr int kNow = 1'770'000'000;  // in February 2026

// Runs the home page against a server time that the test sets. The handle page is filled by
// arrive(), so the helpers that look at buttons, tickers and dots work only after it; levels and
// server messages may be given before, to be met on arrival.
struct HomeTest : test::DestinationTest {
  HomeTest() {
    registerHomeTypes(app.types());
    serverTime(kNow);
  }

  // Comes into the main scene.
  void arrive() {
    ccUIManage::f_Open("MainMenu");
    page = ccUIManage::GetInstance().f_GetUIHandler("MainMenu");
    app.turn(0.1);
  }
  void pass(double seconds) {
    // Goes by whole halves of a second, with one tick for each: 4.5 makes nine steps, and 0.1
    // still makes one.
    for (; seconds > 0; seconds -= 0.5) {
      tick();
      app.turns(0.5);
    }
  }
  // News wait until he has looked at his heroes.
  void lookRound() { pass(4.5); }
  void serverTime(int time) {
    session().m_iNewServerTime(time);
    // Messages carry times that are held against the game's own clock, so the tests take this
    // difference off to say "now".
    late = time - session().f_GetServerTime();
  }
  int late = 0;  // the time that the game goes by is a little behind

  Handle<Node> strip(const char* ticker) const {
    return page->m_Panel()->find(std::string("Around/Top/") + ticker);
  }
  std::vector<Handle<Label>> lines(const char* ticker) const {
    return strip(ticker)->find("Window/Lines")->allBelow<Label>();
  }
  Lines texts(const char* ticker) const {
    Lines texts;
    for (const Handle<Label>& line : lines(ticker)) texts.push_back(line->text());
    return texts;
  }

  void wins(int64_t player, SocketCommand way = SocketCommand::CS_ShopLotteryBuy) {
    push(ChatSocketCommand::RC_OrangeCard, RC_OrangeCard{player, 1203, static_cast<int32_t>(way)});
  }
  void notice(int id, const char* text, int lasts, int repeats) {
    // Both times count from kNow and not from the call: a notice lasting 10 that is sent after
    // lookRound() has only about 5.5 seconds left.
    push(ChatSocketCommand::BS_HourseLight,
         RC_ServerNotice{id, kNow - late - 10, kNow - late + lasts, repeats, text});
  }
  bool isThere(const char* button) const { return page->f_GetObject(button)->active(); }
  void tap(const char* button) {
    app.touches().tap(page->f_GetObject(button)->worldPosition().xy());
  }
  bool hasDot(const char* button) const {
    // A button without a dot and one whose dot is switched off both count as showing none.
    const Handle<Node> dot = page->f_GetObject(button)->child("Reddot");
    return dot && dot->active();
  }

  Handle<ccUIBase> page;
};

TEST_F(HomeTest, TellsWhoHasWonAHero) {
  arrive();
  push(ChatSocketCommand::RC_UserView, RC_UserView{7, {.m_szName = "阿虎"}});
  wins(7);
  wins(8);  // of whom nothing is known
  wins(7, SocketCommand::CS_TaskMainAward);
  pass(0.5);
  EXPECT_EQ(texts("Broadcast"), Lines{});
  lookRound();
  // Three wins make two lines, as player 8 has no name to tell. The way of winning chooses the
  // words: only the first line speaks of recruiting.
  EXPECT_EQ(texts("Broadcast"), (Lines{"恭喜阿虎招募获得橙色武将[ffa000]赵云[-]，实力大增！",
                                       "恭喜阿虎获得橙色武将[ffa000]赵云[-]，实力大增！"}));
  EXPECT_TRUE(strip("Broadcast")->child("Strip")->active());
  const auto running = lines("Broadcast");
  const float rightEnd = running[0]->node().position().x + running[0]->width();
  // The second line follows 80 behind the right end of the first, whatever the length of the text.
  EXPECT_FLOAT_EQ(running[1]->node().position().x, rightEnd + 80);

  // The last of what comes while the page is hidden takes the place of the old lines.
  ccUIHoldPool::GetInstance().f_Hold(*page);
  // Of 500 wins during the hold only ten come out as lines afterwards, so what waits is bounded.
  // Until the page is back, the two old lines stay.
  for (int i = 0; i < 500; ++i) wins(7);
  pass(1);
  EXPECT_EQ(lines("Broadcast").size(), 2U);
  ccUIHoldPool::GetInstance().f_UnHold();
  lookRound();
  EXPECT_EQ(lines("Broadcast").size(), 10U);

  pass(120);
  EXPECT_EQ(texts("Broadcast"), Lines{});
  EXPECT_FALSE(strip("Broadcast")->child("Strip")->active());
}

TEST_F(HomeTest, RepeatsNoticesUntilTheirTimeIsOver) {
  arrive();
  lookRound();
  notice(1, "甲", 100, 30);
  notice(2, "乙", 10, 0);
  pass(0.5);
  EXPECT_EQ(texts("ServerBroadcast"), (Lines{"甲", "乙"}));
  // The same id replaces the text but not the rhythm. The 30 seconds run from the first showing of
  // the old text: after 20.5 the new one is not due, after 32.5 it is.
  notice(1, "丙", 50, 30);
  pass(20);
  EXPECT_EQ(texts("ServerBroadcast"), Lines{}) << "a new text does not come before its time";
  pass(12);
  EXPECT_EQ(texts("ServerBroadcast"), Lines{"丙"});
  // The notice was to last 50 seconds from kNow. About 37 had gone at the check above, and after
  // these 60 it is long over.
  pass(60);
  EXPECT_EQ(texts("ServerBroadcast"), Lines{});
}

TEST_F(HomeTest, ButtonsOpenTheirPagesOrSayWhyNot) {
  // The pages have to be there as templates before a button can open them.
  addPage("GameMain/BattleFormPage");
  addPage("GameMain/ShowVip");
  level(4);
  arrive();
  tap("Btn_Destiny");
  EXPECT_EQ(happened(), "阵图5级开启");
  const Handle<Node> lock = page->f_GetObject("Btn_Destiny")->child("Locked");
  EXPECT_TRUE(lock->active());
  EXPECT_EQ(lock->child("When")->get<Label>()->text(), "5级开启");
  EXPECT_TRUE(page->f_IsOpen());
  level(5);
  tap("Btn_Destiny");
  EXPECT_EQ(happened(), "BattleFormPage");
  EXPECT_FALSE(page->f_IsOpen()) << "it has given way";
  // Brings back the home page that gave way to the other; the lock is looked at afterwards, when
  // the page has met the new level.
  ccUIHoldPool::GetInstance().f_UnHold();
  EXPECT_FALSE(lock->active());

  // The fold-out gets a second to open before the button is tapped.
  page->f_GetObject<FoldOut>("MoreContent")->f_Open();
  app.turns(1);
  tap("BtnVip");
  EXPECT_EQ(happened(), "ShowVip1") << "with the tab that it names";
  EXPECT_FALSE(isThere("MoreContent"));
}

TEST_F(HomeTest, BringsUpWhatTheServerHasToSay) {
  staticValue().m_curScene = EM_Scene::GameMain;
  arrive();
  push(SocketCommand::SC_GameNotice,
       CMsc_SC_GameNotice{.uMsgId = 1, .uStartTime = kNow - late - 5, .uOverTime = kNow + 60});
  pass(0.5);
  EXPECT_TRUE(ccUIManage::GetInstance().f_CheckUIIsOpen("GameNoticePage"));
}

TEST_F(HomeTest, EventsHaveTheirButtonsWhileTheyLast) {
  level(1);
  // Five seconds short of ten days ago: the button is there on arrival, and the pass(7) below
  // carries the game over the limit.
  push(SocketCommand::SC_OpenServTime, OpenSeverTime{kNow - late - 10 * kDay + 5});
  arrive();
  EXPECT_TRUE(isThere("Seven"));
  EXPECT_FALSE(isThere("Btn_Tarining"));
  EXPECT_FALSE(isThere("TurntableBtn"));

  const auto comeBack = [this] {
    // Hiding and showing the page makes it look again at which events are on.
    ccUIHoldPool::GetInstance().f_Hold(*page);
    ccUIHoldPool::GetInstance().f_UnHold();
  };
  pass(7);
  level(80);
  // The broadcast alone brings up the training button; the check that the other has gone waits for
  // comeBack().
  gameEvents().f_ForceBroadcast(MessageDef::PlayerLvUpdate, 80);
  EXPECT_TRUE(isThere("Btn_Tarining"));
  comeBack();
  EXPECT_FALSE(isThere("Seven"));

  const int end = static_cast<int>(ccMath::f_Data2Int(20000201));
  // Adding late cancels the lag, so that it is the game's clock that stands one second before the
  // date, and then exactly on it.
  serverTime(end - 1 + late);
  comeBack();
  EXPECT_TRUE(isThere("ValentinesDay"));
  serverTime(end + late);
  comeBack();
  EXPECT_TRUE(isThere("ValentinesDay")) << "it comes anew each month";
}

TEST_F(HomeTest, ButtonsShowWhatWaitsBehindThem) {
  using enum EM_ReddotMsgType;
  ReddotMessagePool& dots = *pools().m_ReddotMessagePool;
  for (const char* page : {"ShopPage", "Friend/FriendPage", "Task/TaskPage"})
    addPage(std::string("GameMain/") + page);
  level(9);
  arrive();
  EXPECT_FALSE(hasDot("BtnRecruitCard"));
  dots.f_MsgAdd(NorAdmiralFree);
  // One message lights the button itself, the shop that leads to the same place, and the button of
  // the menu.
  for (const char* button : {"BtnRecruitCard", "BtnShop", "BtnMore"}) EXPECT_TRUE(hasDot(button));
  dots.f_MsgSubtract(NorAdmiralFree);
  for (const auto& [waits, button] :
       {std::pair(ChatPrivateNewMsg, "BtnChat"), std::pair(FriendApply, "BtnFriend")}) {
    dots.f_MsgAdd(waits);
    EXPECT_TRUE(hasDot(button) && hasDot("BtnMore"));
    dots.f_MsgSubtract(waits);
    EXPECT_FALSE(hasDot(button) || hasDot("BtnMore"));
  }

  for (const int sycee : {100, 0}) {  // a pack can be bought, until the money is gone
    own(eUserAttr_Sycee, sycee);
    // Gives the page one step of half a second to notice the change of money.
    pass(0.1);
    EXPECT_EQ(hasDot("BtnVip"), sycee > 0);
  }

  dots.f_MsgAdd(TaskPage_Daily);
  EXPECT_FALSE(hasDot("BtnTask")) << "below level 10";
  level(10);
  // The level alone is not relied on to redraw the dot. Updating another kind that the button
  // stands for makes it look again, and it finds the daily message added at level 9.
  dots.f_ForceUpdateUI(TaskPage_Achievement);
  EXPECT_TRUE(hasDot("BtnTask"));
}

}  // namespace
