// A store for whoever has none: it does as it is told, and remembers what it was asked.
#pragma once

#include <vector>

#include "services/sdk/channel_sdk.h"

class FakeChannelSDK : public ChannelSDK, public Tracked {
 public:
  // --- How it behaves ---
  ChannelLogin player{"10086", "阿虎", "token"};
  int failingLogins = 0;                                   // so many logins fail first
  EM_PccaccyResult payResult = EM_PccaccyResult::Success;  // Invalid = never told
  bool asksBeforeExit = false;
  void tellAgain();  // of the last payment
  // The player changes account in the store's own pages.
  void switchAccount(ChannelLogin player);

  // --- What it was asked, such as "login" or "createRole 阿虎" ---
  std::vector<std::string> asked;
  SDKOrder lastOrder;

  void setListener(ChannelSDKEventHandle& listener) override { listener_ = &listener; }
  int channelType() const override { return 7; }
  void login() override;
  void logout() override;
  void enterGame(const SDKRoleInfo& role) override { ask("enterGame " + role.strRoleName); }
  void createRole(const SDKRoleInfo& role) override { ask("createRole " + role.strRoleName); }
  void updateRole(const SDKRoleInfo& role) override { ask("updateRole " + role.strRoleName); }
  void pay(const SDKOrder& order, const SDKRoleInfo& role) override;
  bool hasExitDialog() const override { return asksBeforeExit; }
  void exit() override;
  void exitGame() override;

 private:
  void ask(std::string what) { asked.push_back(std::move(what)); }
  // Players take their time.
  void tellLater(std::function<void(ChannelSDKEventHandle&)> tell);

  ChannelSDKEventHandle* listener_ = nullptr;
  int orders_ = 0;
  ChannelPayment lastPayment_;
};
