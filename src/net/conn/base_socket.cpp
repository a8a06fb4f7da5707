// Sending, receiving, and who waits for what.
#include "net/conn/base_socket.h"

#include <algorithm>
#include <utility>

#include "framework/util/message_box.h"
#include "net/conn/socket_states.h"

namespace {

using namespace std::chrono_literals;

constexpr int kServerType = 6;  // in the head of every request
constexpr int kVar = 8;         // the same
constexpr int kConnectTime = 2000;

// A server that says nothing for so long is not waited for any more.
constexpr auto kPatience = 2s;

}  // namespace

BaseSocket::BaseSocket(std::string name, Connection connection)
    : name_(std::move(name)), router_(connection) {
  App::get().addBusy([self = Handle(this)] { return self && self->isBusy(); });
}

void BaseSocket::start(const ccMachineManager::List& states) {
  machine_ = std::make_unique<ccMachineManager>(std::make_shared<Socket_Loop>(*this));
  machine_->f_RegState(std::make_shared<Socket_Connect>(*this));
  machine_->f_RegState(std::make_shared<Socket_Wait>(*this));
  for (const auto& state : states) machine_->f_RegState(state);
  machine_->f_ChangeState(EM_Socket::Wait);
}

bool BaseSocket::isWaiting() const {
  return machine_->f_GetCurMachineState()->iId() == EM_Socket::Wait;
}

void BaseSocket::changeState(int state) {
  if (!socket_.f_TestSocket()) f_Close();  // the server may have ended it long ago
  machine_->f_ChangeState(state);
}

void BaseSocket::Connect(const stIp& address, ccCallback result) {
  const auto receive = [this](int code, const RecvHead& head, std::span<const uint8_t> body) {
    if (code > 0)
      received_.push(head.iPackType, body);
    else
      logInfo(name_ + " 游戏接收数据错误 " + std::to_string(code));
  };
  if (!socket_.Connect(address.m_szIp, address.m_iPort, receive, result, kConnectTime))
    result(false);
}

void BaseSocket::f_Close() {
  status_ = EM_SocketStatic::OffLine;
  socket_.Close();
  received_.clear();
  std::vector<int32_t> lost;
  for (const auto& [command, callbacks] : returns_) {
    if (!isQueued(command)) lost.push_back(command);
  }
  for (const int32_t command : lost) answer(command, OR_Error_Disconnect);
}

bool BaseSocket::f_TestSocket() const {
  return socket_.f_TestSocket() || App::get().device().network() != Network::None;
}

void BaseSocket::f_Update() {
  socket_.f_Update();
  if (!received_.empty()) noteTraffic(false);
  received_.drain([this](int32_t command, std::span<const uint8_t> body) { route(command, body); });
  const bool isBroken = status_ == EM_SocketStatic::OnLine && !socket_.f_TestSocket();
  if (isBroken && isAsked()) f_Close();  // rather than let the player wait until the next ping
  machine_->f_Update();
}

void BaseSocket::noteTraffic(bool isSent) {
  awaitsReply_ = isSent;
  lastTraffic_ = std::chrono::steady_clock::now();
}

void BaseSocket::route(int32_t command, std::span<const uint8_t> body) {
  MessageBox::DEBUG("{0} 接收 - 类型:{1} 长度:{2}", name_, command, body.size());
  if (!router_.f_Router(command, body))
    logError(name_ + " 未找到对应的处理方法 " + std::to_string(command));
}

bool BaseSocket::isBusy() const {
  if (socket_.isConnecting()) return true;
  const bool isReceiving = socket_.isReceiving();  // before a look at where that goes
  if (!received_.empty()) return false;
  return isReceiving || ((awaitsReply_ || isAsked()) && socket_.f_TestSocket() &&
                         std::chrono::steady_clock::now() - lastTraffic_ < kPatience);
}

bool BaseSocket::isAsked() const {
  return std::ranges::any_of(returns_,
                             [this](const auto& waiting) { return !isQueued(waiting.first); });
}

int BaseSocket::queue(CommandId command, const Bytes& body) {
  Bytes packet = SocketClient::f_CreateSocketPack(command, body, kServerType, kVar);
  const auto length = static_cast<int>(packet.size());
  if (length > 0) requests_.push_back({command, std::move(packet)});
  return length;
}

int BaseSocket::sendNow(CommandId command, const Bytes& body) {
  noteTraffic(true);
  return socket_.f_SendBuf(command, body, kServerType, kVar);
}

void BaseSocket::f_DispSendCatchBuf() {
  if (requests_.empty()) return;
  noteTraffic(true);
  if (socket_.f_Send(requests_.front().packet) < 0) {
    MessageBox::DEBUG("{0} 发送失败 {1}", name_, requests_.size());
    f_Close();
    return;
  }
  requests_.pop_front();
}

bool BaseSocket::isQueued(int32_t command) const {
  return std::ranges::find(requests_, command, &Request::command) != requests_.end();
}

bool BaseSocket::answer(int32_t command, int32_t result) {
  const auto waiting = returns_.extract(command);
  if (!waiting) return false;
  for (const auto& [success, failure] : waiting.mapped()) {
    const ccCallback& callback = result == OR_Succeed ? success : failure;
    guarded(callback.ownerName(), [&] { callback(result); });
  }
  return true;
}

void BaseSocket::ask(int32_t command, Bytes body, SocketCallbackDT callbacks) {
  auto& questions = questions_[command];
  questions.push_back({std::move(body), std::move(callbacks)});
  if (questions.size() == 1) sendQuestion(command);
}

void BaseSocket::sendQuestion(int32_t command) {
  const ccCallback answered(this, [=, this](const Arg& result) { onAnswer(command, result); });
  f_RegCommandReturn(command, {answered, answered});
  queue(command, questions_[command].front().body);
}

void BaseSocket::onAnswer(int32_t command, const Arg& result) {
  auto& questions = questions_[command];
  const auto [success, failure] = std::move(questions.front().callbacks);
  questions.pop_front();
  if (!questions.empty()) sendQuestion(command);
  (result.toInt() == OR_Succeed ? success : failure)(result);
}
