// Start and end of a thread.
#include "framework/machine/thread.h"

#include "framework/engine.h"

void ccThread::f_Start() {
  if (thread_.joinable()) return;
  thread_ = std::jthread([this](const std::stop_token& stop) {
    guarded(typeName(typeid(*this)), [&] { run(stop); });
  });
}

void ccThread::f_Destory() {
  if (!thread_.joinable()) return;
  thread_.request_stop();
  onStop();
  thread_.join();
}
