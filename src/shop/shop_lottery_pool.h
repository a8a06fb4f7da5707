// Recruiting heroes: what the next draw of a kind costs, and when it is free.
#pragma once

#include "net/messages/shop.h"
#include "playerdata/award.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "tables/cards/shop_lottery.h"

enum class EM_RecruitType { NorAd = 1, GenAd };

// One draw, or ten at once.
enum class EM_BuyMode { BuyOne, BuyTen };

struct RecruitCost {
  ResourceCommonDT price = {};  // tickets or ingots
  bool isHalf = false;          // the first time

  bool isSycee() const { return price.mResourceType == EM_ResourceType::Money; }
};

struct ShopLotteryPoolDT : BasePoolDT<int64_t> {
  static constexpr int kRound = 10;  // the last draw of each round brings a good hero for certain

  const ShopLotteryDT* shopLotteryDT = nullptr;
  int totalTimes = 0;      // draws so far
  int lastFreeTime = 0;    // server time
  int totalHalfTimes = 0;  // at half price

  // The player pays in ingots when he has too few tickets and the kind takes them.
  RecruitCost f_GetCost(EM_BuyMode mode, int tickets) const;
  int f_GetTicket() const;  // the goods that are its tickets
  // Seconds until a single draw is free; it is when there are less than none.
  int f_GetFreeLeft() const;
  int f_GetFreeLeft(int64_t now) const;
  bool isFree() const { return f_GetFreeLeft() < 0; }
  void f_UpdateInfo(const SC_ShopLotteryInfo& message);
};

// Both kinds have their record from the start.
class ShopLotteryPool : public ListPool<ShopLotteryPoolDT, SC_ShopLotteryInfo> {
 public:
  ShopLotteryPool() : ListPool(SocketCommand::SC_ShopLotteryInfo) {}
  void f_Init() override;

  void f_GetLotteryShopInfo(SocketCallbackDT callbacks);  // asks once
  void f_Buy(EM_RecruitType kind, EM_BuyMode mode, bool isSycee, bool isFree,
             SocketCallbackDT callbacks);
  void CheckRedDot() const;  // a free draw has fallen due, or has been taken

 private:
  void f_Read(ShopLotteryPoolDT& kind, const SC_ShopLotteryInfo& message) override {
    kind.f_UpdateInfo(message);
  }
  // What this client cannot show is not offered.
  void f_Take(const Ref& kind, const SC_ShopLotteryInfo& message, EM_Change change) override {
    if (kind->shopLotteryDT) ListPool::f_Take(kind, message, change);
  }
  void f_ListChanged() override { CheckRedDot(); }

  LoadGate loaded_;
};
