/*
 * Sends the first step and hands the shortened list to its success callback, so a failure ends the
 * chain.
 */
#include "ui/ask_in_turn.h"

void f_AskInTurn(std::vector<RequestStep> steps, SocketCallbackDT callbacks) {
  if (steps.empty()) return callbacks.m_ccCallbackSuc(OR_Succeed);
  const RequestStep first = std::move(steps.front());
  steps.erase(steps.begin());
  first({[steps = std::move(steps), callbacks] { f_AskInTurn(steps, callbacks); },
         callbacks.m_ccCallbackFail});
}
