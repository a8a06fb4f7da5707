// The arena of the local server: who gets which place, what that costs and earns, and how likely a win is.
#include "net/messages/arena.h"
#include "server/people/others.h"
#include "server/people/outfit.h"
#include "support/realm_test.h"

namespace {

using Command = SocketCommand;

struct ArenaServerTest : test::RealmTest {
  // Somebody who has played for some days, with what one finds on the way.
  void raise(int16_t level, int suit) {
    constexpr int16_t kHeroes[] = {0, 1109, 1110, 1111, 1104, 1119};
    for (uint8_t position = 0; const int16_t hero : kHeroes)
      server::place(player(), position++,
                    {.card = {.tempId = hero, .lv = level},
                     .evolved = 1 + level / 15,
                     .firstPiece = suit,
                     .piece = {.lvIntensify = level}});
    player().put(SC_ClothArrayInfo{{0, 1, 2, 3, 4, 5}});
  }
  void vigor(int points) { player().attribute(eUserAttr_Vigor, points); }
  // His place, as the next list tells it.
  int32_t fight(int32_t place) {
    ask(Command::CS_ArenaList);
    return ask(Command::CS_ArenaChallenge, place, 0);
  }
};

TEST_F(ArenaServerTest, OnlyThoseWhoWereShownCanBeFought) {
  raise(80, 3016);
  vigor(3);
  EXPECT_EQ(ask(Command::CS_ArenaChallenge, 4981, 0), eOR_UserNotFound);
  EXPECT_EQ(fight(3), eOR_LevelLimit);
  EXPECT_EQ(fight(4981), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_ArenaChallenge, 4981, 0), eOR_UserNotFound) << "he stands there himself";
  EXPECT_EQ(fight(4961), eOR_ResLimit);
  vigor(100);
  ask(Command::CS_ArenaList);
  EXPECT_EQ(ask(Command::CS_ArenaSweep, 4961, uint8_t{5}, 1), eOR_ParamErr) << "those above are fought";
  EXPECT_EQ(ask(Command::CS_ArenaSweep, 5000, uint8_t{5}, 1), OR_Succeed);
}

TEST_F(ArenaServerTest, ACardLiesBehindEachWonFight) {
  raise(80, 3016);
  vigor(100);
  EXPECT_EQ(fight(4981), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_ArenaChooseAward, uint8_t{1}), OR_Succeed);
  EXPECT_EQ(ask(Command::CS_ArenaChooseAward, uint8_t{1}), eOR_ParamErr);
}

}  // namespace
