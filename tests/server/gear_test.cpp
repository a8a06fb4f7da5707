// Raising equipment and treasures on the local server: what it takes, and what is refused.
#include "server/gear_costs.h"
#include "support/realm_test.h"

namespace {

using enum EM_ResourceType;
using Command = SocketCommand;

constexpr int kOrangePiece = 3016, kFragment = 4016, kTreasure = 5012, kFood = 5002;
constexpr int kStone = 104, kSmallStone = 101, kPill = 105;

// Both getters look the item up anew by its id and hand back a copy, so a result shows the state
// at the moment of the call. The item must still exist: value() throws on an empty result.
struct GearTest : test::RealmTest {
  SC_EquipInfo piece() { return player().find<SC_EquipInfo>(sword).value(); }
  SC_TreasureInfo treasure() { return player().find<SC_TreasureInfo>(book).value(); }

  int64_t sword = own<SC_EquipInfo>(Equip, kOrangePiece);
  int64_t book = own<SC_TreasureInfo>(Treasure, kTreasure);
};

TEST_F(GearTest, StonesRefineAsFarAsTheyGo) {
  const auto refine = [&](int stone, int num) {
    return ask(Command::CS_EquipRefine, sword, stone, num);
  };
  EXPECT_EQ(refine(kStone, 1), eOR_ItemError);
  give(Good, kStone, 2000);
  give(Good, kSmallStone, 9);
  give(Good, kPill, 1);
  EXPECT_EQ(refine(kPill, 1), eOR_ItemError) << "that is for treasures";
  EXPECT_EQ(refine(kStone, -1), eOR_ParamErr);
  EXPECT_EQ(refine(kStone, 1), OR_Succeed);
  EXPECT_EQ(piece().lvRefine, 5);
  // One stone counts for 1000. The five levels take 40 + 80 + 140 + 220 + 320 = 800 of it, and the
  // remaining 200 count towards the sixth.
  EXPECT_EQ(piece().expRefine, 1000 - 40 - 80 - 140 - 220 - 320);
  // The 2 says how many pairs of stone and number follow. Offering a large surplus ends at level
  // 50 and not in an error.
  EXPECT_EQ(ask(Command::CS_EquipRefineOnekey, sword, 2, kSmallStone, 9, kStone, 1000), OR_Succeed);
  EXPECT_EQ(piece().lvRefine, 50);
  // At least 999 of the large stones are left, so the refusal comes from the level and not from an
  // empty stock.
  EXPECT_EQ(refine(kStone, 1), eOR_LevelLimit);
  EXPECT_EQ(ask(Command::CS_EquipRefineOnekey, sword, 0), eOR_ParamErr);
}

TEST_F(GearTest, LuckyStepsLeadFurtherForTheSamePrice) {
  reachLevel(100);
  constexpr int kMoney = 100'000'000;
  give(Money, eUserAttr_Money, kMoney);
  int steps = 0;
  // The request names the next level, yet a lucky one leads beyond it, so the level is read again
  // every time. The cap of 200 ends the loop if nothing moves. From level 1, single steps would
  // need 189 requests to reach 190.
  while (piece().lvIntensify < 190 && steps < 200) {
    ASSERT_EQ(
        ask(Command::CS_EquipIntensifyOneKey, sword, static_cast<int16_t>(piece().lvIntensify + 1)),
        OR_Succeed);
    ++steps;
  }
  EXPECT_LT(steps, 188);
  EXPECT_GT(steps, 150) << "it stays something special";
  EXPECT_EQ(player().state<server::GearCosts>().spent.at(sword).totalMoney,
            kMoney - player().attribute(eUserAttr_Money));
}

TEST_F(GearTest, StepsLeadFurtherAsOftenAsTheVipLevelPromises) {
  constexpr int kSteps = 2000, kTopVip = 1'000'000;
  reachLevel(100);
  player().attribute(eUserAttr_Vip, kTopVip);
  player().attribute(eUserAttr_Money, 100'000'000);
  std::array<int, 4> steps{};  // by the levels that they led up
  for (int i = 0; i < kSteps; ++i) {
    // Each trial starts from level 1 again. Level 4 afterwards means three levels gained and
    // counts in steps[3]; at() throws if a step leads further than that.
    SC_EquipInfo begun = piece();
    begun.lvIntensify = 1;
    player().put(begun);
    ASSERT_EQ(ask(Command::CS_EquipIntensifyOneKey, sword, int16_t{2}), OR_Succeed);
    ++steps.at(static_cast<std::size_t>(piece().lvIntensify - 1));
  }
  // With 2000 trials a share of 0.35 has a standard deviation of about 0.011, so 0.03 leaves
  // nearly three of them for chance.
  EXPECT_NEAR(steps[2] / double(kSteps), 0.35, 0.03);
  EXPECT_NEAR(steps[3] / double(kSteps), 0.15, 0.03);
}

TEST_F(GearTest, TriesForAStarEndWithIt) {
  const auto tryStar = [&](uint8_t payment) {
    return ask(Command::CS_EquipStarsup, sword, payment);
  };
  EXPECT_EQ(tryStar(1), eOR_Money);
  EXPECT_EQ(tryStar(2), eOR_Sycee);
  EXPECT_EQ(tryStar(3), eOR_EquipFragmentError);
  EXPECT_EQ(tryStar(4), eOR_ParamErr);
  give(Money, eUserAttr_Money, 100'000'000);
  give(EquipFragment, kFragment, 1);
  EXPECT_EQ(tryStar(3), OR_Succeed);
  // The try paid with the fragment above counts as the first.
  int tries = 1;
  for (; tries < 1000 && piece().stars == 0; ++tries) EXPECT_EQ(tryStar(1), OR_Succeed);
  EXPECT_GE(tries, 5);
  EXPECT_LT(tries, 100);
  EXPECT_EQ(piece().lucky, 0);
  const SC_EquipCostHistory spent = player().state<server::GearCosts>().spent.at(sword);
  EXPECT_EQ(spent.totalMoney, 100'000'000 - player().attribute(eUserAttr_Money));
  EXPECT_EQ(spent.totalFragment, 1);
  while (piece().stars < 3) ASSERT_EQ(tryStar(1), OR_Succeed);
  EXPECT_EQ(tryStar(1), eOR_LevelLimit);
}

TEST_F(GearTest, TreasuresAreFedWithNewOnesThatNobodyWears) {
  const auto feed = [&](int64_t first, int64_t second = 0) {
    return ask(Command::CS_TreasureIntensify, book, first, second, int64_t{0}, int64_t{0},
               int64_t{0});
  };
  const int64_t food = own<SC_TreasureInfo>(Treasure, kFood);
  EXPECT_EQ(feed(food), eOR_Money);
  // The refusals below must cost nothing: the one feeding that succeeds takes exactly these 10,000
  // and leaves 0.
  give(Money, eUserAttr_Money, 10'000);
  EXPECT_EQ(feed(0), eOR_TreasureError);
  EXPECT_EQ(feed(food, food), eOR_TreasureError) << "there is one only";
  EXPECT_EQ(feed(food, book), eOR_TreasureError);
  EXPECT_EQ(feed(food), OR_Succeed);
  EXPECT_GT(treasure().lvIntensify, 1);
  EXPECT_EQ(player().attribute(eUserAttr_Money), 0);
  EXPECT_EQ(player().all<SC_TreasureInfo>().size(), 1U);
}

TEST_F(GearTest, LaterStepsOfATreasureTakeCopies) {
  give(Money, eUserAttr_Money, 10'000'000);
  give(Good, kPill, 10'000);
  int steps = 0;
  while (ask(Command::CS_TreasureRefine, book) == OR_Succeed) ++steps;
  EXPECT_GT(steps, 0);
  // Pills were given in plenty, so what is missing here is a second treasure of the same kind. The
  // copy serves once no formation holds it.
  EXPECT_EQ(ask(Command::CS_TreasureRefine, book), eOR_TreasureError);
  const int64_t copy = own<SC_TreasureInfo>(Treasure, kTreasure);
  player().put(SC_FormationInfo{0, 1, {0, 0, 0, 0, copy, 0}});
  EXPECT_EQ(ask(Command::CS_TreasureRefine, book), eOR_TreasureError) << "it is worn";
  player().put(SC_FormationInfo{0, 1, {}});
  EXPECT_EQ(ask(Command::CS_TreasureRefine, book), OR_Succeed);
  EXPECT_EQ(treasure().lvRefine, steps + 1);
}

}  // namespace
