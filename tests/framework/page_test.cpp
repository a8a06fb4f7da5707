// Pages: their life from template to sweep, clicks, and the hold stack.
#include "framework/ui/ui_manage.h"
#include "support/app_test.h"

namespace {

// Sends commands and touches to pages built from one template and compares what they write into a
// shared string. ShopPage notes its life steps, presses and clicks in calls, and a test sets
// failing to make one of its steps throw. Commands go through ccUIManage, which makes a page when
// it is first needed and sweeps it when it has long been closed; ccUIHoldPool keeps pages aside
// and brings the last one back first. The fixture empties both strings, as they outlive a test.
std::string calls;
std::string failing;  // the step in which pages fail

// Notes the step before it throws, so a failed step is in calls as well. An empty failing matches
// no step.
void step(const std::string& name) {
  calls += name + " ";
  if (name == failing) throw std::runtime_error(name);
}

struct ShopPage : ccUIBase {
  void f_CustomAwake() override {
    step("awake");
    f_RegClickEvent("BtnClose", this, &ShopPage::OnClose);
    // The 7 and the "金" are bound here and reach OnBuy after the button, so a click writes
    // "BtnBuy:7金 ".
    f_RegClickEvent("BtnBuy", this, &ShopPage::OnBuy, 7, "金");
    // Runs twice for a tap, with true for the press and false for the release.
    f_RegPressEvent("BtnBuy", {this, [](Node&, const Arg& pressed) {
                                 calls += pressed.toBool() ? "down " : "up ";
                               }});
  }
  void InitRaddot() override { calls += "dots "; }
  void UpdateReddotUI() override { step("update"); }
  void On_Destory() override { calls += "destroy "; }
  void f_Update() override { ++updates; }
  void UI_OPEN(const Arg& data) override {
    // The base goes first: "open" in calls means that it came back without an exception.
    ccUIBase::UI_OPEN(data);
    calls += "open" + data.text() + " ";
  }
  void OnClose() { UI_CLOSE(); }
  void OnBuy(Node& button, const Arg& count, const Arg& with) {
    calls += formatted("{0}:{1}{2} ", button.name(), count.toInt(), with.text());
  }
  int updates = 0;
};

struct ShopItem : ccUIBase {};

struct PageTest : test::AppTest {
  PageTest() {
    calls.clear();
    failing.clear();
    app.types().add<ShopPage>("ShopPage");
    app.types().add<ShopItem>("ShopItem");
    // The buttons are 100 wide with centres at -500, 0 and 500, so taps at these places hit
    // BtnClose, BtnBuy and BtnMore and nothing in between. BtnMore needs no code in ShopPage: its
    // attributes name the page and the message to send.
    app.templates().add("UI/ShopPage", R"(
      <page class="ShopPage">
        <node name="Panel" hidden="true">
          <button id="BtnClose" sprite="Btn_Close" size="100 100" pos="-500 0"/>
          <button id="BtnBuy" sprite="Btn_Buy" size="100 100"/>
          <button id="BtnMore" class="ccUIEventListener" size="100 100" pos="500 0"
                  m_strRecvMonoName="MorePage" m_strMsgType="UI_OPEN"/>
          <node class="ShopItem"/>
        </node>
      </page>)");
    app.world().root().addChild("GameMain");
    // Two names share one template and one class, so MorePage writes the same words into calls as
    // ShopPage.
    for (const char* name : {"ShopPage", "MorePage"})
      ui.f_RegProfab(name, "UI/ShopPage", "GameMain");
  }
  bool open(const char* name, const Arg& data = {}) {
    return ui.f_SendMsg(name, BaseUIMessageDef::UI_OPEN, data);
  }
  void pass(double seconds) { app.turns(seconds); }

  ccUIManage& ui = ccUIManage::GetInstance();
  ccUIHoldPool& held = ccUIHoldPool::GetInstance();
};

TEST_F(PageTest, IsMadeAtItsFirstCommand) {
  EXPECT_FALSE(ui.f_GetUIHandler("ShopPage"));
  EXPECT_TRUE(open("ShopPage", "1"));
  EXPECT_EQ(calls, "awake dots update open1 ");
  EXPECT_TRUE(open("ShopPage", "2"));
  // The second command finds the page there: no "awake" and no "dots" again, only the update and
  // the opening.
  EXPECT_EQ(calls, "awake dots update open1 update open2 ");
  const auto page = ui.f_GetUIHandler("ShopPage").as<ShopPage>();
  EXPECT_EQ(&page->node(), app.world().root().find("GameMain/ShopPage").get());
  EXPECT_TRUE(ui.f_CheckUIIsOpen("ShopPage"));
  pass(0.1);
  const int updates = page->updates;
  EXPECT_GT(updates, 0);
  ui.f_SendMsg("ShopPage", BaseUIMessageDef::UI_CLOSE);
  EXPECT_FALSE(ui.f_CheckUIIsOpen("ShopPage"));
  pass(0.1);
  // Closing keeps the page, but its f_Update is no longer called.
  EXPECT_EQ(page->updates, updates);
  EXPECT_TRUE(log.errors().empty());
}

TEST_F(PageTest, SaysWhyAPageCannotBeMade) {
  // An empty page name or message is refused without a word; only the other three failures leave
  // an error.
  EXPECT_FALSE(open(""));
  EXPECT_FALSE(ui.f_SendMsg("ShopPage", ""));
  EXPECT_FALSE(open("NoPage"));
  EXPECT_FALSE(ui.f_RegProfab("X", "UI/ShopPage", ""));
  // A parent that does not exist is noticed when the page is to be made, not at registration.
  ui.f_RegProfab("LostPage", "UI/ShopPage", "BattleMain");
  EXPECT_FALSE(open("LostPage"));
  EXPECT_EQ(log.errors(), (std::vector<std::string>{"UI的Profab未找到NoPage", "父级UI不能为空",
                                                    "未找到注册的父级资源 BattleMain"}));
  EXPECT_EQ(calls, "");
}

TEST_F(PageTest, WithoutAPanelItOnlyReports) {
  const auto page = make("<page class='ShopPage'/>")->get<ShopPage>();
  page->UI_CLOSE();
  page->UI_HOLD();
  EXPECT_FALSE(page->f_IsOpen());
  EXPECT_EQ(log.errors().size(), 3u);
  EXPECT_EQ(page->f_GetEro(), log.errors().back());
  pass(0.1);
  EXPECT_EQ(page->updates, 0);
  // Without a panel the page got no updates so far; from here on it gets them all the same.
  page->f_SetNoPanelUI();
  pass(0.1);
  EXPECT_GT(page->updates, 0);
  EXPECT_EQ(log.count("页面模板缺少对象 page(copy)/BtnClose"), 1);
}

TEST_F(PageTest, ClicksReachTheirHandlersThroughTheGuard) {
  open("ShopPage");
  pass(0.1);
  calls.clear();
  app.touches().tap({0, 0});
  EXPECT_EQ(calls, "down up BtnBuy:7金 ");
  calls.clear();
  const Handle<Node> more = ui.f_GetUIHandler("ShopPage")->f_GetObject("BtnMore");
  // The guard is set while BtnBuy is held down. Its release is still told, hence "up ", but the
  // click is dropped.
  app.touches().press({0, 0});
  ui.f_SetCurClickButton(more, Callback<>([] { calls += "guided"; }));
  app.touches().release({0, 0});
  EXPECT_EQ(calls, "down up ") << "whoever is held hears that he is let go";
  calls.clear();
  // With the guard set, other buttons hear nothing at all, not even the press.
  app.touches().tap({0, 0});
  app.touches().tap({-500, 0});
  EXPECT_EQ(calls, "");
  // The guarded button does its own work first, opening MorePage, and then the callback adds
  // "guided".
  app.touches().tap({500, 0});
  EXPECT_TRUE(ui.f_CheckUIIsOpen("MorePage"));
  EXPECT_TRUE(calls.ends_with("guided")) << calls;
  more->active(false);
  calls.clear();
  app.touches().tap({0, 0});
  EXPECT_EQ(calls, "down up BtnBuy:7金 ") << "the guard stays behind";
  const auto page = ui.f_GetUIHandler("MorePage");
  // Takes the press handler away too, as not even "down up " is left. The BtnBuy of ShopPage at
  // the same place does not hear the tap either.
  page->f_UnRegClickEvent("BtnBuy");
  pass(0.1);
  calls.clear();
  app.touches().tap({0, 0});
  EXPECT_EQ(calls, "");
  app.touches().tap({-500, 0});
  EXPECT_FALSE(page->f_IsOpen());
}

TEST_F(PageTest, TabsAndCheckBoxesAreClickedLikeButtons) {
  const auto toggle = make("<toggle size='100 100'/>")->get<engine::Toggle>();
  // This listener is tied to no button; it hears the click on a toggle that belongs to no page.
  ui.f_RegClick([] { calls += "sound "; });
  pass(0.1);
  app.touches().tap({0, 0});
  EXPECT_TRUE(toggle->on());
  EXPECT_EQ(calls, "sound ");
}

TEST_F(PageTest, LongClosedPagesGoOneASweep) {
  open("ShopPage"), open("MorePage");
  pass(1);
  for (const char* name : {"ShopPage", "MorePage"}) ui.f_SendMsg(name, BaseUIMessageDef::UI_CLOSE);
  calls.clear();
  // Both pages stay for 119 seconds after closing. By 125 one is gone, the one closed first, and
  // by 130 the other, so a sweep takes one page even when two are due.
  pass(119);
  EXPECT_EQ(calls, "");
  pass(6);
  EXPECT_EQ(calls, "destroy ");
  EXPECT_FALSE(ui.f_GetUIHandler("ShopPage"));
  EXPECT_TRUE(ui.f_GetUIHandler("MorePage"));
  pass(5);
  EXPECT_FALSE(ui.f_GetUIHandler("MorePage"));
  EXPECT_TRUE(open("ShopPage"));
}

TEST_F(PageTest, HeldPagesWaitAndComeBack) {
  open("ShopPage"), open("MorePage");
  const auto shop = ui.f_GetUIHandler("ShopPage"), more = ui.f_GetUIHandler("MorePage");
  held.f_Hold(*shop);
  held.f_Hold(*more);
  EXPECT_FALSE(shop->f_IsOpen());
  // Closing a held page does not take it off the stack, and 200 seconds, enough to sweep a closed
  // page, do not remove it.
  shop->UI_CLOSE();
  pass(200);
  // Last held, first back: MorePage returns before ShopPage.
  EXPECT_TRUE(held.f_UnHold());
  EXPECT_TRUE(more->f_IsOpen());
  EXPECT_TRUE(held.f_UnHold());
  EXPECT_TRUE(shop->f_IsOpen());
  pass(200);
  EXPECT_TRUE(shop) << "open again";
  // Taking from an empty stack is an error of the caller and throws, while a page that has died
  // only gives false.
  EXPECT_THROW(held.f_UnHold(), std::logic_error);
  held.f_Hold(*shop);
  held.f_Hold(*more);
  more->node().destroy();
  EXPECT_FALSE(held.f_UnHold());
  // The dead page stays on top and blocks those below until f_DelLastHold removes it.
  EXPECT_EQ(held.f_GetHoldNum(), 2);
  held.f_DelLastHold();
  held.f_DelHold("ShopPage");
  EXPECT_EQ(held.f_GetHoldNum(), 0);
}

TEST_F(PageTest, OneThatFailsIsThrownAwayAndMadeAnew) {
  for (const char* where : {"awake", "update"}) {
    failing = where;
    EXPECT_FALSE(open("ShopPage"));
    EXPECT_FALSE(ui.f_GetUIHandler("ShopPage"));
    // The node of the half-made page must go too, or each new attempt would leave another one
    // under GameMain.
    EXPECT_EQ(app.world().root().child("GameMain")->childCount(), 0);
    failing.clear();
    EXPECT_TRUE(open("ShopPage"));
    failing = "update";
    // The same failure on a page that was already open makes the command false but leaves the page
    // as it was.
    EXPECT_FALSE(open("ShopPage"));
    EXPECT_TRUE(ui.f_CheckUIIsOpen("ShopPage")) << "it was open before";
    // Lets the next round start without a page, so that its first command has to make one again.
    ui.f_GetUIHandler("ShopPage")->node().destroy();
  }
}

TEST_F(PageTest, ErrorsDoNotKeepAHeldPageAway) {
  open("ShopPage"), open("MorePage");
  const auto shop = ui.f_GetUIHandler("ShopPage");
  held.f_Hold(*shop);
  failing = "update";
  // Unlike a failed first opening, a failed update here is only logged: the page comes back and
  // the result is true.
  EXPECT_TRUE(held.f_UnHold());
  EXPECT_TRUE(shop->f_IsOpen());
  EXPECT_EQ(log.errors().size(), 1u);
}

TEST_F(PageTest, TellsWhenNobodyTouchesAnything) {
  open("ShopPage");
  std::vector<int> asleep;
  ui.f_RegClickSleep(10,
                     ccCallback([&](const Arg& seconds) { asleep.push_back(seconds.toInt()); }));
  pass(8);
  app.touches().tap({0, 0});
  // The tap starts the count again, so the 8 seconds before it do not add up with these 15.
  pass(15);
  EXPECT_TRUE(asleep.empty());
  pass(25);
  // Each report gives 15, not 15 and then 30: the count begins anew after a report.
  EXPECT_EQ(asleep, (std::vector<int>{15, 15}));
}

}  // namespace
