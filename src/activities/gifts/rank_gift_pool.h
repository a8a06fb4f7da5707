// Gifts for reaching a level: each level offers some for a day, for less than they are worth.
#pragma once

#include <map>

#include "net/conn/base_socket.h"
#include "playerdata/award.h"
#include "tables/activities/rank_gift.h"

struct SC_RankInfo;
struct SC_GiftInfo;

// Pages hear of news by UIMessageDef::UI_UPDATE_USERINFOR.
class RankGiftPool : public Tracked {
 public:
  enum class GiftState { HasGet, CanGet, WaitGet };  // WaitGet = too early, or too late
  static constexpr int kWindow = 24 * 3600;          // seconds
  using Gifts = std::vector<const RankGiftDT*>;

  void f_Init();
  void RegSocketMessage();

  static std::vector<int> f_GetLevels();  // that offer something, the lowest one first
  static Gifts f_GetGifts(int level);
  static ResourceCommonDT f_GetThing(const RankGiftDT& gift);
  bool f_IsReached(int level) const;
  int64_t f_GetEnd(int level) const;  // of its offers; 0 = it has never begun
  GiftState f_GetState(const RankGiftDT& gift) const;
  int f_GetBuyTimes(const RankGiftDT& gift) const;
  bool f_HasOffer(int level) const;  // something can still be bought
  bool f_HasOffers() const;          // of any level; also true before the first one begins

  void f_RequestRankGiftInfo(SocketCallbackDT callbacks);
  void f_BuyRankGift(int id, SocketCallbackDT callbacks);

 private:
  void OnRankGiftCallback(const SC_RankInfo& level);
  void f_Socket_UpdateGiftBuy(const SC_GiftInfo& gift);
  void tell();
  void f_CheckRedPoint() const;

  std::map<int, int> levelTimes_;  // when the player has reached them
  std::map<int, int> buyTimes_;    // by gift
};
