// The shops with fixed prices: what their goods tell of what is left, and of what unlocks them.
#include "engine/ui/label.h"
#include "net/messages/shop.h"
#include "playerdata/user_data_unit.h"
#include "shop/multi/shop_kinds.h"
#include "support/pages_test.h"
#include "support/pools_test.h"
#include "ui/navigation.h"

namespace {

// The shop page is opened for a kind of shop, and its rows are read as the player sees them: by
// the labels and buttons of each child of the grid. Purchases are pushed into the pool before the
// page opens. One test needs no page and checks the goods' own rules about limits.
struct ShopMutiTest : test::WithPages<test::PoolsTest> {
  ShopMutiTest() { pools().m_UserData->f_UpdateLeader(80, 0); }
  Handle<Node> row(int index) {
    return page("ShopMutiCommonPage")->f_GetObject("UIGridParent")->child(index);
  }
  std::string text(int index, const char* label) {
    return row(index)->child(label)->get<Label>()->text();
  }
};

TEST_F(ShopMutiTest, GoodsTellWhatIsLeftAndWhatUnlocksThem) {
  // Of 10 each, the first goods are all bought and the second have 10 - 3 = 7 left.
  const std::vector<CMsg_SC_RunningManShopNode> bought{{1, 10}, {2, 3}};
  push(SocketCommand::SC_RunningManShopInit,
       messageBody(SocketCommand::SC_RunningManShopInit, std::span(bought)));
  ccUIManage::f_Open("ShopMutiCommonPage", EM_ShopMutiType::RunningMan);
  EXPECT_TRUE(row(0)->child("HasBuy")->active());
  EXPECT_FALSE(row(0)->child("BtnBuy")->active());
  EXPECT_EQ(text(0, "BuyTimes"), "（10/10）");
  EXPECT_EQ(text(0, "BuyLimit"), "");
  EXPECT_TRUE(row(1)->child("BtnBuy")->active());
  EXPECT_EQ(text(1, "BuyLimit"), "[ff5e00]今日还可购买7次");
  EXPECT_TRUE(row(3)->child("Lock")->active()) << "it takes 45 stars of the tower";
  EXPECT_FALSE(row(3)->child("BtnBuy")->active());
}

TEST_F(ShopMutiTest, SomeLimitsAreNone) {
  for (const int limit : {0, 999999}) {
    // More is bought than either limit allows, so a plain comparison would call both sold out.
    const ShopMutiGoods goods{.bought = 1000000, .limit = limit};
    EXPECT_FALSE(goods.hasLimit() || goods.isSoldOut()) << limit;
  }
}

// The page that leads to a shop that there is not comes back.
TEST_F(ShopMutiTest, WhoFindsAShopClosedComesBack) {
  ccUIManage::f_Open("RunningManPage");
  // The page has to be on hold before the shop opens, since that is where the shop finds the way
  // back.
  ccUIHoldPool::GetInstance().f_Hold(*page("RunningManPage"));
  // There is no kind 99, so the page closes again by itself.
  ccUIManage::f_Open("ShopMutiCommonPage", 99);
  EXPECT_FALSE(isOpen("ShopMutiCommonPage"));
  EXPECT_TRUE(isOpen("RunningManPage"));
}

}  // namespace
