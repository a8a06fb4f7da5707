// One state at a time out of a set, switched at the owner's next update.
#pragma once

#include <memory>

#include "framework/pool/base_pool.h"

class ccMachineManager;

// A state, known by its id. It ends by naming the next one with f_SetComplete, from wherever.
class ccMachineStateBase : public BasePoolDT<int>, public Tracked {
 public:
  explicit ccMachineStateBase(int tiId) { iId(tiId); }

  virtual void f_Enter(const Arg& /*Obj*/) {}
  virtual void f_Execute() {}
  virtual void f_Exit() {}

  // The machine goes to this state with this data at its next update; the last call counts. Without
  // a state of that id it goes to its loop state. From a state that is not the current one this
  // ends the current one all the same.
  void f_SetComplete(int tiId, Arg Obj = {});
  std::shared_ptr<ccMachineStateBase> f_GetOtherStateBase(int iId) const;

 private:
  friend class ccMachineManager;
  Handle<ccMachineManager> machine_;
  int nextId_ = kNone;
  Arg nextData_;
  bool isDone_ = false;
};

class ccMachineManager : public ccBasePool<ccMachineStateBase> {
 public:
  // The loop state is where the machine goes when a state names no other. With bDebug every switch
  // is reported.
  explicit ccMachineManager(Ref tBaseLoopState, bool bDebug = false);

  void f_RegState(Ref state);
  void f_UnRegState(const Ref& state) { f_UnRegState(state->iId()); }
  void f_UnRegState(int iMachineStateId);
  Ref f_GetStaticBase(int iId) const;  // none for ids below 1
  Ref f_GetCurMachineState() const { return current_; }

  // Switches at once, also from a state to itself.
  void f_ChangeState(Ref state, const Arg& Obj = {});
  void f_ChangeState(int iStateId, const Arg& Obj = {}) {
    f_ChangeState(f_GetStaticBase(iStateId), Obj);
  }
  // One step: runs the current state, or switches when that has ended.
  void f_Update();

 private:
  friend class ccMachineStateBase;
  template <class... A>
  void debug(std::string_view text, const A&... values) const;

  Ref current_;
  Ref loopState_;
  bool bDebug_;
};
