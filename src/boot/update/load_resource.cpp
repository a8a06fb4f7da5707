/*
 * Runs the loading of resources as a state machine that a repeating timer updates. f_StartLoad
 * registers the states and enters Ver; entering Login ends the run and reaches the caller's
 * callback through onDone.
 */
#include "boot/update/load_resource.h"

#include "boot/update/load_states.h"
#include "framework/events/time_event.h"

namespace {

constexpr double kEveryTick = 0;

// The final state does no work: entering it is the signal that loading is over.
class ResManagerState_Login : public ccMachineStateBase {
 public:
  explicit ResManagerState_Login(ccCallback done)
      : ccMachineStateBase(EM_ResManagerStatic::Login), done_(std::move(done)) {}
  void f_Enter(const Arg& /*data*/) override { done_({}); }

 private:
  ccCallback done_;
};

}  // namespace

void LoadResource::f_StartLoad(ccCallback done) {
  done_ = std::move(done);
  machine_ = std::make_unique<ccMachineManager>(
      std::make_shared<ccMachineStateBase>(EM_ResManagerStatic::Loop));
  machine_->f_RegState(std::make_shared<ResManagerState_Ver>());
  machine_->f_RegState(std::make_shared<ResManagerState_LoadSC>());
  machine_->f_RegState(std::make_shared<ResManagerState_DispSC>());
  machine_->f_RegState(std::make_shared<ResManagerState_UpdateRes>());
  machine_->f_RegState(std::make_shared<ResManagerState_UpdateResForServer>());
  machine_->f_RegState(std::make_shared<ResManagerState_DownNewApk>());
  machine_->f_RegState(
      std::make_shared<ResManagerState_Login>(ccCallback(this, &LoadResource::onDone)));
  machine_->f_ChangeState(EM_ResManagerStatic::Ver);
  timer_ = ccTimeEvent::GetInstance().f_RegEvent(
      kEveryTick, true, {}, {machine_.get(), [this] { machine_->f_Update(); }});
}

void LoadResource::onDone() {
  // Stopped before the caller goes on, so the machine gets no more updates. The machine itself
  // must stay alive here, because this call comes from inside one of its states.
  ccTimeEvent::GetInstance().f_UnRegEvent(timer_);
  done_({});
}
