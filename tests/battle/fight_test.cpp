// From the page of a mode into a fight, and from its result home again.
#include "battle/fight.h"

#include "battle/battle_finish_param.h"
#include "battle/fight_kinds.h"
#include "battle/result/fight_result_page.h"
#include "dungeon/dungeon_pool.h"
#include "engine/ui/figure.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/user_data_unit.h"
#include "support/pages_test.h"
#include "support/pools_test.h"

namespace {

using enum EM_Fight_Enum;
using Home = EM_Battle2MenuProcess;

// Stages of chapter 1 as the server numbers them: a first win of 10101 opens 10102, while 10106 is
// the last one, behind which only another chapter could follow.
constexpr int kChapter = 1, kFirstStage = 10101, kNextStage = 10102, kLastStage = 10106;

// Has nothing of its own; f_Fight wants the page from which the fight is asked for.
struct ModePage : UIFramwork {};

// The three members are references to the live objects, not copies, so what set() or a pushed
// message changes can be read through them at once. The tests therefore never fetch them again.
struct FightTest : test::WithPages<test::PoolsTest> {
  DungeonPool& dungeon = *pools().m_DungeonPool;
  const BattleCommonConfig& fight = staticValue().m_Param<BattleCommonConfig>();
  const Battle2MenuProcessParam& home = staticValue().m_Param<Battle2MenuProcessParam>();

  // Names the kind of fight, which also writes the way home: the tests look at home straight after
  // this call, without a fight in between.
  void set(EM_Fight_Enum kind, int chapter = 0, int stage = 0) {
    staticValue().m_Param<BattleCommonConfig>().f_UpdateInfo(kind, chapter, stage);
  }
};

// told holds the numbers that the page at home is to receive. With chapter 7 and stage 9 the elite
// dungeon passes on 2, 7 and 9, the legion battle the chapter alone, and the arena nothing.
TEST_F(FightTest, EveryKindKnowsTheWayHome) {
  struct Case {
    EM_Fight_Enum kind;
    Home home;
    std::vector<int> told;
  };
  // The order matters. The arena comes after the elite dungeon to show that the old numbers are
  // dropped, and the sweep must follow the legion battle, whose page and 7 it is expected to leave
  // in place.
  for (const Case& c :
       {Case{eFight_DungeonElite, Home::Dungeon, {2, 7, 9}}, Case{eFight_Arena, Home::Arena, {}},
        Case{eFight_LegionBattle, Home::LegionBattle, {7}},
        Case{eFight_GrabTreasureSweep, Home::LegionBattle, {7}}}) {  // leaves it as it was
    set(c.kind, 7, 9);
    EXPECT_EQ(home.m_emType, c.home);
    // Stops the test here if the sizes differ, since the loop below would otherwise read behind
    // the end of m_Params.
    ASSERT_EQ(home.m_Params.size(), c.told.size());
    for (std::size_t i = 0; i < c.told.size(); ++i) EXPECT_EQ(home.m_Params[i].toInt(), c.told[i]);
  }
}

// f_Fight hands back its two callbacks, and the test calls them itself in place of the server's
// answer: first the refusal, which must take back the waiting page and the flag, then the
// agreement.
TEST_F(FightTest, AFightBeginsWhenTheServerAgrees) {
  ModePage& page = app.world().root().addChild("ModePage")->add<ModePage>();
  const SocketCallbackDT refused = f_Fight(page, {eFight_Arena}, 985);
  EXPECT_EQ(fight.m_eBattleType, eFight_Arena);
  EXPECT_TRUE(isOpen("WaitTipPage") && fight.isAskedFor);
  refused.m_ccCallbackFail(OR_Fail);
  EXPECT_TRUE(isOpen("LabelTipPage"));
  EXPECT_FALSE(isOpen("WaitTipPage") || isOpen("LoadingPage") || fight.isAskedFor);
  // Asked for again from the same page, so a refusal must leave nothing behind that blocks the
  // next try.
  f_Fight(page, {eFight_Arena}).m_ccCallbackSuc(OR_Succeed);
  EXPECT_TRUE(isOpen("LoadingPage"));
  EXPECT_EQ(staticValue().m_curScene, EM_Scene::BattleMain);
}

TEST_F(FightTest, AFirstWinLeadsOnToTheNextStage) {
  // Plays one stage from the challenge to the server's result and gives the stage that home then
  // points to, the third of its numbers. set() has to come first, because the result may move that
  // number on.
  const auto win = [&](int stage, int stars, int isFirst) {
    set(eFight_DungeonMain, kChapter, stage);
    // A new challenge must take back the finished state that the win before has left; without
    // that, the check behind the push would prove nothing.
    dungeon.f_DungeonChallenge(stage, {});
    EXPECT_FALSE(dungeon.f_DungeonIsFinish());
    push(SocketCommand::SC_DungeonFinish,
         SC_DungeonFinishInfo{static_cast<uint8_t>(stars), static_cast<uint8_t>(isFirst)});
    EXPECT_TRUE(dungeon.f_DungeonIsFinish());
    return home.m_Params[2].toInt();
  };
  EXPECT_EQ(win(kFirstStage, 0, 0), kFirstStage);
  EXPECT_EQ(win(kFirstStage, 3, 1), kNextStage);
  // Read before win() is called again, as the next result is no first win.
  EXPECT_TRUE(dungeon.mDungeonFinishInfo.NeedShowFirstWin);
  EXPECT_EQ(win(kFirstStage, 3, 0), kFirstStage);
  EXPECT_EQ(win(kLastStage, 3, 1), kLastStage) << "the next chapter is still locked";
}

// Opens the result page without a fight before it, which is why the constructor has to name the
// stage. open() must come before effectsOn() and text(), since both look into the page that it
// stores in finish.
struct ResultTest : FightTest {
  ResultTest() { set(eFight_DungeonMain, kChapter, kFirstStage); }
  void open(const BattleFinishParam& result) {
    ccUIManage::f_Open(result);
    finish = page("BattleFinishPage");
  }
  std::size_t effectsOn(const char* place) const {
    return finish->f_GetObject(place)->allBelow<Effect>().size();
  }
  std::string text(const char* label) const { return finish->f_GetObject<Label>(label)->text(); }

  Handle<ccUIBase> finish;
};

TEST_F(ResultTest, StarsLandOneAfterTheOther) {
  // The steps follow a real fight: the leader stands at level 10 without experience, the fight is
  // named again from that state, and only then does his experience rise to 100.
  pools().m_UserData->f_UpdateLeader(10, 0);
  set(eFight_DungeonMain, kChapter, kFirstStage);
  pools().m_UserData->f_UpdateLeader(10, 100);  // the fight has brought experience
  open({.StarNum = 7, .listAward = {{EM_ResourceType::Good, 200, 3}}, .EnergyCost = 6});
  EXPECT_TRUE(finish->f_GetObject("WinPage")->active());
  EXPECT_FALSE(finish->f_GetObject("LosePage")->active());
  EXPECT_EQ(text("ExpLabel"), std::to_string(GameFormula::f_EnergyCost2Exp(10, 6)));
  // The stars are staggered: after 0.75 seconds the first two have their effects and the third has
  // none yet.
  app.turns(0.75);
  EXPECT_EQ(effectsOn("Star0") + effectsOn("Star1"), 2U);
  EXPECT_EQ(effectsOn("Star2"), 0U);
  app.turns(2);
  // Two seconds later the bar must have come to rest exactly on the leader's present experience.
  EXPECT_EQ(finish->f_GetObject<Slider>("LvSlider")->value(), pools().m_UserData->mExpPercent());
}

TEST_F(ResultTest, ALostFightShowsWaysToGetStronger) {
  open({.StarNum = 0, .listAward = {{EM_ResourceType::Good, 200, 3}}, .EnergyCost = 6});
  EXPECT_TRUE(finish->f_GetObject("LosePage")->active());
  // The same award and energy as in the won fight, but here both labels read "0", which joined
  // together gives "00".
  EXPECT_EQ(text("MoneyLabel") + text("ExpLabel"), "00");
  const Handle<LoseWays> ways = finish->node().getBelow<LoseWays>();
  tap(ways->f_GetObject("BtnLineupChange")->worldPosition().xy());
  EXPECT_TRUE(isOpen("LoadingPage"));
  EXPECT_EQ(home.m_emType, Home::BattleLose);
  EXPECT_EQ(home.m_Params[0].toEnum<EM_BattleLoseProcess>(), EM_BattleLoseProcess::LineupChange);
}

// The stars come with a delay, so leaving at once must cancel them. Two seconds are enough to
// notice one that still lands, since two of them are there after 0.75 seconds in the test above.
TEST_F(ResultTest, NothingHappensAnyMoreOnceThePlayerHasLeft) {
  open({.StarNum = 3});
  tap("BattleFinishPage", "MaskClose");
  EXPECT_TRUE(isOpen("LoadingPage"));
  app.turns(2);
  EXPECT_EQ(effectsOn("Star0"), 0U);
}

}  // namespace
