// Reading what the server recorded of a fight.
#include "battle/record/battle_data_pool.h"

#include "support/fight_record.h"
#include "support/pools_test.h"

namespace {

using test::FightRecord;

// Each test gets its own copy of a small record, may alter it, and hands it to the pool with
// receive(), which wraps the bytes into a message and pushes it as the server would. Two of the
// twelve places are taken, the first and the last.
struct RecordTest : test::PoolsTest {
  void receive(const Bytes& record) {
    push(SocketCommand::SC_FightRet, FightRecord::message(record));
  }
  BattleDataPool& pool = *pools().m_BattleDataPool;

  FightRecord fight = [] {
    FightRecord made;
    made.roles[0] = {1, 0, 1201, 0, 1000, 0};
    // More hit points than 32 bits can hold, so a reader that narrows them is found out.
    made.roles[11] = {2, 1, 1202, 5, 5'000'000'000, 0};
    // Two attacks in the first turn, the second of them without hits, and a single attack with a
    // single hit in the second turn. The test of records that break off counts on that last shape.
    made.turns = {
        {{{1, 120111, 6, 4}, {{2, eHit_Critical, -300, 3, 10101, eBase}, {1, 0, 50}}}, {{2}, {}}},
        {{{2, 120211, 28, 1}, {{1, eHit_Fatal, -700}}}}};
    return made;
  }();
};

TEST_F(RecordTest, GivesTheFightersAndTheirAttacksInOrder) {
  EXPECT_FALSE(pool.f_CheckIsLoadSuc());
  receive(fight.bytes());
  ASSERT_EQ(pool.f_GetMaxTurn(), 2);
  EXPECT_EQ(pool.f_GetRoleList()[11].m_iMaxHp, 5'000'000'000);
  // A place that the record leaves empty reads as id 0.
  EXPECT_EQ(pool.f_GetRoleList()[5].m_iId, 0);

  const auto turn = pool.f_GetBattleTurn(0);
  const auto attack = turn->f_GetCurRoleAttack();
  EXPECT_EQ(attack->m_iStayPos, 6);
  ASSERT_EQ(attack->m_aData.size(), 2U);
  EXPECT_EQ(attack->m_aData[0].m_iHp, -300);
  EXPECT_EQ(attack->m_aData[0].m_iBuf1, 10101);
  // Each call moves on to the next attack: the first had two hits, this one has none. Behind the
  // last one the answer stays null, however often it is asked for.
  EXPECT_TRUE(turn->f_GetCurRoleAttack()->m_aData.empty());
  EXPECT_EQ(turn->f_GetCurRoleAttack(), nullptr);
  EXPECT_EQ(turn->f_GetCurRoleAttack(), nullptr);
  EXPECT_EQ(pool.f_GetBattleTurn(2), nullptr);

  // A later record replaces the earlier one: one turn, not three.
  fight.turns.pop_back();
  receive(fight.bytes());
  EXPECT_EQ(pool.f_GetMaxTurn(), 1);
  pool.f_Reset();
  EXPECT_FALSE(pool.f_CheckIsLoadSuc());
}

TEST_F(RecordTest, KeepsTheCompleteTurnsOfOneThatBreaksOff) {
  const Bytes whole = fight.bytes();
  for (std::size_t size = CreateAttackBuf::kLeastSize; size < whole.size(); ++size) {
    receive(Bytes(whole.begin(), whole.begin() + static_cast<std::ptrdiff_t>(size)));
    // Where the second turn begins: it consists of one turn head, one attack and one hit, so their
    // sizes are taken off the end. A cut before this point leaves no complete turn, a later one
    // leaves the first.
    const std::size_t second =
        whole.size() - wireSize<stTurnInfor> - wireSize<stAttackInfor> - wireSize<stBeAttackInfor>;
    EXPECT_EQ(pool.f_GetMaxTurn(), size < second ? 0 : 1) << size;
    EXPECT_EQ(pool.isUnreadable(), size < second) << size;
  }
}

TEST_F(RecordTest, TrustsNoSizesAndCounts) {
  // Sends a good record first, so that the refusal must also clear what was loaded before, not
  // just ignore the bad one.
  const auto refuses = [&](const Bytes& body) {
    receive(fight.bytes());
    push(SocketCommand::SC_FightRet, body);
    return pool.isUnreadable() && !pool.f_CheckIsLoadSuc();
  };
  Bytes short_ = fight.bytes();
  short_.resize(CreateAttackBuf::kLeastSize - 1);
  EXPECT_TRUE(refuses(FightRecord::message(short_)));
  EXPECT_TRUE(refuses(FightRecord::message(Bytes(2'000'000))));
  Bytes damaged = FightRecord::message(fight.bytes());
  // Turns over all bits of one byte after the message has been packed, so it differs whatever its
  // value was.
  damaged[12] ^= 0xff;
  EXPECT_TRUE(refuses(damaged));
  // Two thousand million turns, attacks and hits.
  for (const std::size_t count : {CreateAttackBuf::kLeastSize - 8, CreateAttackBuf::kLeastSize + 4,
                                  CreateAttackBuf::kLeastSize + 28}) {
    // Four bytes change and the length stays the same, so the count promises far more than
    // follows. No more than the two turns that are really there may come out.
    Bytes record = fight.bytes();
    const int32_t most = INT32_MAX;
    std::memcpy(record.data() + count, &most, sizeof most);
    receive(record);
    EXPECT_LE(pool.f_GetMaxTurn(), 2);
  }
  fight.turns.clear();  // says nothing: the fight is still waited for
  receive(fight.bytes());
  EXPECT_FALSE(pool.f_CheckIsLoadSuc());
  EXPECT_FALSE(pool.isUnreadable());
}

// A hit is dealt out in tenths: however many segments there are, from 1 to 10, their shares must
// add up to 10, or damage would be lost or counted twice.
TEST(RoleAttackTest, DividesAHitIntoSegments) {
  RoleAttack attack;
  for (int segments = 1; segments <= 10; ++segments) {
    attack.m_iMaxHarmNum = segments;
    ASSERT_TRUE(attack.CreateHarmData());
    // The hit remembers how many of its segments have been dealt, so each round needs a new one,
    // while the attack is used again.
    RoleAttack::Hit hit;
    int sum = 0;
    for (int i = 0; i < segments; ++i) sum += attack.f_GetCurHarmPercent(hit);
    EXPECT_EQ(sum, 10) << segments;
    EXPECT_EQ(attack.f_GetCurHarmPercent(hit), 0);
  }
  // Shares are rounded towards zero: 4 tenths of -7 are -2.8 and give -2. 9999999 comes back whole
  // even for one tenth. For -2,000,000,000 and 6 the product no longer fits 32 bits, so it must be
  // worked out in a wider type.
  const auto harm = [](int hp, int share) { return RoleAttack::harmOf({.m_iHp = hp}, share); };
  EXPECT_EQ(harm(-1000, 2), -200);
  EXPECT_EQ(harm(-7, 4), -2);
  EXPECT_EQ(harm(-7, 6), -4);
  EXPECT_EQ(harm(9999999, 1), 9999999);
  EXPECT_EQ(harm(-2'000'000'000, 6), -1'200'000'000);
  // No segments count as one, which brings all ten tenths.
  attack.m_iMaxHarmNum = 0;
  EXPECT_TRUE(attack.CreateHarmData());
  RoleAttack::Hit hit;
  EXPECT_EQ(attack.f_GetCurHarmPercent(hit), 10);
  for (const int segments : {-1, 11}) {
    attack.m_iMaxHarmNum = segments;
    EXPECT_FALSE(attack.CreateHarmData());
  }
}

}  // namespace
