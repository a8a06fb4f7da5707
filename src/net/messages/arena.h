// Messages of the arena and of the fights between servers.
#pragma once

#include <array>
#include <cstdint>

#include "net/codec/fixed_text.h"
#include "net/codec/record_codec.h"
#include "net/messages/common.h"

// One fight of an arena sweep.
struct CMsg_SC_ArenaSweepRetNode {
  uint8_t isWin = 0;
  SC_Award award{};
  FIELDS(isWin, award)
};
static_assert(wireSize<CMsg_SC_ArenaSweepRetNode> == 10);

// An opponent of the card battle between servers.
struct CMsg_SC_CrossUser {
  int64_t userId = 0;
  int32_t iServerId = 0;
  std::array<int32_t, 6> aFormation{};  // card templates by place
  NameText szRoleName{};
  FIELDS(userId, iServerId, aFormation, szRoleName)
};
static_assert(wireSize<CMsg_SC_CrossUser> == 64);

// The player's standing in the arena.
struct CMsg_SC_Arena {
  uint8_t isOnRank = 0;
  int32_t uRank = 0;
  int32_t uiHighstRank = 0;
  int32_t uTimes = 0;  // fights today
  FIELDS(isOnRank, uRank, uiHighstRank, uTimes)
};
static_assert(wireSize<CMsg_SC_Arena> == 13);

// An opponent whom the player may challenge.
struct CMsg_RTC_ArenaListNode {
  int64_t rivalId = 0;
  int32_t uRank = 0;
  FIELDS(rivalId, uRank)
};
static_assert(wireSize<CMsg_RTC_ArenaListNode> == 12);

// How an arena fight ended.
struct CMsg_SC_ArenaRet {
  uint8_t isWin = 0;
  int32_t oldRank = 0;
  int32_t curRank = 0;
  int32_t rankBreakNum = 0;  // places gained over the best rank so far
  NameText szRivalName{};
  FIELDS(isWin, oldRank, curRank, rankBreakNum, szRivalName)
};
static_assert(wireSize<CMsg_SC_ArenaRet> == 41);

// How the five fights of an arena sweep ended.
struct CMsg_SC_ArenaSweepRet {
  std::array<CMsg_SC_ArenaSweepRetNode, 5> nodes{};
  FIELDS(nodes)
};
static_assert(wireSize<CMsg_SC_ArenaSweepRet> == 50);

// The card the player drew after a fight, and what lay under all three.
struct CMsg_SC_ArenaChooseAward {
  uint8_t idx = 0;  // the one that was drawn
  std::array<SC_Award, 3> awards{};
  FIELDS(idx, awards)
};
static_assert(wireSize<CMsg_SC_ArenaChooseAward> == 28);

// The first thirty of the arena.
struct CMsg_RTC_ArenaRankList {
  int64_t userId = 0;                    // the player's own id
  std::array<int64_t, 30> rankUserId{};  // by place
  FIELDS(userId, rankUserId)
};
static_assert(wireSize<CMsg_RTC_ArenaRankList> == 248);

// The player's standing in the battle between servers.
struct CMsg_SC_CrossBattleInfor {
  uint8_t iZone = 0;
  uint8_t iCrossLv = 0;        // title
  uint8_t iCrossIntegral = 0;  // stars within the title
  int16_t iLeftTimes = 0;
  int16_t iBuyTimes = 0;
  uint8_t iWinningTimes = 0;  // wins in a row
  FIELDS(iZone, iCrossLv, iCrossIntegral, iLeftTimes, iBuyTimes, iWinningTimes)
};
static_assert(wireSize<CMsg_SC_CrossBattleInfor> == 8);

// The opponent that was found.
struct CMsg_SC_CrossBattlePlayer {
  int64_t userId = 0;
  int32_t iServerId = 0;
  int32_t iTempId = 0;  // leading card
  uint8_t uFrameId = 0;
  uint8_t uVipLv = 0;
  int16_t lv = 0;
  int32_t power = 0;
  NameText szRoleName{};
  FIELDS(userId, iServerId, iTempId, uFrameId, uVipLv, lv, power, szRoleName)
};
static_assert(wireSize<CMsg_SC_CrossBattlePlayer> == 52);

// How a battle between servers ended.
struct CMsg_SC_CrossBattleResult {
  int32_t iOperateResult = 0;  // 0 = the fight took place
  uint8_t iResult = 0;         // above 0 = won
  FIELDS(iOperateResult, iResult)
};
static_assert(wireSize<CMsg_SC_CrossBattleResult> == 5);

// The player's standing in the card battle between servers.
struct CMsg_SC_CrossCardBattleInfor {
  uint8_t iBattleTimes = 0;   // fights left
  uint8_t iReflashTimes = 0;  // new hands left
  uint8_t iWinningTimes = 0;  // wins
  uint8_t iLostingTimes = 0;  // losses
  FIELDS(iBattleTimes, iReflashTimes, iWinningTimes, iLostingTimes)
};
static_assert(wireSize<CMsg_SC_CrossCardBattleInfor> == 4);

// The cards dealt for the card battle.
struct CMsg_SC_CrossCardBattleRandCard {
  std::array<int32_t, 20> aRandCardTempId{};
  FIELDS(aRandCardTempId)
};
static_assert(wireSize<CMsg_SC_CrossCardBattleRandCard> == 80);

// The opponents on offer in the card battle.
struct CMsg_SC_CrossCardBattlePlayer {
  std::array<CMsg_SC_CrossUser, 4> aPlayer{};
  FIELDS(aPlayer)
};
static_assert(wireSize<CMsg_SC_CrossCardBattlePlayer> == 256);

// How a card battle ended.
struct CMsg_SC_CrossCardBattleResult {
  int32_t iOperateResult = 0;  // 0 = the fight took place
  uint8_t iResult = 0;         // above 0 = won
  FIELDS(iOperateResult, iResult)
};
static_assert(wireSize<CMsg_SC_CrossCardBattleResult> == 5);

// The line-up that was saved for the card battle.
struct CMsg_SC_CrossCardBattleFormation {
  std::array<int32_t, 6> aCardTempId{};
  FIELDS(aCardTempId)
};
static_assert(wireSize<CMsg_SC_CrossCardBattleFormation> == 24);

// One place of the ranking between servers.
struct CMsg_SC_CrossRankNode {
  int16_t uRankIdx = 0;
  int16_t uRankTitle = 0;  // title
  int16_t uServerId = 0;
  int64_t uPower = 0;
  NameText szRoleName{};
  FIELDS(uRankIdx, uRankTitle, uServerId, uPower, szRoleName)
};
static_assert(wireSize<CMsg_SC_CrossRankNode> == 42);
