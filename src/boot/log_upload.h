// Log lines that are sent to the makers of the game, when the version text asks for them.
#pragma once

#include <memory>

#include "framework/engine.h"

// Collects all that is written to MessageBox, on any thread.
class LogUpload {
 public:
  ~LogUpload();
  void f_StartLog();  // only when GloData says so; calling it again puts off the next sending
  void SaveLog();     // each fixed step: sends what waits when it is much or old

 private:
  struct Lines;

  std::shared_ptr<Lines> lines_;  // none = not collecting
  double sentAt_ = 0;
};
