// What comes back to players by itself.
#include "support/realm_test.h"

namespace {

// Moves the clock, lets the realm catch up and reads the energy, each step going on from the one
// before.
struct RecoveryTest : test::RealmTest {
  int energyAfter(int minutes) {
    clock.set(clock.seconds() + minutes * 60);
    realm.passTime();
    return player().attribute(eUserAttr_Energy);
  }
};

TEST_F(RecoveryTest, GivesAPointEverySoOftenUntilItIsFull) {
  EXPECT_EQ(energyAfter(60), 100);
  player().attribute(eUserAttr_Energy, 50);
  EXPECT_EQ(energyAfter(5), 50);
  // 5 + 8 minutes make two points; 8 counted alone would be too few.
  EXPECT_EQ(energyAfter(8), 52) << "no minute is lost";
  EXPECT_EQ(energyAfter(24 * 60), 100) << "also while he is away";
  player().attribute(eUserAttr_Energy, 140);
  EXPECT_EQ(energyAfter(60), 140) << "what pills have brought stays";
}

}  // namespace
