// The account in the settings, and the server's clock.
#include "framework/game/session.h"

#include "engine/app/app.h"

namespace {

constexpr const char* kNameKey = "ccName";
constexpr const char* kPasswordKey = "ccPwd";

// The game rather believes that something is still to come than that it is over.
constexpr int kServerTimeLag = 5;

}  // namespace

Session& session() {
  return App::get().single<Session>();
}

void Session::f_ReadAccountInfor() {
  m_LoginName = App::get().settings().getText(kNameKey);
  m_LoginPwd = App::get().secrets().get(kPasswordKey).value_or("");
}

void Session::f_SaveAccountInfor() const {
  if (App::get().secrets().set(kPasswordKey, m_LoginPwd))
    App::get().settings().set(kNameKey, m_LoginName);
}

void Session::m_iNewServerTime(int time) {
  serverTime_ = time;
  heardAt_ = App::get().clock().realTime();
}

int64_t Session::f_GetServerTime() const {
  const double passed = App::get().clock().realTime() - heardAt_;
  return serverTime_ + static_cast<int64_t>(passed) - kServerTimeLag;
}

bool Session::f_IsPast(int64_t time) {
  if (f_GetServerTime() >= time) return true;
  f_HoldsUntil(time);
  return false;
}

bool Session::f_TakeHour() {
  const auto toCome = hours_.upper_bound(f_GetServerTime());
  const bool hasCome = toCome != hours_.begin();
  hours_.erase(hours_.begin(), toCome);
  return hasCome;
}
