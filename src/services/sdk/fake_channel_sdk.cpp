/*
 * Plays the store's part: requests are noted in a list, and those with a result are answered
 * through the listener from a timer event. The public fields decide how the answers turn out.
 */
#include "services/sdk/fake_channel_sdk.h"

#include "engine/app/app.h"
#include "framework/events/time_event.h"

void FakeChannelSDK::switchAccount(ChannelLogin next) {
  player = std::move(next);
  tellLater([this](ChannelSDKEventHandle& game) { game.OnSwitchAccountSuccess(player); });
}

void FakeChannelSDK::login() {
  ask("login");
  // Decided now and carried into the answer. With failingLogins at 2, two logins fail and the
  // third succeeds.
  const bool fails = failingLogins > 0;
  if (fails) --failingLogins;
  tellLater([this, fails](ChannelSDKEventHandle& game) {
    fails ? game.OnLoginFailed("cancelled") : game.OnLoginSuccess(player);
  });
}

void FakeChannelSDK::logout() {
  ask("logout");
  tellLater([](ChannelSDKEventHandle& game) { game.OnLogoutSuccess(); });
}

void FakeChannelSDK::pay(const SDKOrder& order, const SDKRoleInfo& /*role*/) {
  ask("pay " + order.strGoodsName);
  lastOrder = order;
  lastPayment_ = {payResult, "store-" + std::to_string(++orders_), order.strCPOrderId,
                  order.strExtras};
  // An untold payment is still kept, so tellAgain can report it later.
  if (payResult != EM_PccaccyResult::Invalid) tellAgain();
}

void FakeChannelSDK::tellAgain() {
  // Takes a copy, so another order placed before the answer does not change it.
  tellLater([payment = lastPayment_](ChannelSDKEventHandle& game) { game.OnPay(payment); });
}

void FakeChannelSDK::exit() {
  ask("exit");
  tellLater([](ChannelSDKEventHandle& game) { game.OnExitSuccess(); });
}

void FakeChannelSDK::exitGame() {
  App::get().quit();
}

void FakeChannelSDK::tellLater(std::function<void(ChannelSDKEventHandle&)> tell) {
  // The listener is looked up when the event fires and must be set by then.
  ccTimeEvent::GetInstance().f_RegEvent(
      0, false, {}, ccCallback(this, [this, tell = std::move(tell)] { tell(*listener_); }));
}
