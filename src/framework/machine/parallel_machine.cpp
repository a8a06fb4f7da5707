// One step of all states that are not done.
#include "framework/machine/parallel_machine.h"

void ccParallelMachineManager::f_Start(ccCallback tccCallback) {
  allCompleted_ = std::move(tccCallback);
  isRunning_ = true;
}

void ccParallelMachineManager::f_Update() {
  if (!isRunning_) return;
  bool allComplete = true;
  const auto states = states_;  // a state may reset the machine
  for (const auto& state : states) {
    if (state->isComplete()) continue;
    allComplete = false;
    state->f_Execute();
  }
  if (!allComplete) return;
  isRunning_ = false;  // before the call, which may start the next round
  allCompleted_({});
}

void ccParallelMachineManager::f_Reset() {
  isRunning_ = false;
  states_.clear();
}
