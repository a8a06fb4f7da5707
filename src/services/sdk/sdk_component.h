// Reaches the store that the game came from: account, payment, exit. It stands on the main object.
#pragma once

#include <memory>
#include <string>

#include "engine/scene/component.h"
#include "services/sdk/sdk_helper.h"

// What comes of it arrives as game events, see ISDKHelper.
class SDKComponent : public Component {
 public:
  // Once, when the client starts: takes the SDK of the phone's store, if there is one.
  void f_Init();
  // Players log in through the store, not with an account of the game's own.
  bool IsChannel() const { return m_IsChannel; }

  std::string f_GetSdkChannelType() const { return helper().f_GetSdkChannelType(); }
  void f_Login() { helper().f_Login(); }
  void f_Logout() { helper().f_Logout(); }
  void f_SwitchAccount(bool needReset) { helper().f_SwitchAccount(needReset); }
  void f_Exit() { helper().f_Exit(); }
  // Tells the store who plays now; it has to know that before a payment.
  void f_SetRoleInfo(EM_SetRoleInfoType type, const SDKRoleInfo& role) {
    helper().f_SetRoleInfo(type, role);
  }
  void f_Pccaccy(const SDKOrder& order) { helper().f_Pccaccy(order); }
  // Our own id for a new order.
  static std::string f_CreateCPOrderId();

  // How the account changed last, for the login page that follows.
  EM_SDKAccountState AccountState() const { return m_AccountState; }
  void f_UpdateAccountState(EM_SDKAccountState state) { m_AccountState = state; }

 private:
  ISDKHelper& helper() const;

  std::unique_ptr<ISDKHelper> m_SDKHelper;
  bool m_IsChannel = false;
  EM_SDKAccountState m_AccountState = EM_SDKAccountState::Invalid;
};

// That of the running client.
SDKComponent& storeSDK();
