// What recycling and rebirth bring, number by number.
#include "equipment/recycle/returns.h"

#include "equipment/recycle/recycle_items.h"
#include "support/team_test.h"
#include "tables/cards/card_evolve.h"

namespace {

using enum EM_ResourceType;

constexpr int kHuaXiong = 1410, kGuanYu = 1201;  // blue and red

struct ReturnsTest : test::TeamTest {
  // Gives the amount of the first matching entry, and 0 when there is none. Amounts are not added
  // up, so a second entry of the same thing would go unnoticed here; the tests that compare whole
  // lists do notice it.
  static int of(const AwardList& returns, EM_ResourceType type, int id) {
    const auto found = std::ranges::find_if(
        returns, [=](const ResourceCommonDT& back) { return back.isSame(type, id); });
    return found == returns.end() ? 0 : found->mResourceNum;
  }
  static CardPoolDT card(int kind, int level, int exp = 0) {
    CardPoolDT card;
    // The casts are needed because a braced initializer does not let an int narrow to 16 bits.
    card.f_UpdateInfo(
        {.tempId = static_cast<int16_t>(kind), .lv = static_cast<int16_t>(level), .uExp = exp});
    return card;
  }
};

TEST_F(ReturnsTest, ANewHeroBringsHisSoulOnly) {
  // The whole list is compared, so an entry too many fails as well as a wrong amount.
  EXPECT_EQ(Returns::CardRecycle(card(kHuaXiong, 1), 0),
            (AwardList{{Money, eUserAttr_GeneralSoul, 400}}));
  EXPECT_EQ(Returns::CardRecycle(card(kGuanYu, 1), 0),
            (AwardList{{Money, eUserAttr_GeneralSoul, 48'000}, {Good, 111, 30}}));
  // The leader gives nothing back for his level 80 or his 500 experience, so the list is empty and
  // not filled with zeros.
  EXPECT_TRUE(Returns::CardRebirth(card(kLeader, 80, 500), 0).empty());
}

TEST_F(ReturnsTest, ExperienceComesBackInStones) {
  // The experience returns twice over: in three kinds of stones, which leave a rest, and in money
  // one for one, 39,999 for 39,999. The second argument, 7, comes back unchanged as good 108.
  const AwardList returns = Returns::CardRecycle(card(kGuanYu, 1, 39'999), 7);
  EXPECT_EQ(of(returns, Good, 129), 1);
  EXPECT_EQ(of(returns, Good, 128), 1);
  EXPECT_EQ(of(returns, Good, 127), 1) << "the rest is lost";
  EXPECT_EQ(of(returns, Money, eUserAttr_Money), 39'999);
  EXPECT_EQ(of(returns, Good, 108), 7);
}

TEST_F(ReturnsTest, BreakthroughsAndAwakeningComeBack) {
  CardPoolDT hero = card(kGuanYu, 1);
  // The id is made of the hero and the step: 1201 * 100 + 5 = 120105.
  hero.m_iEvolveId(kGuanYu * 100 + 5);
  hero.m_iLvAwaken = 1;
  hero.m_iFlagAwaken = 100;
  // The copies are added up from the table, so the expected amounts follow it. Without the ASSERT
  // a sum of 0 would let the lines below pass without testing anything.
  int copies = 0;
  for (const auto* step : hero.m_aCardEvolveDT()) copies += step->iNeedCardNum;
  ASSERT_GT(copies, 0);
  // A copy used up counts as much as the hero himself: two copies would make 48,000 * 3 = 144,000.
  // Rebirth below pays in fragments instead, 80 for a copy.
  EXPECT_EQ(of(Returns::CardRecycle(hero, 0), Money, eUserAttr_GeneralSoul), 48'000 * (1 + copies));
  const AwardList reborn = Returns::CardRebirth(hero, 0);
  EXPECT_EQ(of(reborn, CardFragment, kGuanYu), 80 * copies);
  EXPECT_EQ(of(reborn, Good, 106), 5);
  EXPECT_EQ(of(reborn, AwakenEquip, 2102), 1);
  EXPECT_EQ(of(reborn, AwakenEquip, 2103), 1) << "and the second place of the next level";
  EXPECT_EQ(of(reborn, AwakenEquip, 2104), 1);
}

TEST_F(ReturnsTest, GearBringsWhatItHasCost) {
  EquipPoolDT sword;
  sword.f_UpdateInfo({.tempId = 3032, .lvIntensify = 1, .lvRefine = 1, .expRefine = 5});
  // Five billion does not fit into an int, so the amount must stop at the largest int,
  // 2,147,483,647, and not wrap around.
  const AwardList returns = Returns::EquipRecyle(
      sword, {.totalMoney = 5'000'000'000, .totalSycee = 3, .totalFragment = 2});
  EXPECT_EQ(of(returns, Money, eUserAttr_Prestige), 30'000);
  EXPECT_EQ(of(returns, Good, 110), 40);
  EXPECT_EQ(of(returns, Money, eUserAttr_Money), std::numeric_limits<int>::max());
  EXPECT_EQ(of(returns, Money, eUserAttr_Sycee), 3);
  EXPECT_EQ(of(returns, EquipFragment, 4032), 2);

  TreasurePoolDT book;
  book.f_UpdateInfo(
      {.tempId = 5004, .Num = 1, .lvIntensify = 3, .expIntensify = 1100, .lvRefine = 3});
  // Rebirth returns the book itself as one piece, and the money is a single entry of 31,510.
  EXPECT_EQ(Returns::TreasureRebirth(book), (AwardList{{Good, 105, 30},
                                                       {Treasure, 5004, 1},
                                                       {Treasure, 5000, 3},
                                                       {Money, eUserAttr_Money, 30'000 + 1510}}));
}

TEST_F(ReturnsTest, OnlyWhatNobodyNeedsIsOffered) {
  using enum EM_RecyleOrRebirth;
  ownHeroes({kLeader, kGuanYu, kHuaXiong, 1202, 1203});
  // This change gives 1202 something to return, which is why it is the only hero offered for
  // rebirth at first.
  push(SocketCommand::SC_CardInit, std::vector{hero(1202, 5)}, EM_Change::Changed);
  ownEquips({3000, 3004, 3016, 3032}, 2);
  // The leader, the hero in place 1 and the reinforcement are in use, which leaves 1410 and 1202
  // for recycling. The leader wears 3032, so that piece is missing from the gear offered below.
  place(0, kLeader, {3032});
  place(1, kGuanYu);
  reinforce({1203});
  const auto offered = [](EM_RecyleOrRebirth mode) {
    std::vector<int> kinds;
    // The kinds are kept in the order offered, so the comparisons below also check the sorting:
    // 1410 stands before 1202.
    for (const RecycleItem& item : f_GetRecycleItems(mode)) kinds.push_back(item.thing.mResourceId);
    return kinds;
  };
  EXPECT_EQ(offered(CardRecyle), (std::vector{kHuaXiong, 1202}));
  EXPECT_EQ(offered(CardRebirth), std::vector{1202}) << "the leader has nothing to give back";
  push(SocketCommand::SC_CardInit, std::vector{SC_CardInit{kLeader, kLeader, 5, 0, 100001}},
       EM_Change::Changed);
  // Being in the team keeps a hero from being recycled, but it does not keep the leader from
  // rebirth once he has something to give back.
  EXPECT_EQ(offered(CardRebirth), (std::vector{1202, kLeader}));
  EXPECT_EQ(offered(EquipRecyle), (std::vector{3000, 3004, 3016}));
  EXPECT_EQ(offered(EquipRebirth), (std::vector{3016}));
  // Three kinds can be recycled, yet the automatic choice takes only two things, and for rebirth
  // it takes none.
  EXPECT_EQ(f_GetAutoItems(EquipRecyle).size(), 2U);
  EXPECT_TRUE(f_GetAutoItems(EquipRebirth).empty());
}

}  // namespace
