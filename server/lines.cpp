/*
 * One thread serves the game and the chat port: it sleeps in poll until a socket or the eventfd
 * wakes it or a wait runs out, then makes one pass of work under the mutex. A pass accepts, reads,
 * sends and then removes what has ended. What is read goes through the line's reader to the
 * receivers, whose answers are queued by send and leave later from the same thread. Ending a
 * connection just sets ended_, and the Line is destroyed at the end of a pass, so references to it
 * hold until then.
 */
#include "server/lines.h"

#include <arpa/inet.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/eventfd.h>
#include <sys/socket.h>
#include <unistd.h>

#include <algorithm>
#include <system_error>

#include "engine/core/log.h"
#include "net/codec/packet.h"

namespace server {

namespace {

constexpr int kPiece = 16 * 1024;  // read at once
constexpr int kHeldBackWait = 1;   // milliseconds until the next look at packets held back
constexpr std::size_t kMostLines = 64;
constexpr int kPatience = 30'000;  // milliseconds for the first packet
constexpr int kLookAgain = 1000;   // milliseconds until the next look at those who say nothing

// Binds to the loopback address, so that only this machine can connect. The socket must not block,
// because acceptNew calls accept until it fails.
Socket listenOn(int port) {
  Socket socket(::socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0));
  const int yes = 1;
  setsockopt(socket.number(), SOL_SOCKET, SO_REUSEADDR, &yes, sizeof(yes));
  sockaddr_in address{};
  address.sin_family = AF_INET;
  address.sin_port = htons(static_cast<uint16_t>(port));
  address.sin_addr.s_addr = htonl(INADDR_LOOPBACK);
  const auto* plain = reinterpret_cast<const sockaddr*>(&address);
  if (bind(socket.number(), plain, sizeof(address)) != 0 || listen(socket.number(), SOMAXCONN) != 0)
    throw std::system_error(errno, std::generic_category(), "port " + std::to_string(port));
  return socket;
}

// Something has come, or the other side has ended it.
bool readable(const Socket& socket) {
  pollfd polled{socket.number(), POLLIN, 0};
  return poll(&polled, 1, 0) > 0;
}

}  // namespace

Socket::~Socket() {
  if (number_ >= 0) ::close(number_);
}

// Queues the packet and touches no socket; the mutex has to be held. After close or the end of the
// line, packets are dropped.
void Line::send(CommandId command, std::span<const uint8_t> body) {
  if (closing_ || ended_) return;
  Faults& faults = lines_->faults_;
  Bytes packet = StructCodec::PackHeadAndBody({.wAssistantCmd = command}, body);
  if (std::exchange(faults.garbageNext, false)) std::ranges::fill(packet, 0xFF);
  if (faults.cut == Faults::kAnyCommand || faults.cut == command) {
    faults.cut = {};
    // close only sets a mark, so the half is still queued below and sent before the line ends: of
    // 100 bytes 50 go out.
    packet.resize(packet.size() / 2);
    close();
  }
  // Seconds to milliseconds: late = 0.5 makes the packet due 500 after the present running().
  const auto late = static_cast<int64_t>(faults.late * 1000);
  waiting_.push_back({std::move(packet), late > 0 ? lines_->clock_.running() + late : 0});
}

Lines::Lines(std::mutex& mutex, const Clock& clock, Faults& faults, int gamePort, int chatPort)
    : mutex_(mutex),
      clock_(clock),
      faults_(faults),
      game_(listenOn(gamePort)),
      chat_(listenOn(chatPort)),
      wake_(eventfd(0, EFD_NONBLOCK | EFD_CLOEXEC)) {}

Lines::~Lines() {
  stop();
}

void Lines::start(Receivers receivers) {
  receivers_ = std::move(receivers);
  thread_ = std::thread([this] { run(); });
}

void Lines::stop() {
  if (!thread_.joinable()) return;
  {
    // The lock has to be gone before join, since run needs the mutex to see stopping_. For the
    // same reason the caller must not hold it.
    const std::lock_guard lock(mutex_);
    stopping_ = true;
  }
  wake();
  thread_.join();
}

int Lines::port(Connection side) const {
  sockaddr_in address{};
  socklen_t size = sizeof(address);
  const Socket& socket = side == Connection::Game ? game_ : chat_;
  getsockname(socket.number(), reinterpret_cast<sockaddr*>(&address), &size);
  return ntohs(address.sin_port);
}

void Lines::wake() {
  eventfd_write(wake_.number(), 1);
}

void Lines::dropAll() {
  for (const auto& line : lines_) line->ended_ = true;
  wake();
}

// A packet that is not due yet does not count. A closing line with an empty queue does, because
// the thread has still to end it.
bool Lines::busy() const {
  if (readable(game_) || readable(chat_)) return true;
  return std::ranges::any_of(lines_, [this](const auto& line) {
    const auto& waiting = line->waiting_;
    const bool isSending =
        waiting.empty() ? line->closing_ : waiting.front().due <= clock_.running();
    return line->ended_ || isSending || readable(line->socket_);
  });
}

void Lines::run() {
  std::vector<pollfd> polled;
  while (true) {
    int timeout = -1;
    {
      const std::lock_guard lock(mutex_);
      if (stopping_) return;
      work();
      polled = {
          {game_.number(), POLLIN, 0}, {chat_.number(), POLLIN, 0}, {wake_.number(), POLLIN, 0}};
      // poll runs without the mutex on these numbers. They stay valid because lines are removed on
      // this thread alone.
      for (const auto& line : lines_) polled.push_back({line->socket_.number(), POLLIN, 0});
      // Also looks again for a client that does not take what it is sent.
      const auto hasMore = [](const auto& line) { return !line->waiting_.empty(); };
      const auto isMute = [](const auto& line) { return !line->hasSpoken_; };
      if (std::ranges::any_of(lines_, isMute)) timeout = kLookAgain;
      // Comes second so that the shorter wait wins. If neither applies, -1 sleeps until something
      // happens.
      if (std::ranges::any_of(lines_, hasMore)) timeout = kHeldBackWait;
    }
    poll(polled.data(), polled.size(), timeout);
    eventfd_t count = 0;
    // Sets the counter back to 0; otherwise poll would return at once from then on.
    eventfd_read(wake_.number(), &count);
  }
}

void Lines::work() {
  acceptNew(Connection::Game, game_);
  acceptNew(Connection::Chat, chat_);
  for (const auto& line : lines_) receive(*line);
  for (const auto& line : lines_) sendWaiting(*line);
  for (const auto& line : lines_) {
    if (!line->hasSpoken_ && clock_.running() - line->since_ > kPatience) line->ended_ = true;
    if (line->ended_) receivers_.ended(*line);
  }
  std::erase_if(lines_, [](const auto& line) { return line->ended_; });
}

void Lines::acceptNew(Connection side, const Socket& listener) {
  while (true) {
    Socket socket(accept4(listener.number(), nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC));
    if (socket.number() < 0) return;
    // The new socket closes itself when the loop goes on.
    if (!makeRoom()) continue;
    const int yes = 1;
    setsockopt(socket.number(), IPPROTO_TCP, TCP_NODELAY, &yes, sizeof(yes));
    lines_.push_back(std::make_unique<Line>(side, std::move(socket)));
    lines_.back()->lines_ = this;
    lines_.back()->since_ = clock_.running();
  }
}

// When all places are taken, whoever has been here longest without logging in leaves.
bool Lines::makeRoom() {
  const auto ended = [](const auto& line) { return line->ended_; };
  // Ended lines stay in the list until the pass is over, so they are taken off: 64 lines with one
  // ended leave room.
  if (lines_.size() - std::ranges::count_if(lines_, ended) < kMostLines) return true;
  const auto stranger = std::ranges::find_if(
      lines_, [](const auto& line) { return !line->ended_ && line->player == 0; });
  if (stranger == lines_.end()) return false;
  (*stranger)->ended_ = true;
  return true;
}

void Lines::receive(Line& line) {
  std::array<uint8_t, kPiece> piece;
  const ssize_t size = recv(line.socket_.number(), piece.data(), piece.size(), 0);
  if (size < 0 && (errno == EAGAIN || errno == EINTR)) return;
  if (size <= 0) {
    line.ended_ = true;
    return;
  }
  // Whoever sends anything else is no client: a web page can post bytes to this port as well, and
  // what looks like a packet behind them is not to be carried out.
  const auto take = [&](int result, const RecvHead& head, std::span<const uint8_t> body) {
    line.hasSpoken_ = true;
    if (line.ended_) return;
    if (result < 0) {
      engine::logWarning("本地服务器：收到的不是数据包，连接已断开");
      line.ended_ = true;
    } else if (!faults_.silent && !line.closing_) {
      receivers_.request(line, head.iPackType, body);
    }
  };
  if (!line.reader_.read(std::span(piece).first(size), take)) line.ended_ = true;
}

void Lines::sendWaiting(Line& line) {
  while (!line.ended_ && !line.waiting_.empty()) {
    Line::Packet& packet = line.waiting_.front();
    // Packets keep their order: one that is not due holds back those behind it.
    if (packet.due > clock_.running()) return;
    const ssize_t sent =
        ::send(line.socket_.number(), packet.bytes.data(), packet.bytes.size(), MSG_NOSIGNAL);
    if (sent < 0 && (errno == EAGAIN || errno == EINTR)) return;
    if (sent < 0) {
      line.ended_ = true;
      return;
    }
    // The system may take a part only. If 60 of 100 bytes went, 40 stay in front for the next try.
    packet.bytes.erase(packet.bytes.begin(), packet.bytes.begin() + sent);
    if (packet.bytes.empty()) line.waiting_.pop_front();
  }
  // A line that still runs gets here with an empty queue, so close takes effect after the last
  // packet.
  if (line.closing_) line.ended_ = true;
}

}  // namespace server
