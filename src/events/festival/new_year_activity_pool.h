// Smaller parts of a festival: the gifts of the god of wealth, the step board, and the exchange,
// whose offers are the pool's own records.
#pragma once

#include "events/festival/exchange_offer.h"
#include "net/messages/activity.h"
#include "shop/goods_pool.h"
#include "tables/events/festival_exchange.h"
#include "tables/events/mammon_send_gift.h"

struct FestivalExchangePoolDT : SoldDT<FestivalExchangeDT> {
  ExchangeOffer f_GetOffer() const;
};

class NewYearActivityPool : public GoodsPool<FestivalExchangePoolDT, CMsg_SC_FestivalExchange> {
 public:
  static constexpr int kStepCost = 60;        // points
  static constexpr int kMammonMinLevel = 25;  // of players to whom the god of wealth comes

  NewYearActivityPool();
  void RegSocketMessage() override;

  // --- The exchange ---
  std::vector<ExchangeOffer> f_GetOffers() const { return openOffers(f_GetAll()); }
  void f_GetFestivaExchange(int id, SocketCallbackDT callbacks);

  // --- The god of wealth ---
  bool m_bIsShowOnePage = false;              // the player has met him since the game began
  const MammonSendGiftDT* f_GetGift() const;  // today's; null when he does not come
  bool m_bMammonSendGiftIsGet() const { return gift_.m_DTId != 0 && gift_.m_state == kTaken; }
  // When a gift is given; 0 in months without such a day.
  static int64_t f_GetDay(const MammonSendGiftDT& gift);
  int64_t f_GetLastGiftDay() const;  // of the festival to which today's belongs
  void f_MammonSendGiftNewInfo(SocketCallbackDT callbacks);  // once a day
  void f_MammonSendGiftGet2(SocketCallbackDT callbacks);

  // --- His older gift, which is the same every day ---
  static AwardList f_GetDailyGift();
  bool f_IsDailyGiftGot() const { return dailyGifts_ > 0; }
  bool f_IsDailyGiftTime() const;  // from noon on
  void f_MammonSendGiftInfo(SocketCallbackDT callbacks);
  void f_MammonSendGiftGet(SocketCallbackDT callbacks);

  // --- The step board ---
  int m_DogNewYearResidueIntegral() const { return steps_.uScore; }  // points to be spent
  int m_DogNewYearStepNum() const { return steps_.uStep; }
  int m_DogNewYearIntegral() const { return steps_.uScore + steps_.uStep * kStepCost; }  // earned
  void f_SendDogNewYearInfo(SocketCallbackDT callbacks);
  void f_SendDogNewYearStep(SocketCallbackDT callbacks);

 private:
  static constexpr int kTaken = 1;

  void onGift(const SC_MammonGiftInfo& gift) { gift_ = gift; }
  void onDailyGift(const SC_NewYearGiftInfo& gifts) { dailyGifts_ = gifts.todayTimes; }
  void onSteps(const SC_NewYearStepInfo& steps) { steps_ = steps; }

  SC_MammonGiftInfo gift_;
  LoadGate giftLoaded_{LoadGate::Again::NextDay};
  int dailyGifts_ = 0;  // taken today
  SC_NewYearStepInfo steps_;
};
