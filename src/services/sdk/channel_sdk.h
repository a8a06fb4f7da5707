// The SDK of the phone's store, as the game uses it.
#pragma once

#include <memory>
#include <string>

#include "services/sdk/sdk_types.h"

// Somebody has logged in to the store.
struct ChannelLogin {
  std::string userId, userName, token;
};

// A purchase is over.
struct ChannelPayment {
  EM_PccaccyResult result = EM_PccaccyResult::Failed;
  std::string orderId, cpOrderId;  // the store's, and ours
  std::string extras;              // as they were in the order
};

// What the store tells, on the main thread.
class ChannelSDKEventHandle {
 public:
  virtual ~ChannelSDKEventHandle() = default;
  virtual void OnMessage(const std::string& text) = 0;  // for the log alone
  virtual void OnLoginSuccess(const ChannelLogin& login) = 0;
  virtual void OnLoginFailed(const std::string& error) = 0;
  virtual void OnSwitchAccountSuccess(const ChannelLogin& login) = 0;  // by the store's own pages
  virtual void OnLogoutSuccess() = 0;
  virtual void OnPay(const ChannelPayment& payment) = 0;
  virtual void OnExitSuccess() = 0;  // the player has confirmed it
};

class ChannelSDK {
 public:
  virtual ~ChannelSDK() = default;
  // It has to live as long as the SDK is used.
  virtual void setListener(ChannelSDKEventHandle& listener) = 0;
  virtual int channelType() const = 0;

  // Those that have a result tell it to the listener later.
  virtual void login() = 0;
  virtual void logout() = 0;
  virtual void enterGame(const SDKRoleInfo& role) = 0;
  virtual void createRole(const SDKRoleInfo& role) = 0;
  virtual void updateRole(const SDKRoleInfo& role) = 0;
  virtual void pay(const SDKOrder& order, const SDKRoleInfo& role) = 0;
  virtual bool hasExitDialog() const = 0;  // else the game has to ask the player
  virtual void exit() = 0;
  virtual void exitGame() = 0;  // ends the process
};

// That of the phone's store; null where there is none. Whoever starts the client puts it there.
std::unique_ptr<ChannelSDK>& channelSDK();
