// Offers for ingots: a price that is struck out is the one that the item shop asks, so that nobody
// pays more for a bargain.
#include <map>

#include "events/seven_activity_task_pool.h"
#include "framework/util/math.h"
#include "support/support.h"
#include "tables/activities/discount_prop.h"
#include "tables/activities/every_day_hot_sale.h"
#include "tables/activities/rank_gift.h"
#include "tables/base/sc_pool.h"
#include "tables/events/new_year_selling.h"
#include "tables/legion/legion_shop_time_limit.h"
#include "tables/shop/running_man_shop.h"
#include "tables/shop/shop_gift.h"
#include "tables/shop/shop_resource.h"

namespace {

// The price of one piece is worked out for what the item shop sells, and then the offers of
// several tables are held against it. The constructor loads the tables and fills the prices, and
// check() compares one offer at a time. Some tables hold the struck price itself; for others
// full() works it back from the reduced price and the percentage.
constexpr int kSycee = eUserAttr_Sycee, kWhole = 100;

struct OffersTest : testing::Test {
  // The key is the type of the resource and its id, since an id alone may mean different things in
  // different types.
  std::map<std::pair<int, int>, double> prices;  // of one piece in the item shop, undiscounted

  OffersTest() {
    test::loadTables();
    for (const ShopResourceDT* row : tables().m_ShopResourceSC.f_GetAll()) {
      // Both columns are lists, of which the first entry counts here. A discount of 0 means none,
      // and is replaced by 100 below so that nothing is divided by zero.
      const int discount = ccMath::f_String2ArrayInt(row->szDIscount, ";").front();
      const double price = ccMath::f_String2ArrayInt(row->szNewNum, ";").front();
      // For example, 5 pieces for 80 at a discount of 50 give 80 * 100 / 50 / 5 = 32 for one
      // piece.
      prices[{row->iType, row->iTempId}] =
          price * kWhole / (discount ? discount : kWhole) / row->iNum;
    }
  }

  void check(const std::string& where, int id, std::pair<int, int> thing, int count, double struck,
             int price) {
    EXPECT_LT(price, struck) << where << " " << id;
    const auto shop = prices.find(thing);
    // What the item shop doesn't sell has no price to compare with. Such an offer must still be
    // cheaper than its struck price.
    if (shop == prices.end()) return;
    // Prices are whole numbers, so one that is worked back can miss a little: half of 33 rounded
    // to 17 leads back to 34.
    EXPECT_NEAR(struck, shop->second * count, 2) << where << " " << id;
  }
  // The discount is the share still to be paid: 140 at 50 were 280 before. At 100 both prices
  // would be equal, and check() would fail.
  static double full(int price, int discount) { return double(price) * kWhole / discount; }
};

TEST_F(OffersTest, StrikeOutWhatTheItemShopAsks) {
  for (const RankGiftDT* row : tables().m_RankGiftSC.f_GetAll())
    check("level", row->iId, {row->iRewardType, row->iRewardId}, row->iRewardCount,
          full(row->iBuyPrice, row->iDiscount), row->iBuyPrice);
  for (const NewYearSellingDT* row : tables().m_NewYearSellingSC.f_GetAll())
    check("festival", row->iId, {row->iRescId, row->iSellId}, row->iCount,
          full(row->iDiscountPrice, row->iDiscountPer), row->iDiscountPrice);
  // In this table iSellId holds the type and iRescId the id, the other way round than in the
  // festival's.
  for (const DiscountPropDT* row : tables().m_DiscountPropSC.f_GetAll())
    check("sale", row->iId, {row->iSellId, row->iRescId}, row->iCount, row->iPrimeNum,
          row->iDiscountPrice);
  for (const HalfDiscountDT* row : tables().m_HalfDiscountSC.f_GetAll())
    check("half price", row->iId, {row->iResType, row->iResId}, row->iResNum, row->iCostNum,
          HalfDiscountPoolDT{row, 0}.f_GetPrice());
  for (const EveryDayHotSaleDT* row : tables().m_EveryDayHotSaleSC.f_GetAll())
    check("seven days", row->iId, {row->iGoodsType, row->iGoodsId}, row->iGoodsNum,
          full(row->iConsumeNum, row->iDiscount), row->iConsumeNum);
  // Ids are counted up from 1 until a row is missing, so a gap would end the loop early. Rows that
  // ask for another currency are passed over, because their numbers can't be compared with ingots.
  for (int id = 1; const LegionShopTimeLimitDT* row = tables().m_LegionShopTimeLimitSC.f_GetSC(id);
       ++id)
    if (row->iBuyResID == kSycee)
      check("legion", id, {row->iSailResTypeID, row->iSailResID}, row->iSailResCount,
            row->iBuyResCount, row->iBuyDiscount);
  for (const RunningManShopDT* row : tables().m_RunningManShopSC.f_GetAll())
    if (row->iTokenResID1 == kSycee)
      check("tower", row->iId, {row->iSailResTypeID, row->iSailResID}, row->iSailResCount,
            full(row->iTokenResCount1, row->iDiscount), row->iTokenResCount1);
  for (const ShopGiftDT* row : tables().m_ShopGiftSC.f_GetAll())
    check("VIP", row->iId, {row->iType, row->iTempId}, row->iNum, row->iOldNum, row->iNewNum);
}

}  // namespace
