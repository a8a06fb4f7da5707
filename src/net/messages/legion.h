// Messages of legions: members, skills, red packets, rankings, dungeon and battle.
#pragma once

#include <array>
#include <cstdint>

#include "net/codec/fixed_text.h"
#include "net/codec/record_codec.h"
#include "net/messages/common.h"

// One gate of a legion dungeon chapter.
struct CMsg_HpKillerNode {
  int64_t hp = 0;      // hit points left
  int64_t killer = 0;  // member who brought it down, 0 = it stands
  FIELDS(hp, killer)
};
static_assert(wireSize<CMsg_HpKillerNode> == 16);

// One gate of a city in a legion battle.
struct CMsg_SC_LegionBattleGateNode {
  uint8_t memberNum = 0;
  uint8_t starNum = 0;
  FIELDS(memberNum, starNum)
};
static_assert(wireSize<CMsg_SC_LegionBattleGateNode> == 2);

// The player's own place in a legion.
struct CMsg_GTC_UserLegionInit {
  int64_t legionId = 0;             // 0 = none
  uint8_t pos = 0;                  // post
  int32_t ioTime = 0;               // when the player last left one
  uint8_t SacrificeType = 0;        // offering of today, 0 = none
  int16_t SacrificeAward = 0;       // offering boxes taken
  uint8_t uDungeonAwardChaper = 0;  // chapter awards taken
  FIELDS(legionId, pos, ioTime, SacrificeType, SacrificeAward, uDungeonAwardChaper)
};
static_assert(wireSize<CMsg_GTC_UserLegionInit> == 17);

// How far the legion's offering of today is.
struct SC_LegionInit {
  uint8_t uSacrifice = 0;  // progress
  uint8_t level = 0;
  int32_t exp = 0;
  FIELDS(uSacrifice, level, exp)
};
static_assert(wireSize<SC_LegionInit> == 6);

// How far the legion lets its members raise each skill.
struct SC_LegionLimitSkillInfo {
  std::array<uint8_t, 9> lvLimitArray{};
  FIELDS(lvLimitArray)
};
static_assert(wireSize<SC_LegionLimitSkillInfo> == 9);

// The player's level in one legion skill.
struct SC_LegionPersionSkillInfo {
  uint8_t skillId = 0;
  uint8_t lv = 0;
  FIELDS(skillId, lv)
};
static_assert(wireSize<SC_LegionPersionSkillInfo> == 2);

// The four gates of a legion dungeon chapter.
struct CMsg_GTC_LegionDungeonInitChapter {
  uint8_t chapId = 0;
  std::array<CMsg_HpKillerNode, 4> hpKillerNode{};
  FIELDS(chapId, hpKillerNode)
};
static_assert(wireSize<CMsg_GTC_LegionDungeonInitChapter> == 65);

// A box behind a gate that a member opened.
struct CMsg_AwardInfoNode {
  uint8_t idx = 0;  // the box
  int64_t userId = 0;
  uint8_t awardIdx = 0;  // which of the awards it held, from 1
  FIELDS(idx, userId, awardIdx)
};
static_assert(wireSize<CMsg_AwardInfoNode> == 10);

// What a fight in the legion dungeon did.
struct CMsg_GTC_LegionDungeonChallengeRet {
  int64_t uDmg = 0;
  int32_t uContri = 0;  // contribution won
  int32_t uExp = 0;     // experience for the legion
  FIELDS(uDmg, uContri, uExp)
};
static_assert(wireSize<CMsg_GTC_LegionDungeonChallengeRet> == 16);

// The player's fights in the legion dungeon.
struct CMsg_GTC_LegionDungeonTimes {
  uint8_t uTimes = 0;     // fights today
  uint8_t uBuyTimes = 0;  // of them bought
  FIELDS(uTimes, uBuyTimes)
};
static_assert(wireSize<CMsg_GTC_LegionDungeonTimes> == 2);

// The red packet that the player sent.
struct SC_LegionAwardRedPacket {
  uint8_t money = 0;  // kind of packet
  FIELDS(money)
};
static_assert(wireSize<SC_LegionAwardRedPacket> == 1);

// The player's share of a red packet.
struct SC_LegionReceiveRedPacket {
  int64_t id = 0;  // the packet
  int16_t getSycee = 0;
  FIELDS(id, getSycee)
};
static_assert(wireSize<SC_LegionReceiveRedPacket> == 10);

// What one member gave away in red packets.
struct SC_LegionRedPacketRank {
  int64_t userId = 0;
  int32_t monCount = 0;  // sycee
  FIELDS(userId, monCount)
};
static_assert(wireSize<SC_LegionRedPacketRank> == 12);

// One red packet of the legion.
struct SC_LegionRedPacketInfo {
  int64_t id = 0;
  uint8_t type = 0;
  int64_t userId = 0;  // who sent it
  uint8_t proc = 0;    // shares taken
  int16_t hasGet = 0;  // sycee taken
  uint8_t isGet = 0;   // 1 = the player took a share
  FIELDS(id, type, userId, proc, hasGet, isGet)
};
static_assert(wireSize<SC_LegionRedPacketInfo> == 21);

// The legion's and the player's part in the legion battle.
struct CMsg_SC_LegionBattleInit {
  uint8_t state = 0;
  int32_t lastApplyTime = 0;     // 0 = not signed up
  uint8_t myChallengeTimes = 0;  // fights of the player
  FIELDS(state, lastApplyTime, myChallengeTimes)
};
static_assert(wireSize<CMsg_SC_LegionBattleInit> == 6);

// The two cities of a legion battle.
struct CMsg_SC_LegionBattleInfo {
  int64_t enemyLegionId = 0;
  FixedText<20> szEnemyLegionName{};
  uint8_t isSelfNowWin = 0;
  std::array<CMsg_SC_LegionBattleGateNode, 4> selfBattleInfo{};   // by gate
  std::array<CMsg_SC_LegionBattleGateNode, 4> enemyBattleInfo{};  // by gate
  FIELDS(enemyLegionId, szEnemyLegionName, isSelfNowWin, selfBattleInfo, enemyBattleInfo)
};
static_assert(wireSize<CMsg_SC_LegionBattleInfo> == 45);

// A member who defends a gate.
struct CMsg_SC_LegionBattleDefenceNode {
  int64_t userId = 0;
  uint8_t uStar = 0;  // stars already won against the member
  FIELDS(userId, uStar)
};
static_assert(wireSize<CMsg_SC_LegionBattleDefenceNode> == 9);

// One pairing of the legion battle.
struct CMsg_SC_LegionBattleTabeNode {
  uint8_t ret = 0;
  FixedText<20> szEnemyLegionNameA{};
  FixedText<20> szEnemyLegionNameB{};
  FIELDS(ret, szEnemyLegionNameA, szEnemyLegionNameB)
};
static_assert(wireSize<CMsg_SC_LegionBattleTabeNode> == 41);

// A member's place in a legion.
struct CMsg_RTC_UserLegion {
  int64_t userId = 0;
  int64_t legionId = 0;
  uint8_t uPos = 0;  // post
  int32_t todayContri = 0;
  int32_t totalContri = 0;
  FIELDS(userId, legionId, uPos, todayContri, totalContri)
};
static_assert(wireSize<CMsg_RTC_UserLegion> == 25);

// One legion; its name follows the record.
struct CMsg_RTC_LegionInfo {
  int64_t id = 0;
  int64_t chiefId = 0;
  int32_t foundTime = 0;
  uint8_t iconId = 0;
  uint8_t frameId = 0;
  uint8_t lv = 0;
  int32_t exp = 0;
  uint8_t memNum = 0;
  FIELDS(id, chiefId, foundTime, iconId, frameId, lv, exp, memNum)
};
static_assert(wireSize<CMsg_RTC_LegionInfo> == 28);

// A legion as the power ranking shows it.
struct RC_LegionPowerInfo {
  int64_t legionId = 0;
  uint8_t lv = 0;
  int64_t legionPower = 0;
  uint8_t iconId = 0;
  FixedText<20> szLegionName{};
  FIELDS(legionId, lv, legionPower, iconId, szLegionName)
};
static_assert(wireSize<RC_LegionPowerInfo> == 38);

// One place of the legions' level ranking.
struct RC_LegionLvRankList {
  int64_t legionId = 0;
  int16_t rank = 0;
  NameText m_szLeaderName{};
  FIELDS(legionId, rank, m_szLeaderName)
};
static_assert(wireSize<RC_LegionLvRankList> == 38);

// One place of the legions' dungeon ranking.
struct RC_LegionPveRankList {
  int64_t legionId = 0;
  int16_t rank = 0;
  int16_t LegionTollgate = 0;  // how far it came
  NameText m_szLeaderName{};
  FIELDS(legionId, rank, LegionTollgate, m_szLeaderName)
};
static_assert(wireSize<RC_LegionPveRankList> == 40);
