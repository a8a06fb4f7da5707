// A server with plain sockets.
#include "support/peer.h"

#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>

#include <array>
#include <utility>

namespace test {

// The address leaves its port at 0, so the system picks a free one, and getsockname has to tell
// which.
Peer::Peer(int waiting) : listener_(::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK, 0)) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  socklen_t size = sizeof(address);
  auto* raw = reinterpret_cast<sockaddr*>(&address);
  EXPECT_EQ(::bind(listener_, raw, size), 0);
  EXPECT_EQ(::listen(listener_, waiting), 0);
  EXPECT_EQ(::getsockname(listener_, raw, &size), 0);
  port_ = ntohs(address.sin_port);
}

Peer::~Peer() {
  drop();
  ::close(listener_);
}

bool Peer::accept() {
  // The listener does not block: with nobody waiting this is false at once, and an earlier
  // connection stays as it is.
  const int next = ::accept(listener_, nullptr, nullptr);
  if (next < 0) return false;
  drop();
  connection_ = next;
  return true;
}

void Peer::drop() {
  if (connection_ >= 0) ::close(std::exchange(connection_, -1));
  // Half a packet of the old connection must not run into the first one of the next.
  reader_ = {};
  packets_.clear();
}

void Peer::send(std::span<const uint8_t> bytes) {
  // MSG_NOSIGNAL makes a connection closed by the other side a failed expectation instead of a
  // SIGPIPE that ends the tests.
  EXPECT_EQ(::send(connection_, bytes.data(), bytes.size(), MSG_NOSIGNAL),
            static_cast<ssize_t>(bytes.size()));
}

bool Peer::hasPacket() {
  std::array<uint8_t, 4096> piece;
  // Takes what is there without waiting; that can be nothing, part of a packet or several.
  const auto size = ::recv(connection_, piece.data(), piece.size(), MSG_DONTWAIT);
  if (size > 0) {
    reader_.read(std::span(piece).first(static_cast<std::size_t>(size)),
                 [&](int, const RecvHead& head, std::span<const uint8_t> body) {
                   // The body is copied, as piece lasts no longer than this call.
                   packets_.push_back({head.iPackType, Bytes(body.begin(), body.end())});
                 });
  }
  return !packets_.empty();
}

Peer::Packet Peer::receive() {
  EXPECT_TRUE(comesTrue([this] { return hasPacket(); })) << "no packet came";
  if (packets_.empty()) return {};
  Packet packet = std::move(packets_.front());
  packets_.pop_front();
  return packet;
}

}  // namespace test
