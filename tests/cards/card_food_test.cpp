// Which stones a hero learns from, and how far they lead him.
#include "cards/card_food.h"

#include "cards/sky_destiny.h"
#include "support/team_test.h"

namespace {

constexpr int kZhangFei = 1202;
constexpr int kPlain = 116, kBetter = 127, kGood = 128, kBest = 129;  // 500, 5000, 10000, 20000

struct CardFoodTest : test::TeamTest {
  void ownStones(std::vector<std::pair<int, int>> stones) {
    std::vector<SC_ItemInit> stacks;
    // The kind serves as the stack's id too, so a kind listed twice would name the same stack.
    for (const auto& [kind, num] : stones) stacks.push_back({kind, kind, num});
    push(SocketCommand::SC_ItemInfo, stacks);
  }
  static std::string taken(const CardFoodPlan& plan) {
    std::string text;
    for (const auto& [goods, num] : plan.stacks)
      text += formatted("{0}x{1} ", goods->m_iTempleteId(), num);
    return text + std::to_string(plan.exp);
  }
};

TEST_F(CardFoodTest, TheLeastPreciousStonesAreTakenFirst) {
  push(SocketCommand::SC_CardInit, std::vector{hero(kZhangFei, 50)});
  CardPoolDT& card = *cards.f_GetForId(kZhangFei);
  EXPECT_EQ(taken(f_PlanCardFood(card, 1)), "0");
  ownStones({{kBest, 9}, {kGood, 9}, {kBetter, 1}, {kPlain, 2}});
  const int need = card.CountNeedExp(50);
  ASSERT_EQ(need, 15'540);
  // 2 x 500 + 5000 + 10000 = 16000 is the first sum to cover 15540, so the 20000 stones stay
  // untouched.
  EXPECT_EQ(taken(f_PlanCardFood(card, 1)), "116x2 127x1 128x1 16000");
  // A single stone of 500 would land exactly on the need, yet the plan takes two and reports 1000.
  card.m_iExp = need - 500;  // exactly one stone is missing
  EXPECT_EQ(taken(f_PlanCardFood(card, 1)), "116x2 1000") << "one more than that";
}

TEST_F(CardFoodTest, StonesLeadToTheTopAndNoFurther) {
  push(SocketCommand::SC_CardInit, std::vector{hero(kZhangFei, 1)});
  CardPoolDT& card = *cards.f_GetForId(kZhangFei);
  const int first = card.CountNeedExp(1), second = card.CountNeedExp(2);
  EXPECT_EQ(f_GetLevelsGained(card, first - 1), 0);
  // The first level is paid in full and the second only by half, which counts as one level.
  EXPECT_EQ(f_GetLevelsGained(card, first + second / 2), 1);
  card.m_iLv = 99;
  // From level 99 even two billion points bring a single level, so 100 is the top.
  EXPECT_EQ(f_GetLevelsGained(card, 2'000'000'000), 1);
}

TEST_F(CardFoodTest, TriesAtDestinyStayWithinOneRequest) {
  CardSkyDestinyDT row;
  row.iOnceUp = 10;
  row.iGoodsNum = 2;
  row.iNowExp5 = 100;
  EXPECT_EQ(SkyDestiny::f_GetTries(row, 0, 1000), 5);
  // Seven stones at two a try pay for three tries; the odd one is left over.
  EXPECT_EQ(SkyDestiny::f_GetTries(row, 0, 7), 3) << "no more than there are stones for";
  // Progress already beyond the 100 of the row still gives one try, not zero or a negative number.
  EXPECT_EQ(SkyDestiny::f_GetTries(row, 500, 1000), 1);
  row.iNowExp5 = 100'000;
  // The stones would pay for 1000 / 2 = 500 tries, so it is the limit of one request that gives
  // 100.
  EXPECT_EQ(SkyDestiny::f_GetTries(row, 0, 1000), 100);
  EXPECT_EQ(SkyDestiny::f_GetTries({}, 0, 0), 0) << "a row without numbers";
}

}  // namespace
