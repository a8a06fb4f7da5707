// Work that is done a step an update until it is complete.
#pragma once

#include <memory>
#include <vector>

#include "framework/util/math.h"

class ccThingBase {
 public:
  virtual ~ccThingBase() = default;
  virtual void f_Execute() = 0;
  virtual bool f_CheckIsComplete() = 0;
};

class ccThingManager {
 public:
  int iId() const { return iId_; }
  // What is registered during an update runs in it too.
  void f_Reg(std::shared_ptr<ccThingBase> thing) { things_.push_back(std::move(thing)); }
  void f_Update();
  // At the next update, with everything registered until then.
  void f_Clear() { clears_ = true; }

 private:
  int iId_ = FrameworkMath::f_CreateKeyId();
  std::vector<std::shared_ptr<ccThingBase>> things_;
  bool clears_ = false;
};
