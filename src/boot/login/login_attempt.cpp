#include "boot/login/login_attempt.h"

#include "boot/login/servers.h"
#include "framework/events/time_event.h"
#include "framework/game/session.h"
#include "net/conn/game_socket.h"
#include "tables/prefs/local_data_manager.h"
#include "ui/ui_tool.h"

namespace {

constexpr double kPatience = 8;  // seconds

}  // namespace

SavedAccount savedAccount() {
  return {LocalDataManager::f_GetLocalData<std::string>(LocalDataType::String_UserName),
          LocalDataManager::f_GetLocalData<std::string>(LocalDataType::String_Password)};
}

void saveAccount(const SavedAccount& account) {
  LocalDataManager::f_SetAccount(account.name, account.password);
}

void LoginAttempt::start(const SavedAccount& account, ccCallback answered, ccCallback timedOut) {
  endWait();
  answered_ = std::move(answered);
  timedOut_ = std::move(timedOut);
  session().m_LoginName = account.name;
  session().m_LoginPwd = account.password;
  UITool::f_OpenOrCloseWaitTip(true);
  timeOutId_ =
      ccTimeEvent::GetInstance().f_RegEvent(kPatience, false, {}, {this, &LoginAttempt::onTimeOut});
  rememberServer();
  GameSocket::GetInstance().f_Login({this, &LoginAttempt::onAnswer});
}

void LoginAttempt::onAnswer(const Arg& result) {
  endWait();
  answered_(result);
}

void LoginAttempt::onTimeOut() {
  endWait();
  timedOut_({});
}

void LoginAttempt::endWait() {
  ccTimeEvent::GetInstance().f_UnRegEvent(std::exchange(timeOutId_, kNone));
  UITool::f_OpenOrCloseWaitTip(false);
}
