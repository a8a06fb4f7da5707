// What is put into a piece by holding a button, and what is fed to a treasure.
#include "equipment/refine_draft.h"
#include "equipment/treasure_food.h"
#include "support/team_test.h"

namespace {

constexpr int kOrangePiece = 3016, kSmallStone = 101, kStone = 104;
constexpr int kJade = 5000, kPearl = 5002;                                // only food
constexpr int kBlue = 5004, kPurple = 5008, kOrange = 5012, kRed = 5016;  // worn

struct FeedingTest : test::TeamTest {
  using Treasure = SC_TreasureInfo;
  // Empty places are passed over, so the same helper reads a plain list of food and a row of
  // places where some hold nothing.
  static std::vector<int64_t> ids(const auto& foods) {
    std::vector<int64_t> ids;
    for (const auto& food : foods)
      if (food) ids.push_back(food->iId());
    return ids;
  }
  // Gives the pool's own record, so a test that changes it changes what the rules read. The id
  // must be owned, as the result is not checked.
  static TreasurePoolDT& treasure(int64_t id) { return *pools().m_TreasurePool->f_GetForId(id); }
};

TEST_F(FeedingTest, StonesInUseLieOnTopOfTheRecords) {
  ownEquips({kOrangePiece, 3017});
  ownGoods(kSmallStone, 5);
  RefineDraft draft{.equip = pools().m_EquipPool->f_GetForId(kOrangePiece)};
  EXPECT_TRUE(draft.f_Use(kSmallStone, 1));
  EXPECT_TRUE(draft.f_Use(kSmallStone, 4)) << "one only, which leads to the next level";
  // Of five stones one went in, and then one more although four were asked for. Two further ones
  // complete the level, which leaves a single stone.
  EXPECT_EQ(draft.f_GetLeft(kSmallStone), 3);
  EXPECT_TRUE(draft.f_Use(kSmallStone, 1));
  EXPECT_TRUE(draft.f_Use(kSmallStone, 1));
  const LevelReached reached = draft.f_GetReached(*draft.equip);
  EXPECT_EQ(reached.level, 1);
  // The draft only reckons: the record keeps its level until the server sends another.
  EXPECT_EQ(draft.equip->m_lvRefine, 0);
  // Stones of a draft count for its own piece alone, so asking about another piece gives that
  // one's plain state.
  EXPECT_EQ(draft.f_GetReached(*pools().m_EquipPool->f_GetForId(3017)).points, 0);
  // A request for more than is left is refused as a whole and not cut down to what there is.
  EXPECT_FALSE(draft.f_Use(kSmallStone, 2)) << "there is one left";
  // There are plenty of these stones, so the refusal below can only come from the level.
  ownGoods(kStone, 9);
  draft.equip->m_lvRefine = kTopRefineOfEquip;
  EXPECT_FALSE(draft.f_Use(kStone, 1));
}

TEST_F(FeedingTest, OnlyWhatIsNotMissedIsFed) {
  ownHeroes({kLeader});
  // For treasure 1 the list leaves out 1 itself, 6 because it has been strengthened, and 7 because
  // it is worn.
  push(SocketCommand::SC_TreasureInfo,
       std::vector{Treasure{.id = 1, .tempId = kRed, .Num = 1, .lvIntensify = 1},
                   Treasure{.id = 2, .tempId = kPearl, .Num = 3, .lvIntensify = 1},
                   Treasure{.id = 3, .tempId = kBlue, .Num = 1, .lvIntensify = 1},
                   Treasure{.id = 4, .tempId = kPurple, .Num = 1, .lvIntensify = 1},
                   Treasure{.id = 5, .tempId = kOrange, .Num = 1, .lvIntensify = 1},
                   Treasure{.id = 6, .tempId = kBlue, .Num = 1, .lvIntensify = 2},
                   Treasure{.id = 7, .tempId = kBlue + 1, .Num = 1, .lvIntensify = 1}});
  place(0, kLeader, {0, 0, 0, 0, 0, 7});
  EXPECT_EQ(ids(f_GetTreasureFood(treasure(1), {})), (std::vector<int64_t>{2, 5, 4, 3}))
      << "first what is there for it";
  EXPECT_EQ(ids(f_GetTreasureFood(treasure(5), {})), (std::vector<int64_t>{2, 4, 3}))
      << "orange ones are for red ones";
  const auto& pearls = pools().m_TreasurePool->f_GetForId(2);
  const FoodPlaces taken = {pearls, nullptr, pearls, nullptr};
  // Two of the three pearls lie in places, so one is left. A record stays in the list as long as
  // one of it is left, hence still four entries.
  EXPECT_EQ(f_GetFoodLeft(pearls, taken), 1);
  EXPECT_EQ(f_GetTreasureFood(treasure(1), taken).size(), 4U);
  EXPECT_EQ(f_GetFoodExp(taken), 2 * pearls->m_TreasureDT()->iExp);
  // There are four places: the three pearls fill the first ones, and the last takes blue 3 rather
  // than the better 5 or 4.
  EXPECT_EQ(ids(f_ChooseTreasureFood(treasure(1))), (std::vector<int64_t>{2, 2, 2, 3}));
}

TEST_F(FeedingTest, ManyLevelsTakeNoMoreThanTheyNeed) {
  push(SocketCommand::SC_TreasureInfo,
       std::vector{Treasure{.id = 1, .tempId = kBlue, .Num = 1, .lvIntensify = 1},
                   Treasure{.id = 2, .tempId = kJade, .Num = 9, .lvIntensify = 1}});
  using Counts = std::map<int64_t, int>;
  EXPECT_EQ(f_GetLevelForAllFood(treasure(1)), 1) << "jade is as good";
  // The last argument lets in food that is as good as the treasure. Without it the nine jades do
  // not count.
  EXPECT_EQ(f_CountFoodFor(treasure(1), 4, false), Counts{});
  EXPECT_EQ(f_CountFoodFor(treasure(1), 1, true), Counts{});
  // Levels 2 to 4 need 690 points. One jade gives 500, and a second would make it 1000, so it is
  // not taken and the count stays below the goal.
  EXPECT_EQ(f_CountFoodFor(treasure(1), 4, true), (Counts{{2, 1}}));  // 500 of 180 + 230 + 280
}

TEST_F(FeedingTest, ALevelForWhichNothingIsLeftDoesNotCount) {
  push(SocketCommand::SC_TreasureInfo,
       std::vector{Treasure{.id = 1, .tempId = kOrange, .Num = 1, .lvIntensify = 2},
                   Treasure{.id = 2, .tempId = kJade, .Num = 1, .lvIntensify = 1}});
  const int need = static_cast<int>(f_GetTreasureIntenNeed(5)(2));
  // With the 500 points of the jade this makes exactly what the level needs, which is not enough.
  // One point more, added below, tips it over.
  treasure(1).m_ExpIntensify = need - 500;
  EXPECT_EQ(f_GetLevelForAllFood(treasure(1)), 2);
  ++treasure(1).m_ExpIntensify;
  EXPECT_EQ(f_GetLevelForAllFood(treasure(1)), 3);
}

}  // namespace
