// Fights that are replayed from hand-written records.
#include "support/fight_test.h"

namespace {

using test::FightRecord;

constexpr int kGuanYu = 1201, kZhangFei = 1202;
constexpr int kGuanYuStrikes = 120111, kZhangFeiStrikes = 120211;

struct ReplayTest : test::FightTest {
  // Two heroes face each other; 1 is the player's, 2 the other's.
  FightRecord fight = [] {
    FightRecord made;
    made.roles[0] = {1, 0, kGuanYu, 0, 1000, 0};
    made.roles[6] = {2, 1, kZhangFei, 0, 1000, 0};
    return made;
  }();
  static FightRecord::Attack attack(int64_t by, int32_t at, std::vector<stBeAttackInfor> hits) {
    return {{by, by == 1 ? kGuanYuStrikes : kZhangFeiStrikes, at, 1}, std::move(hits)};
  }
  void play() {
    receive(fight);
    enter();
  }
  static float hp(int64_t id) { return static_cast<float>(unit(id)->m_RoleControlDT().m_iHp); }
};

TEST_F(ReplayTest, PlaysAFightFromItsStartToItsEnd) {
  fight.turns = {
      {attack(1, eStay_BeforeB, {{2, 0, -400}}), attack(2, eStay_BeforeA, {{1, 0, -100}})},
      {attack(1, eStay_BeforeB, {{2, eHit_Fatal, -700}})}};
  enter();
  pass(5);
  EXPECT_EQ(turns, "");  // the record may come late
  receive(fight);
  pass(1.2);
  ASSERT_TRUE(unit(1) && unit(2));
  EXPECT_LT(unit(1)->node().worldPosition().x, 0);
  EXPECT_GT(unit(2)->node().worldPosition().x, 0);
  pass(5);
  EXPECT_EQ(hp(2), 600);
  playToItsEnd();
  EXPECT_EQ(turns, "12");
  pass(20);
  EXPECT_EQ(ends, 1);
  EXPECT_FALSE(pools().m_BattleDataPool->f_CheckIsLoadSuc());
}

}  // namespace
