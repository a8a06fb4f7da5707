// The chain of main tasks on the local server: what counts for which of them.
#include <set>

#include "net/messages/friends.h"
#include "server/deeds.h"
#include "server/features/challenges/rebels.h"
#include "server/features/pvp/arena.h"
#include "server/gear_costs.h"
#include "server/people/outfit.h"
#include "support/realm_test.h"
#include "tables/dungeon/daily_pve_gate.h"
#include "tables/social/task_daily.h"

namespace {

using Command = SocketCommand;

// The tests make a row of the table the current task, do something by request or note a deed
// directly, and then look at the progress or ask for the award. The server itself decides what a
// deed is worth to the task.
struct TasksTest : test::RealmTest {
  // Rows of the task table.
  static constexpr int kPassStage = 101, kReachLevelThree = 102, kRecruit = 107;

  // ASSERT_EQ leaves only this helper when it fails; the test goes on.
  void start(int task) { ASSERT_EQ(ask(Command::CS_TaskMainInit, task), OR_Succeed); }
  // There is no check for null, so a task must be known to the player before this is called.
  int done() { return player().find<SC_TaskMainInit>()->uValue; }
  int32_t recruit(int kind) {
    constexpr uint8_t kOnce = 1, kFree = 1;
    return ask(Command::CS_ShopLotteryBuy, kind, kOnce, kFree);
  }
};

TEST_F(TasksTest, CountWhatTheyAskFor) {
  // A fixed time, so that the result does not depend on the day on which the test is run.
  clock.set(1'770'000'000);
  start(kRecruit);
  EXPECT_EQ(recruit(2), OR_Succeed) << "a superior one";
  // A superior recruit does not count for a task that wants ordinary ones, and the award is
  // refused while the progress is short.
  EXPECT_EQ(done(), 0);
  EXPECT_EQ(ask(Command::CS_TaskMainAward), eOR_ParamErr);
  EXPECT_EQ(recruit(1), OR_Succeed);
  EXPECT_EQ(done(), 1);
  EXPECT_EQ(ask(Command::CS_TaskMainAward), OR_Succeed);

  start(kPassStage);
  // Five stages are noted at once for a task that wants one.
  server::note(player(), server::Deed::MainStage, 5);
  EXPECT_EQ(done(), 1) << "more than all of it is not told";
}

TEST_F(TasksTest, WhatIsDoneAtOnceCountsAsOftenAsOneByOne) {
  using enum EM_ResourceType;
  using server::Deed;
  constexpr int kStone = 101, kBetterStone = 102, kSkyStone = 108, kTopVip = 1'000'000;
  const auto counted = [&](Deed deed) { return server::timesOf(player(), deed); };
  reachLevel(100);
  player().attribute(eUserAttr_Vip, kTopVip);  // half of the steps are lucky
  player().attribute(eUserAttr_Money, 100'000'000);
  const int64_t hero = add(1201, 1), sword = own<SC_EquipInfo>(Equip, 3016);

  give(Good, kStone, 7);
  give(Good, kBetterStone, 1);
  EXPECT_EQ(ask(Command::CS_EquipRefine, sword, kStone, 3), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_EquipRefineOnekey, sword, 2, kStone, 4, kBetterStone, 1), OR_Succeed);
  // Each stone counts, whatever its sort and however many come in one request: 3 + 4 + 1 = 8, from
  // two requests.
  EXPECT_EQ(counted(Deed::EquipRefine), 8);

  int levels = 0;
  for (constexpr int kFive = 5; levels < 50; levels += kFive) {
    // The request names the level to reach and not the number of steps, so the present level is
    // read anew each round. Ten rounds of five make the 50 levels that must have been counted.
    const int wanted = player().find<SC_EquipInfo>(sword)->lvIntensify + kFive;
    ASSERT_EQ(ask(Command::CS_EquipIntensifyOneKey, sword, static_cast<int16_t>(wanted)),
              OR_Succeed);
  }
  EXPECT_EQ(counted(Deed::EquipStrengthen), levels);

  give(Good, kSkyStone, 100);
  EXPECT_EQ(ask(Command::CS_CardSkyDestiny, hero, 100), OR_Succeed);
  EXPECT_GT(counted(Deed::CardSky), 1);
  // What counts is stones spent. With 40 of the 100 left, for example, the count must be 60,
  // although there was only one request.
  EXPECT_EQ(counted(Deed::CardSky), 100 - have(kSkyStone)) << "the first level takes one a try";
}

// Those counted requests, of which the last task of this kind took 135.
TEST_F(TasksTest, WhoHasRaisedDestinyInAnEarlierVersionHasDoneNoLess) {
  constexpr int kLastOfDestiny = 148, kStones = 1'500;
  start(kLastOfDestiny);
  server::note(player(), server::Deed::CardSky, 135);
  // Written straight into his state, as if these stones had been spent before they were counted as
  // deeds.
  player().state<server::SkyStones>().spent[add(1201, 1)] = kStones;
  // Arriving adds the stones to the old count, which makes 135 + 1500 = 1635. The second arrival
  // below must not add them again.
  realm.arrive(player());
  EXPECT_EQ(ask(Command::CS_TaskMainAward), OR_Succeed);
  realm.arrive(player());
  EXPECT_EQ(server::timesOf(player(), server::Deed::CardSky), 135 + kStones) << "once";
}

TEST_F(TasksTest, LevelsCountHoweverTheyCome) {
  start(kReachLevelThree);
  // The level he already has counts as soon as the task starts. Afterwards the progress is the
  // level itself, read here after a deed that has nothing to do with levels.
  EXPECT_EQ(done(), 1);
  reachLevel(4);
  server::note(player(), server::Deed::DailyStage);
  EXPECT_EQ(done(), 4);
}

// By real requests, as soon as the first of each kind comes. His heroes are stronger than they need
// to be.
TEST_F(TasksTest, EachKindOfTheChainCanBeDone) {
  using enum EM_ResourceType;
  using Task = EM_DailyTaskCondition;
  constexpr int kZhangFei = 1202, kSword = 3000, kTigerTally = 5004, kOfAll = 1'000;
  constexpr int16_t kStrong = 100;
  // Some of the ways depend on the date, such as the daily stages, of which not all are open on
  // each day.
  clock.set(1'770'000'000);
  // The helper is of a kind that is not in the line-up below. One of the same kind would be
  // refused as reinforcement.
  const int64_t learner = add(kZhangFei, 1), helper = add(1401, 1);
  const int64_t sage = add(1201, kStrong);
  const int64_t sword = own<SC_EquipInfo>(Equip, kSword);
  const int64_t orange = own<SC_EquipInfo>(Equip, 3016);
  const int64_t book = own<SC_TreasureInfo>(Treasure, 5012);
  server::place(player(), 0,
                {.card = {.lv = 1}, .firstPiece = 3032, .piece = {.lvIntensify = 2 * kStrong}});
  // Fills places 1 to 5; place 0 is the leader's, set just before.
  for (uint8_t place = 1; const int16_t hero : {1101, 1103, 1201, 1203, 1304})
    server::place(player(), place++, {.card = {.tempId = hero, .lv = kStrong}});
  player().put(SC_ClothArrayInfo{{0, 1, 2, 3, 4, 5}});
  give(Money, eUserAttr_Money, 10'000'000);
  for (const int goods : {100, 101, 105, 106, 108, 109, 116}) give(Good, goods, kOfAll);
  for (const int item : {2102, 2103}) give(AwakenEquip, item, 1);
  // One of each fragment that the tally is made of, so it can be made once.
  for (const int fragment : {6041, 6042, 6043}) give(TreasureFragment, fragment, 1);

  const auto stackOf = [&](int kind) {
    const std::vector<SC_ItemInit> all = player().all<SC_ItemInit>();
    // Requests name a stack by its id and not by the kind of goods. The result of the search is
    // used unchecked, so the player must have some of the kind.
    return std::ranges::find(all, kind, &SC_ItemInit::tempId)->id;
  };
  uint8_t towerStage = 0;
  // One way for each condition, to be called as often as the task wants it done. Each returns the
  // answer of its last request, and the loop below insists on success.
  const std::map<Task, std::function<int32_t()>> ways = {
      {Task::MainTollgate, [&] { return ask(Command::CS_DungeonChallenge, 10101); }},
      {Task::Arena,
       [&] {
         constexpr int32_t kFirst = 5001, kStep = 20;
         ask(Command::CS_ArenaList);
         const int32_t place = server::arenaPlacesOf(player()).now;
         return ask(Command::CS_ArenaChallenge, (place == 0 ? kFirst : place) - kStep, 0);
       }},
      {Task::EliteTollgate, [&] { return ask(Command::CS_DungeonChallenge, 20101); }},
      {Task::LegendTollgate, [&] { return ask(Command::CS_DungeonChallenge, 30101); }},
      {Task::DailyTollgate,
       [&] {
         // Tries the daily stages one after the other until one is open. Only if none can be
         // fought does it report that the time is wrong.
         for (const DailyPveGateDT* gate : tables().m_DailyPveGateSC.f_GetAll())
           if (ask(Command::CS_DailyPveFight, gate->iId) == OR_Succeed) return OR_Succeed;
         return eOR_OutOfTimeRange;
       }},
      {Task::EquipIntensify,
       [&] {
         // One level more with each call, counted from the level the sword has by then.
         const int next = player().find<SC_EquipInfo>(sword)->lvIntensify + 1;
         return ask(Command::CS_EquipIntensifyOneKey, sword, static_cast<int16_t>(next));
       }},
      {Task::EquipRefine, [&] { return ask(Command::CS_EquipRefine, sword, 101, 1); }},
      {Task::CardUpStar, [&] { return ask(Command::CS_EquipStarsup, orange, uint8_t{1}); }},
      {Task::TreasureRefine, [&] { return ask(Command::CS_TreasureRefine, book); }},
      {Task::CardAwake,
       [&] {
         // Both pieces must be in their places before the hero can awaken. Only the answer to the
         // awakening is returned.
         for (const uint8_t place : {0, 1}) ask(Command::CS_CardAwakenEquip, sage, place);
         return ask(Command::CS_CardAwaken, sage);
       }},
      {Task::CardLevelUp,
       [&] {
         // Uses one piece of a single stack; the three other pairs of stack and number are left
         // empty.
         return ask(Command::CS_CardLvUp, learner, stackOf(116), 1, int64_t{0}, 0, int64_t{0}, 0,
                    int64_t{0}, 0);
       }},
      {Task::ShopBattleGeneral, [&] { return recruit(1); }},
      {Task::CardEnvolveUp, [&] { return ask(Command::CS_CardEvolve, learner); }},
      {Task::TreasureSynthesis,
       [&] { return ask(Command::CS_TreasureSynthesisOnKey, kTigerTally, 1); }},
      {Task::BattleForm, [&] { return ask(Command::CS_BattleFormation); }},
      {Task::CardSky, [&] { return ask(Command::CS_CardSkyDestiny, learner, 1); }},
      {Task::RunningMan,
       [&] { return ask(Command::CS_RunningManChallenge, uint16_t{1}, ++towerStage, uint8_t{1}); }},
      {Task::Patrol,
       [&] {
         constexpr int kLand = 1, kEightHours = 12;
         ask(Command::CS_PatrolChallenge, kLand);
         return ask(Command::CS_PatrolBegin, kLand, kZhangFei, kEightHours);
       }},
      {Task::CrusadeRebel,
       [&] {
         // The same two looks as in the test of the seven days, here with an hour between them.
         server::lookForRebels(player());
         clock.set(clock.seconds() + 3600);
         server::lookForRebels(player());
         return ask(ChatSocketCommand::CR_CrusadeRebel, player().id, player().id, uint8_t{0});
       }},
      {Task::Reinforce, [&] { return ask(Command::CS_ReinforceFight, uint8_t{0}, helper); }}};

  std::set<Task> known;
  for (const TaskDailyDT* task : tables().m_TaskDailySC.f_GetAll()) {
    constexpr int kMainTask = 2;
    const auto condition = static_cast<Task>(task->iCondition);
    // The order of the two tests matters. Were the condition inserted first, a task of another
    // type would mark it as known, and the main task with that condition would be skipped.
    if (task->iTaskType != kMainTask || !known.insert(condition).second) continue;
    // For the task about the main card's level the number it asks for is itself the level to
    // reach. It is then done when it starts, which is why the map has no way for it.
    reachLevel(static_cast<int16_t>(condition == Task::MainCardLvUp ? task->iConditionParam
                                                                    : task->iOpenLv));
    start(task->iId);
    // A task that asks for three gets at most three requests. If one of them did not count, the
    // progress would stay short and the award below would be refused.
    for (int time = 0; time < task->iConditionParam && done() < task->iConditionParam; ++time) {
      // Filled up before each request, so that a long task does not end for lack of energy or
      // vigor.
      for (const auto kind : {eUserAttr_Energy, eUserAttr_Vigor}) player().attribute(kind, kOfAll);
      ASSERT_EQ(ways.at(condition)(), OR_Succeed) << task->iId;
    }
    EXPECT_EQ(ask(Command::CS_TaskMainAward), OR_Succeed) << task->iId;
  }
}

}  // namespace
