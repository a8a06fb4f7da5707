// Switching between the states of a machine.
#include "framework/machine/machine_manager.h"

#include <utility>

#include "framework/util/message_box.h"

void ccMachineStateBase::f_SetComplete(int tiId, Arg Obj) {
  const auto current = machine_ ? machine_->current_ : nullptr;
  if (current && current.get() != this) {
    machine_->debug("非当前状态内切换操作，跨状态切换。");
    current->f_SetComplete(tiId, std::move(Obj));
    return;
  }
  isDone_ = true;
  nextId_ = tiId;
  nextData_ = std::move(Obj);
  if (machine_) machine_->debug("结束状态自己进入新状态{0}>>{1}", iId(), nextId_);
}

std::shared_ptr<ccMachineStateBase> ccMachineStateBase::f_GetOtherStateBase(int iId) const {
  return machine_ ? machine_->f_GetStaticBase(iId) : nullptr;
}

ccMachineManager::ccMachineManager(Ref tBaseLoopState, bool bDebug)
    : ccBasePool("ccMachineStateBase"), loopState_(std::move(tBaseLoopState)), bDebug_(bDebug) {
  if (loopState_)
    f_RegState(loopState_);
  else
    logError("Loop状态不能为空");
}

void ccMachineManager::f_RegState(Ref state) {
  state->machine_ = this;
  f_Save(std::move(state));
}

void ccMachineManager::f_UnRegState(int iMachineStateId) {
  f_Delete(iMachineStateId);
}

ccMachineManager::Ref ccMachineManager::f_GetStaticBase(int iId) const {
  return iId > 0 ? f_GetForId(iId) : nullptr;
}

void ccMachineManager::f_ChangeState(Ref state, const Arg& Obj) {
  if (!state) {
    if (bDebug_) MachineMessageBox::ASSERT("状态数据非法");
    return;
  }
  if (current_) current_->f_Exit();
  debug("切换新状态{0}", state->iId());
  current_ = std::move(state);
  current_->isDone_ = false;
  current_->f_Enter(Obj);
}

void ccMachineManager::f_Update() {
  const Ref state = current_;
  if (!state) return;
  if (!state->isDone_) {
    state->f_Execute();
    return;
  }
  const int nextId = std::exchange(state->nextId_, kNone);
  const Arg nextData = std::exchange(state->nextData_, Arg());
  debug("当前状态完成，切换下一状态{0}>>{1}", state->iId(), nextId);
  if (Ref next = f_GetStaticBase(nextId))
    f_ChangeState(std::move(next), nextData);
  else
    f_ChangeState(loopState_);
}

template <class... A>
void ccMachineManager::debug(std::string_view text, const A&... values) const {
  if (bDebug_) MachineMessageBox::DEBUG(text, values...);
}
