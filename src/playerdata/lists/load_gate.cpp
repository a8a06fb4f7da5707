/*
 * Lets one request answer many callers: they queue up, the first of them sends it, and its outcome
 * goes to all. Two flags remember whether the data are there or the line took the answer along,
 * and only then does the gate ask again by itself.
 */
#include "playerdata/lists/load_gate.h"

#include "framework/game/events.h"
#include "net/messages/result_codes.h"

LoadGate::LoadGate(Again again) {
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &LoadGate::askAnew});
  if (again == Again::NextDay)
    gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &LoadGate::askAnew});
}

void LoadGate::f_Load(SocketCallbackDT callbacks, Ask ask) {
  if (isLoaded_) return callbacks.m_ccCallbackSuc(OR_Succeed);
  ask_ = std::move(ask);
  waiting_.push_back(std::move(callbacks));
  if (waiting_.size() == 1) ask_({{this, &LoadGate::onLoaded}, {this, &LoadGate::onFailed}});
}

// Who comes meanwhile waits for the answer.
void LoadGate::askAnew() {
  if (!isLoaded_ && !isLost_) return;
  isLoaded_ = isLost_ = false;
  f_Load({}, Ask(ask_));
}

void LoadGate::onLoaded(const Arg& result) {
  isLoaded_ = true;
  for (const SocketCallbackDT& one : std::exchange(waiting_, {})) one.m_ccCallbackSuc(result);
}

void LoadGate::onFailed(const Arg& result) {
  isLost_ = result.toInt() == OR_Error_Disconnect;
  // The queue is emptied before the calls, so that a callback which loads again is the first in it
  // and sends a new request.
  for (const SocketCallbackDT& one : std::exchange(waiting_, {})) one.m_ccCallbackFail(result);
}
