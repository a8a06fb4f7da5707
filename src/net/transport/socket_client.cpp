// TCP connections by the means of the system.
#include "net/transport/socket_client.h"

#include <arpa/inet.h>
#include <fcntl.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>
#include <utility>

namespace {

using namespace std::chrono_literals;

constexpr auto kSendTime = 1s;  // the game stands still that long at most
constexpr std::size_t kPieceSize = 16384;

// True as soon as bytes can be written, or never will be.
bool isWritable(int socket, std::chrono::steady_clock::duration within) {
  pollfd wanted{.fd = socket, .events = POLLOUT, .revents = 0};
  // Rounded up, as a rest of 0.4 ms would otherwise become 0 and make the caller spin. A time that
  // has passed, say -5 ms, becomes 0, because poll takes a negative number as waiting without end.
  const auto time = std::chrono::ceil<std::chrono::milliseconds>(within);
  return ::poll(&wanted, 1, static_cast<int>(std::max(time, 0ms).count())) > 0;
}

bool hasConnected(int socket) {
  // A failed attempt makes the socket writable too; only SO_ERROR tells the two apart.
  int error = 0;
  socklen_t size = sizeof(error);
  return ::getsockopt(socket, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0;
}

}  // namespace

bool SocketClient::connect(const std::string& strSvrIP, int iPort, int iTime,
                           ccCallback tccCallback, Receiver receiver) {
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<uint16_t>(iPort));
  if (socket_ >= 0 || ::inet_pton(AF_INET, strSvrIP.c_str(), &address.sin_addr) != 1) return false;

  socket_ = ::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
  const int smallPacketsAtOnce = 1;
  ::setsockopt(socket_, IPPROTO_TCP, TCP_NODELAY, &smallPacketsAtOnce, sizeof(smallPacketsAtOnce));
  const auto* target = reinterpret_cast<const sockaddr*>(&address);
  // EINPROGRESS is the usual answer of a non-blocking socket, and f_Update finds out the result
  // later. On any other error the caller learns it from the return value, and tccCallback is not
  // called.
  if (::connect(socket_, target, sizeof(address)) != 0 && errno != EINPROGRESS) {
    Close();
    return false;
  }
  connectResult_ = std::move(tccCallback);
  connectUntil_ = Time::now() + std::chrono::milliseconds(iTime);
  receiver_ = std::move(receiver);
  return true;
}

bool SocketClient::isConnecting() const {
  // An attempt is over when the socket turns writable or the time is up; f_Update then decides
  // which it was.
  return connectResult_ && Time::now() < connectUntil_ && !isWritable(socket_, 0s);
}

bool SocketClient::isReceiving() const {
  pollfd unread{.fd = socket_, .events = POLLIN, .revents = 0};
  const bool hasMore = isConnected_ && ::poll(&unread, 1, 0) > 0;
  return hasMore || isTaking_;  // in this order, or a piece could slip through
}

void SocketClient::f_Update() {
  if (!connectResult_ || isConnecting()) return;
  // Emptied before the call, so that the result is given once and the callback may itself close
  // or, after a failure, connect again.
  const ccCallback result = std::exchange(connectResult_, {});
  // When the time ran out the socket is still not writable, which counts as a failure. The flag is
  // set before the thread starts, because the thread clears it at the end of the stream.
  isConnected_ = isWritable(socket_, 0s) && hasConnected(socket_);
  if (isConnected_) {
    ::fcntl(socket_, F_SETFL, 0);  // the thread waits for what comes
    thread_ = std::thread([this] { receive(receiver_); });
  } else {
    Close();
  }
  result(isConnected_.load());
}

// Must not be called from the receiver: it runs on the thread that is joined here.
void SocketClient::Close() {
  if (socket_ < 0) return;
  isConnected_ = false;
  connectResult_ = {};
  ::shutdown(socket_, SHUT_RDWR);  // wakes the thread
  // Joined before the socket is closed, or the thread could go on with a number that the system
  // has given to something else.
  if (thread_.joinable()) thread_.join();
  ::close(std::exchange(socket_, -1));
}

void SocketClient::receive(const Receiver& receiver) {
  std::vector<uint8_t> space(kPieceSize);
  pollfd readable{.fd = socket_, .events = POLLIN, .revents = 0};
  for (bool goesOn = true; goesOn;) {
    ::poll(&readable, 1, -1);
    // Set before recv empties the system's buffer, so that isReceiving sees a piece either there
    // or here.
    isTaking_ = true;
    goesOn = takePiece(receiver, space);
    isTaking_ = false;
  }
}

bool SocketClient::takePiece(const Receiver& receiver, std::span<uint8_t> space) {
  // Waiting is left to poll, outside isTaking_. If recv blocked, isReceiving would stay true with
  // nothing there.
  const auto size = ::recv(socket_, space.data(), space.size(), MSG_DONTWAIT);
  if (size < 0 && (errno == EINTR || errno == EAGAIN)) return true;
  if (size <= 0) {
    // The flag is already false after Close or a failed send, and then the receiver is not told of
    // an end.
    if (isConnected_.exchange(false)) receiver({});
    return false;
  }
  if (receiver(space.first(static_cast<std::size_t>(size)))) return true;
  // Only the thread ends here. socket_ stays taken until Close, and connect refuses until then.
  isConnected_ = false;
  ::shutdown(socket_, SHUT_RDWR);
  return false;
}

Bytes SocketClient::f_CreateSocketPack(int32_t wAssistantCmd, std::span<const uint8_t> bBodyBuf,
                                       int32_t iServerType, int32_t byVar) {
  return StructCodec::PackHeadAndBody(StructCodec::MakeHead(wAssistantCmd, iServerType, byVar),
                                      bBodyBuf);
}

int SocketClient::f_Send(std::span<const uint8_t> bytes) {
  if (!isConnected_) return SOCKET_ERROR;
  // One limit for all the bytes, not for each part: if 600 ms go by before the first part is out,
  // 400 ms are left for the rest.
  const auto until = Time::now() + kSendTime;
  std::span<const uint8_t> rest = bytes;
  while (!rest.empty()) {
    // MSG_NOSIGNAL turns a broken connection into an error instead of a signal that ends the
    // process. MSG_DONTWAIT is needed because the socket blocks once connected, which would get
    // round the time limit.
    const auto sent = ::send(socket_, rest.data(), rest.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
    if (sent > 0) {
      rest = rest.subspan(static_cast<std::size_t>(sent));
    } else if (errno != EAGAIN || !isWritable(socket_, until - Time::now())) {
      // A part may be out, and the peer could not tell where the next packet begins.
      isConnected_ = false;
      ::shutdown(socket_, SHUT_RDWR);
      return SOCKET_SEND_FAIL;
    }
  }
  return static_cast<int>(bytes.size());
}
