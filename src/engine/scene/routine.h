// Routines that wait for frames or seconds: C++ coroutines run by a component or a task.
#pragma once

#include <coroutine>
#include <exception>
#include <utility>

namespace engine {

struct Wait {
  double seconds = 0;  // 0 = until the next frame
};
inline Wait nextFrame() {
  return {};
}
inline Wait seconds(double n) {
  return {n};
}

// Routine blink() { for (;;) { toggle(); co_await seconds(0.5); } }
class Routine {
 public:
  struct promise_type {
    Wait wait;
    std::exception_ptr error;
    Routine get_return_object() {
      return Routine(std::coroutine_handle<promise_type>::from_promise(*this));
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept { return {}; }
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
    std::suspend_always await_transform(Wait next) {
      wait = next;
      return {};
    }
  };

  Routine() = default;
  Routine(Routine&& other) noexcept : handle_(std::exchange(other.handle_, {})) {}
  Routine& operator=(Routine&& other) noexcept {
    std::swap(handle_, other.handle_);
    return *this;
  }
  ~Routine() {
    if (handle_) handle_.destroy();
  }

  bool done() const { return !handle_ || handle_.done(); }
  // Runs to the next wait and tells how long it is. Raises what the routine raised.
  Wait step() {
    if (done()) return {};
    handle_.resume();
    if (handle_.promise().error) std::rethrow_exception(handle_.promise().error);
    return handle_.promise().wait;
  }

 private:
  explicit Routine(std::coroutine_handle<promise_type> handle) : handle_(handle) {}
  std::coroutine_handle<promise_type> handle_;
};

}  // namespace engine
