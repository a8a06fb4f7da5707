// The page over a fight, told by events what the replay tells it.
#include "battle/battle_main.h"

#include "battle/battle_config.h"
#include "battle/fit_skill_param.h"
#include "dungeon/dungeon_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "framework/game/glo_data.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "support/pages_test.h"
#include "support/pools_test.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/magic.h"
#include "tables/prefs/local_data_manager.h"

namespace {

using enum EM_Fight_Enum;

constexpr int kChapter = 1, kStage = 10102, kStoryStage = 10101, kLastStage = 10106;

// The constructor makes the map that the page expects in the scene and writes down three events as
// text, each as its name, a number and a semicolon. Tests compare that text with what a tap should
// cause.
struct BattleMainTest : test::WithPages<test::PoolsTest> {
  BattleMainTest() {
    make(R"(<node><node name="BattleMap"><sprite name="BattleBG"/></node></node>)");
    pools().m_UserData->f_UpdateLeader(1, 0);
    for (const char* event : {UIMessageDef::UI_BATTLE_SPEED, UIMessageDef::DIALOGSTARBATTLE,
                              UIMessageDef::UI_SHOWLASTTURN})
      uiEvents().f_AddListener(event, [this, event](const Arg& data) {
        heard += formatted("{0} {1};", event, data.toInt());
      });
  }
  void begin(EM_Fight_Enum kind = eFight_DungeonMain, int stage = kStage) {
    // Kind, chapter and stage are stored before the page is created, and the start of the battle
    // is told only when the page exists to hear it.
    staticValue().m_Param<BattleCommonConfig>().f_UpdateInfo(kind, kChapter, stage);
    app.world().create("UI/UIPrefab/BattleScene/BattleMainPage", app.world().root(),
                       "BattleMainPage");
    battle = page("BattleMainPage");
    tell(UIMessageDef::UI_DIALOG_BATTLESTART);
  }
  void tell(const char* event, const Arg& data = {}) {
    uiEvents().f_Broadcast(event, data);
    pass(0.1);
  }
  void pass(double seconds) {
    // Time goes on in steps of a tenth of a second, each with a tick and a turn of the app, so
    // that timers run as they would in play.
    for (double gone = 0; gone < seconds; gone += 0.1) {
      tick();
      app.turn(0.1);
    }
  }
  // What the replay hears when the player taps there.
  std::string afterTap(const char* button) {
    // What is still under way comes first and is then cleared, so the result holds only what this
    // tap caused.
    pass(0.1);
    heard.clear();
    tap("BattleMainPage", button);
    pass(0.1);
    return heard;
  }
  std::string speed() const { return battle->f_GetObject<Sprite>("SpeedText")->sprite(); }
  void finish(int stars, bool isFirstWin = false) {
    push(SocketCommand::SC_DungeonFinish,
         SC_DungeonFinishInfo{static_cast<uint8_t>(stars), isFirstWin});
  }

  Handle<ccUIBase> battle;
  std::string heard;
};

TEST_F(BattleMainTest, SpeedsOpenWithTheLevel) {
  begin();
  EXPECT_EQ(afterTap("BattleSpeedBtn"), "UI_BATTLE_SPEED 1;") << "the double speed is not open yet";
  EXPECT_TRUE(isOpen("LabelTipPage"));
  pools().m_UserData->f_UpdateLeader(f_GetSysOpenLevel(EM_NeedLevel::BattleNumLevel), 0);
  EXPECT_EQ(afterTap("BattleSpeedBtn"), "UI_BATTLE_SPEED 2;");
  // With the triple speed closed, the tap goes round to 1 and shows a hint for less than two
  // seconds. The stored speed stays 2, so this step back is not saved.
  EXPECT_EQ(afterTap("BattleSpeedBtn"), "UI_BATTLE_SPEED 1;") << "the triple speed is not";
  EXPECT_TRUE(battle->f_GetObject("PopTextBox")->active());
  EXPECT_EQ(LocalDataManager::f_GetLocalData<int>(LocalDataType::Int_BattleSpeed), 2);
  pass(2);
  EXPECT_FALSE(battle->f_GetObject("PopTextBox")->active());

  // Without the star guidance the button goes through all three speeds, starting from 1. The flag
  // is set back at the end because it does not belong to the fixture.
  gloData().glo_StarGuidance = false;
  for (const char* expected : {"x2", "x3", "x1"}) {
    afterTap("BattleSpeedBtn");
    EXPECT_EQ(speed(), expected);
  }
  gloData().glo_StarGuidance = true;
}

TEST_F(BattleMainTest, APausedFightGoesOnAtTheSpeedThatIsShown) {
  // The page reads the stored speed when it begins, so it has to be set before that.
  LocalDataManager::f_SetLocalData(LocalDataType::Int_BattleSpeed, 3);
  begin();
  EXPECT_EQ(speed(), "x3");
  EXPECT_EQ(afterTap("BattlePauseBtn"), "UI_BATTLE_SPEED 0;");
  EXPECT_EQ(afterTap("BattlePauseBtn"), "UI_BATTLE_SPEED 3;");
  EXPECT_EQ(speed(), "x3");
  // The second button asks for speed 99 and hides itself. A pause sends 0 and the next tap sends
  // the last speed again, 99 included; the ordinary button leaves that speed and brings the second
  // one back.
  EXPECT_EQ(afterTap("BattleSpeedBtn2"), "UI_BATTLE_SPEED 99;");
  EXPECT_FALSE(battle->f_GetObject("BattleSpeedBtn2")->active()) << "one button says so";
  afterTap("BattlePauseBtn");
  EXPECT_EQ(afterTap("BattlePauseBtn"), "UI_BATTLE_SPEED 99;");
  afterTap("BattleSpeedBtn");
  EXPECT_TRUE(battle->f_GetObject("BattleSpeedBtn2")->active());
}

TEST_F(BattleMainTest, WhoMaySkipIsToldByLevelStarsAndKindOfFight) {
  struct Case {
    EM_Fight_Enum kind;
    int stars;  // of the stage before the fight
    int level;
    bool canSkip;
  };
  const int open = f_GetSysOpenLevel(EM_NeedLevel::DungeonJumpLevel);
  // In the main dungeon either three stars or the level is enough. The arena needs neither, and
  // against the rebel three stars do not help.
  for (const Case& c : {Case{eFight_DungeonMain, 0, 1, false}, Case{eFight_DungeonMain, 3, 1, true},
                        Case{eFight_DungeonMain, 0, open, true}, Case{eFight_Arena, 0, 1, true},
                        Case{eFight_CrusadeRebel, 3, 1, false}}) {
    pools().m_UserData->f_UpdateLeader(c.level, 0);
    pools().m_DungeonPool->f_GetForId(kChapter)->f_GetTollgateData(kStage)->mStarNum = c.stars;
    begin(c.kind);
    // Where skipping is not allowed the tap tells the replay nothing and the button stays; where
    // it is, the button is gone afterwards.
    EXPECT_EQ(!afterTap("BattleFinishBtn").empty(), c.canSkip);
    EXPECT_EQ(!battle->f_GetObject("BattleFinishBtn")->active(), c.canSkip);
    // The page and the manager's record of open pages both go, so the next case begins with a new
    // page.
    battle->node().destroy();
    ccUIManage::GetInstance().f_Clear();
    pass(0.1);
  }
}

// In this stage the talk holds back the event that starts the fight, which must come only after
// the dialog is closed.
TEST_F(BattleMainTest, TheHeroesTalkBeforeTheyFight) {
  begin(eFight_DungeonMain, kStoryStage);
  EXPECT_FALSE(battle->f_GetObject("TopMask")->active());
  EXPECT_TRUE(isOpen("DialogPage"));
  EXPECT_EQ(heard.find("DIALOGSTARBATTLE"), std::string::npos);
  page("DialogPage")->UI_CLOSE();
  pass(0.1);
  EXPECT_NE(heard.find("DIALOGSTARBATTLE"), std::string::npos);

  // They have the last word too, if they have won.
  finish(1);
  // The result is already there when the fight ends, yet its page has to wait until the closing
  // talk is done.
  tell(UIMessageDef::UI_DIALOG_BATTLEFINISH);
  EXPECT_TRUE(isOpen("DialogPage"));
  EXPECT_FALSE(isOpen("BattleFinishPage"));
  tap("DialogPage", "MaskClose");
  pass(5);
  EXPECT_TRUE(isOpen("BattleFinishPage"));
}

TEST_F(BattleMainTest, TheEndOfAChapterBringsAPieceOfAFormation) {
  begin(eFight_DungeonMain, kLastStage);
  // A first win of the last stage puts the formation piece before the result. Closing it leads on
  // to the result page.
  finish(3, true);
  tell(UIMessageDef::UI_DIALOG_BATTLEFINISH);
  EXPECT_FALSE(isOpen("BattleFinishPage"));
  // The tap goes to a point on the screen and not to a named node, hence the base class's version.
  test::WithPages<test::PoolsTest>::tap(Vec2{0, -400});  // beside what lies there
  EXPECT_TRUE(isOpen("BattleFinishPage") && !isOpen("BattleFormFragmentPage"));
}

TEST_F(BattleMainTest, TheResultMayComeLate) {
  begin();
  // The challenge is sent but not answered, so the page has to wait for the result. Hearing of the
  // end twice must not change that.
  pools().m_DungeonPool->f_DungeonChallenge(kStage, {});
  tell(UIMessageDef::UI_DIALOG_BATTLEFINISH);
  tell(UIMessageDef::UI_DIALOG_BATTLEFINISH);
  pass(3);
  EXPECT_FALSE(isOpen("BattleFinishPage"));
  // Even a result of no stars ends the waiting, and its page is there within a second and a half.
  finish(0);
  pass(1.5);
  EXPECT_TRUE(isOpen("BattleFinishPage"));
}

TEST_F(BattleMainTest, NobodyWaitsForEver) {
  for (const EM_Fight_Enum kind : {eFight_DungeonMain, eFight_CardBattle}) {
    begin(kind);
    pools().m_DungeonPool->f_DungeonChallenge(kStage, {});
    tell(UIMessageDef::UI_DIALOG_BATTLEFINISH);
    // After 14 seconds the page still waits; by 17 it has given up and is loading the main scene.
    // Both kinds of fight must do so, even though the result never comes.
    pass(14);
    EXPECT_FALSE(isOpen("LoadingPage"));
    pass(3);
    EXPECT_TRUE(isOpen("LoadingPage"));
    EXPECT_EQ(staticValue().m_curScene, EM_Scene::GameMain);
    page("LoadingPage")->UI_CLOSE();
    battle->node().destroy();
    pass(0.1);
  }
}

TEST_F(BattleMainTest, StepsAsideForWhatIsToBeSeen) {
  begin();
  // The turn arrives as text and is shown twice, as a count out of 15 and in Chinese numerals.
  tell(UIMessageDef::UI_BATTLE_TURNINFOR, "3");
  EXPECT_EQ(battle->f_GetObject<Label>("LabelTurns")->text(), "3/15");
  EXPECT_EQ(battle->f_GetObject<Label>("CurTurnsText")->text(), "第三回合");
  // True puts the page down to order 0, beneath what should be seen, and false brings it back to
  // 300.
  ccUIManage::GetInstance().f_SendMsg("BattleMainPage", UIMessageDef::UI_SETBATTLEUIDEPTH, true);
  EXPECT_EQ(battle->node().get<Panel>()->sortingOrder(), 0);
  ccUIManage::GetInstance().f_SendMsg("BattleMainPage", UIMessageDef::UI_SETBATTLEUIDEPTH, false);
  EXPECT_EQ(battle->node().get<Panel>()->sortingOrder(), 300);
}

TEST_F(BattleMainTest, AJointSkillHasTheWholeScreen) {
  constexpr int kOathOfThePeachGarden = 120013;
  begin();
  const auto isFieldShown = [&] {
    // The field counts as shown only if both the page and the map are active, so hiding just one
    // of them is noticed.
    return battle->node().active() && app.world().find("BattleMap")->active();
  };
  int over = 0;
  ccUIManage::f_Open(FitSkillParam{});  // says what is wrong, and that is all
  pass(0.1);
  EXPECT_TRUE(isFieldShown() && !isOpen("FitSkillPage"));
  // The second round shows that the field comes back fit for another skill. After 1 second it is
  // hidden and m_Change has not run for this round; after 2.5 it is back, and m_Change has run
  // exactly once per round.
  for (int times = 1; times <= 2; ++times) {
    ccUIManage::f_Open(FitSkillParam{.m_MagicDT = tables().m_MagicSC.f_GetSC(kOathOfThePeachGarden),
                                     .m_Change = [&over] { ++over; }});
    pass(1);
    EXPECT_FALSE(isFieldShown());
    EXPECT_EQ(over, times - 1);
    pass(1.5);
    EXPECT_TRUE(isFieldShown() && !isOpen("FitSkillPage"));
    EXPECT_EQ(over, times);
  }
}

}  // namespace
