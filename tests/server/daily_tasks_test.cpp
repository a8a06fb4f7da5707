// The tasks of a day and the achievements on the local server: each kind that the tables name
// counts when the player does it, and pays once.
#include "net/messages/battle.h"
#include "server/features/challenges/rebels.h"
#include "server/game_data.h"
#include "server/people/friends.h"
#include "support/realm_test.h"
#include "tables/game/game_param_const.h"
#include "tables/social/task_achievement.h"
#include "tables/social/task_box.h"
#include "tables/social/task_daily.h"

namespace {

using enum EM_ResourceType;
using Command = SocketCommand;
using Daily = EM_DailyTaskCondition;

// This is 2023-11-12 10:00 UTC, so 18:00 at UTC+8.
constexpr int kSunday = 1'699'783'200;  // 18:00, when most of the daily stages are open
constexpr int kMinute = 60, kDay = 24 * 3600;

struct DailyTasksTest : test::RealmTest {
  // The order counts: the clock is set before anything is dated by it, isRich is set before
  // furnish() fills the player's bags, and book is looked up once they are full.
  DailyTasksTest() {
    clock.set(kSunday);
    realm.isRich = true;
    realm.furnish(player());
    reachLevel(60);
    book = own<SC_TreasureInfo>(Treasure, kBook);
  }
  int32_t claim(int task) { return ask(Command::CS_TaskDailyAward, task); }
  int32_t open(int boxes, int box) {
    return ask(Command::CS_TaskBox, boxes, static_cast<uint8_t>(box));
  }
  // Counts from 0 in the order of the container; the player must have more than index friends, as
  // nothing checks the end.
  int64_t friendNumber(int index) {
    return *std::next(player().state<server::Relations>().friends.begin(), index);
  }

  int32_t recruit(int kind) {
    constexpr uint8_t kOnce = 1, kPaid = 0;
    return ask(Command::CS_ShopLotteryBuy, kind, kOnce, kPaid);
  }
  // Looks twice, moving the clock by 15 minutes each time, so half an hour passes per call. The
  // attack names the player twice, as the rebel is one of his own.
  int32_t attackRebels() {
    for (int tries = 0; tries < 2; ++tries) {
      server::lookForRebels(player());
      clock.set(clock.seconds() + 15 * kMinute);
      realm.passTime();
    }
    return ask(ChatSocketCommand::CR_CrusadeRebel, player().id, player().id, uint8_t{0});
  }
  // Finds the stack of food by its template, since the request wants the id of the stack. The
  // request has five places for food, and the four unused ones are 0.
  int32_t feedTreasure() {
    int64_t food = 0;
    for (const SC_TreasureInfo& stack : player().all<SC_TreasureInfo>())
      if (stack.tempId == kFood) food = stack.id;
    return ask(Command::CS_TreasureIntensify, book, food, int64_t{0}, int64_t{0}, int64_t{0},
               int64_t{0});
  }
  // Hands out one of each fragment 6041 to 6043 first, so every call can make a treasure anew.
  int32_t makeTreasure() {
    for (int fragment = 6041; fragment <= 6043; ++fragment) give(TreasureFragment, fragment, 1);
    return ask(Command::CS_TreasureSynthesisOnKey, 5004, 1);
  }
  int32_t patrol() {
    constexpr int kFirstLand = 1, kEightHours = 12;
    const int hero = player().all<SC_CardInit>().back().tempId;
    // The result of the challenge is not looked at; what counts is whether the patrol begins.
    ask(Command::CS_PatrolChallenge, kFirstLand);
    return ask(Command::CS_PatrolBegin, kFirstLand, hero, kEightHours);
  }
  // Which friend has a riot, and in which land, isn't known here, so it tries up to 5 x 6 = 30
  // pairs and stops at the first success. The player needs at least five friends.
  int32_t calmRiot() {
    for (int friendly = 0; friendly < 5; ++friendly)
      for (int land = 1; land <= 6; ++land)
        if (ask(Command::CS_PatrolPacify, friendNumber(friendly), land) == OR_Succeed)
          return OR_Succeed;
    return eOR_ParamErr;
  }

  // Does what a task asks for, for the first time, the second time and so on.
  int32_t perform(Daily kind, int turn) {
    // Read anew on each call, so that the strengthening below asks for one level above the present
    // one, also on later turns.
    const SC_EquipInfo piece = player().all<SC_EquipInfo>().back();
    switch (kind) {
      case Daily::MainTollgate:
        return ask(Command::CS_DungeonChallenge, 10101);
      case Daily::EliteTollgate:
        return ask(Command::CS_DungeonChallenge, 20101);
      case Daily::LegendTollgate:
        // Each turn takes the next stage: 30101, then 30102.
        return ask(Command::CS_DungeonChallenge, 30101 + turn);
      case Daily::DailyTollgate:
        // Turns 0, 1 and 2 give 11, 21 and 31, a different stage each time.
        return ask(Command::CS_DailyPveFight, 11 + 10 * turn);
      case Daily::RunningMan:
        return ask(Command::CS_RunningManChallenge, uint16_t{1}, static_cast<uint8_t>(turn + 1),
                   uint8_t{1});
      case Daily::Arena:
        // Noted straight away, without a fight, so this kind tests the counting and not the arena.
        server::note(player(), server::Deed::ArenaFight);
        return OR_Succeed;
      case Daily::EquipIntensify:
        return ask(Command::CS_EquipIntensifyOneKey, piece.id,
                   static_cast<int16_t>(piece.lvIntensify + 1));
      case Daily::EquipRefine:
        return ask(Command::CS_EquipRefine, piece.id, 101, 1);
      case Daily::TreasureIntensify:
        return feedTreasure();
      case Daily::TreasureSynthesis:
        return makeTreasure();
      case Daily::SendVigor2Friend:
        // A friend can be given vigour once a day, so each turn goes to another one.
        return ask(ChatSocketCommand::CR_SendVigor, friendNumber(turn));
      case Daily::ShopBattleGeneral:
        return recruit(1);
      case Daily::ShopGodGeneral:
        return recruit(2);
      case Daily::ShopEnergyPill:
        return ask(Command::CS_ShopResourceBuy, 1, 1);
      case Daily::ShopVigorPill:
        return ask(Command::CS_ShopResourceBuy, 2, 1);
      case Daily::CrusadeRebel:
        return attackRebels();
      case Daily::HelpAgainstRiot:
        return calmRiot();
      case Daily::Patrol:
        return patrol();
      // A kind that the tables name but this switch doesn't know fails the test that performs it.
      default:
        return eOR_ParamErr;
    }
  }

  // Everything that the tasks ask for, and all their points.
  void spendADay() {
    // Notes each of 16 deeds ten times without playing them, then claims tasks 1 to 18. The
    // results of the claims are ignored; the callers check the boxes that the points open.
    constexpr int kTasks = 18;
    for (const server::Deed deed :
         {server::Deed::MainStage, server::Deed::EquipStrengthen, server::Deed::NormalRecruit,
          server::Deed::VigorGiven, server::Deed::SuperiorRecruit, server::Deed::EliteStage,
          server::Deed::ArenaFight, server::Deed::DailyStage, server::Deed::TreasureStrengthen,
          server::Deed::EquipRefine, server::Deed::LegendStage, server::Deed::TowerStage,
          server::Deed::Patrol, server::Deed::RebelAttack, server::Deed::RiotCalmed,
          server::Deed::TreasureMade})
      server::note(player(), deed, 10);
    for (int task = 1; task <= kTasks; ++task) claim(task);
  }
  int takeFromAwardCentre() {
    // A new id is above those given out before, so counting down from it to 1 meets whatever waits
    // in the centre. Each success adds one to the count.
    int taken = 0;
    for (int64_t id = player().newId(); id > 0; --id)
      taken += ask(Command::CS_AwardCenterRecv, id) == OR_Succeed;
    return taken;
  }

  // These are template numbers, while book holds the id of the player's own piece.
  static constexpr int kBook = 5012, kFood = 5002;
  int64_t book = 0;
};

TEST_F(DailyTasksTest, EachKindCountsAndPaysOnce) {
  for (const TaskDailyDT* task : server::gameData().m_TaskDailySC.f_GetAll()) {
    if (task->iTaskType != 1) continue;
    SCOPED_TRACE(std::string(task->szDesc));
    // Refused before anything is done for it, which also shows that the tasks performed earlier in
    // this loop have not counted for this one.
    EXPECT_EQ(claim(task->iId), eOR_ParamErr);
    // Performs the task exactly as often as the table demands; with a parameter of 3 the turns are
    // 0, 1 and 2.
    for (int turn = 0; turn < task->iConditionParam; ++turn)
      EXPECT_EQ(perform(static_cast<Daily>(task->iCondition), turn), OR_Succeed) << turn;
    EXPECT_EQ(claim(task->iId), OR_Succeed);
    EXPECT_EQ(claim(task->iId), eOR_TimesLimit);
  }
  clock.set(kSunday + kDay);
  // The answer is eOR_ParamErr and not eOR_TimesLimit: both the count and the mark of having been
  // paid are gone.
  EXPECT_EQ(claim(1), eOR_ParamErr) << "a new day asks for it anew";
}

// At every level a day has enough to open all boxes.
TEST_F(DailyTasksTest, ADayIsEnoughForAllBoxes) {
  for (const TaskBoxDT* boxes : server::gameData().m_TaskBoxSC.f_GetAll()) {
    // Each row gets a day of its own, so that points and opened boxes of the row before don't
    // carry over.
    clock.set(clock.seconds() + kDay);
    // A row may open at a level below the one that tasks need, so the higher of the two is taken.
    reachLevel(static_cast<int16_t>(std::max(boxes->iOpenLv, GameParamConst::TaskLvLimit)));
    EXPECT_EQ(open(boxes->iId, 1), eOR_ParamErr);
    spendADay();
    for (int box = 1; box <= 5; ++box) EXPECT_EQ(open(boxes->iId, box), OR_Succeed) << box;
    EXPECT_EQ(open(boxes->iId, 5), eOR_TimesLimit);
    // There are five boxes to a row, and the next row is closed to a player of this level.
    EXPECT_EQ(open(boxes->iId, 6), eOR_ParamErr);
    EXPECT_EQ(open(boxes->iId + 1, 1), eOR_ParamErr);
  }
}

TEST_F(DailyTasksTest, ANewLevelTakesNoBoxAwayAndPaysNoneTwice) {
  // Row 2 is for level 39 and row 3 for level 40, so the step from one to the other changes the
  // boxes in the middle of a day.
  constexpr int kBefore = 2, kThen = 3;
  reachLevel(39);
  spendADay();
  EXPECT_EQ(open(kBefore, 1), OR_Succeed);
  // Clears out what is there already, so that the count after the new level shows what that level
  // brought: the boxes that were earned and not opened.
  takeFromAwardCentre();
  while (player().level() < 40) give(Money, eUserAttr_Exp, 1000);
  EXPECT_GT(takeFromAwardCentre(), 0);
  // All five boxes of the new row count as taken, the first because it was opened and the others
  // because they were sent.
  for (int box = 1; box <= 5; ++box) EXPECT_EQ(open(kThen, box), eOR_TimesLimit) << box;
}

// Uses TEST because it needs two realms at once. The fixtures are made by hand, and each has to
// override the pure virtual TestBody() before it can be created.
TEST(AchievementsTest, EachLineGoesFromGoalToGoal) {
  struct Rich : DailyTasksTest {
    void TestBody() override {}
  } rich;
  struct Poor : test::RealmTest {
    void TestBody() override {}
  } poor;
  for (uint8_t kind = 1; kind <= 15; ++kind)
    EXPECT_EQ(poor.ask(Command::CS_TaskAchievementAward, kind), eOR_ParamErr) << int{kind};

  server::Player& player = rich.player();
  player.attribute(eUserAttr_Vip, 100);
  // Thirty stars are three for each of the ten stages. The chapters are written straight into the
  // player's records, while the tower stages below are really fought.
  constexpr uint8_t kStages = 10, kStars = 30;
  for (const int chapter : {1, 101}) {
    player.put(SC_DungeonChapterInfo{chapter, kStages, 0, kStars, 0});
  }
  for (uint8_t stage = 1; stage <= 3; ++stage)
    EXPECT_EQ(rich.ask(Command::CS_RunningManChallenge, uint16_t{1}, stage, uint8_t{3}),
              OR_Succeed);
  for (const server::Deed deed :
       {server::Deed::RiotCalmed, server::Deed::Patrol, server::Deed::RebelAttack})
    server::note(player, deed, 10);
  // Counts the goals of each kind in the table. The 15 kinds expected here are the ones that the
  // poor player was refused above.
  std::map<int, int> goals;
  for (const TaskAchievementDT* goal : server::gameData().m_TaskAchievementSC.f_GetAll())
    ++goals[goal->iCondition];
  EXPECT_EQ(goals.size(), 15U);
  for (const auto& [kind, count] : goals) {
    // The loop may go one step beyond the number of goals, so that paying too often is seen: with
    // 4 goals, taken can reach 5, and the last check fails.
    int taken = 0;
    while (taken <= count &&
           rich.ask(Command::CS_TaskAchievementAward, static_cast<uint8_t>(kind)) == OR_Succeed)
      ++taken;
    EXPECT_GE(taken, 1) << kind;
    EXPECT_LE(taken, count) << kind;
  }
}

}  // namespace
