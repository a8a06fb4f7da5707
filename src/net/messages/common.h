// Messages of the connections, of accounts and roles, and those that several features share.
#pragma once

#include <array>
#include <cstdint>

#include "net/codec/fixed_text.h"
#include "net/codec/record_codec.h"

// The room for a name or a password, with the zero that closes it.
inline constexpr int kNameBytes = 28;
using NameText = FixedText<kNameBytes>;

// A character as the protocol declares it; no command carries it.
struct sCharacter {
  int32_t m_node_type = 0;
  int32_t iId = 0;
  int32_t m_iExp = 0;
  int32_t m_iCharacterId = 0;
  int32_t m_iTempleteId = 0;
  int32_t m_iCityId = 0;
  FIELDS(m_node_type, iId, m_iExp, m_iCharacterId, m_iTempleteId, m_iCityId)
};
static_assert(wireSize<sCharacter> == 24);

// The single number that several short messages carry.
struct basicNode1 {
  int32_t value1 = 0;
  FIELDS(value1)
};
static_assert(wireSize<basicNode1> == 4);

// How the creation of an account ended.
struct CMsg_AccountCreateRelt {
  int32_t m_result = 0;  // an eMsgOperateResult
  NameText m_strAccount{};
  FIELDS(m_result, m_strAccount)
};
static_assert(wireSize<CMsg_AccountCreateRelt> == 32);

// How the login to the game server ended.
struct CMsg_GTC_LoginRelt {
  int64_t m_PlayerId = 0;
  int32_t m_result = 0;  // an eMsgOperateResult
  int64_t userPtr = 0;
  int32_t m_iServerTime = 0;  // seconds since 1970
  int32_t m_iServerId = 0;
  FixedText<6> m_strServerName{};
  FixedText<96> uniqueLoginId{};
  FIELDS(m_PlayerId, m_result, userPtr, m_iServerTime, m_iServerId, m_strServerName, uniqueLoginId)
};
static_assert(wireSize<CMsg_GTC_LoginRelt> == 130);

// Where the relation server listens, and the token for logging in there.
struct SC_RelationServer {
  uint32_t iHost = 0;  // IPv4 address, its first part in the lowest byte
  uint16_t iPort = 0;
  uint64_t iLoginToken = 0;
  FIELDS(iHost, iPort, iLoginToken)
};
static_assert(wireSize<SC_RelationServer> == 14);

// A role name that is still free.
struct SC_ReturnRandRoleName {
  NameText szRoleName{};
  FIELDS(szRoleName)
};
static_assert(wireSize<SC_ReturnRandRoleName> == kNameBytes);

// How the creation of a role ended.
struct SC_RoleDIY {
  int32_t orCode = 0;  // an eMsgOperateResult
  FIELDS(orCode)
};
static_assert(wireSize<SC_RoleDIY> == 4);

// How far the player is in one kind of tutorial.
struct CMsc_SC_NewbieStep {
  uint8_t idx = 0;                 // an EM_GuidanceType
  std::array<int16_t, 2> value{};  // step to resume at, -99 = finished; 1 when the client wrote it
  FIELDS(idx, value)
};
static_assert(wireSize<CMsc_SC_NewbieStep> == 5);

// The result of a request.
struct stGameCommandReturn {
  int32_t iCommand = 0;  // id of the request
  int32_t iResult = 0;   // an eMsgOperateResult
  FIELDS(iCommand, iResult)
};
static_assert(wireSize<stGameCommandReturn> == 8);

// One award that was given.
struct SC_Award {
  uint8_t resourceType = 0;  // an EM_ResourceType
  int32_t resourceId = 0;
  int32_t resourceNum = 0;
  FIELDS(resourceType, resourceId, resourceNum)
};
static_assert(wireSize<SC_Award> == 9);

// One resource of an award.
struct SC_CenterAwardNode {
  uint8_t uType = 0;  // an EM_ResourceType, 0 = empty
  int32_t uId = 0;    // template id
  int32_t uNum = 0;
  FIELDS(uType, uId, uNum)
};
static_assert(wireSize<SC_CenterAwardNode> == 9);

// One entry of the award centre, waiting to be taken.
struct SC_CenterAward {
  int64_t id = 0;
  uint8_t CenterAwardType = 0;     // row of the award-centre table
  std::array<int32_t, 2> Param{};  // values for the entry's text
  std::array<SC_CenterAwardNode, 4> nodes{};
  FIELDS(id, CenterAwardType, Param, nodes)
};
static_assert(wireSize<SC_CenterAward> == 53);

// The award-centre entry that is gone.
struct stDelData {
  int64_t iId = 0;
  FIELDS(iId)
};
static_assert(wireSize<stDelData> == 8);

// The player's attributes at the start of a game.
struct CMsg_GTC_AccountLoginRelt {
  int32_t createTime = 0;  // seconds since 1970
  int32_t loginDays = 0;
  std::array<int32_t, 20> attr{};  // attributes 0 to 19
  NameText szRoleName{};
  FIELDS(createTime, loginDays, attr, szRoleName)
};
static_assert(wireSize<CMsg_GTC_AccountLoginRelt> == 116);

// One player attribute that changed.
struct SC_UserAttr {
  uint8_t attrEnum = 0;  // index of the attribute
  int32_t iValue = 0;
  FIELDS(attrEnum, iValue)
};
static_assert(wireSize<SC_UserAttr> == 5);

// When energy, vigour or crusade tokens were last restored.
struct SC_RestoreTime {
  int32_t RestoreTime = 0;  // seconds since 1970
  FIELDS(RestoreTime)
};
static_assert(wireSize<SC_RestoreTime> == 4);

// The id that leaves a pool: a card, a stack of goods, a friend.
struct stPoolDelData {
  int64_t iId = 0;
  FIELDS(iId)
};
static_assert(wireSize<stPoolDelData> == 8);

// What the player spent on one day.
struct SC_HistoryConst {
  int32_t uYYYYMMDD = 0;  // the date as decimal digits
  int32_t uCost = 0;      // sycee
  FIELDS(uYYYYMMDD, uCost)
};
static_assert(wireSize<SC_HistoryConst> == 8);

// One id of a list: a legion's or a player's.
struct CMsg_LongNode {
  int64_t value1 = 0;
  FIELDS(value1)
};
static_assert(wireSize<CMsg_LongNode> == 8);

// One small number: a finished legion chapter, or the stars won in a legion battle.
struct CMsg_ByteNode {
  uint8_t value1 = 0;
  FIELDS(value1)
};
static_assert(wireSize<CMsg_ByteNode> == 1);

// When the server opened.
struct OpenSeverTime {
  int32_t value1 = 0;  // seconds since 1970
  FIELDS(value1)
};
static_assert(wireSize<OpenSeverTime> == 4);

// How the login to the relation server ended.
struct CMsg_GTC_ChatLoginRelt {
  int32_t m_result = 0;  // an eMsgOperateResult
  FIELDS(m_result)
};
static_assert(wireSize<CMsg_GTC_ChatLoginRelt> == 4);

// One line of chat; its text follows the record.
struct sMSG_CHAT2C_Notice {
  uint8_t uChan = 0;   // an EM_ChatChan
  int64_t userId = 0;  // who wrote it
  FIELDS(uChan, userId)
};
static_assert(wireSize<sMSG_CHAT2C_Notice> == 9);

// Tells everyone that a player got a rare card.
struct RC_OrangeCard {
  int64_t userId = 0;
  int32_t cardTempId = 0;
  int32_t opType = 0;  // id of the request that brought it
  FIELDS(userId, cardTempId, opType)
};
static_assert(wireSize<RC_OrangeCard> == 16);

// A notice of the operator.
struct CMsc_SC_GameNotice {
  int32_t uMsgId = 0;
  int32_t uStartTime = 0;  // seconds since 1970
  int32_t uOverTime = 0;   // seconds since 1970
  int32_t uModal = 0;      // 1 = locks the game
  int32_t uQuitGame = 0;   // 1 = leaves only the way out
  FixedText<64> szTitle{};
  FixedText<512> szContext{};
  FIELDS(uMsgId, uStartTime, uOverTime, uModal, uQuitGame, szTitle, szContext)
};
static_assert(wireSize<CMsc_SC_GameNotice> == 596);

// A line that runs across the screen again and again.
struct RC_ServerNotice {
  int32_t uMsgId = 0;         // a later notice of the same id replaces this one
  int32_t uStartTime = 0;     // seconds since 1970
  int32_t uOverTime = 0;      // seconds since 1970
  int32_t uShowDeleTime = 0;  // seconds between two showings
  FixedText<256> szContext{};
  FIELDS(uMsgId, uStartTime, uOverTime, uShowDeleTime, szContext)
};
static_assert(wireSize<RC_ServerNotice> == 272);
