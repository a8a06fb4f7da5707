// What shops with fixed goods know of the player's purchases, and prices that rise with them.
#include "challenges/tower/running_man_shop_pool.h"
#include "net/conn/game_socket.h"
#include "playerdata/privileges.h"
#include "playerdata/rising_prices.h"
#include "shop/shop_resource_pool.h"
#include "support/pools_test.h"
#include "tables/shop/vip_privilege.h"

namespace {

// The test plays the server: buy() pushes a list of purchases into the pool, and bought() reads
// what the pool then holds. Lists that come unasked are merged, while one that answers
// f_GetNewShop replaces the counts. The clock is set before each test begins. The remaining tests
// compare the item shop's limits with the VIP table and work out prices from lists of numbers.
struct GoodsPoolTest : test::PoolsTest {
  GoodsPoolTest() { time(1'700'000'000); }
  RunningManShopPool& shop = *pools().m_RunningManShopPool;

  void buy(const std::vector<CMsg_SC_RunningManShopNode>& goods) {
    push(SocketCommand::SC_RunningManShopInit,
         messageBody(SocketCommand::SC_RunningManShopInit, std::span(goods)));
  }
  int bought(int id) const { return shop.f_GetForId(id)->m_iBuyTimes; }
  int neverForgotten() const {
    // The id is looked up in the table, not fixed here. A refresh type of 0 marks goods whose
    // count outlives the day.
    const auto kept = std::ranges::find_if(
        shop.f_GetAll(), [](const auto& goods) { return goods->m_Template->iRefreshType == 0; });
    return static_cast<int>((*kept)->iId());
  }
};

TEST_F(GoodsPoolTest, TheWholeListNamesOnlyWhatWasBought) {
  buy({{1, 2}, {2, 5}, {999, 1}});
  // Nobody asked for this list, so it speaks of goods 2 alone and leaves the count of goods 1 at
  // 2.
  buy({{2, 6}});
  EXPECT_EQ(bought(1), 2) << "after a purchase the others stay";
  const auto answer = [](int32_t result) {
    GameSocket::GetInstance().answer(CommandId(SocketCommand::CS_RunningManShopInit), result);
  };
  shop.f_GetNewShop({});
  // A request that fails must not clear anything, since no new list has come to replace the old
  // counts.
  answer(OR_Error_Disconnect);
  EXPECT_EQ(bought(1), 2);
  shop.f_GetNewShop({});
  // The list arrives before the answer that ends the request. Goods 1 are missing from it and fall
  // back to 0.
  buy({{2, 1}});
  answer(OR_Succeed);
  EXPECT_EQ(bought(1), 0);
  EXPECT_EQ(bought(2), 1);
}

TEST_F(GoodsPoolTest, ANewDayForgetsWhatIsCountedByTheDay) {
  const int kept = neverForgotten();
  buy({{1, 2}, {static_cast<uint16_t>(kept), 1}});
  // The message alone brings the new day; the clock stands still.
  gameEvents().f_ForceBroadcast(MessageDef::TheNextDay);
  EXPECT_EQ(bought(1), 0);
  EXPECT_EQ(bought(kept), 1);
}

// A limit of 0 is none at all: whoever may buy nothing would get as much as he likes.
TEST_F(GoodsPoolTest, TheItemShopSellsWhatVipLevelsPromise) {
  using enum EM_ResourceType;
  struct Promise {
    int privilege;
    EM_ResourceType type;
    int id;
  };
  constexpr Promise kPromises[] = {
      {EM_VipPrivilege::CrusadeTokens, Good, 202}, {EM_VipPrivilege::TreasureBoxes, Good, 332},
      {EM_VipPrivilege::EquipBoxes, Good, 322},    {EM_VipPrivilege::ExpStones, Good, 128},
      {EM_VipPrivilege::VigorPills, Good, 201},    {EM_VipPrivilege::EnergyPills, Good, 200},
      {EM_VipPrivilege::Silver, Money, 8},
  };
  for (const auto& [privilege, type, id] : kPromises) {
    const auto goods = pools().m_ShopResourcePool->f_GetShopPoolDtByTypeAndId(type, id);
    for (int vip = 0; vip <= VipPrivilegeDT::kTopLevel; ++vip) {
      EXPECT_GT(goods->f_GetLimit(vip), 0) << id << " at VIP " << vip;
      EXPECT_EQ(goods->f_GetLimit(vip), GetTimesByVip(privilege, vip)) << id << " at VIP " << vip;
    }
  }
}

TEST(RisingPrices, TheLastOneHolds) {
  EXPECT_EQ(f_GetNumberAt("0;5;10", 1), 5);
  // Positions count from 0, and one past the end takes the last number.
  EXPECT_EQ(f_GetNumberAt("0;5;10", 15), 10);
  EXPECT_EQ(f_GetNumberAt("", 3), 0);
  EXPECT_EQ(f_GetRisingPrice("20;40;80", 0), 20);
  // Three pieces from position 1 on cost 40 + 80 + 80 = 200, as the last price is repeated.
  EXPECT_EQ(f_GetRisingPrice("20;40;80", 1, 3), 200);
  // Three times 2000000000 doesn't fit into an int, so the sum stops at the largest one instead of
  // turning negative.
  EXPECT_EQ(f_GetRisingPrice("2000000000", 0, 3), std::numeric_limits<int>::max());
  EXPECT_EQ(f_GetRisingPrice("20", 0, 0), 0);
}

}  // namespace
