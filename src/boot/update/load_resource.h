// Brings tables and assets up to date when the client starts.
#pragma once

#include <memory>

#include "framework/machine/machine_manager.h"

class LoadResource : public Tracked {
 public:
  // The callback is called once everything is there. When a newer client is out it never is.
  void f_StartLoad(ccCallback done);

 private:
  void onDone();

  std::unique_ptr<ccMachineManager> machine_;
  ccCallback done_;
  int timer_ = kNone;
};
