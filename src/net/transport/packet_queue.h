// Received packets on their way from the receive thread to the main thread.
#pragma once

#include <condition_variable>
#include <cstdint>
#include <mutex>
#include <span>
#include <utility>
#include <vector>

// The bodies lie back to back, so that a packet costs no memory of its own. It holds no more than
// the main thread can handle at once: a server that sends without pause has to wait.
class PacketQueue {
 public:
  static constexpr std::size_t kMostPackets = 1000;
  static constexpr std::size_t kMostBytes = 1024 * 1024;

  // Waits for room. A closed queue takes nothing.
  void push(int32_t command, std::span<const uint8_t> body) {
    std::unique_lock lock(mutex_);
    hasRoom_.wait(lock, [this] { return isClosed_ || !isFull(); });
    if (isClosed_) return;
    arrived_.packets.push_back({command, body.size()});
    arrived_.bytes.insert(arrived_.bytes.end(), body.begin(), body.end());
  }

  bool empty() const {
    const std::lock_guard lock(mutex_);
    return arrived_.packets.empty();
  }

  // Nobody waits in push any more, and what was there is gone.
  void close() {
    const std::lock_guard lock(mutex_);
    isClosed_ = true;
    arrived_.clear();
    hasRoom_.notify_all();
  }
  void open() {
    const std::lock_guard lock(mutex_);
    isClosed_ = false;
  }

  // Calls visit(command, body) for each packet that is there, in their order. What arrives
  // meanwhile is left for the next time.
  template <class Visit>
  void drain(Visit visit) {
    taken_.clear();
    {
      const std::lock_guard lock(mutex_);
      std::swap(arrived_, taken_);
      hasRoom_.notify_all();
    }
    std::size_t start = 0;
    for (const Packet& packet : taken_.packets) {
      visit(packet.command, std::span<const uint8_t>(taken_.bytes).subspan(start, packet.size));
      start += packet.size;
    }
  }

 private:
  struct Packet {
    int32_t command;
    std::size_t size;  // of the body
  };
  struct Batch {
    std::vector<Packet> packets;
    std::vector<uint8_t> bytes;
    void clear() {
      packets.clear();
      bytes.clear();
    }
  };

  bool isFull() const {
    return arrived_.packets.size() >= kMostPackets || arrived_.bytes.size() >= kMostBytes;
  }

  mutable std::mutex mutex_;
  std::condition_variable hasRoom_;
  Batch arrived_;
  Batch taken_;  // the main thread's
  bool isClosed_ = false;
};
