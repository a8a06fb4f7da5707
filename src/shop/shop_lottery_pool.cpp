/*
 * Works out prices and free times of hero draws and sends the draws to the server. f_Init makes
 * one record for each table row, and SC_ShopLotteryInfo later fills in the counts and times, so
 * prices always combine a fixed row with the player's own numbers. The free state is not stored
 * but computed from the server's clock at each call. The red dots do not follow that clock by
 * themselves: CheckRedDot has to run whenever the list changes or a free draw falls due.
 */
#include "shop/shop_lottery_pool.h"

#include "framework/game/session.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "tables/base/sc_pool.h"

namespace {

constexpr int kSecondsOfAMinute = 60;

// "0" stands for a kind that does not take this.
ResourceCommonDT priceOf(const std::string& text) {
  // Of several prices in the text the first one counts.
  const AwardList prices = text == "0" ? AwardList() : readAwards(text, "ShopLottery");
  return prices.empty() ? ResourceCommonDT() : prices.front();
}

}  // namespace

RecruitCost ShopLotteryPoolDT::f_GetCost(EM_BuyMode mode, int tickets) const {
  const bool isTen = mode == EM_BuyMode::BuyTen;
  const ResourceCommonDT inTickets =
      priceOf(isTen ? shopLotteryDT->szTenCost1 : shopLotteryDT->szOnceCost1);
  RecruitCost inSycee{priceOf(isTen ? shopLotteryDT->szTenCost2 : shopLotteryDT->szOnceCost2)};
  // A single draw needs 1 ticket, ten need 10: with 9 tickets ten draws cost ingots. A kind
  // without a price in ingots asks for tickets even if there are too few, and the caller's own
  // test then stops the draw.
  if (tickets >= (isTen ? kRound : 1) || inSycee.price.mResourceNum == 0) return {inTickets};
  // Half price is for the first single draw of GenAd paid in ingots. Draws paid with tickets have
  // returned above and do not reach this.
  inSycee.isHalf = !isTen && iId() == static_cast<int>(EM_RecruitType::GenAd) && totalHalfTimes < 1;
  // Whole numbers, so an odd price is rounded down: 25 becomes 12.
  if (inSycee.isHalf) inSycee.price.mResourceNum /= 2;
  return inSycee;
}

int ShopLotteryPoolDT::f_GetTicket() const {
  // Taken from the price of a single draw, and used for counting the tickets for ten as well.
  return priceOf(shopLotteryDT->szOnceCost1).mResourceId;
}

int ShopLotteryPoolDT::f_GetFreeLeft() const {
  return f_GetFreeLeft(session().f_GetServerTime());
}

int ShopLotteryPoolDT::f_GetFreeLeft(int64_t now) const {
  // iFreeCD is in minutes, the times in seconds. With iFreeCD 10 and lastFreeTime 1000, 300
  // seconds are left at 1300 and 0 at 1600; the draw is free from 1601 on, when the result is -1.
  // The sum is done in 64 bits, so the product cannot overflow an int.
  return ccMath::f_ToInt(int64_t{shopLotteryDT->iFreeCD} * kSecondsOfAMinute + lastFreeTime - now);
}

void ShopLotteryPoolDT::f_UpdateInfo(const SC_ShopLotteryInfo& message) {
  totalTimes = message.totalTimes;
  lastFreeTime = message.lastFreeTime;
  totalHalfTimes = message.totalHalfTimes;
}

void ShopLotteryPool::f_Init() {
  for (const ShopLotteryDT* row : tables().m_ShopLotterySC.f_GetAll()) {
    const auto kind = std::make_shared<ShopLotteryPoolDT>();
    kind->iId(row->iId);
    // The record points to the table row and does not copy it, so the tables have to outlive it.
    kind->shopLotteryDT = row;
    f_Save(kind);
  }
}

void ShopLotteryPool::f_GetLotteryShopInfo(SocketCallbackDT callbacks) {
  // Another free draw may have fallen due, and what the login has told came before the time did.
  const auto loaded = [this, done = callbacks.m_ccCallbackSuc](const Arg& result) {
    // The dots are set before the caller hears of the success, so what it draws then finds them up
    // to date.
    CheckRedDot();
    done(result);
  };
  loaded_.f_Load({{this, loaded}, callbacks.m_ccCallbackFail}, [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_ShopLotteryInfo, std::move(answer));
  });
}

void ShopLotteryPool::f_Buy(EM_RecruitType kind, EM_BuyMode mode, bool isSycee, bool isFree,
                            SocketCallbackDT callbacks) {
  // Numbers the four ways to pay: one draw with tickets is 1, with ingots 2; ten with tickets 3,
  // with ingots 4. That a draw is free is sent separately.
  const int way = 1 + 2 * static_cast<int>(mode) + (isSycee ? 1 : 0);
  ask(SocketCommand::CS_ShopLotteryBuy, std::move(callbacks), static_cast<int32_t>(kind),
      static_cast<uint8_t>(way), static_cast<uint8_t>(isFree));
}

void ShopLotteryPool::CheckRedDot() const {
  constexpr std::pair<EM_RecruitType, EM_ReddotMsgType> kDots[] = {
      {EM_RecruitType::NorAd, EM_ReddotMsgType::NorAdmiralFree},
      {EM_RecruitType::GenAd, EM_ReddotMsgType::GenAdmiralFree}};
  for (const auto& [type, dot] : kDots) {
    const Ref kind = f_GetForId(static_cast<int>(type));
    // The extra second is there because 0 seconds left is not free yet: with 300 left at 1300 the
    // moment is 1601.
    if (kind && !kind->isFree())
      session().f_HoldsUntil(session().f_GetServerTime() + kind->f_GetFreeLeft() + 1);
    // A kind without a record clears its dot instead of leaving an old one.
    pools().m_ReddotMessagePool->f_MsgSet(dot, kind && kind->isFree() ? 1 : 0);
  }
}
