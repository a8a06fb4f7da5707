// States that run side by side until all of them have completed.
#pragma once

#include <memory>
#include <vector>

#include "framework/engine.h"

class ccParallelMachineManager;

class ccParallelMachineBaseState : public Tracked {
 public:
  explicit ccParallelMachineBaseState(int iId) : iId_(iId) {}

  int iId() const { return iId_; }
  void f_SetComplete() { isComplete_ = true; }
  bool isComplete() const { return isComplete_; }

  // The machine calls neither enter nor exit; an owner whose states need them does.
  virtual void f_Enter(const Arg& /*Obj*/) { isComplete_ = false; }
  virtual void f_Execute() {}
  virtual void f_Exit() {}

 private:
  int iId_;
  bool isComplete_ = false;
};

class ccParallelMachineManager {
 public:
  void f_RegState(std::shared_ptr<ccParallelMachineBaseState> state) {
    states_.push_back(std::move(state));
  }
  // Called once, in the first update in which all states have completed.
  void f_Start(ccCallback tccCallback);
  void f_Update();
  void f_Reset();

 private:
  std::vector<std::shared_ptr<ccParallelMachineBaseState>> states_;
  ccCallback allCompleted_;
  bool isRunning_ = false;
};
