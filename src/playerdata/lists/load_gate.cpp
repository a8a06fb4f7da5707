#include "playerdata/lists/load_gate.h"

#include "framework/util/math.h"

void LoadGate::f_Load(SocketCallbackDT callbacks,
                      const std::function<void(SocketCallbackDT)>& ask) {
  if (f_IsLoaded()) return callbacks.m_ccCallbackSuc(OR_Succeed);
  waiting_.push_back(std::move(callbacks));
  if (waiting_.size() == 1) ask({{this, &LoadGate::onLoaded}, {this, &LoadGate::onFailed}});
}

bool LoadGate::f_IsLoaded() const {
  if (loadedAt_ == 0 || login_ != session().m_iLogins) return false;
  return again_ == Again::Never || ccMath::f_GetTotalDaysByTime(loadedAt_) ==
                                       ccMath::f_GetTotalDaysByTime(BaseSocket::f_GetServerTime());
}

void LoadGate::onLoaded(const Arg& result) {
  loadedAt_ = BaseSocket::f_GetServerTime();
  login_ = session().m_iLogins;
  for (const SocketCallbackDT& one : std::exchange(waiting_, {})) one.m_ccCallbackSuc(result);
}

void LoadGate::onFailed(const Arg& result) {
  for (const SocketCallbackDT& one : std::exchange(waiting_, {})) one.m_ccCallbackFail(result);
}
