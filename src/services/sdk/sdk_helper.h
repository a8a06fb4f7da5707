// The two ways to reach a store: through the SDK of the phone's one, or not at all.
#pragma once

#include <optional>
#include <string>

#include "services/sdk/channel_sdk.h"

// Results come as game events:
//   SDK_LOGIN_RESULT     0 = somebody has logged in
//   SDK_CHANGE_ACCOUNT   EM_SDKAccountState
//   SDK_PAY_RESULT       SDKPccaccyResult
//   SDK_EXIT_BY_GAMEUI   a ccCallback that ends the game, once the player has been asked
class ISDKHelper : public Tracked {
 public:
  virtual std::string f_GetSdkChannelType() const = 0;
  virtual void f_Login() = 0;
  virtual void f_SetRoleInfo(EM_SetRoleInfoType type, const SDKRoleInfo& role) = 0;
  virtual void f_Pccaccy(const SDKOrder& order) = 0;
  virtual void f_Logout() = 0;
  // With needReset the game goes back to its login page, else the store just asks for a new login.
  virtual void f_SwitchAccount(bool needReset) = 0;
  virtual void f_Exit() = 0;
};

class ChannelSDKHelper : public ISDKHelper, private ChannelSDKEventHandle {
 public:
  explicit ChannelSDKHelper(ChannelSDK& sdk);
  std::string f_GetSdkChannelType() const override;
  void f_Login() override;
  void f_SetRoleInfo(EM_SetRoleInfoType type, const SDKRoleInfo& role) override;
  // Raises std::logic_error before the first role information.
  void f_Pccaccy(const SDKOrder& order) override;
  void f_Logout() override;
  void f_SwitchAccount(bool needReset) override;
  void f_Exit() override;

 private:
  void OnMessage(const std::string& text) override;
  void OnLoginSuccess(const ChannelLogin& login) override;
  void OnLoginFailed(const std::string& error) override;
  void OnSwitchAccountSuccess(const ChannelLogin& login) override;
  void OnLogoutSuccess() override;
  void OnPay(const ChannelPayment& payment) override;
  void OnExitSuccess() override;
  void f_UpdateInfo(const ChannelLogin& login) const;
  void f_OnSureExit();

  ChannelSDK& m_ChannelSDK;
  std::optional<SDKRoleInfo> m_CurRoleInfo;
  bool m_NeedReset = true;  // what the next logout means
};

// For phones without a store: everybody is logged in, and the game server grants what is bought.
class NoChannelSDKHelper : public ISDKHelper {
 public:
  std::string f_GetSdkChannelType() const override { return "NoChannelSDK"; }
  void f_Login() override;
  void f_SetRoleInfo(EM_SetRoleInfoType type, const SDKRoleInfo& role) override;
  void f_Pccaccy(const SDKOrder& order) override;
  void f_Logout() override;
  void f_SwitchAccount(bool needReset) override;
  void f_Exit() override;

 private:
  void f_OnSureExit();
};
