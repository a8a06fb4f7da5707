/*
 * Chooses once, in f_Init, between a helper that talks to the phone's store and one that manages
 * without, and passes requests on to it.
 */
#include "services/sdk/sdk_component.h"

#include <stdexcept>

#include "framework/game/session.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "services/main_object.h"

void SDKComponent::f_Init() {
  m_IsChannel = channelSDK() != nullptr;
  if (m_IsChannel) {
    // An empty account until a login fills it.
    session().channel.emplace();
    m_SDKHelper = std::make_unique<ChannelSDKHelper>(*channelSDK());
  } else {
    m_SDKHelper = std::make_unique<NoChannelSDKHelper>();
  }
}

ISDKHelper& SDKComponent::helper() const {
  // Reached when something is asked before f_Init.
  if (!m_SDKHelper) throw std::logic_error("SDKHelper is Null.");
  return *m_SDKHelper;
}

SDKComponent& storeSDK() {
  return mainObject()->getOrAdd<SDKComponent>();
}

std::string SDKComponent::f_CreateCPOrderId() {
  const int64_t time = session().f_GetServerTime();
  // The parts follow each other without a separator; d3 pads the milliseconds, so 5 becomes 005.
  const std::string id =
      formatted("{0}{1}{2}{3}{4:d3}", session().m_iUserId, time, ccMath::f_GetRand(1, 100),
                session().m_iServerId, ccMath::time_t2DateTime(time).millisecond);
  MessageBox::DEBUG("CreateCPOrderId:{0} \n len:{1}", id, id.size());
  return id;
}
