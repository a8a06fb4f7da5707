// Messages of friends and other players, of power rankings and of tasks.
#pragma once

#include <array>
#include <cstdint>

#include "net/codec/fixed_text.h"
#include "net/codec/record_codec.h"
#include "net/messages/common.h"

// What is shown of another player on a closer look.
struct UserExtra {
  int16_t iLv = 0;
  int32_t iBattlePower = 0;
  int32_t offlineTime = 0;  // 0 = online
  FixedText<20> szLegionName{};
  FIELDS(iLv, iBattlePower, offlineTime, szLegionName)
};
static_assert(wireSize<UserExtra> == 30);

// What is shown of another player everywhere.
struct UserView {
  int32_t uSex = 0;  // sex, or the card whose head is shown
  uint8_t uFrameId = 0;
  uint8_t uVipLv = 0;
  uint8_t uTitleId = 0;
  NameText m_szName{};
  FIELDS(uSex, uFrameId, uVipLv, uTitleId, m_szName)
};
static_assert(wireSize<UserView> == 35);

// Progress in one kind of daily task.
struct SC_TaskDailyData {
  uint8_t eType = 0;  // an EM_DailyTaskCondition
  int32_t uValue = 0;
  FIELDS(eType, uValue)
};
static_assert(wireSize<SC_TaskDailyData> == 5);

// The day's task points and the boxes for them.
struct SC_TaskBox {
  int32_t uScore = 0;
  int32_t uFlag = 0;  // boxes taken as five decimal digits, the first box in front
  FIELDS(uScore, uFlag)
};
static_assert(wireSize<SC_TaskBox> == 8);

// Progress in one line of achievements.
struct SC_TaskAchievementInfo {
  uint8_t eType = 0;  // an EM_AchievementTaskCondition
  int32_t uValue = 0;
  int32_t lastId = 0;  // last achievement whose award was taken, 0 = none
  FIELDS(eType, uValue, lastId)
};
static_assert(wireSize<SC_TaskAchievementInfo> == 9);

// The main task.
struct SC_TaskMainInit {
  int32_t uTaskId = 0;
  int32_t uValue = 0;
  int32_t uAwardTimes = 0;  // how often its award was taken
  FIELDS(uTaskId, uValue, uAwardTimes)
};
static_assert(wireSize<SC_TaskMainInit> == 12);

// How many gifts of energy the player took today.
struct CMsg_RTC_RelationUser {
  int32_t vigorTimes = 0;
  FIELDS(vigorTimes)
};
static_assert(wireSize<CMsg_RTC_RelationUser> == 4);

// What is shown of one player everywhere.
struct RC_UserView {
  int64_t id = 0;
  UserView m_UserView{};
  FIELDS(id, m_UserView)
};
static_assert(wireSize<RC_UserView> == 43);

// What is shown of one player on a closer look.
struct RC_UserExtra {
  int64_t id = 0;
  UserExtra m_UserExtra{};
  FIELDS(id, m_UserExtra)
};
static_assert(wireSize<RC_UserExtra> == 38);

// One friend.
struct RC_InitFriend {
  int64_t userId = 0;
  UserView m_UserView{};
  UserExtra m_UserExtra{};
  FIELDS(userId, m_UserView, m_UserExtra)
};
static_assert(wireSize<RC_InitFriend> == 73);

// Players who might become friends.
struct CMsg_RTC_RecomFriend {
  std::array<int64_t, 10> recomUserId{};  // 0 = nobody
  FIELDS(recomUserId)
};
static_assert(wireSize<CMsg_RTC_RecomFriend> == 80);

// The answer to a request for friendship.
struct CMsg_RTC_ReplyFriend {
  int64_t userId = 0;
  uint8_t uAccept = 0;
  FIELDS(userId, uAccept)
};
static_assert(wireSize<CMsg_RTC_ReplyFriend> == 9);

// A gift of energy between friends.
struct CMsg_RTC_VigorHistory {
  uint8_t uMask = 0;  // an EM_VigorFlag
  int64_t friendId = 0;
  int32_t uTime = 0;
  FIELDS(uMask, friendId, uTime)
};
static_assert(wireSize<CMsg_RTC_VigorHistory> == 13);

// One place of the players' power ranking.
struct RC_RankerUserPowerNode {
  int64_t userId = 0;
  int16_t rank = 0;
  int32_t iPraiseNum = 0;  // praises received
  FIELDS(userId, rank, iPraiseNum)
};
static_assert(wireSize<RC_RankerUserPowerNode> == 14);

// One place of the legions' power ranking.
struct RC_RankerLegionPowerNode {
  int64_t legionId = 0;
  int16_t rank = 0;  // 0 = not ranked
  FIELDS(legionId, rank)
};
static_assert(wireSize<RC_RankerLegionPowerNode> == 10);

// The player's own place in the power ranking.
struct RC_RankerUserPowerSelfNode {
  int64_t iPower = 0;
  int16_t iRank = 0;        // 0 = not ranked
  int32_t iPraiseNum0 = 0;  // praises given
  int32_t iPraiseNum1 = 0;  // praises received
  FixedText<20> szLegionName{};
  FIELDS(iPower, iRank, iPraiseNum0, iPraiseNum1, szLegionName)
};
static_assert(wireSize<RC_RankerUserPowerSelfNode> == 38);
