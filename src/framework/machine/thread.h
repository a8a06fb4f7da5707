// A thread with a body of its own that can be asked to stop.
#pragma once

#include <stop_token>
#include <thread>

// A subclass supplies run(), which returns soon after a stop is asked for, and calls f_Destory() in
// its destructor, while its members still stand.
//   void run(std::stop_token stop) override { while (!stop.stop_requested()) readPacket(); }
class ccThread {
 public:
  ccThread() = default;
  virtual ~ccThread() = default;
  ccThread(const ccThread&) = delete;
  ccThread& operator=(const ccThread&) = delete;

  void f_Start();    // once; a running thread goes on
  void f_Destory();  // asks for the end and waits for it

 protected:
  virtual void run(std::stop_token stop) = 0;
  // Wakes a body that is waiting for something, as closing its socket does.
  virtual void onStop() {}

 private:
  std::jthread thread_;
};
