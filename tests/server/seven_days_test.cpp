// Each task of the seven days, by real requests: nobody gets it for nothing, and whoever does what
// it asks for does.
#include "events/sevenday/seven_day_tasks.h"
#include "net/messages/legion.h"
#include "server/features/challenges/rebels.h"
#include "server/features/pvp/arena.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "server/people/daily_player.h"
#include "support/realm_test.h"
#include "tables/dungeon/dungeon_tollgate.h"
#include "tables/events/seven_activity_task.h"
#include "tables/shop/pccaccy.h"

namespace {

using enum EM_ResourceType;
using enum SocketCommand;
using enum LegionSocketCmd;
using Kind = EM_eSevenDay;

// This is 01:00 UTC and nine o'clock at UTC+8, so fifteen hours of the day are left there.
constexpr int kMorning = 1'804'640'400;  // 2027-03-10 09:00 where the game is at home
constexpr int kDay = 24 * 3600, kDays = SevenDayStanding::kDays;

// The tests create players of this type as plain objects, two of them side by side in one test,
// instead of using TEST_F. His role is created at the very second the clock shows, so the test
// begins on the first of his days.
struct SevenDayPlayer : test::RealmTest {
  SevenDayPlayer() {
    clock.set(kMorning);
    player().role.createTime = kMorning;
  }
  // GoogleTest leaves this pure virtual. Without an empty body the fixture could not be created as
  // a local variable.
  void TestBody() override {}
  // The clock moves first, so that passTime already works with the new time.
  void pass(int seconds) {
    clock.set(clock.seconds() + seconds);
    realm.passTime();
  }
  int32_t claim(const SevenActivityTaskDT& task) { return ask(CS_SevenDayTaskAward, task.iId); }
};

// He has all heroes and things that he needs, and as much money as he likes.
struct AbleSevenDayPlayer : SevenDayPlayer {
  // Without isRich he gets only the money of refill() and keeps the level and heroes a new player
  // has. The second test needs that, since it asks whether ordinary play is enough.
  explicit AbleSevenDayPlayer(bool isRich = true) {
    realm.isRich = isRich;
    if (isRich) {
      realm.furnish(player());
      reachLevel(60);
    }
    refill();
  }
  void refill() {
    // Walks through the numeric values of the enum, so whatever lies between these two attributes
    // gets its million too.
    for (int money = eUserAttr_Sycee; money <= eUserAttr_CrossServerScore; ++money)
      player().attribute(static_cast<EM_UserAttr>(money), 1'000'000);
  }
  // Pays once for each tier and then notes the login itself, as a deed. The first test calls it
  // once for each of the kDays days.
  void payAndLogIn() {
    for (const PccaccyDT* tier : server::gameData().m_PaySC.f_GetAll())
      server::receivePayment(player(), tier->iId);
    server::note(player(), server::Deed::Login);
  }

  // Fights the stage whose turn it is among those of the range that the table has. The result of
  // the comparison, 0 or 1, is added to next, so a lost stage is tried again by the following
  // call, and after the last stage the first one comes again. The range must hold at least one
  // stage, or the modulo divides by zero.
  void fightOn(std::size_t& next, int firstStage, int lastStage) {
    std::vector<int> stages;
    for (int id = firstStage; id <= lastStage; ++id)
      if (server::gameData().m_DungeonTollgateSC.f_GetSC(id)) stages.push_back(id);
    next += ask(CS_DungeonChallenge, stages.at(next % stages.size())) == OR_Succeed;
  }
  void fightInArena() {
    constexpr int32_t kFirst = 5001, kStep = 20;
    ask(CS_ArenaList);
    const int32_t place = server::arenaPlacesOf(player()).now;
    // He challenges whoever stands 20 places ahead. Place 0 is taken as 5001, so the first
    // challenge goes to 4981, and from there the next goes to 4961.
    ask(CS_ArenaChallenge, (place == 0 ? kFirst : place) - kStep, 0);
  }
  // Fifteen challenges, three in each of five chapters, with one buff taken after each chapter.
  // The answers are ignored, so it may be called again when some of them are refused.
  void climb() {
    for (uint16_t chapter = 1; chapter < 6; ++chapter) {
      for (uint8_t stage = 1; stage <= 3; ++stage)
        ask(CS_RunningManChallenge, chapter, stage, uint8_t{3});
      ask(CS_RunningManBuff, chapter, uint8_t{1});
    }
  }
  // Gives one piece of each of the consecutive fragment ids before it joins them: for treasure
  // 5008 these are 6081 to 6084.
  void make(int treasure, int firstFragment, int fragments) {
    for (int i = 0; i < fragments; ++i) give(TreasureFragment, firstFragment + i, 1);
    ask(CS_TreasureSynthesisOnKey, treasure, 1);
  }
  void makePurple() { make(5008, 6081, 4); }
  void makeOrange() { make(5012, 6121, 5); }
  void recruit(int kind, int tickets) {
    constexpr uint8_t kTenForTickets = 3;
    give(Good, tickets, 10);
    ask(CS_ShopLotteryBuy, kind, kTenForTickets, uint8_t{0});
  }
  void join() {
    constexpr int64_t kWeakest = 12;
    ask(CS_LegionApply, kWeakest);
    // The answer to an application is not awaited by the clock: hurry() carries out at once what
    // is planned for later.
    realm.hurry();
  }
  void offer(int kind) {
    join();
    pass(kDay);  // one a day
    ask(CS_LegionSacrifice, static_cast<uint8_t>(kind));
  }
  // Sends one hero to the first land that accepts him and stops there. Land 1 gets the last hero
  // of the list, land 2 the one before him, so a hero who is already on patrol is not offered to
  // the next land. He must have at least six heroes, or at() throws.
  void patrol(int type) {
    const auto heroes = player().all<struct SC_CardInit>();
    for (int land = 1; land <= 6; ++land) {
      ask(CS_PatrolChallenge, land);
      const int hero = heroes.at(heroes.size() - land).tempId;
      if (ask(CS_PatrolBegin, land, hero, type) == OR_Succeed) return;
    }
  }
  void meetRebels() {
    constexpr int kQuarter = 15 * 60;
    server::lookForRebels(player());
    pass(kQuarter);
    server::lookForRebels(player());
    ask(ChatSocketCommand::CR_CrusadeRebel, player().id, player().id, uint8_t{1});
  }
  void train(SocketCommand way) {
    ask(CS_TacticalPickupOneKey);
    ask(way);
  }

  // Does something for a task of this kind. The others are done by what he is and has.
  void work(Kind kind) {
    constexpr int kNormal = 1, kSuperior = 2, kTicket = 206, kSuperiorTicket = 207;
    constexpr uint8_t kGenerals = 1, kFirstGoods = 0;
    constexpr int kForVigor = 11, kForSycee = 21;
    // The casts to void drop the answers of the server. Whether the work was good for anything is
    // seen only when the task is claimed again.
    switch (kind) {
      case Kind::MainPve_X:
      case Kind::MainPve_Win_X:
      case Kind::MainPve_Star_X:
        return fightOn(mainStage_, 10100, 19999);
      case Kind::ElitePve_Fight_X:
      case Kind::ElitePve_Clearance_X:
      case Kind::ElitePve_Star_X:
        return fightOn(eliteStage_, 20100, 29999);
      case Kind::FightGeneral_Draw_X:
        return recruit(kNormal, kTicket);
      case Kind::GodGeneral_Draw_X:
      case Kind::High_CardDraw10_X:
        return recruit(kSuperior, kSuperiorTicket);
      case Kind::Arena_Rank_X:
      case Kind::Arena_Win_X:
        return fightInArena();
      case Kind::Card_Fit_X:
        return train(CS_TacticalTransOnekey);
      case Kind::Card_DiamondFit_X:
        return train(CS_TacticalTransSycee);
      case Kind::Magic_Synthesis_X:
        return make(5004, 6041, 3);
      case Kind::Magic_Synthesis_Q_X:
      case Kind::Treasure_Syn_Purple:
        return makePurple();
      case Kind::Treasure_Syn_Orange:
        return makeOrange();
      case Kind::Through_Rank_X:
      case Kind::Through_Star_X:
        return climb();
      case Kind::Through_Reset_X:
        return void(ask(CS_RunningManReset));
      case Kind::Legion_Make:
        return join();
      case Kind::Legion_Publicity_L:
        return offer(1);
      case Kind::Legion_Publicity_M:
        return offer(2);
      case Kind::Legion_Publicity_H:
        return offer(3);
      case Kind::FightGeneral_Shop_Refresh_X:
        return void(ask(CS_ShopRandRefresh, kGenerals));
      case Kind::FightGeneral_Shop_Buy_X:
      case Kind::God_Shop_Consume_X:
        // A place of the store sells once until the goods are drawn anew, so the refresh prepares
        // place 0 for the next call.
        ask(CS_ShopRandBuy, kGenerals, kFirstGoods);
        return void(ask(CS_ShopRandRefresh, kGenerals));
      case Kind::Arena_Shop_Consume_X:
        return void(ask(CS_Reputation, int16_t{1}));
      case Kind::Rebels_Shop_Consume_X:
        return void(ask(CS_BattleFeatBuy, 1, 1));
      case Kind::ThroughShop_Consume_X:
        return void(ask(CS_RunningManShopBuy, int16_t{1}, int16_t{1}));
      case Kind::Shop_Sycee_Consume_X:
        return void(ask(CS_ShopResourceBuy, 6, 1));
      case Kind::Crusade_Buy:
        return void(ask(CS_ShopResourceBuy, 3, 1));
      case Kind::Rebels_Dam_Max:
      case Kind::Rebels_Exploits_X:
      case Kind::Rebels_Attack_X:
      case Kind::Rebels_Beat_X:
        return meetRebels();
      case Kind::Patrol_X:
        return patrol(kForVigor);
      case Kind::Patrol_H_X:
        return patrol(kForSycee);
      case Kind::Treasure_Grab_X:
        return void(ask(CS_GrabTreasureOneKey, 5016));
      case Kind::PluginLv_X:
        give(Good, 109, 100);
        return void(ask(CS_BattleFormation));
      case Kind::LifStar_Max:
        give(Good, 108, 1000);
        return void(
            ask(CS_CardSkyDestiny, player().all<struct SC_FormationInfo>().back().cardId, 10));
      case Kind::SendEngery_X:
        // A new friend with each call, beginning with id 1. hurry() stands between the two
        // requests so that the application is dealt with before vigor is sent.
        ask(ChatSocketCommand::CR_ApplyFriend, ++friend_);
        realm.hurry();
        return void(ask(ChatSocketCommand::CR_SendVigor, friend_));
      case Kind::AllServ_Welfare_X:
        // The counter starts at 10 and is raised before use, so the first call asks for 11.
        return void(ask(CS_GetAllServFund, ++welfare_));
      default:
        // Reached only by a kind that is not listed above and whose task could not be claimed
        // without work. FAIL() returns from this function alone, which is why it has to be void.
        FAIL() << "nothing counts for it";
    }
  }

 private:
  // Numbers of fights won, not stage ids. Main and elite stages are counted apart, so each sort
  // goes on where it stopped.
  std::size_t mainStage_ = 0, eliteStage_ = 0;
  int64_t friend_ = 0;
  int welfare_ = 10;
};

TEST(SevenDayTasksTest, EachOfThemCanBeDone) {
  SevenDayPlayer idle;
  AbleSevenDayPlayer able;
  // A login before each step and one after the last make a login on each of the kDays days. Both
  // players are moved on separately.
  for (int day = 1; day < kDays; ++day) {
    able.payAndLogIn();
    idle.pass(kDay);
    able.pass(kDay);
  }
  able.payAndLogIn();
  for (const SevenActivityTaskDT* task : server::gameData().m_SevenActivityTaskSC.f_GetAll()) {
    constexpr int kTries = 200;
    SCOPED_TRACE(std::string(task->szDonditionDesc));
    const Kind kind{static_cast<uint8_t>(task->itype)};
    // Login tasks are the exception: the days that went by are enough for these, even for somebody
    // who does nothing.
    EXPECT_EQ(idle.claim(*task), kind == Kind::Login ? OR_Succeed : eOR_ParamErr);
    int32_t result = able.claim(*task);
    // eOR_ParamErr is taken as "not done yet" and is the only answer that leads to more work. Any
    // other one ends the loop, and the expectation below then shows it. Tasks that he fulfils by
    // what he is and has never enter the loop.
    for (int tries = 0; tries < kTries && result == eOR_ParamErr; ++tries) {
      able.refill();
      able.work(kind);
      result = able.claim(*task);
    }
    EXPECT_EQ(result, OR_Succeed);
  }
}

TEST(SevenDayTasksTest, WhoPlaysEveryDayIsStrongEnough) {
  constexpr int kLevelOfTheWeek = 30, kFights = 5;
  AbleSevenDayPlayer daily{false};
  // He goes to the last day in one step, and only then plays up to the level of the week. The
  // money comes afterwards, so it has no part in how he got there.
  daily.pass((kDays - 1) * kDay);
  server::playUpTo(daily.player(), kLevelOfTheWeek);
  daily.refill();
  daily.climb();
  // Each meeting lets a quarter of an hour pass, 75 minutes in all.
  for (int fight = 0; fight < kFights; ++fight) daily.meetRebels();
  for (const SevenActivityTaskDT* task : server::gameData().m_SevenActivityTaskSC.f_GetAll()) {
    const Kind kind{static_cast<uint8_t>(task->itype)};
    // Only the kinds that depend on how strong he is are claimed here. The others are left to the
    // test above.
    if (kind == Kind::Through_Star_X || kind == Kind::Through_Rank_X ||
        kind == Kind::Rebels_Dam_Max || kind == Kind::Rebels_Exploits_X) {
      EXPECT_EQ(daily.claim(*task), OR_Succeed) << std::string(task->szDonditionDesc);
    }
  }
}

}  // namespace
