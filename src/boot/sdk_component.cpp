/*
 * Links the game to the SDK of a store through one helper. f_Init picks ChannelSDKHelper if there
 * is a channel SDK and NoChannelSDKHelper if not, so the other methods need not tell the cases
 * apart. It has to run before f_SetRoleInfo, since helper throws while none is set. Role details
 * are collected anew from the data pools at each report.
 */
#include "boot/sdk_component.h"

#include <stdexcept>

#include "cards/card_pool.h"
#include "framework/game/session.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "legion/legion_infor.h"
#include "legion/legion_player_pool.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "team/team_pool.h"

namespace {

// The pools and the player's legion object are dereferenced directly, so they must exist before a
// role is reported.
SDKRoleInfo currentRole() {
  const UserDataUnit& user = *pools().m_UserData;
  const LegionInfor& legion = *pools().m_LegionInfor;
  const int post = pools().m_LegionPlayerPool->m_iSelfPos();
  return {.iServerId = user.m_iServerId(),
          .strServerName = user.m_strServerName(),
          .strRoleName = user.m_szRoleName(),
          .iRoleId = user.m_iUserId(),
          .iBalance = user.f_GetProperty(eUserAttr_Sycee),
          .iVipLevel = user.m_iVipLv(),
          .iRoleLevel = user.f_GetProperty(eUserAttr_Level),
          .strLegionName = legion.f_getUserLegion()->LegionName,
          .strCreateTime = std::to_string(user.m_CreateTime()),
          .strGender = user.m_szSexDesc(),
          .iPower = pools().m_TeamPool->f_GetTotalBattlePower(),
          .iLegionId = legion.m_iLegionId(),
          .iJobId = user.f_GetProperty(eUserAttr_MainCard),
          .strJobName = pools().m_CardPool->f_GetRoleJob(),
          .iLegionPositionId = post,
          .strLegionPositionName = LegionTool::f_GetPosDesc(post)};
}

}  // namespace

void SDKComponent::f_Init() {
  m_IsChannel = channelSDK() != nullptr;
  if (m_IsChannel) {
    // The session gets a channel part only when there is a channel SDK.
    session().channel.emplace();
    m_SDKHelper = std::make_unique<ChannelSDKHelper>(*channelSDK());
  } else {
    m_SDKHelper = std::make_unique<NoChannelSDKHelper>();
  }
}

ISDKHelper& SDKComponent::helper() const {
  if (!m_SDKHelper) throw std::logic_error("SDKHelper is Null.");
  return *m_SDKHelper;
}

void SDKComponent::f_SetRoleInfo(EM_SetRoleInfoType type) {
  helper().f_SetRoleInfo(type, currentRole());
}

std::string SDKComponent::f_CreateCPOrderId() {
  const int64_t time = session().f_GetServerTime();
  // The parts are joined without separators, the last one padded to three digits: user 12, time
  // 1700000000, random number 57, server 3 and millisecond 7 would give 121700000000573007.
  const std::string id =
      formatted("{0}{1}{2}{3}{4:d3}", session().m_iUserId, time, ccMath::f_GetRand(1, 100),
                session().m_iServerId, ccMath::time_t2DateTime(time).millisecond);
  MessageBox::DEBUG("CreateCPOrderId:{0} \n len:{1}", id, id.size());
  return id;
}
