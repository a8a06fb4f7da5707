// The connections to clients: takes them in, cuts what they send into requests, and sends packets.
#pragma once

#include <cstdint>
#include <deque>
#include <functional>
#include <memory>
#include <mutex>
#include <span>
#include <thread>
#include <vector>

#include "net/messages/catalogue.h"
#include "net/transport/packet_reader.h"
#include "server/clock.h"
#include "server/faults.h"

namespace server {

// A socket that closes itself.
class Socket {
 public:
  explicit Socket(int number = -1) : number_(number) {}
  ~Socket();
  Socket(Socket&& other) noexcept : number_(std::exchange(other.number_, -1)) {}
  Socket& operator=(Socket&& other) noexcept {
    std::swap(number_, other.number_);
    return *this;
  }
  int number() const { return number_; }

 private:
  int number_;
};

class Lines;

// One client's connection to the game or the chat server. A client in the server's own process
// can do without the socket: it overrides send.
class Line {
 public:
  Line(Connection side, Socket socket) : side(side), socket_(std::move(socket)) {}
  virtual ~Line() = default;

  const Connection side;
  int64_t player = 0;  // who has logged in; 0 = nobody yet
  int guesses = 0;     // wrong passwords that have come

  virtual void send(CommandId command, std::span<const uint8_t> body);
  void close() { closing_ = true; }  // as soon as all is sent

 private:
  friend class Lines;
  struct Packet {
    Bytes bytes;
    int64_t due = 0;  // Clock::running(); 0 = at once
  };

  Socket socket_;
  Lines* lines_ = nullptr;
  PacketReader reader_;
  int64_t since_ = 0;       // Clock::running()
  bool hasSpoken_ = false;  // a whole packet has come
  std::deque<Packet> waiting_;
  bool closing_ = false;
  bool ended_ = false;
};

// Everything happens on a thread of its own, and under the mutex, which also guards what
// the receivers use. Who connects and says nothing has to leave, and there is room for so many
// only.
class Lines {
 public:
  struct Receivers {
    std::function<void(Line&, int32_t command, std::span<const uint8_t> body)> request;
    std::function<void(Line&)> ended;
  };

  // Port 0 takes a free one.
  Lines(std::mutex& mutex, const Clock& clock, Faults& faults, int gamePort, int chatPort);
  ~Lines();

  void start(Receivers receivers);
  void stop();
  int port(Connection side) const;
  // Looks for what there is to do, after something was sent or set from another thread.
  void wake();

  // --- Under the mutex ---
  void dropAll();     // without another word
  bool busy() const;  // something is on its way to a client or from one

 private:
  friend class Line;
  void run();
  void work();
  void acceptNew(Connection side, const Socket& listener);
  bool makeRoom();
  void receive(Line& line);
  void sendWaiting(Line& line);

  std::mutex& mutex_;
  const Clock& clock_;
  Faults& faults_;
  Receivers receivers_;
  Socket game_, chat_, wake_;
  std::vector<std::unique_ptr<Line>> lines_;
  std::thread thread_;
  bool stopping_ = false;
};

}  // namespace server
