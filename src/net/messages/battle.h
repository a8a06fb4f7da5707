// Messages of fights and of the modes around them: dungeons, tower, patrol, treasure grabbing,
// rebels.
#pragma once

#include <array>
#include <cstdint>

#include "net/codec/record_codec.h"

// One place of the tower's ranking.
struct CMsg_RunningManRankNode {
  int64_t userId = 0;
  uint16_t hisStars = 0;  // most stars ever reached
  FIELDS(userId, hisStars)
};
static_assert(wireSize<CMsg_RunningManRankNode> == 10);

// One place of a rebel ranking.
struct CrusadeRebelRank {
  int64_t userId = 0;  // 0 = empty place
  int32_t uDmg = 0;    // exploit points, or damage in units of 10,000
  FIELDS(userId, uDmg)
};
static_assert(wireSize<CrusadeRebelRank> == 12);

// An opponent who holds a treasure fragment.
struct SC_GrabTreasureInfoNode {
  uint8_t index = 0;                         // names the opponent in requests
  std::array<int16_t, 6> tempCardIDArray{};  // line-up, 0 = empty place
  FIELDS(index, tempCardIDArray)
};
static_assert(wireSize<SC_GrabTreasureInfoNode> == 13);

// What a grab brought besides the fragment.
struct SC_GrabTreasureNode {
  uint8_t resourceType = 0;  // an EM_ResourceType
  int32_t resourceId = 0;
  int32_t resourceNum = 0;
  FIELDS(resourceType, resourceId, resourceNum)
};
static_assert(wireSize<SC_GrabTreasureNode> == 9);

// When a hit of a fight's record is shown, and what of it.
enum EM_AttackType : uint8_t {
  eBase,             // the blow of the skill
  eExt,              // never shown by itself
  eRoleBeginEffect,  // buffs, as the attack begins
  eBufBegin,         // hit points, as the attack begins
  eBufEnd,           // hit points, as the attack ends
  eRoleEndEffect,    // buffs, as the attack ends
};

// How a blow went; all other numbers are ordinary ones.
enum EM_HitResult : uint8_t { eHit_Critical = 2, eHit_Miss = 3, eHit_Fatal = 99 };

// Where an attacker acts: in front of who stands at a place of side A (0 to 5) or B (6 to 11), or
// at one of these.
enum EM_StayPos : int32_t {
  eStay_BeforeA = 0,        // and 5 more
  eStay_BeforeB = 6,        // and 5 more
  eStay_BeforeAllOfA = 12,  // in the middle, for a blow at several
  eStay_BeforeAllOfB = 13,
  eStay_Home = 28,      // at its own place
  eStay_Passes = 9990,  // it cannot act; only what begins and ends with its turn is shown
};

// What one hit did to one fighter; part of a fight's record.
struct stBeAttackInfor {
  int64_t m_iId = 0;            // the fighter that was hit
  uint8_t m_iCirt = 0;          // an EM_HitResult
  int32_t m_iHp = 0;            // below 0 = damage, above 0 = healing
  uint8_t m_iAnger = 0;         // anger, or its change and new value as digits
  int32_t m_iBuf1 = 0;          // buffs as digits
  uint8_t m_iIsBaseAttack = 0;  // an EM_AttackType
  FIELDS(m_iId, m_iCirt, m_iHp, m_iAnger, m_iBuf1, m_iIsBaseAttack)
};
static_assert(wireSize<stBeAttackInfor> == 19);

// One attack; its hits follow.
struct stAttackInfor {
  int64_t m_iId = 0;  // the attacker
  int32_t m_iMagicId = 0;
  int32_t m_iStayPos = 0;  // an EM_StayPos
  int32_t m_iAnger = 0;    // of the attacker, when the attack is over
  int32_t iHits = 0;
  FIELDS(m_iId, m_iMagicId, m_iStayPos, m_iAnger, iHits)
};
static_assert(wireSize<stAttackInfor> == 24);

// One turn; its attacks follow.
struct stTurnInfor {
  int32_t m_iCurTurns = 0;
  int32_t iAttacks = 0;
  FIELDS(m_iCurTurns, iAttacks)
};
static_assert(wireSize<stTurnInfor> == 8);

// One fighter; a fight's record begins with twelve of them.
struct stRoleInfor {
  int64_t m_iId = 0;        // 0 or less = empty place
  int32_t m_iRoleType = 0;  // 1 = a player's hero, else a monster
  int32_t m_iTempId = 0;
  int32_t m_iPos = 0;  // an EM_FormationPos
  int64_t m_iMaxHp = 0;
  int32_t m_iFanshionDressId = 0;  // 0 = none
  FIELDS(m_iId, m_iRoleType, m_iTempId, m_iPos, m_iMaxHp, m_iFanshionDressId)
};
static_assert(wireSize<stRoleInfor> == 32);

// What follows the fighters of a record; then come the turns.
struct stFightInfor {
  int32_t iMaxTurn = 0;
  int32_t iWaves = 0;
  FIELDS(iMaxTurn, iWaves)
};
static_assert(wireSize<stFightInfor> == 8);

// A whole fight as a compressed record.
struct SC_FightRet {
  int32_t iDataLen = 0;                               // bytes of the record once inflated
  int32_t iBufLen = 0;                                // compressed bytes in use
  std::array<uint8_t, 4096> eClothArrayTeamPoolID{};  // the compressed record
  FIELDS(iDataLen, iBufLen, eClothArrayTeamPoolID)
};
static_assert(wireSize<SC_FightRet> == 4104);

// The player's progress in one chapter.
struct SC_DungeonChapterInfo {
  int32_t uChapterId = 0;
  uint8_t uTollgates = 0;    // stages passed
  uint8_t uToBoxGetNum = 0;  // stage boxes taken
  uint8_t uStars = 0;
  uint8_t uBoxFlag = 0;  // chapter boxes taken, a decimal digit each, the first box in the hundreds
  FIELDS(uChapterId, uTollgates, uToBoxGetNum, uStars, uBoxFlag)
};
static_assert(wireSize<SC_DungeonChapterInfo> == 8);

// The player's progress in one stage.
struct SC_DungeonTollgateInfo {
  int32_t uTollgateId = 0;
  uint8_t uStars = 0;
  uint8_t boxTimes = 0;
  uint8_t times = 0;       // fights today
  uint8_t resetTimes = 0;  // resets today
  FIELDS(uTollgateId, uStars, boxTimes, times, resetTimes)
};
static_assert(wireSize<SC_DungeonTollgateInfo> == 8);

// How a dungeon fight ended.
struct SC_DungeonFinishInfo {
  uint8_t starNum = 0;
  uint8_t isFirstWin = 0;
  FIELDS(starNum, isFirstWin)
};
static_assert(wireSize<SC_DungeonFinishInfo> == 2);

// How a daily trial ended.
struct SC_DailyPveFight {
  uint8_t uStars = 0;  // 0 = lost
  FIELDS(uStars)
};
static_assert(wireSize<SC_DailyPveFight> == 1);

// A daily trial that was passed today.
struct SC_DailyPveFightInfo {
  int32_t id = 0;
  FIELDS(id)
};
static_assert(wireSize<SC_DailyPveFightInfo> == 4);

// The player's own standing in the crusade against the rebels.
struct SC_CrusadeRebelInit {
  uint8_t isShare = 0;
  int32_t uExploit = 0;                 // exploit points
  int32_t maxDmg = 0;                   // in units of 10,000
  uint8_t rankExploit = 0;              // 0 = not ranked
  uint8_t rankDmg = 0;                  // 0 = not ranked
  std::array<int32_t, 6> uAwardFlag{};  // exploit awards taken, ten a number as decimal digits
  FIELDS(isShare, uExploit, maxDmg, rankExploit, rankDmg, uAwardFlag)
};
static_assert(wireSize<SC_CrusadeRebelInit> == 35);

// A rebel army on the loose.
struct RebelInfo {
  int64_t discovererId = 0;
  int32_t uDeployId = 0;  // row of the deployment table
  int32_t uRebelLv = 0;
  uint8_t color = 0;
  int32_t hpPercent = 0;
  int32_t EndTime = 0;  // when it flees
  int32_t ShareTime = 0;
  FIELDS(discovererId, uDeployId, uRebelLv, color, hpPercent, EndTime, ShareTime)
};
static_assert(wireSize<RebelInfo> == 29);

// How a fight against a rebel ended.
struct SC_RebelArmyFinish {
  uint8_t isWin = 0;
  uint32_t uDmg = 0;        // in units of 10,000
  uint32_t uExploit = 0;    // exploit points won
  int32_t uBattleFeat = 0;  // battle feats won
  FIELDS(isWin, uDmg, uExploit, uBattleFeat)
};
static_assert(wireSize<SC_RebelArmyFinish> == 13);

// The first five places of a rebel ranking.
struct SC_CrusadeRebelDmgRank {
  int64_t userid = 0;  // the player's own id
  std::array<CrusadeRebelRank, 5> Info{};
  FIELDS(userid, Info)
};
static_assert(wireSize<SC_CrusadeRebelDmgRank> == 68);

// The player's progress in the tower.
struct CMsg_SC_RunningMan {
  uint16_t hisStars = 0;        // most stars ever reached
  uint16_t hisChap = 0;         // highest chapter ever finished
  uint16_t his3StarsChap = 0;   // the same with all stars; sweeps reach it
  uint16_t eliteFirstProg = 0;  // highest elite stage passed
  uint16_t uStars = 0;          // stars of this run
  uint16_t uesdStars = 0;       // of them spent on buffs
  uint8_t resetTimes = 0;
  uint8_t eliteTimes = 0;
  uint8_t eliteBuyTimes = 0;  // elite fights bought today
  FIELDS(hisStars, hisChap, his3StarsChap, eliteFirstProg, uStars, uesdStars, resetTimes,
         eliteTimes, eliteBuyTimes)
};
static_assert(wireSize<CMsg_SC_RunningMan> == 15);

// One chapter of the tower in this run.
struct CMsg_SC_ChapInfoNode {
  uint16_t uChapId = 0;
  uint8_t uBoxTimes = 0;
  uint8_t uBuffIdx = 0;            // buff chosen, from 1; 0 = none yet
  std::array<uint8_t, 3> uBuff{};  // buffs on offer
  std::array<int8_t, 3> iRet{};    // stars of its stages, below 0 = lost
  FIELDS(uChapId, uBoxTimes, uBuffIdx, uBuff, iRet)
};
static_assert(wireSize<CMsg_SC_ChapInfoNode> == 10);

// How a tower fight ended.
struct CMsg_SC_RunningManRet {
  uint16_t uChap = 0;
  uint8_t idx = 0;               // stage, from 1
  int8_t iRet = 0;               // stars, below 0 = lost
  uint16_t uAwardMoneyRate = 0;  // per cent of the usual silver
  uint16_t uAwardPrestRate = 0;  // per cent of the usual prestige
  FIELDS(uChap, idx, iRet, uAwardMoneyRate, uAwardPrestRate)
};
static_assert(wireSize<CMsg_SC_RunningManRet> == 8);

// What one swept stage of the tower brought.
struct CMsg_SC_RunningManSweepRetNode {
  uint16_t uAwardMoneyRate = 0;  // per cent of the usual silver
  uint16_t uAwardPrestRate = 0;  // per cent of the usual prestige
  FIELDS(uAwardMoneyRate, uAwardPrestRate)
};
static_assert(wireSize<CMsg_SC_RunningManSweepRetNode> == 4);

// One page of the tower's ranking.
struct CMsg_SC_RunningManRank {
  int64_t userId = 0;  // the player's own id
  int32_t page = 0;    // from 0
  std::array<CMsg_RunningManRankNode, 10> info{};
  FIELDS(userId, page, info)
};
static_assert(wireSize<CMsg_SC_RunningManRank> == 112);

// How an elite fight of the tower ended.
struct CMsg_SC_RunningManEliteRet {
  uint16_t uTollgate = 0;
  uint8_t isWin = 0;
  uint8_t isFirst = 0;
  FIELDS(uTollgate, isWin, isFirst)
};
static_assert(wireSize<CMsg_SC_RunningManEliteRet> == 4);

// How one grab for a treasure fragment ended.
struct SC_GrabTreasure {
  int16_t treaFragId = 0;  // the fragment won, 0 or less = none
  int16_t awardId = 0;
  SC_GrabTreasureNode awardNode{};
  int16_t star = 0;  // 0 = lost
  FIELDS(treaFragId, awardId, awardNode, star)
};
static_assert(wireSize<SC_GrabTreasure> == 15);

// Who can be attacked for a treasure fragment.
struct SC_GrabTreasureInfo {
  int16_t treasureFragID = 0;
  std::array<SC_GrabTreasureInfoNode, 6> grabTreasureInfoNodeInfo{};
  FIELDS(treasureFragID, grabTreasureInfoNodeInfo)
};
static_assert(wireSize<SC_GrabTreasureInfo> == 80);

// One grab of a whole series.
struct OneKeyFragmentInfo {
  int16_t treaFragId = 0;  // the fragment won, 0 or less = none
  int16_t awardId = 0;
  SC_GrabTreasureNode awardNode{};
  uint8_t star = 0;  // 0 = lost
  FIELDS(treaFragId, awardId, awardNode, star)
};
static_assert(wireSize<OneKeyFragmentInfo> == 14);

// One land under patrol.
struct CMsg_SC_PatrolInitNode {
  int32_t landId = 0;
  int32_t lv = 0;
  int32_t totalHours = 0;
  int32_t cardId = 0;
  int32_t patrolId = 0;   // kind of patrol, 0 = none
  int32_t beginTime = 0;  // 0 = no patrol is running
  uint8_t isRiot = 0;     // the land is in revolt
  uint8_t isAward = 0;    // the award of a finished patrol waits
  FIELDS(landId, lv, totalHours, cardId, patrolId, beginTime, isRiot, isAward)
};
static_assert(wireSize<CMsg_SC_PatrolInitNode> == 26);

// How the fight for a land ended.
struct CMsg_SC_PatrolChallengeRet {
  uint8_t isWin = 0;
  FIELDS(isWin)
};
static_assert(wireSize<CMsg_SC_PatrolChallengeRet> == 1);

// Something that happened on patrol.
struct CMsg_SC_PatrolEventInfoNode {
  uint8_t idx = 0;
  uint32_t uTime = 0;
  uint8_t eventId = 0;  // 101 = a friend calmed the land
  int32_t awardNum = 0;
  int32_t uParam0 = 0;  // resource type, or low half of the friend's id
  int32_t uParam1 = 0;  // resource id, or high half of the friend's id
  int32_t uParam2 = 0;  // how many times the award counts
  FIELDS(idx, uTime, eventId, awardNum, uParam0, uParam1, uParam2)
};
static_assert(wireSize<CMsg_SC_PatrolEventInfoNode> == 22);

// How many revolts of friends the player calmed today.
struct CMsg_SC_PatrolPacify {
  int32_t todayTimes = 0;
  FIELDS(todayTimes)
};
static_assert(wireSize<CMsg_SC_PatrolPacify> == 4);

// How a friend's lands are doing.
struct CMsg_RC_FriendPatrolNode {
  int64_t userId = 0;
  uint8_t landNum = 0;    // lands held
  uint8_t patrolNum = 0;  // of them on patrol
  uint8_t riotNum = 0;    // of them in revolt
  FIELDS(userId, landNum, patrolNum, riotNum)
};
static_assert(wireSize<CMsg_RC_FriendPatrolNode> == 11);
