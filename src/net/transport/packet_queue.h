// Received packets on their way from the receive thread to the main thread.
#pragma once

#include <cstdint>
#include <mutex>
#include <span>
#include <utility>
#include <vector>

// The bodies lie back to back, so that a packet costs no memory of its own.
class PacketQueue {
 public:
  void push(int32_t command, std::span<const uint8_t> body) {
    const std::lock_guard lock(mutex_);
    arrived_.packets.push_back({command, body.size()});
    arrived_.bytes.insert(arrived_.bytes.end(), body.begin(), body.end());
  }

  bool empty() const {
    const std::lock_guard lock(mutex_);
    return arrived_.packets.empty();
  }

  void clear() {
    const std::lock_guard lock(mutex_);
    arrived_.clear();
  }

  // Calls visit(command, body) for each packet, in their order, until there is none. What arrives
  // meanwhile is visited too.
  template <class Visit>
  void drain(Visit visit) {
    for (Batch batch = take(); !batch.packets.empty(); batch = take(std::move(batch))) {
      std::size_t start = 0;
      for (const Packet& packet : batch.packets) {
        visit(packet.command, std::span<const uint8_t>(batch.bytes).subspan(start, packet.size));
        start += packet.size;
      }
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

  // Gives all that has arrived, for the memory of a batch that is done with.
  Batch take(Batch used = {}) {
    used.clear();
    const std::lock_guard lock(mutex_);
    return std::exchange(arrived_, std::move(used));
  }

  mutable std::mutex mutex_;
  Batch arrived_;
};
