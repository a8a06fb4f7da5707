// What the pages of the game have in common.
#include "assembly/ui_profab_pool.h"
#include "engine/ui/panel.h"
#include "framework/ui/ui_manage.h"
#include "support/app_test.h"
#include "ui/types.h"
#include "ui/ui_framwork.h"

namespace {

constexpr auto kOpen = BaseUIMessageDef::UI_OPEN, kClose = BaseUIMessageDef::UI_CLOSE;

// The page writes down what happens to it. A question mark in told would mean that the waiting
// page was still open when the callback ran.
struct AskingPage : UIFramwork {
  std::string told;
  void OnBought() {
    told += ccUIManage::GetInstance().f_CheckUIIsOpen("WaitTipPage") ? "?" : "买到 ";
  }
  void UpdateGUI() override { told += "画 "; }
};

// The counter goes up and down, so registering twice shows as 2 and unregistering twice as -1.
struct GiftPanel : SubPanelBase {
  int registered = 0;
  void f_RegEvent() override { ++registered; }
  void f_UnregEvent() override { --registered; }
};

struct PagesTest : test::AppTest {
  PagesTest() {
    registerUiTypes(app.types());
    app.types().add<UIFramwork>("UIFramwork");
    app.types().add<GiftPanel>("GiftPanel");
    // Pages registered below CommonUI need this node to be there before they are opened.
    app.world().root().addChild("CommonUI");
  }
  ccUIManage& pages = ccUIManage::GetInstance();

  // The name serves as both the page's name and the name of its template, and attributes go into
  // the page's own tag.
  void addPage(const std::string& name, const std::string& attributes = "") {
    app.templates().add(name,
                        "<page class='UIFramwork' " + attributes + "><node name='Panel'/></page>");
    pages.f_RegProfab(name, name, "CommonUI");
  }
  int order(const char* name) {
    return pages.f_GetUIHandler(name)->node().get<Panel>()->sortingOrder();
  }
};

TEST_F(PagesTest, RegisteredOnesAreMadeBelowTheirRoot) {
  UIProfabPool::f_Init();
  // The root named for this page is made by hand. The test fails if the page lands anywhere else.
  app.world().root().addChild("BattleMain");
  app.templates().add("LegionRes/UIPrefab/Battle/new/LegionBattleFinishPage",
                      "<page class='UIFramwork'><node name='Panel'/></page>");
  ASSERT_TRUE(pages.f_SendMsg("LegionBattleFinishPage", kOpen));
  EXPECT_TRUE(app.world().root().find("BattleMain/LegionBattleFinishPage"));
}

TEST_F(PagesTest, TheOneOpenedLastLiesOnTop) {
  for (const char* name : {"Bag", "Shop"}) addPage(name);
  // This page brings its own order, which opening and closing must leave as it is.
  addPage("Wait", "sortingOrder='70000'");
  pages.f_SendMsg("Bag", kOpen);
  pages.f_SendMsg("Shop", kOpen);
  EXPECT_GT(order("Shop"), order("Bag"));
  pages.f_SendMsg("Bag", kOpen);  // only redraws it
  EXPECT_GT(order("Shop"), order("Bag"));
  // Only a real opening raises a page, so it has to be closed first.
  pages.f_SendMsg("Bag", kClose);
  pages.f_SendMsg("Bag", kOpen);
  EXPECT_GT(order("Bag"), order("Shop"));
  pages.f_SendMsg("Wait", kOpen);
  pages.f_SendMsg("Wait", kClose);
  EXPECT_EQ(order("Wait"), 70000);
}

TEST_F(PagesTest, HeldOnesComeBackToWhereTheyWere) {
  for (const char* name : {"Hero", "Ways", "Shop"}) {
    addPage(name);
    pages.f_SendMsg(name, kOpen);
  }
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  // After a hundred trips orders that grow with each opening would be far above those of three
  // pages.
  for (int trip = 0; trip < 100; ++trip) {
    pages.f_SendMsg("Shop", kClose);
    // Hero and Ways are put aside from the bottom up while the shop is opened anew, so they return
    // below a page that was opened after them.
    waiting.f_Hold(*pages.f_GetUIHandler("Hero"));
    waiting.f_Hold(*pages.f_GetUIHandler("Ways"));
    pages.f_SendMsg("Shop", kOpen);
    pages.f_SendMsg("Hero", kOpen);  // there he looks at another hero
    pages.f_SendMsg("Hero", kClose);
    while (waiting.f_GetHoldNum() > 0) waiting.f_UnHold();
  }
  EXPECT_LT(order("Hero"), order("Ways"));
  EXPECT_LT(order("Ways"), order("Shop"));
  // Three open pages take up three steps and no more, so the numbers that were free again have
  // been reused.
  EXPECT_EQ(order("Shop"), 3 * ccUIBase::kPageOrders);
}

// The numbers of a page are refused when the player has gone on already.
TEST_F(PagesTest, OneThatGoesBackBelowOthersLeavesThemAsTheyAre) {
  const auto page = [this](const char* name) {
    return pages.f_GetUIHandler(name).as<UIFramwork>();
  };
  const auto isOpen = [&](const char* name) { return page(name)->f_IsOpen(); };
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  for (const char* name : {"Home", "Arena", "Poor", "Recharge"}) addPage(name);
  pages.f_SendMsg("Home", kOpen);
  // From here the ways back are layered: Home waits for the arena to go, and Poor waits for the
  // recharge page.
  waiting.f_Hold(*page("Home"));
  pages.f_SendMsg("Arena", kOpen);
  pages.f_SendMsg("Poor", kOpen);  // a window, which leaves the arena in sight
  waiting.f_Hold(*page("Poor"));
  pages.f_SendMsg("Recharge", kOpen);
  // Two refused requests send the arena back twice. The second call finds it closed and must not
  // bring back or close anything else.
  for (int answer = 0; answer < 2; ++answer) page("Arena")->f_GoBack();
  EXPECT_FALSE(isOpen("Arena") || isOpen("Poor"));
  EXPECT_TRUE(isOpen("Home") && isOpen("Recharge"));
  // Home comes back below the recharge page, which the player is looking at, and not on top of it.
  EXPECT_LT(order("Home"), order("Recharge"));
  page("Recharge")->f_GoBack();
  // Poor still waited for the recharge page and returns only when that one goes back.
  EXPECT_TRUE(isOpen("Poor"));

  waiting.f_Hold(*page("Home"));
  waiting.f_Hold(*page("Poor"));
  pages.f_SendMsg("Arena", kOpen);
  // A page that goes back while it waits has to leave the hold pool. Otherwise the arena's way
  // back would bring it up along with Home.
  page("Poor")->f_GoBack();  // which is not in sight
  page("Arena")->f_GoBack();
  EXPECT_TRUE(isOpen("Home"));
  EXPECT_FALSE(isOpen("Poor"));
}

TEST_F(PagesTest, RequestsHoldTouchesUntilTheyAreAnswered) {
  UIProfabPool::f_Init();
  // The tips checked below take their texts from the tables.
  test::loadTables();
  app.types().add<AskingPage>("AskingPage");
  app.templates().add("Ask", "<page class='AskingPage'><node name='Panel'/></page>");
  pages.f_RegProfab("Ask", "Ask", "CommonUI");
  pages.f_SendMsg("Ask", kOpen);
  const Handle<AskingPage> page = pages.f_GetUIHandler("Ask")->node().get<AskingPage>();
  const auto isWaiting = [&] { return pages.f_CheckUIIsOpen("WaitTipPage"); };
  const auto tip = [&] { return app.world().find("LabelTipPage")->find("Panel/ItemParent"); };

  const ccCallback bought(page.get(), &AskingPage::OnBought);
  // f_Wait opens the waiting page and returns the callbacks for the answer, which the test calls
  // in place of the server.
  SocketCallbackDT answer = page->f_Wait(bought);
  EXPECT_TRUE(isWaiting());
  answer.m_ccCallbackSuc(0);
  EXPECT_FALSE(isWaiting());
  // The callback runs first, with the waiting page already closed, and the page is redrawn after
  // it with what has changed.
  EXPECT_EQ(page->told, "买到 画 ");

  // Requests are counted, and the answers may come in another order than the questions. The
  // waiting page goes with the last one.
  const SocketCallbackDT first = page->f_Wait(bought), second = page->f_Wait(bought);
  second.m_ccCallbackSuc(0);
  EXPECT_TRUE(isWaiting()) << "a tap would ask for the first once more";
  first.m_ccCallbackSuc(0);
  EXPECT_FALSE(isWaiting());

  struct Case {
    int text, code;
    const char* tip;
  };
  int tips = 0;
  // A text given by the caller wins over that of the code, and the code is shown only if the text
  // has room for it. Without one, 50032 has a text of its own and 8 falls back to the general one.
  for (const Case& c : {Case{1846, 7, "操作失败：7"}, Case{1833, 7, "次数已用完"},
                        Case{kNone, 50032, "元宝不足"}, Case{kNone, 8, "操作失败：8"}}) {
    page->f_Wait(bought, c.text).m_ccCallbackFail(c.code);
    // Each failure adds one tip behind the others, so tips is both the index of the newest and the
    // count used at the end.
    EXPECT_EQ(tip()->child(tips++)->getBelow<Label>()->text(), c.tip);
  }
  answer = page->f_Wait(bought);
  // The page is destroyed while its request is under way. The answer must end the waiting without
  // calling into the page, and no tip is added.
  page->node().destroy();
  answer.m_ccCallbackFail(7);
  EXPECT_FALSE(isWaiting()) << "also when the page has gone";
  EXPECT_EQ(tip()->childCount(), tips);
}

// As the home page, which lies in its scene from the start.
TEST_F(PagesTest, OneThatNobodyHadToOpenIsRenewedToo) {
  app.types().add<AskingPage>("AskingPage");
  const Handle<AskingPage> page =
      make("<page class='AskingPage'><node name='Panel'/></page>")->get<AskingPage>();
  // No UI_OPEN was ever sent to this page, so redrawing must not depend on having been opened by
  // message.
  page->f_Renew();
  EXPECT_EQ(page->told, "画 ");
}

TEST_F(PagesTest, PanelsListenOnlyWhileTheyAreOpen) {
  const Handle<Node> made = make(
      "<page class='UIFramwork'><node name='Panel'><node class='GiftPanel' name='Gifts'>"
      "<node field='mPanel'/></node></node></page>");
  const Handle<GiftPanel> gifts = made->find("Panel/Gifts")->get<GiftPanel>();
  // f_Init closes the panel, whatever the markup says, and registers nothing yet.
  gifts->f_Init(*made->get<UIFramwork>());
  EXPECT_FALSE(gifts->mPanel->active());
  // Opening twice must register once, or one closing would leave a listener behind.
  for (int i = 0; i < 2; ++i) gifts->f_Open();
  EXPECT_EQ(gifts->registered, 1);
  for (int i = 0; i < 2; ++i) gifts->f_Close();
  EXPECT_EQ(gifts->registered, 0);
}

}  // namespace
