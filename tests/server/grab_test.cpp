// Grabbing treasures on the local server: whom a player meets, what it costs, and how far it leads.
#include <set>

#include "net/messages/battle.h"
#include "server/awards.h"
#include "server/people/outfit.h"
#include "support/realm_test.h"
#include "tables/base/sc_pool.h"
#include "tables/equipment/treasure_fragments.h"

namespace {

using enum EM_ResourceType;
using Command = SocketCommand;

constexpr int16_t kFragment = 6041;
constexpr int kTreasure = 5004, kPrecious = 5016;

struct GrabTest : test::RealmTest {
  GrabTest() {
    constexpr int16_t kHeroes[] = {0, 1109, 1110, 1111};
    for (uint8_t position = 0; const int16_t hero : kHeroes)
      server::place(player(), position++, {.card = {.tempId = hero, .lv = 12}});
    player().put(SC_ClothArrayInfo{{0, 1, 2, 3, 4, 5}});
  }
  int vigor() { return player().attribute(eUserAttr_Vigor); }
  void vigor(int points) { player().attribute(eUserAttr_Vigor, points); }
  int fragments() {
    int count = 0;
    // One entry can stand for several copies, so the numbers are added up rather than the entries
    // counted.
    for (const SC_TreasureFragmentInfo& stack : player().all<SC_TreasureFragmentInfo>())
      count += stack.num;
    return count;
  }
  int treasures(int kind) {
    int count = 0;
    for (const SC_TreasureInfo& stack : player().all<SC_TreasureInfo>())
      if (stack.tempId == kind) count += stack.Num;
    return count;
  }
};

TEST_F(GrabTest, ATreasureIsCompletedInAnEvening) {
  constexpr int kEvenings = 10, kVigorOfAnEvening = 30;
  for (int evening = 0; evening < kEvenings; ++evening) {
    vigor(kVigorOfAnEvening);
    // The fighting stops as soon as this evening's treasure is made, or when less than the 2 vigor
    // of a fight remain. An evening without success ends the whole run: with 0 treasures on the
    // second evening 0 == 1 is false, nothing more is fought, and the final count falls short.
    while (vigor() > 1 && treasures(kTreasure) == evening) {
      EXPECT_EQ(ask(Command::CS_GrabTreasureOneKey, kTreasure), OR_Succeed);
      // The result goes unchecked because the synthesis is refused as long as a fragment is
      // missing.
      ask(Command::CS_TreasureSynthesisOnKey, kTreasure, 1);
    }
  }
  EXPECT_EQ(treasures(kTreasure), kEvenings);
}

TEST_F(GrabTest, EveryFightCostsVigorAndMayBeLost) {
  note(player(), server::Deed::TreasureMade);  // for the first one all goes well
  vigor(400);
  int won = 0;
  // Opponents have to be asked for first; before that there is nobody to fight.
  EXPECT_EQ(ask(Command::CS_GrabTreasure, kFragment, uint8_t{0}), eOR_UserNotFound);
  EXPECT_EQ(ask(Command::CS_GrabTreasureInfo, kFragment), OR_Succeed);
  while (vigor() > 0) {
    const int money = player().attribute(eUserAttr_Money), before = vigor(), had = fragments();
    EXPECT_EQ(ask(Command::CS_GrabTreasureSweep, kFragment, uint8_t{5}), OR_Succeed);
    // A fight costs 2 vigor, so going from 400 to 390 means five fights. Fewer than five are right
    // if a fragment was won or the vigor ran out.
    const int fights = (before - vigor()) / 2;
    EXPECT_GE(fights, 1);
    EXPECT_TRUE(fights == 5 || fragments() > had || vigor() == 0);
    EXPECT_GT(player().attribute(eUserAttr_Money), money);
    won += fragments() - had;
  }
  // 400 vigor pay for 200 fights, so the fragments won must lie between 20 and 70 for a hundred
  // fights.
  EXPECT_GT(won, 40);
  EXPECT_LT(won, 140);
  EXPECT_EQ(ask(Command::CS_GrabTreasure, kFragment, uint8_t{0}), eOR_ResLimit);
  EXPECT_EQ(ask(Command::CS_GrabTreasureOneKey, kPrecious), eOR_ResLimit);
  // Enough for one fight again, so that the refusals below are about the parameters and not the
  // vigor.
  vigor(2);
  EXPECT_EQ(ask(Command::CS_GrabTreasure, kFragment, uint8_t{6}), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_GrabTreasure, int16_t{1}, uint8_t{0}), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_GrabTreasureOneKey, 1), eOR_ParamErr);
}

// Nobody can grab what he has no fragment of, but for the simple ones. Red ones are exchanged for.
TEST_F(GrabTest, AnyTreasureCanBeBegunByFighting) {
  constexpr int kWonFight = 1371, kFights = 50'000, kSimple = 3, kRed = 6;
  std::set<int> begun;
  for (int fight = 0; fight < kFights; ++fight) {
    const AwardNode award = server::drawAward(player(), kWonFight).front();
    // What counts is the treasure and not the single fragment: drawing one of its parts marks it
    // as begun.
    if (award.type == static_cast<int>(TreasureFragment))
      begun.insert(tables().m_TreasureFragmentsSC.f_GetSC(award.id)->iTreasureId);
  }
  for (const TreasureFragmentsDT* part : tables().m_TreasureFragmentsSC.f_GetAll())
    if (part->iImportant != kSimple && part->iImportant != kRed) {
      EXPECT_TRUE(begun.contains(part->iTreasureId)) << part->szName;
    }
}

TEST_F(GrabTest, ATreasureTakesOneOfEachFragment) {
  for (const int fragment : {6041, 6042, 6042, 6042}) give(TreasureFragment, fragment, 1);
  EXPECT_EQ(ask(Command::CS_TreasureSynthesisOnKey, kTreasure, 1), eOR_TreasureFragmentError);
  give(TreasureFragment, 6043, 2);
  EXPECT_EQ(ask(Command::CS_TreasureSynthesisOnKey, kTreasure, 2), eOR_TreasureFragmentError);
  EXPECT_EQ(ask(Command::CS_TreasureSynthesisOnKey, kTreasure, 0), eOR_ParamErr);
  EXPECT_EQ(ask(Command::CS_TreasureSynthesisOnKey, kTreasure, 1), OR_Succeed);
  EXPECT_EQ(treasures(kTreasure), 1);
  // Of six fragments three are used up: two of 6042 and one of 6043 remain. A second treasure
  // would need another 6041.
  EXPECT_EQ(fragments(), 3);
}

}  // namespace
