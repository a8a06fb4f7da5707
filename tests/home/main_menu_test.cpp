// The home page itself: the player's values, the ring of heroes, the main task, the menus.
#include "home/main_menu.h"

#include "assembly/game_types.h"
#include "assembly/ui_profab_pool.h"
#include "engine/ui/figure.h"
#include "framework/ui/ui_manage.h"
#include "home/battle_return.h"
#include "home/hero_ring.h"
#include "net/messages/friends.h"
#include "playerdata/level_up.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "services/moments.h"
#include "support/team_test.h"
#include "ui/getway/get_way_page.h"
#include "ui/windows/params.h"

namespace {

// Runs the home page with a small team: the leader and hero 1200 have places, hero 1201 waits
// without one, and the player is at level 5. A test prepares the pools and the static parameters,
// calls arrive() and then works the page by touches and server messages. The helpers read the
// handle page, which arrive() or the test itself has to set first. Many tests hide the page with
// f_Hold and show it with f_UnHold, which stands for the player going elsewhere and coming back.
struct MainMenuTest : test::TeamTest {
  MainMenuTest() {
    registerGameTypes(app.types());
    UIProfabPool::f_Init();
    for (const char* root : {"GameMain", "CommonUI"}) app.world().root().addChild(root);
    ownHeroes({kLeader, 1200, 1201}, 5);
    place(0, kLeader);
    place(1, 1200);
  }

  void arrive() {
    // The prefab is created under the root that the constructor has added, and the manager then
    // knows the page by its name.
    app.world().create("UI/UIPrefab/GameMain/MainMenu", *app.world().find("GameMain"), "MainMenu");
    page = ccUIManage::GetInstance().f_GetUIHandler("MainMenu");
    pass();
  }
  void leave() {
    // All three must go before the next arrive(): the nodes, the list of held pages and the
    // manager's record of pages, or the old home page would still be found.
    for (const char* root : {"GameMain", "CommonUI"}) app.world().find(root)->destroyChildren();
    ccUIHoldPool::GetInstance().f_ClearHold();
    ccUIManage::GetInstance().f_Clear();
  }
  void pass(double seconds = 0.1) {
    // One tick, however long the time: a longer pass only lets more time run after it.
    tick();
    app.turns(seconds);
  }
  std::string text(const char* label) const { return page->f_GetObject<Label>(label)->text(); }
  bool isThere(const char* object) const { return page->f_GetObject(object)->activeInScene(); }
  void tap(const char* object) {
    app.touches().tap(page->f_GetObject(object)->worldPosition().xy());
  }
  void drag(float way) {  // and holds on
    constexpr Vec2 kStart{0, 300};
    constexpr int kParts = 25;
    app.touches().press(kStart);
    // The way is cut into equal moves: 500 goes by 20 at a time, and the 25 parts take half a
    // second. The finger is still down at the end, so the caller has to release it.
    for (int part = 1; part <= kParts; ++part) {
      app.touches().move(kStart + Vec2{way * static_cast<float>(part) / kParts, 0});
      pass(0.02);
    }
  }
  HeroRing& ring() const { return *page->f_GetObject<HeroRing>("ModelPoint"); }
  Handle<Figure> hero(int position) const {
    // An empty place gives an empty handle, which the tests read as false.
    return ring().node().child(position)->getBelow<Figure>();
  }

  Handle<ccUIBase> page;
};

TEST_F(MainMenuTest, ShowsThePlayersValuesAndKeepsUpWithThem) {
  arrive();
  const auto redraws = countRedraws(UIMessageDef::UI_UPDATE_USERINFOR);
  std::vector<SC_UserAttr> all;
  // Ten values for the same attribute in one message: the last one, 109, is what counts, and the
  // page is redrawn once and not ten times.
  for (int i = 0; i < 10; ++i) all.push_back({static_cast<uint8_t>(eUserAttr_Money), 100 + i});
  push(SocketCommand::SC_UserAttr, all);
  pass();
  EXPECT_EQ(text("LabelMoneyCount"), "109");
  EXPECT_EQ(text("LabelLevel"), "5");
  EXPECT_EQ(*redraws, 1);

  // Turns the ring by one place, so that the checks below can tell whether the heroes were set up
  // anew.
  drag(500);
  app.touches().release(app.touches().pointer());
  pass(1);
  ccUIHoldPool::GetInstance().f_Hold(*page);
  own(eUserAttr_Money, 7);
  pass();
  EXPECT_EQ(text("LabelMoneyCount"), "109") << "nobody sees it";
  ccUIHoldPool::GetInstance().f_UnHold();
  EXPECT_EQ(text("LabelMoneyCount"), "7");
  EXPECT_EQ(ring().turned(), 1) << "the heroes stand as they did";

  ccUIHoldPool::GetInstance().f_Hold(*page);
  // A changed team is different from changed money: on return the new hero is there, and the ring
  // is back at 0.
  place(2, 1201);
  uiEvents().f_Broadcast(UIMessageDef::UI_UPDATE_MODELINFOR);
  pass();
  EXPECT_FALSE(hero(2));
  ccUIHoldPool::GetInstance().f_UnHold();
  EXPECT_TRUE(hero(2));
  EXPECT_EQ(ring().turned(), 0);

  // Places count from 0, so child 3 is the fourth, the one that the level set below opens.
  const Handle<Node> lock = ring().node().child(3)->find("Empty/Closed");
  EXPECT_TRUE(lock->active());
  ccUIHoldPool::GetInstance().f_Hold(*page);
  pools().m_UserData->f_UpdateLeader(f_GetSysOpenLevel(EM_NeedLevel::OpenFourCardLevel), 0);
  ccUIHoldPool::GetInstance().f_UnHold();
  EXPECT_FALSE(lock->active());
}

TEST_F(MainMenuTest, TheRingTurnsWithTheFingerAndOnToTheNextPlace) {
  struct Case {
    float way;
    float whileHeld, after;  // in places
  };
  arrive();
  // One place is 1000 across: 500 turns the ring by half a place, and on release it goes on to 1
  // instead of back. 2500 gives 2.5 and then 3. The 11 would give 0.011, just beyond the tolerance
  // of 0.01, so the first case does show that so small a move turns nothing.
  for (const Case& c :
       {Case{11, 0, 0}, Case{500, 0.5F, 1}, Case{-500, -0.5F, -1}, Case{2500, 2.5F, 3}}) {
    // Puts the ring back to 0, as the case before has left it turned.
    ring().InitOrUpdateModelData();
    drag(c.way);
    EXPECT_NEAR(ring().turned(), c.whileHeld, 0.01F);
    app.touches().release(app.touches().pointer());
    pass(1);
    EXPECT_FLOAT_EQ(ring().turned(), c.after);
  }
  // The leader, three places on: behind, on the far side.
  const Node& leader = *ring().node().child(0);
  // This relies on the last case above, which leaves the ring at 3.
  EXPECT_FLOAT_EQ(leader.position().y, 145);
  EXPECT_FLOAT_EQ(leader.scale().x, 0.63F);
}

TEST_F(MainMenuTest, OneMenuIsOpenAtATime) {
  arrive();
  tap("BtnMore");
  // The menu has hardly begun to open, so neither the second tap on its button nor the tap on the
  // other menu's button does anything.
  pass(0.05);
  tap("BtnMore");
  tap("Btn_Backpack");  // too early
  pass(0.5);
  EXPECT_TRUE(isThere("BtnChat"));
  EXPECT_FALSE(isThere("Btn_GoodsBag"));
  tap("Btn_Backpack");
  pass(0.5);
  EXPECT_FALSE(isThere("BtnChat"));
  EXPECT_TRUE(isThere("Btn_GoodsBag"));
  tap("Btn_Backpack");
  // No time passes between the tap and this check, so a menu that was still folding in would fail
  // it.
  EXPECT_FALSE(isThere("Btn_GoodsBag")) << "out of sight at once";
  tap("Btn_Backpack");
  EXPECT_TRUE(isThere("Btn_GoodsBag"));
  // A tap beside the menu closes it as well.
  app.touches().tap({0, 500});
  pass(0.5);
  EXPECT_FALSE(isThere("Btn_GoodsBag"));
}

TEST_F(MainMenuTest, TheMainTaskLeadsOn) {
  constexpr int kReachLevelThree = 102, kBefore = 122, kFromLevelSeven = 108, kLast = 155;
  constexpr const char *kLocked = "LabelMainTaskLockHint", *kGo = "BtnTaskGoto",
                       *kGet = "BtnTaskGet";
  struct Case {
    SC_TaskMainInit task;
    const char* text;
    const char* button;  // the only one of the three; none = there is no task
  };
  arrive();            // at level 5
  tap("BtnTaskGoto");  // before the server has started anything
  EXPECT_TRUE(ccUIManage::GetInstance().f_CheckUIIsOpen("DungeonChapterPage"));
  // The dungeon page took the place of the home page. It is closed and the hold is lifted, since
  // isThere() asks what is active in the scene and would find nothing on a hidden page.
  ccUIManage::f_Close("DungeonChapterPage");
  ccUIHoldPool::GetInstance().f_UnHold();
  // A task has its id, how far it has come, and whether its award was taken. With {102, 2, 0} it
  // is on its way, {102, 3, 0} can be collected, and {102, 3, 1} already shows the task after it.
  // At level 5 the task after 122 is locked, just as 108 is when told directly. The last task,
  // once paid, and the unknown id 999 leave nothing to show.
  for (const Case& c :
       std::initializer_list<Case>{{{}, "通关主线关卡1次(0/1)", kGo},
                                   {{kReachLevelThree, 2, 0}, "主角达到3级(2/3)", kGo},
                                   {{kReachLevelThree, 3, 0}, "主角达到3级(3/3)", kGet},
                                   {{kReachLevelThree, 3, 1}, "强化装备2次(0/2)", kGo},
                                   {{kBefore, 1, 1}, "武将突破1次(0/1)", kLocked},
                                   {{kFromLevelSeven, 0, 0}, "武将突破1次(0/1)", kLocked},
                                   {{kLast, 80, 1}, "", nullptr},
                                   {{999, 0, 0}, "", nullptr}}) {
    push(SocketCommand::SC_TaskMainInit, c.task);
    pass();
    EXPECT_EQ(isThere("MainTaskContent"), c.button != nullptr) << c.task.uTaskId;
    // The names are compared as text. The null test must stand first, as a null pointer may not be
    // made into a string_view.
    for (const char* button : {kLocked, kGo, kGet})
      EXPECT_EQ(isThere(button), c.button && c.button == std::string_view(button)) << c.text;
    if (c.button) {
      EXPECT_EQ(text("LabelCurTaskText"), c.text);
    }
  }
}

TEST_F(MainMenuTest, ShowsWhatATaskHasPaid) {
  constexpr int kPaysThousand = 102;
  arrive();
  push(SocketCommand::SC_TaskMainInit, SC_TaskMainInit{kPaysThousand, 3, 0});
  pass();
  tap("BtnTaskGet");
  // The server first says that the task is paid and only then answers the request; the window of
  // gains is looked for after both.
  push(SocketCommand::SC_TaskMainInit, SC_TaskMainInit{kPaysThousand, 3, 1});
  pass();
  answer(SocketCommand::CS_TaskMainAward);
  pass(1);
  const Handle<ccUIBase> gain = ccUIManage::GetInstance().f_GetUIHandler("GainAwardShowPage");
  ASSERT_TRUE(gain);
  const auto texts = gain->node().allBelow<Label>(false);
  // One label with the whole amount is enough, wherever it stands in the window.
  EXPECT_TRUE(
      std::ranges::any_of(texts, [](const auto& label) { return label->text() == "1000"; }));
}

// A page of a mode that remembers with what it was opened.
struct ModePage : ccUIBase {
  void UI_OPEN(const Arg& data) override {
    ccUIBase::UI_OPEN(data);
    // Empty when the page was opened with no such parameter, which the test below allows for.
    fight = data.object<Battle2MenuProcessParam>();
  }
  std::shared_ptr<Battle2MenuProcessParam> fight;
};

TEST_F(MainMenuTest, AfterAFightThePlayerIsWhereItBegan) {
  using enum EM_Battle2MenuProcess;
  using Lose = EM_BattleLoseProcess;
  struct Case {
    Battle2MenuProcessParam fight;
    const char* page;  // none = home
    int held;          // pages that wait behind it
  };
  app.types().add<ModePage>("ModePage");
  for (const char* path : {"Arena/ArenaPage", "RunningMan/RunningManPage",
                           "Dungeon/DungeonChapterPage", "ClothArray/LineUpPage"})
    app.templates().add(std::string("UI/UIPrefab/GameMain/") + path,
                        R"(<page class="ModePage"><node name="Panel"/></page>)");
  // High enough that the level does not stand in the way of the pages below.
  pools().m_UserData->f_UpdateLeader(80, 0);
  // Arena and RunningManElite leave two pages waiting, the dungeon and the line-up one. A lost
  // fight with the unknown way 9 ends at home, just as None does.
  for (const Case& c :
       {Case{{None, {}}, nullptr, 0}, Case{{Dungeon, {1, 2, 3}}, "DungeonChapterPage", 1},
        Case{{Arena, {}}, "ArenaPage", 2}, Case{{RunningManElite, {}}, "RunningManPage", 2},
        Case{{BattleLose, {Lose::LineupChange}}, "LineUpPage", 1},
        Case{{BattleLose, {9}}, nullptr, 0}}) {
    // Set before arrive(), because the home page acts on it while it opens.
    staticValue().m_Param<Battle2MenuProcessParam>() = c.fight;
    arrive();
    EXPECT_EQ(page->f_IsOpen(), !c.page);
    EXPECT_EQ(ccUIHoldPool::GetInstance().f_GetHoldNum(), c.held);
    if (c.page) {
      const Handle<ccUIBase> mode = ccUIManage::GetInstance().f_GetUIHandler(c.page);
      ASSERT_TRUE(mode && mode->f_IsOpen()) << c.page;
      // A cast to a reference throws if another class of page was opened, so a wrong template
      // cannot pass unnoticed.
      const auto& fight = dynamic_cast<ModePage&>(*mode).fight;
      // A page opened without the fight counts as BattleLose, so this lets a missing parameter
      // through in that case alone.
      EXPECT_EQ(fight ? fight->m_emType : BattleLose, c.fight.m_emType);
    }
    // The next home page leads nowhere.
    leave();
    // The parameter is not set again: the first arrival must have used it up, or this one would
    // lead away too.
    arrive();
    EXPECT_TRUE(page->f_IsOpen());
    leave();
  }
}

TEST_F(MainMenuTest, ALevelReachedInAFightIsSeenAtHomeAndLeadsOn) {
  app.types().add<ModePage>("ModePage");
  app.templates().add("UI/UIPrefab/GameMain/Arena/ArenaPage",
                      R"(<page class="ModePage"><node name="Panel"/></page>)");
  const auto& pages = ccUIManage::GetInstance();
  pools().m_UserData->f_UpdateLeader(10, 0);
  LevelUpPageParam levelUp;
  levelUp.mOldLevel = 9, levelUp.mNewLevel = 10;
  // Energy stays at 50, so its part of the window is hidden; vigor goes from 3 to 8 and is shown
  // as 5.
  levelUp.mOldEnergy = levelUp.mNewEnergy = 50;
  levelUp.mOldVigor = 3, levelUp.mNewVigor = 8;
  // Left here before arriving, as a fight would do. The home page takes it out when it shows the
  // window, so the level is not told twice.
  staticValue().m_Param<PendingLevelUp>() = levelUp;
  staticValue().m_curScene = EM_Scene::GameMain;
  arrive();
  EXPECT_FALSE(pages.f_CheckUIIsOpen("LevelUpPage")) << "the home page is seen first";
  pass(0.5);
  ASSERT_TRUE(pages.f_CheckUIIsOpen("LevelUpPage"));
  const Handle<ccUIBase> window = pages.f_GetUIHandler("LevelUpPage");
  EXPECT_EQ(window->f_GetObject<Label>("AddVigor")->text(), "5");
  EXPECT_FALSE(window->f_GetObject("AddEnergyRoot")->active());
  EXPECT_FALSE(staticValue().m_Param<PendingLevelUp>());

  // The window gets a second before it is tapped.
  pass(1);
  app.touches().tap(window->f_GetObject("SpriNorLv")->worldPosition().xy());
  EXPECT_FALSE(window->f_IsOpen());
  // One tap closes the window and leads to the page that goes with the new level, while the home
  // page is held.
  EXPECT_TRUE(pages.f_CheckUIIsOpen("ArenaPage"));
  EXPECT_FALSE(page->f_IsOpen()) << "it waits behind";
}

TEST_F(MainMenuTest, ANewLevelIsToldWhenTheAwardThatBroughtItHasBeenSeen) {
  int reached = 0;
  moments().levelsReached = {[&] { ++reached; }};
  staticValue().m_curScene = EM_Scene::GameMain;
  arrive();
  const auto level = [](int before, int now) {
    LevelUpPageParam levelUp;
    levelUp.mOldLevel = before, levelUp.mNewLevel = now;
    f_TellLevelUp(levelUp);
  };
  const auto gain = [] {
    ccUIManage::f_Open(GainAwardShowParam{{{EM_ResourceType::Money, eUserAttr_Exp, 800}}});
  };
  const auto told = [] {
    const Handle<ccUIBase> window = ccUIManage::GetInstance().f_GetUIHandler("LevelUpPage");
    // Nothing while the window is closed, otherwise both levels as it shows them, such as 10-11.
    return !window->f_IsOpen() ? ""
                               : window->f_GetObject<Label>("OldLevel")->text() + "-" +
                                     window->f_GetObject<Label>("NewLevel")->text();
  };
  level(10, 11);  // the server tells of it before it says that the award was taken
  gain();
  EXPECT_EQ(told(), "");
  // Closing the award is what lets the level through, with no turn of the app between.
  ccUIManage::f_Close(GainAwardShowParam::kPage);
  EXPECT_EQ(told(), "10-11");
  EXPECT_EQ(reached, 1) << "the tutorial has heard of it";
  gain();
  level(11, 12);
  EXPECT_EQ(told(), "");
  // The award is still open but hidden now, so it no longer keeps a new level back.
  ccUIHoldPool::GetInstance().f_Hold(
      *ccUIManage::GetInstance().f_GetUIHandler(GainAwardShowParam::kPage));
  level(12, 13);
  // The rises 10-11, 11-12 and 12-13 come out as one, from the first old level to the last new
  // one.
  EXPECT_EQ(told(), "10-13") << "the award waits behind another page, perhaps for good";
}

TEST_F(MainMenuTest, WhoFoughtForSomethingFindsItAgain) {
  app.types().add<ModePage>("ModePage");
  app.templates().add("UI/UIPrefab/GameMain/Bag/EquipBagPage",
                      R"(<page class="ModePage"><node name="Panel"/></page>)");
  arrive();
  constexpr int kSword = 3000;
  // Kept from before the fight: which bag the player came from, and the kind and number of the
  // thing wanted.
  staticValue().m_Param<GetWayToBattleParam>() = {EM_GetWayToBattle::EquipBag,
                                                  EM_ResourceType::Equip, kSword};
  // Hiding and showing stands for the return. The home page then opens the bag with the page of
  // ways to get the thing, and gives way itself.
  ccUIHoldPool::GetInstance().f_Hold(*page);
  ccUIHoldPool::GetInstance().f_UnHold();
  EXPECT_FALSE(page->f_IsOpen());
  EXPECT_TRUE(ccUIManage::GetInstance().f_CheckUIIsOpen("EquipBagPage"));
  EXPECT_TRUE(ccUIManage::GetInstance().f_CheckUIIsOpen("GetWayPage"));
}

TEST_F(MainMenuTest, TheChallengeMenuSaysWhatIsOpenAndWhatWaits) {
  // Exactly the level at which the first of the two modes opens; the second check shows that the
  // rebels need more.
  pools().m_UserData->f_UpdateLeader(f_GetSysOpenLevel(EM_NeedLevel::GrabTreasureLevel), 0);
  ccUIManage::f_Open("ChallengeMenuPage");
  // From here on page is the challenge menu, so shows() looks for its buttons there and not on the
  // home page.
  page = ccUIManage::GetInstance().f_GetUIHandler("ChallengeMenuPage");
  const auto shows = [this](const char* button, const char* child) {
    const Handle<Node> object = page->f_GetObject(button)->find(child);
    // A child that does not exist counts as not shown.
    return object && object->active();
  };
  EXPECT_FALSE(shows("Btn_GrabTreasure", "Writing/Locked"));
  EXPECT_TRUE(shows("Btn_RebelArmy", "Writing/Locked"));
  // A rebel is there, and no award: one of the two is enough.
  pools().m_ReddotMessagePool->f_MsgAdd(EM_ReddotMsgType::RebelArmy);
  // An update for the kind that has no message must not put out the dot that the other kind has
  // lit.
  pools().m_ReddotMessagePool->f_ForceUpdateUI(EM_ReddotMsgType::RebelArmyAward);
  EXPECT_TRUE(shows("Btn_RebelArmy", "Reddot"));
  EXPECT_FALSE(shows("Btn_Patrol", "Reddot"));
  // He comes back from a fight at a higher level.
  ccUIHoldPool::GetInstance().f_Hold(*page);
  pools().m_UserData->f_UpdateLeader(f_GetSysOpenLevel(EM_NeedLevel::RebelArmyLevel), 0);
  // The lock goes when the menu is shown again and looks at the level anew.
  ccUIHoldPool::GetInstance().f_UnHold();
  EXPECT_FALSE(shows("Btn_RebelArmy", "Writing/Locked"));
}

TEST_F(MainMenuTest, WhoRestsIsReminded) {
  // With no energy left there is nothing to urge him to, so the first reminder is the general one.
  own(eUserAttr_Energy, 0);
  const auto remind = [this] {
    // The second call opens the page while it is still open; it takes up the new values, and the
    // handle from the first call goes on being used.
    ccUIManage::f_Open("SleepTimePage");
    return ccUIManage::GetInstance().f_GetUIHandler("SleepTimePage");
  };
  page = remind();
  EXPECT_EQ(text("LabelContent"), "您已10分钟没有操作了，将军你快来哦！");
  // One token is enough to change the words to those about unfinished tasks.
  own(eUserAttr_CrusadeToken, 1);
  remind();
  EXPECT_EQ(text("ChallengeValue"), "1/10");
  EXPECT_EQ(text("LabelContent"), "您已10分钟没有操作了，今日任务还没完成，请加倍努力哦！");
  tap("BlackBG");
  EXPECT_FALSE(page->f_IsOpen());
}

}  // namespace
