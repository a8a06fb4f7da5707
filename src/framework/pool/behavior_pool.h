// An ordered chain of checks, each with what follows when it holds or fails.
#pragma once

#include <functional>
#include <string>

#include "framework/pool/base_pool.h"

struct BehaviorDT : BasePoolDT<int> {
  bool bConditionFailIsStop = true;     // a failure ends the chain
  std::function<bool()> ConditionProc;  // none = holds
  std::function<void()> EndProc_Suc;
  std::function<void()> EndProc_Fail;

  void f_Destory() { ConditionProc = nullptr, EndProc_Suc = nullptr, EndProc_Fail = nullptr; }
};

class BehaviorPool : public ccBasePool<BehaviorDT> {
 public:
  explicit BehaviorPool(std::string strRegDTName) : ccBasePool(std::move(strRegDTName)) {}

  void f_AddBehavior(Ref behavior) { f_Save(std::move(behavior)); }
  void f_RemoveBehavior(const Ref& behavior) { f_Delete(behavior->iId()); }
  void f_ClearBeharior();  // their callbacks go too, whoever else holds them
  void f_Proc();
};
