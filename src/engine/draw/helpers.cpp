/*
 * Spreads numbered parts of a job over waiting threads and the caller, who takes parts as well and
 * returns when the last one is done.
 */
#include "engine/draw/helpers.h"

namespace engine {

Helpers::Helpers(int threads) {
  for (int i = 0; i < threads; ++i) threads_.emplace_back([this] { help(); });
}

// The lock ends with this body; then threads_, the last member, goes first and joins while the
// mutex still exists.
Helpers::~Helpers() {
  const Lock lock(mutex_);
  ends_ = true;
  begun_.notify_all();
}

void Helpers::share(int parts, const Work& work, int helpers) {
  Lock lock(mutex_);
  work_ = &work;
  parts_ = parts;
  next_ = done_ = 0;
  for (int i = 0; i < std::min(helpers, parts - 1); ++i) begun_.notify_one();
  takeParts(lock);
  // Waits until parts are done, not just taken, as threads still use work.
  finished_.wait(lock, [this] { return done_ == parts_; });
}

void Helpers::help() {
  Lock lock(mutex_);
  while (!ends_) {
    takeParts(lock);
    begun_.wait(lock, [this] { return ends_ || next_ < parts_; });
  }
}

void Helpers::takeParts(Lock& lock) {
  while (next_ < parts_) {
    const int part = next_++;
    lock.unlock();
    (*work_)(part);
    lock.lock();
    if (++done_ == parts_) finished_.notify_one();
  }
}

}  // namespace engine
