// What shops with fixed goods know of the player's purchases, and prices that rise with them.
#include "challenges/tower/running_man_shop_pool.h"
#include "net/conn/game_socket.h"
#include "playerdata/rising_prices.h"
#include "support/pools_test.h"

namespace {

struct GoodsPoolTest : test::PoolsTest {
  GoodsPoolTest() { time(1'700'000'000); }
  RunningManShopPool& shop = *pools().m_RunningManShopPool;

  void buy(const std::vector<CMsg_SC_RunningManShopNode>& goods) {
    push(SocketCommand::SC_RunningManShopInit,
         messageBody(SocketCommand::SC_RunningManShopInit, std::span(goods)));
  }
  int bought(int id) const { return shop.f_GetForId(id)->m_iBuyTimes; }
  int neverForgotten() const {
    const auto kept = std::ranges::find_if(
        shop.f_GetAll(), [](const auto& goods) { return goods->m_Template->iRefreshType == 0; });
    return static_cast<int>((*kept)->iId());
  }
};

TEST_F(GoodsPoolTest, TheWholeListNamesOnlyWhatWasBought) {
  buy({{1, 2}, {2, 5}, {999, 1}});
  buy({{2, 6}});
  EXPECT_EQ(bought(1), 2) << "after a purchase the others stay";
  const auto answer = [](int32_t result) {
    GameSocket::GetInstance().answer(CommandId(SocketCommand::CS_RunningManShopInit), result);
  };
  shop.f_GetNewShop({});
  answer(OR_Error_Disconnect);
  EXPECT_EQ(bought(1), 2);
  shop.f_GetNewShop({});
  buy({{2, 1}});
  answer(OR_Succeed);
  EXPECT_EQ(bought(1), 0);
  EXPECT_EQ(bought(2), 1);
}

TEST_F(GoodsPoolTest, ANewDayForgetsWhatIsCountedByTheDay) {
  const int kept = neverForgotten();
  buy({{1, 2}, {static_cast<uint16_t>(kept), 1}});
  gameEvents().f_ForceBroadcast(MessageDef::TheNextDay);
  EXPECT_EQ(bought(1), 0);
  EXPECT_EQ(bought(kept), 1);
}

TEST(RisingPrices, TheLastOneHolds) {
  EXPECT_EQ(f_GetNumberAt("0;5;10", 1), 5);
  EXPECT_EQ(f_GetNumberAt("0;5;10", 15), 10);
  EXPECT_EQ(f_GetNumberAt("", 3), 0);
  EXPECT_EQ(f_GetRisingPrice("20;40;80", 0), 20);
  EXPECT_EQ(f_GetRisingPrice("20;40;80", 1, 3), 200);
  EXPECT_EQ(f_GetRisingPrice("2000000000", 0, 3), std::numeric_limits<int>::max());
  EXPECT_EQ(f_GetRisingPrice("20", 0, 0), 0);
}

}  // namespace
