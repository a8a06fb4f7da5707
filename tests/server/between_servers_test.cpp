// The fights between servers on the local one: how likely a win is, what it brings, and what is
// refused.
#include "net/messages/arena.h"
#include "server/people/daily_player.h"
#include "support/realm_test.h"

namespace {

using Command = SocketCommand;
// The player is created on day 0 and fights on the days that toDay sets, and his wins are read
// from the growth of his score. Chances are measured over many days, since each day has ten free
// fights. The days must move forward from one measurement to the next, because a day's fights are
// gone once they are used.
constexpr int kDay = 24 * 3600;

struct BetweenServersTest : test::RealmTest {
  int64_t now = 1'700'020'800;

  BetweenServersTest() {
    player().role.createTime = static_cast<int32_t>(now);
    server::playUpTo(player(), 26);
    toDay(0);
  }
  void toDay(int day) { clock.set(now + day * kDay); }
  int score() { return player().attribute(eUserAttr_CrossServerScore); }
  // Of all free fights of some days.
  double partWon(int first, int days) {
    // A win brings at least 20 points and a defeat fewer, so the score tells them apart although
    // both return OR_Succeed. The eleventh request of each day has to be refused.
    constexpr int kFights = 10, kForWin = 20;
    int won = 0;
    for (int day = first; day < first + days; ++day) {
      toDay(day);
      for (int i = 0; i < kFights; ++i) {
        const int before = score();
        EXPECT_EQ(ask(Command::CS_CrossBattle), OR_Succeed);
        won += score() - before >= kForWin;
      }
      EXPECT_EQ(ask(Command::CS_CrossBattle), eOR_CrossBattleTims);
    }
    return static_cast<double>(won) / (days * kFights);
  }
};

TEST_F(BetweenServersTest, OpponentsAreAboutAsStrong) {
  constexpr int kDays = 8;
  const double won = partWon(0, kDays);
  // Of 80 fights, 37 to 63 may be won.
  EXPECT_GT(won, 0.45);
  EXPECT_LT(won, 0.8);
  EXPECT_EQ(ask(Command::CS_CrossBattleBuyTims, uint8_t{3}), eOR_CrossBattleBuy);
}

TEST_F(BetweenServersTest, WhoIsStrongerThanOthersOfHisLevelWinsMore) {
  constexpr int kDays = 10;
  constexpr int16_t kFar = 200;
  const double before = partWon(0, kDays);
  for (SC_EquipInfo piece : player().all<SC_EquipInfo>()) {
    // Written straight into the player's records, past the costs and limits of the server.
    piece.lvIntensify = kFar;
    player().put(piece);
  }
  // The second ten days follow the first. With 60 wins of 100 before, more than 70 are needed now.
  EXPECT_GT(partWon(kDays, kDays), before + 0.1);
}

TEST_F(BetweenServersTest, CardsAreFoughtWithOnTheEighthDay) {
  EXPECT_EQ(ask(Command::CS_CrossCardBattleInfor, 0), eOR_OutOfTimeRange);
  toDay(7);
  EXPECT_EQ(ask(Command::CS_CrossCardRandUser, 0), eOR_CrossCardBattleNoRegedit);
  // This request also enters him for the card battle. The one on day 0 was refused and has not
  // done so, as the line above shows.
  EXPECT_EQ(ask(Command::CS_CrossCardBattleInfor, 0), OR_Succeed);
  for (int deals = 0; deals < 3; ++deals)
    EXPECT_EQ(ask(Command::CS_CrossCardRandCard, 0), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_CrossCardRandCard, 0), eOR_TimesLimit);
  // The same hero stands in two places.
  EXPECT_EQ(ask(Command::CS_CrossCardSaveFormation,
                CMsg_SC_CrossCardBattleFormation{{1201, 1201, 1202, 1203, 1204, 1205}}),
            eOR_ParamErr);
}

}  // namespace
