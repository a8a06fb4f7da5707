// Messages of shops, discounts and recharging.
#pragma once

#include <array>
#include <cstdint>

#include "net/codec/fixed_text.h"
#include "net/codec/record_codec.h"

// How often a discounted good was bought.
struct SC_DiscountPropInfoNode {
  int32_t id = 0;
  int32_t buyTimes = 0;
  FIELDS(id, buyTimes)
};
static_assert(wireSize<SC_DiscountPropInfoNode> == 8);

// How often a pay tier was bought.
struct SC_RechargeHistoryNode {
  int32_t id = 0;
  int32_t times = 0;
  FIELDS(id, times)
};
static_assert(wireSize<SC_RechargeHistoryNode> == 8);

// One way of recruiting cards.
struct SC_ShopLotteryInfo {
  int32_t lotteryId = 0;
  int32_t totalTimes = 0;
  int32_t lastFreeTime = 0;    // seconds since 1970
  uint8_t totalHalfTimes = 0;  // draws at half price
  FIELDS(lotteryId, totalTimes, lastFreeTime, totalHalfTimes)
};
static_assert(wireSize<SC_ShopLotteryInfo> == 13);

// What was bought in the gift shop.
struct SC_ShopGiftInfo {
  int64_t buyMask = 0;  // times bought, a decimal digit for each of 16 gifts
  FIELDS(buyMask)
};
static_assert(wireSize<SC_ShopGiftInfo> == 8);

// How often a good of the item shop was bought today.
struct SC_ShopResourceInfo {
  int32_t id = 0;
  int16_t buyTimes = 0;
  FIELDS(id, buyTimes)
};
static_assert(wireSize<SC_ShopResourceInfo> == 6);

// What a shop with changing goods has on its shelves.
struct SC_ShopRandInfo {
  uint8_t eRandShop = 0;       // which shop
  int16_t propFreshTimes = 0;  // paid refreshes today
  int16_t freeTimes = 0;       // free refreshes left
  int32_t lastTime = 0;        // when a free refresh was last added
  int32_t buyMask = 0;         // goods bought
  std::array<int32_t, 6> goodsId{};
  FIELDS(eRandShop, propFreshTimes, freeTimes, lastTime, buyMask, goodsId)
};
static_assert(wireSize<SC_ShopRandInfo> == 37);

// How often a good of the reputation shop was bought.
struct SC_QueryReputation {
  int16_t id = 0;
  int32_t buyTimes = 0;
  FIELDS(id, buyTimes)
};
static_assert(wireSize<SC_QueryReputation> == 6);

// How often a good of the shop between servers was bought.
struct CMsg_SC_GoodInfoNode {
  int32_t goodsId = 0;
  int32_t times = 0;
  FIELDS(goodsId, times)
};
static_assert(wireSize<CMsg_SC_GoodInfoNode> == 8);

// How often each pay tier was bought.
struct SC_RechargeHistory {
  std::array<SC_RechargeHistoryNode, 15> nodes{};
  FIELDS(nodes)
};
static_assert(wireSize<SC_RechargeHistory> == 120);

// An award of the first recharge that was taken.
struct SC_FirstRechargeInfo {
  uint8_t mId = 0;
  FIELDS(mId)
};
static_assert(wireSize<SC_FirstRechargeInfo> == 1);

// A payment that is still to be confirmed.
struct CMsg_SC_UnsettledPccaccyNode {
  int32_t payId = 0;
  FixedText<33> szSerial{};  // order id
  FIELDS(payId, szSerial)
};
static_assert(wireSize<CMsg_SC_UnsettledPccaccyNode> == 37);

// One payment of the player.
struct CMsg_SC_PccaccyRecordInfoNode {
  uint8_t payId = 0;
  int32_t time = 0;  // seconds since 1970
  FIELDS(payId, time)
};
static_assert(wireSize<CMsg_SC_PccaccyRecordInfoNode> == 5);

// How often a good of the legion shop was bought.
struct SC_QueryLegionShop {
  int16_t id = 0;
  int32_t buyTimes = 0;
  FIELDS(id, buyTimes)
};
static_assert(wireSize<SC_QueryLegionShop> == 6);

// How often a limited good of the legion shop was bought.
struct SC_LegionShopTimeLimitInfo {
  int16_t id = 0;
  int32_t pbuyTime = 0;  // by the player
  int32_t abuyTime = 0;  // by the whole legion
  FIELDS(id, pbuyTime, abuyTime)
};
static_assert(wireSize<SC_LegionShopTimeLimitInfo> == 10);

// The goods on discount.
struct SC_DiscountPropInfo {
  int32_t iProc = 0;  // 0 to 100, where the recharge offer opens
  std::array<SC_DiscountPropInfoNode, 6> info{};
  FIELDS(iProc, info)
};
static_assert(wireSize<SC_DiscountPropInfo> == 52);

// A discounted good that was just bought.
struct SC_DiscountProp {
  int32_t id = 0;
  int32_t iProc = 0;  // 0 to 100, where the recharge offer opens
  FIELDS(id, iProc)
};
static_assert(wireSize<SC_DiscountProp> == 8);

// The recharge that gives sycee back.
struct SC_DiscountRechargeInfo {
  int32_t id = 0;
  int32_t timeBeg = 0;  // when it began
  int32_t state = 0;    // 0 = the return can be taken
  FIELDS(id, timeBeg, state)
};
static_assert(wireSize<SC_DiscountRechargeInfo> == 12);

// How often an award for the whole server's purchases was taken.
struct SC_DiscountAllServInfo {
  int32_t id = 0;
  int32_t num = 0;
  FIELDS(id, num)
};
static_assert(wireSize<SC_DiscountAllServInfo> == 8);

// The award for the whole server's purchases that was just taken.
struct SC_DiscountAllServ {
  int32_t id = 0;
  FIELDS(id)
};
static_assert(wireSize<SC_DiscountAllServ> == 4);

// How often a good of the tower's shop was bought.
struct CMsg_SC_RunningManShopNode {
  uint16_t id = 0;
  uint16_t buyTimes = 0;
  FIELDS(id, buyTimes)
};
static_assert(wireSize<CMsg_SC_RunningManShopNode> == 4);

// How often an offer of the daily sale was bought.
struct hotSaleInfo {
  int32_t taskID = 0;
  int16_t buyTime = 0;
  FIELDS(taskID, buyTime)
};
static_assert(wireSize<hotSaleInfo> == 6);
