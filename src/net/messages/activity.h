// Messages of activities, festivals and welfare.
#pragma once

#include <array>
#include <cstdint>

#include "net/codec/fixed_text.h"
#include "net/codec/record_codec.h"
#include "net/messages/common.h"

// One place of the dress event's ranking.
struct RankUserInfo {
  uint8_t idx = 0;  // 0 = empty place
  int32_t uScore = 0;
  NameText szRoleName{};
  FIELDS(idx, uScore, szRoleName)
};
static_assert(wireSize<RankUserInfo> == 33);

// An award for sycee as the protocol declares it; no command carries it.
struct SC_SyceeAwardInfo {
  int16_t iId = 0;
  FIELDS(iId)
};
static_assert(wireSize<SC_SyceeAwardInfo> == 2);

// The sign-in that was just made.
struct SC_UserSigned {
  uint8_t iType = 0;         // kind of the awards' sequence
  uint8_t eSignedCount = 0;  // days signed with this one
  uint8_t signedMask = 0;    // which of the two sign-ins
  FIELDS(iType, eSignedCount, signedMask)
};
static_assert(wireSize<SC_UserSigned> == 3);

// How far the player is with signing in.
struct SC_IsUserSigned {
  uint8_t iType = 0;
  uint8_t Signed = 0;       // 1 = done today
  uint8_t GrandSigned = 0;  // 1 = the one for recharging is done today
  uint8_t SignedDayCount = 0;
  uint8_t GrandSignedDayCount = 0;
  int16_t RechargeCount = 0;
  int32_t GrandSignResetTimeStamp = 0;  // date as decimal digits
  FIELDS(iType, Signed, GrandSigned, SignedDayCount, GrandSignedDayCount, RechargeCount,
         GrandSignResetTimeStamp)
};
static_assert(wireSize<SC_IsUserSigned> == 11);

// Whether today's banquet of free energy was taken.
struct SC_GetPower {
  int32_t LatestTime = 0;
  uint8_t IsGetSycee = 0;
  FIELDS(LatestTime, IsGetSycee)
};
static_assert(wireSize<SC_GetPower> == 5);

// How many lucky symbols were bought, and which boxes are open.
struct SC_LuckySymbol {
  int32_t LatestTime = 0;
  int32_t Count = 0;
  int32_t Status = 0;  // boxes taken as decimal digits
  FIELDS(LatestTime, Count, Status)
};
static_assert(wireSize<SC_LuckySymbol> == 12);

// The login gift.
struct SC_ActLoginGift {
  uint8_t totalDay = 0;
  uint8_t isGetActLoginGift = 0;  // 1 = taken today
  FIELDS(totalDay, isGetActLoginGift)
};
static_assert(wireSize<SC_ActLoginGift> == 2);

// The login gift of a new server.
struct SC_ActLoginGiftNewServ {
  int32_t openServDay = 0;
  uint8_t totalDay = 0;
  uint8_t isGetActLoginGift = 0;  // 1 = taken today
  FIELDS(openServDay, totalDay, isGetActLoginGift)
};
static_assert(wireSize<SC_ActLoginGiftNewServ> == 6);

// An award of the opening fund that was taken.
struct SC_OpenServFund {
  int32_t GiftId = 0;
  FIELDS(GiftId)
};
static_assert(wireSize<SC_OpenServFund> == 4);

// Who bought the opening fund.
struct SC_QBuyOpenServFund {
  uint8_t isBuy = 0;  // 1 = the player did
  int32_t count = 0;  // buyers on the server
  FIELDS(isBuy, count)
};
static_assert(wireSize<SC_QBuyOpenServFund> == 5);

// One award for time spent online.
struct SC_OpenServOnlineAwardInfo {
  int16_t Id = 0;
  uint8_t state = 0;  // 0 = taken
  FIELDS(Id, state)
};
static_assert(wireSize<SC_OpenServOnlineAwardInfo> == 3);

// The two month cards, named by their price.
struct SC_QueryMonthCard {
  int32_t remainDays25 = 0;
  int32_t awardTimes25 = 0;
  int32_t remainDays50 = 0;
  int32_t awardTimes50 = 0;
  FIELDS(remainDays25, awardTimes25, remainDays50, awardTimes50)
};
static_assert(wireSize<SC_QueryMonthCard> == 16);

// When the player reached a level that offers gifts.
struct SC_RankInfo {
  int32_t Rank = 0;
  int32_t TimeStamp = 0;
  FIELDS(Rank, TimeStamp)
};
static_assert(wireSize<SC_RankInfo> == 8);

// How often a level gift was bought.
struct SC_GiftInfo {
  int32_t GiftId = 0;
  uint8_t Num = 0;
  FIELDS(GiftId, Num)
};
static_assert(wireSize<SC_GiftInfo> == 5);

// How often the player met the wealth man, and the boxes taken.
struct SC_WealthManInfo {
  uint8_t yesterdayTimeCount = 0;
  uint8_t todayTimeCount = 0;
  uint8_t yesterdayBoxCount = 0;
  uint8_t todayBoxCount = 0;
  int32_t latestTime = 0;
  FIELDS(yesterdayTimeCount, todayTimeCount, yesterdayBoxCount, todayBoxCount, latestTime)
};
static_assert(wireSize<SC_WealthManInfo> == 8);

// The wheel of fortune.
struct SC_DescendFortuneInfo {
  uint8_t num = 0;  // spins today
  int32_t openServerDay = 0;
  FIELDS(num, openServerDay)
};
static_assert(wireSize<SC_DescendFortuneInfo> == 5);

// What a spin of the wheel of fortune brought.
struct SC_DescendFortune {
  int16_t times = 0;  // multiplier in hundredths
  FIELDS(times)
};
static_assert(wireSize<SC_DescendFortune> == 2);

// A winner at the wheel of fortune.
struct SC_DescendForuneRecord {
  NameText szRoleName{};
  int16_t iTimes = 0;  // multiplier in hundredths
  FIELDS(szRoleName, iTimes)
};
static_assert(wireSize<SC_DescendForuneRecord> == 30);

// Progress in one kind of seven-day task.
struct taskInfo {
  uint8_t taskEnum = 0;  // an EM_eSevenDay
  int32_t value = 0;
  FIELDS(taskEnum, value)
};
static_assert(wireSize<taskInfo> == 5);

// One seven-day task.
struct taskGain {
  int16_t taskID = 0;
  uint8_t isFinsh = 0;  // 1 = done
  uint8_t isGain = 0;   // 1 = award taken
  FIELDS(taskID, isFinsh, isGain)
};
static_assert(wireSize<taskGain> == 4);

// How often a half-price offer of the seven days was bought.
struct HalfDiscInfo {
  uint8_t DayIdx = 0;  // day of the offer
  int16_t BuyTime = 0;
  FIELDS(DayIdx, BuyTime)
};
static_assert(wireSize<HalfDiscInfo> == 3);

// How often an offer of the festival sale was bought.
struct SC_NewYearSellingInfo {
  int32_t goodId = 0;
  int16_t times = 0;
  FIELDS(goodId, times)
};
static_assert(wireSize<SC_NewYearSellingInfo> == 6);

// How often the god of wealth gave today.
struct SC_NewYearGiftInfo {
  int32_t todayTimes = 0;
  FIELDS(todayTimes)
};
static_assert(wireSize<SC_NewYearGiftInfo> == 4);

// The player's place on the festival's step board.
struct SC_NewYearStepInfo {
  int32_t uScore = 0;  // points not yet spent
  int32_t uStep = 0;
  FIELDS(uScore, uStep)
};
static_assert(wireSize<SC_NewYearStepInfo> == 8);

// The roses that were sent.
struct SC_ValentineSendRoseInit {
  int32_t uScore = 0;             // love points
  int32_t uBoxFlag = 0;           // boxes taken
  std::array<int32_t, 4> uNum{};  // by hero
  FIELDS(uScore, uBoxFlag, uNum)
};
static_assert(wireSize<SC_ValentineSendRoseInit> == 24);

// An award for spending that was taken.
struct SC_TotalConsumotion {
  int32_t m_DTId = 0;
  FIELDS(m_DTId)
};
static_assert(wireSize<SC_TotalConsumotion> == 4);

// The festival's sign-in.
struct SC_NewYearSignInfo {
  uint8_t eSignedDays = 0;     // days taken
  int32_t lastSignedTime = 0;  // seconds since 1970
  FIELDS(eSignedDays, lastSignedTime)
};
static_assert(wireSize<SC_NewYearSignInfo> == 5);

// An award for recharging that was taken.
struct SC_NewYearRechargeAwardInfo {
  int16_t id = 0;
  uint8_t type = 0;  // 1 = for one payment, 2 = for all together
  FIELDS(id, type)
};
static_assert(wireSize<SC_NewYearRechargeAwardInfo> == 3);

// Today's gift of the god of wealth.
struct SC_MammonGiftInfo {
  int32_t m_DTId = 0;   // 0 = none today
  uint8_t m_state = 0;  // 1 = taken
  FIELDS(m_DTId, m_state)
};
static_assert(wireSize<SC_MammonGiftInfo> == 5);

// The awards for sycee that were taken.
struct SC_SyceeAwardInfo_New {
  int32_t node_type = 0;
  int16_t awardFlag = 0;  // a bit for each award
  FIELDS(node_type, awardFlag)
};
static_assert(wireSize<SC_SyceeAwardInfo_New> == 6);

// The daily VIP gift.
struct SC_VipGiftInfo {
  int32_t iGet = 0;  // above 0 = taken today
  FIELDS(iGet)
};
static_assert(wireSize<SC_VipGiftInfo> == 4);

// The week's fund.
struct SC_WeekFundInfo {
  int32_t id = 0;
  int32_t buyTime = 0;                // 0 = not bought
  std::array<uint8_t, 7> signTime{};  // an EM_WeekFundGetState by day
  FIELDS(id, buyTime, signTime)
};
static_assert(wireSize<SC_WeekFundInfo> == 15);

// How often a good was taken for red packets.
struct SC_RedPacketExchangeInfo {
  int32_t id = 0;
  int32_t iExchangeTimes = 0;
  FIELDS(id, iExchangeTimes)
};
static_assert(wireSize<SC_RedPacketExchangeInfo> == 8);

// Progress in one kind of red-packet task.
struct SC_RedPacketTaskTypeUpdate {
  uint8_t iTaskType = 0;
  int32_t iProgress = 0;
  FIELDS(iTaskType, iProgress)
};
static_assert(wireSize<SC_RedPacketTaskTypeUpdate> == 5);

// How often the award of a red-packet task was taken.
struct SC_RedPacketTaskInfo {
  int16_t id = 0;
  uint8_t iGetCount = 0;
  FIELDS(id, iGetCount)
};
static_assert(wireSize<SC_RedPacketTaskInfo> == 3);

// The player's draws in the dress event.
struct SC_GodDressInfo {
  int16_t uTotalScore = 0;
  int16_t uTodayScore = 0;  // draws today
  FIELDS(uTotalScore, uTodayScore)
};
static_assert(wireSize<SC_GodDressInfo> == 4);

// The boxes of the dress event.
struct SC_GodDressBox {
  std::array<uint8_t, 4> uBoxState{};  // 0 = locked, 1 = taken, else ready
  FIELDS(uBoxState)
};
static_assert(wireSize<SC_GodDressBox> == 4);

// The ranking of the dress event.
struct SC_GodDressRankInfo {
  int32_t idx = 0;     // the player's own place
  int32_t uScore = 0;  // the player's own points
  std::array<RankUserInfo, 5> m_RankUserInfo{};
  FIELDS(idx, uScore, m_RankUserInfo)
};
static_assert(wireSize<SC_GodDressRankInfo> == 173);

// How often a good of the festival's exchange was taken.
struct CMsg_SC_FestivalExchange {
  int32_t mId = 0;
  int32_t mNum = 0;
  FIELDS(mId, mNum)
};
static_assert(wireSize<CMsg_SC_FestivalExchange> == 8);

// A winner at the turntable.
struct TurntableLotteryInfo {
  int32_t uType = 0;  // an EM_ResourceType
  int32_t uId = 0;
  int32_t uNum = 0;
  int32_t iServerId = 0;  // the winner's server
  uint8_t idx = 0;
  int32_t tempId = 0;
  NameText szRoleName{};
  FIELDS(uType, uId, uNum, iServerId, idx, tempId, szRoleName)
};
static_assert(wireSize<TurntableLotteryInfo> == 49);

// What one draw of the turntable brought.
struct TurntableLottery {
  int32_t tempId = 0;
  int32_t sycee = 0;  // how much, when the prize is a currency
  FIELDS(tempId, sycee)
};
static_assert(wireSize<TurntableLottery> == 8);

// The boxes for drawing at the turntable.
struct SC_TurntableBoxInfo {
  int32_t uLotteryTime = 0;         // draws this week
  std::array<uint8_t, 6> uState{};  // by box
  FIELDS(uLotteryTime, uState)
};
static_assert(wireSize<SC_TurntableBoxInfo> == 10);
