/*
 * Stands between the game and the store: requests go to the ChannelSDK, and its answers come back
 * as game events and as the account in the session. The helper for clients without a store offers
 * the same requests, but answers most of them itself by log lines or events. With a store, the
 * role has to be set before a payment, since the order carries it. Leaving the game passes through
 * a question to the player, asked by the store or by the game's own pages.
 */
#include "services/sdk/sdk_helper.h"

#include <array>
#include <stdexcept>
#include <utility>

#include "engine/app/app.h"
#include "engine/core/utf8.h"
#include "framework/game/events.h"
#include "framework/game/session.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "framework/util/parse.h"

namespace {

// Widths of the fields that the game server has for them.
constexpr std::size_t CHANNEL_USERID_MAX_LEN = 64;
constexpr std::size_t CHANNEL_FLAG_MAX_LEN = 32;
constexpr std::size_t TOKEN_MAX_LEN = 64;

std::string cut(const std::string& text, std::size_t maxLength, const char* name) {
  // Too long a text is logged and still shortened, so the login goes on. Length is counted in
  // characters and not bytes, which keeps a character of several bytes whole.
  if (const std::size_t length = characterCount(text); length > maxLength)
    MessageBox::ASSERT("{0} len({1}) is over max len({2}).", name, length, maxLength);
  return std::string(cutToCharacters(text, maxLength));
}

void askBeforeExit(ccCallback sureExit) {
  // The event carries the callback; nothing ends until a receiver runs it.
  gameEvents().f_Broadcast(MessageDef::SDK_EXIT_BY_GAMEUI,
                           std::make_shared<ccCallback>(std::move(sureExit)));
}

void broadcastPay(EM_PccaccyResult result, int payTemplateId, std::string orderId) {
  gameEvents().f_Broadcast(
      MessageDef::SDK_PAY_RESULT,
      std::make_shared<SDKPccaccyResult>(result, payTemplateId, std::move(orderId)));
}

}  // namespace

std::unique_ptr<ChannelSDK>& channelSDK() {
  // Holds null until somebody puts an SDK there, which is how f_Init recognises a client without a
  // store.
  return App::get().single<std::unique_ptr<ChannelSDK>>();
}

SDKPccaccyResult::SDKPccaccyResult(EM_PccaccyResult result, int payTemplateId, std::string orderId)
    : result_(result), payTemplateId_(payTemplateId), orderId_(std::move(orderId)) {
  if (orderId_.size() > ORDERID_MAX_LEN) {
    MessageBox::ASSERT("Pay result orderId is over max len. OrderId content:{0} len:{1},maxLen:{2}",
                       orderId_, orderId_.size(), ORDERID_MAX_LEN);
  }
}

// --- With a store ---

ChannelSDKHelper::ChannelSDKHelper(ChannelSDK& sdk) : m_ChannelSDK(sdk) {
  sdk.setListener(*this);
}

std::string ChannelSDKHelper::f_GetSdkChannelType() const {
  return std::to_string(m_ChannelSDK.channelType());
}

void ChannelSDKHelper::f_Login() {
  m_ChannelSDK.login();
}

void ChannelSDKHelper::f_SetRoleInfo(EM_SetRoleInfoType type, const SDKRoleInfo& role) {
  // Kept for f_Pccaccy, which sends the role with each order.
  m_CurRoleInfo = role;
  switch (type) {
    case EM_SetRoleInfoType::EnterGame:
      return m_ChannelSDK.enterGame(role);
    case EM_SetRoleInfoType::CreateRole:
      return m_ChannelSDK.createRole(role);
    case EM_SetRoleInfoType::LvUpRole:
      return m_ChannelSDK.updateRole(role);
  }
}

void ChannelSDKHelper::f_Pccaccy(const SDKOrder& order) {
  if (!m_CurRoleInfo) throw std::logic_error("m_CurRoleInfo is null,can't pay");
  // A copy, so the caller's order keeps its own amount and extras.
  SDKOrder sent = order;
  // The store gets a hundredth of the game's figure: 600 is sent as 6.
  sent.fAmount /= 100;
  // Server 3, extras "12" and role 42 become "3#12#42". OnPay takes the middle part back as the
  // pay template id, so the extras must be a number without a "#".
  sent.strExtras =
      formatted("{0}#{1}#{2}", m_CurRoleInfo->iServerId, order.strExtras, m_CurRoleInfo->iRoleId);
  m_ChannelSDK.pay(sent, *m_CurRoleInfo);
}

void ChannelSDKHelper::f_Logout() {
  f_SwitchAccount(true);
}

void ChannelSDKHelper::f_SwitchAccount(bool needReset) {
  // Set before the request, because OnLogoutSuccess reads it to choose what follows.
  m_NeedReset = needReset;
  m_ChannelSDK.logout();
}

void ChannelSDKHelper::f_Exit() {
  // A store with its own dialog asks the player itself. Otherwise the game asks first, and
  // f_OnSureExit then makes the same call. Both ways end in OnExitSuccess, which closes the
  // process.
  if (m_ChannelSDK.hasExitDialog())
    m_ChannelSDK.exit();
  else
    askBeforeExit({this, &ChannelSDKHelper::f_OnSureExit});
}

void ChannelSDKHelper::f_OnSureExit() {
  m_ChannelSDK.exit();
}

void ChannelSDKHelper::OnMessage(const std::string& text) {
  MessageBox::DEBUG("ChannelSDK: {0}", text);
}

void ChannelSDKHelper::OnLoginSuccess(const ChannelLogin& login) {
  f_UpdateInfo(login);
  gameEvents().f_Broadcast(MessageDef::SDK_LOGIN_RESULT, 0);
}

void ChannelSDKHelper::OnLoginFailed(const std::string& error) {
  OnMessage("login failed: " + error);
  // Each failure leads straight to the next attempt, and no event tells the game of it.
  f_Login();
}

void ChannelSDKHelper::OnSwitchAccountSuccess(const ChannelLogin& login) {
  f_UpdateInfo(login);
  gameEvents().f_Broadcast(MessageDef::SDK_CHANGE_ACCOUNT, EM_SDKAccountState::SwitchSuc);
}

void ChannelSDKHelper::OnLogoutSuccess() {
  // Emptied but still present, so the session goes on counting as one with a store account.
  session().channel = ChannelAccount();
  // After f_SwitchAccount(false) the store's login opens at once, without an event. The flag then
  // returns to true, so a logout that the game did not ask for sends the player through the full
  // reset.
  if (std::exchange(m_NeedReset, true))
    gameEvents().f_Broadcast(MessageDef::SDK_CHANGE_ACCOUNT, EM_SDKAccountState::LoginOut);
  else
    f_Login();
}

void ChannelSDKHelper::OnPay(const ChannelPayment& payment) {
  const std::vector<std::string> parts = ccMath::f_String2ArrayString(payment.extras, "#");
  // From "3#12#42" this takes 12. With fewer than two parts, or a middle part that is no number,
  // the fault is logged and the result still goes out with template id 0, so listeners learn that
  // the payment is over.
  const auto payTemplateId = parts.size() < 2 ? std::nullopt : parseNumber<int>(parts[1]);
  if (!payTemplateId) MessageBox::ASSERT("Pay extras are malformed: {0}", payment.extras);
  broadcastPay(payment.result, payTemplateId.value_or(0), payment.orderId);
}

void ChannelSDKHelper::OnExitSuccess() {
  m_ChannelSDK.exitGame();
}

void ChannelSDKHelper::f_UpdateInfo(const ChannelLogin& login) const {
  // Replaces the whole account, so nothing of the previous player remains in it.
  session().channel = ChannelAccount{
      .userId = cut(login.userId, CHANNEL_USERID_MAX_LEN, "Channel userId"),
      .flag = cut(f_GetSdkChannelType(), CHANNEL_FLAG_MAX_LEN, "Channel flag"),
      .token = cut(login.token, TOKEN_MAX_LEN, "Token"),
  };
  MessageBox::DEBUG("ChannelSDK: user {0} of channel {1}", login.userId, f_GetSdkChannelType());
}

// --- Without one ---

void NoChannelSDKHelper::f_Login() {
  MessageBox::DEBUG("NoChannelSDKHelper login.");
  // There is nobody to wait for, so the login succeeds at once, with the same 0 that
  // OnLoginSuccess sends.
  gameEvents().f_Broadcast(MessageDef::SDK_LOGIN_RESULT, 0);
}

void NoChannelSDKHelper::f_SetRoleInfo(EM_SetRoleInfoType type, const SDKRoleInfo& /*role*/) {
  constexpr std::array kTold{"enter game", "create role", "lvup role"};
  // The enum's value picks the text, so the array has to keep the enum's order; at() raises for a
  // value beyond it.
  MessageBox::DEBUG("NoChannelSDK {0}.", kTold.at(static_cast<std::size_t>(type)));
}

void NoChannelSDKHelper::f_Pccaccy(const SDKOrder& order) {
  MessageBox::DEBUG("NoChannelSDK pay.");
  // No money moves here: the result is Whitelist with an empty order id. The template id is the
  // order's iGoodsId, not a part of the extras as with a store.
  broadcastPay(EM_PccaccyResult::Whitelist, order.iGoodsId, "");
}

void NoChannelSDKHelper::f_Logout() {
  MessageBox::DEBUG("NoChannelSDK logout.");
}

void NoChannelSDKHelper::f_SwitchAccount(bool /*needReset*/) {
  // The flag makes no difference, since there is no store login to go on to.
  gameEvents().f_Broadcast(MessageDef::SDK_CHANGE_ACCOUNT, EM_SDKAccountState::LoginOut);
}

void NoChannelSDKHelper::f_Exit() {
  askBeforeExit({this, &NoChannelSDKHelper::f_OnSureExit});
}

void NoChannelSDKHelper::f_OnSureExit() {
  // Without a store to confirm the exit, the player's consent ends the application directly.
  App::get().quit();
}
