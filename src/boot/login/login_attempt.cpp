/*
 * Keeps the account in local data, turns result codes into texts, and runs a login try against a
 * time limit. start copies the account into the session, sets the timer and logs in; then onAnswer
 * or onTimeOut ends the wait and calls the page back. timeOutId_ tells whether a try is still
 * waiting: kNone means that it is not.
 */
#include "boot/login/login_attempt.h"

#include "boot/login/servers.h"
#include "framework/events/time_event.h"
#include "framework/game/session.h"
#include "net/conn/game_socket.h"
#include "net/messages/result_codes.h"
#include "tables/prefs/local_data_manager.h"
#include "tables/util/common_tools.h"
#include "ui/ui_tool.h"

namespace {

constexpr double kPatience = 8;  // seconds

// Texts of the translation table.
constexpr int kOtherFailure = 1681;
constexpr std::pair<int, int> kFailures[] = {
    {OR_Error_LoginTimeOut, 1674},  {OR_Error_NoAccount, 1675},       {OR_Error_Password, 1676},
    {OR_Error_SeverMaintain, 1677}, {OR_Error_VersionNotMatch, 1678}, {eOR_IP_Forbidden, 1679},
    {eOR_Account_Forbidden, 1680},
};

}  // namespace

SavedAccount savedAccount() {
  return {LocalDataManager::f_GetLocalData<std::string>(LocalDataType::String_UserName),
          LocalDataManager::f_GetLocalData<std::string>(LocalDataType::String_Password)};
}

void saveAccount(const SavedAccount& account) {
  LocalDataManager::f_SetAccount(account.name, account.password);
}

void saveLogin(bool hasRole) {
  if (session().channel) return;  // which knows its players by itself
  if (hasRole || savedAccount().name.empty())
    saveAccount({session().m_LoginName, session().m_LoginPwd});
}

// A code outside the table gets the general text with its number behind it, so that such failures
// can still be told apart.
std::string loginFailure(int result) {
  const auto failure = std::ranges::find(kFailures, result, &std::pair<int, int>::first);
  if (failure != std::end(kFailures)) return CommonTools::f_GetTransLanguage(failure->second);
  return CommonTools::f_GetTransLanguage(kOtherFailure) + std::to_string(result);
}

void LoginAttempt::start(const SavedAccount& account, ccCallback answered, ccCallback timedOut) {
  // Removes the timer of an earlier try, which would otherwise cut this one short.
  endWait();
  answered_ = std::move(answered);
  timedOut_ = std::move(timedOut);
  session().m_LoginName = account.name;
  session().m_LoginPwd = account.password;
  UITool::f_OpenOrCloseWaitTip(true);
  // Set before f_Login, so that an answer during that call already finds a timer to end.
  timeOutId_ =
      ccTimeEvent::GetInstance().f_RegEvent(kPatience, false, {}, {this, &LoginAttempt::onTimeOut});
  rememberServer();
  GameSocket::GetInstance().f_Login({this, &LoginAttempt::onAnswer});
}

void LoginAttempt::onAnswer(const Arg& result) {
  // A time-out reported as an answer takes the same way as the timer's, so the page hears of it
  // once per try.
  if (result.toInt() == OR_Error_LoginTimeOut) return onTimeOut();
  endWait();
  answered_(result);
}

// From now on the player decides. A late answer still counts.
void LoginAttempt::onTimeOut() {
  if (timeOutId_ == kNone) return;  // and was told so before
  endWait();
  GameSocket::GetInstance().f_StopConnecting();
  timedOut_({});
}

void LoginAttempt::endWait() {
  ccTimeEvent::GetInstance().f_UnRegEvent(std::exchange(timeOutId_, kNone));
  UITool::f_OpenOrCloseWaitTip(false);
}
