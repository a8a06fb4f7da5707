// Runs the chain.
#include "framework/pool/behavior_pool.h"

void BehaviorPool::f_ClearBeharior() {
  for (const Ref& behavior : f_GetAll()) behavior->f_Destory();
  f_Clear();
}

void BehaviorPool::f_Proc() {
  const List chain = f_GetAll();  // a callback may change the pool
  for (const Ref& behavior : chain) {
    const bool holds = !behavior->ConditionProc || behavior->ConditionProc();
    const auto then = holds ? behavior->EndProc_Suc : behavior->EndProc_Fail;
    if (then) then();
    if (!holds && behavior->bConditionFailIsStop) return;
  }
}
