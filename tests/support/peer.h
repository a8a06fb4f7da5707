// The other end of a connection: a server on this machine that does only what the test says.
#pragma once

#include <gtest/gtest.h>

#include <chrono>
#include <deque>
#include <functional>
#include <thread>

#include "net/messages/catalogue.h"
#include "net/transport/packet_reader.h"
#include "net/transport/socket_client.h"

namespace test {

// Tries again and again; false when it did not come true for so long that it never will, however
// busy the machine is.
inline bool comesTrue(const std::function<bool()>& condition) {
  using namespace std::chrono_literals;
  const auto until = std::chrono::steady_clock::now() + 60s;
  while (!condition()) {
    if (std::chrono::steady_clock::now() > until) return false;
    std::this_thread::sleep_for(1ms);
  }
  return true;
}

class Peer {
 public:
  struct Packet {
    int32_t command = 0;
    Bytes body;
  };

  // Listens on a free port. So many connections may wait to be accepted.
  explicit Peer(int waiting = 8);
  ~Peer();

  int port() const { return port_; }
  bool accept();  // the next connection takes the place of the last one; false without one
  void drop();    // ends it
  void send(std::span<const uint8_t> bytes);
  // Sends records as their receiver expects them.
  template <class Records>
  void send(CommandId command, const Records& records, const BodyExtras& extras = {}) {
    send(SocketClient::f_CreateSocketPack(command, messageBody(command, records, extras), 0, 0));
  }
  bool hasPacket();  // without waiting for one
  Packet receive();  // the next one that comes; fails the test when none does

 private:
  int listener_ = -1;
  int connection_ = -1;
  int port_ = 0;
  PacketReader reader_;
  std::deque<Packet> packets_;
};

}  // namespace test
