// Sending, receiving, and who waits for what.
#include "net/conn/base_socket.h"

#include <algorithm>
#include <utility>

#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "net/conn/socket_states.h"

namespace {

using namespace std::chrono_literals;

constexpr int kServerType = 6;  // in the head of every request
constexpr int kVar = 8;         // the same
constexpr int kConnectTime = 2000;

// Seconds until something is wrong with a server that should say something, and until a question
// has been waiting too long.
constexpr double kSilence = 5;
constexpr double kAnswerTime = 30;
// This is -60: even at now() = 0 such a question is 60 seconds old, beyond the 30 allowed, so the
// next dropOldQuestions fails it.
constexpr double kLongAgo = -2 * kAnswerTime;  // who asked then is told so before anything is sent

// Requests that end with what they ask for: for these no server has to send a result. Of results
// only refusals count: a success that came after it would count for the next one.
constexpr struct {
  CommandId request, push;
} kEndedByPush[] = {
    {SocketCommand::CS_QueryRandRoleName, SocketCommand::SC_ReturnRandRoleName},
    {SocketCommand::CS_CardCostHistory, SocketCommand::SC_CardCostHistory},
    {SocketCommand::CS_ShopGiftInfo, SocketCommand::SC_ShopGiftInfo},
    {SocketCommand::CS_FightPos, SocketCommand::SC_FightPos},
    {SocketCommand::CS_DungeonLegend, SocketCommand::SC_DungeonLegend},
    {SocketCommand::CS_IsUserSigned, SocketCommand::SC_IsUserSigned},
    {SocketCommand::CS_QueryGetPower, SocketCommand::SC_GetPower},
    {SocketCommand::CS_ArenaChooseAward, SocketCommand::SC_ArenaChooseAward},
    {SocketCommand::CS_CrusadeRebelInit, SocketCommand::SC_CrusadeRebelInit},
    {SocketCommand::CS_CrusadeRebelDmgRank, SocketCommand::SC_CrusadeRebelDmgRank},
    {SocketCommand::CS_CrusadeRebelExploitRank, SocketCommand::SC_CrusadeRebelExploitRank},
    {ChatSocketCommand::CR_CrusadeRebelList, ChatSocketCommand::RC_CrusadeRebelList},
    {SocketCommand::CS_NewYearGiftInfo, SocketCommand::SC_NewYearGiftInfo},
    {LegionSocketCmd::CS_LegionInit, LegionSocketCmd::SC_LegionInit},
};

// A server that says nothing for so long does not keep a simulated clock from going on.
constexpr auto kPatience = 2s;

double now() {
  return App::get().clock().realTime();
}

// Those of the running application, as far as they have been made.
std::map<Connection, Handle<BaseSocket>>& connections() {
  return App::get().single<std::map<Connection, Handle<BaseSocket>>>();
}

}  // namespace

BaseSocket& socketOf(CommandId command) {
  // A command that the catalogue does not list for the game connection goes to chat, even one it
  // does not list at all. Either socket is made here if it is needed for the first time.
  if (findMessage(command, Connection::Game)) return GameSocket::GetInstance();
  return ChatSocket::GetInstance();
}

BaseSocket::BaseSocket(std::string name, Connection side)
    : name_(std::move(name)), side_(side), router_(side) {
  connections()[side] = this;
  // The list of busy checks may outlive this socket, so the check holds a Handle and reports idle
  // once the socket has gone.
  App::get().addBusy([self = Handle(this)] { return self && self->isBusy(); });
  f_RegMessage(SocketCommand::CONTROL_CTG_OperateResult, this,
               &BaseSocket::On_CMsg_GameCommandReturn);
}

BaseSocket::~BaseSocket() {
  received_.close();  // or the receive thread could wait for ever
}

void BaseSocket::start(const ccMachineManager::List& states) {
  // f_Update and changeState work through machine_, so this has to run before either of them.
  machine_ = std::make_unique<ccMachineManager>(std::make_shared<Socket_Loop>(*this));
  machine_->f_RegState(std::make_shared<Socket_Connect>(*this));
  machine_->f_RegState(std::make_shared<Socket_Wait>(*this));
  for (const auto& state : states) machine_->f_RegState(state);
  machine_->f_ChangeState(EM_Socket::Wait);
}

void BaseSocket::f_RegCommandReturn(CommandId command, SocketCallbackDT callbacks) {
  returns_[command].push_back(std::move(callbacks));
}

int BaseSocket::currentState() const {
  return machine_->f_GetCurMachineState()->iId();
}

void BaseSocket::changeState(int state) {
  if (!socket_.f_TestSocket()) f_Close();  // the server may have ended it long ago
  // Until the next letIn, f_IsLost stays false: a connection being changed on purpose is not a
  // lost one.
  hasStood_ = false;
  machine_->f_ChangeState(state);
}

void BaseSocket::letIn() {
  f_SetSocketStatic(EM_SocketStatic::OnLine);
  hasStood_ = isArriving_ = true;
  ++logins_;
}

bool BaseSocket::f_IsLost() const {
  const bool comesBack = hasStood_ && currentState() != EM_Socket::Wait;
  return comesBack && (status_ != EM_SocketStatic::OnLine || isSilent());
}

void BaseSocket::Connect(const stIp& address, ccCallback result) {
  const auto receive = [this](int code, const RecvHead& head, std::span<const uint8_t> body) {
    if (code > 0)
      received_.push(head.iPackType, body);
    else
      logInfo(name_ + " 游戏接收数据错误 " + std::to_string(code));
  };
  // f_Close has closed the queue, so it is opened again before the socket can deliver anything
  // into it.
  received_.open();
  if (!socket_.Connect(address.m_szIp, address.m_iPort, receive, result, kConnectTime))
    result(false);
}

void BaseSocket::f_Close() {
  status_ = EM_SocketStatic::OffLine;
  awaitsReply_ = awaitsPong_ = false;
  received_.close();
  socket_.Close();
  // Requests still in requests_ are passed over and go out on the next connection. The others
  // fail, including those of the other connection that were to be answered here.
  for (const auto& [side, asker] : connections()) {
    if (!asker) continue;
    for (const int32_t command : asker->commandsInNeedOf(side_)) {
      // Marked before the answer, because onAnswer sends the next question of this command at
      // once, and sendQuestion must already see it as unsettled.
      unsettled_.insert(command);
      asker->answer(command, OR_Error_Disconnect);
    }
  }
}

int BaseSocket::f_Ping() {
  awaitsPong_ = true;
  return f_SendBuf2Force(SocketCommand::PING);
}

void BaseSocket::f_Pong() {
  awaitsPong_ = false;
  // The exchange lets only the first pong after a login pass; later ones just clear awaitsPong_.
  if (!std::exchange(isArriving_, false)) return;
  // Cleared before renew, so that what the listeners ask for again is not dated kLongAgo on this
  // connection's account.
  unsettled_.clear();
  if (logins_ == 1) return;
  renew(MessageDef::TheLineIsBack);
}

void BaseSocket::renew(const char* news) {
  gameEvents().f_ForceBroadcast(news);
  ccUIManage::GetInstance().f_Renew(news);
  isRenewing_ = true;
}

void BaseSocket::renewPages() {
  // Runs in every step, but waits until nothing sent is unanswered and nothing sendable is queued.
  // Requests held back for the other connection do not delay it.
  if (!isRenewing_ || isAsked() || hasToSend()) return;
  isRenewing_ = false;
  ccUIManage::GetInstance().f_Renew();
}

bool BaseSocket::f_TestSocket() const {
  return socket_.f_TestSocket() || App::get().device().network() != Network::None;
}

void BaseSocket::f_Update() {
  socket_.f_Update();
  // Has to come before the drain, which empties the queue and with it the sign that something
  // arrived.
  if (!received_.empty()) noteReceived();
  received_.drain([this](int32_t command, std::span<const uint8_t> body) { route(command, body); });
  if (status_ == EM_SocketStatic::OnLine && isBroken()) {
    if (isAsked())
      f_Close();  // rather than let the player wait until the next ping
    else if (!awaitsReply_)
      expectReply();  // so that the ping comes soon
  }
  // After the drain, so that an answer arriving in this step still beats the time limit; before
  // the state's turn, so that a question given up here is not sent by it.
  dropOldQuestions();
  renewPages();
  machine_->f_Update();
}

void BaseSocket::expectReply() {
  // The silence is counted from the first unanswered request. With requests at 0 and 4 seconds and
  // no reply, isSilent turns true after 5 seconds, not 9; restarting at each request could put
  // that off without end.
  if (!awaitsReply_ && !isAsked()) quietSince_ = now();
  awaitsReply_ = true;
  lastTraffic_ = std::chrono::steady_clock::now();
}

void BaseSocket::noteReceived() {
  awaitsReply_ = false;
  quietSince_ = now();
  lastTraffic_ = std::chrono::steady_clock::now();
}

bool BaseSocket::isSilent() const {
  return (awaitsReply_ || isAsked()) && now() - quietSince_ > kSilence;
}

void BaseSocket::route(int32_t command, std::span<const uint8_t> body) {
  MessageBox::DEBUG("{0} 接收 - 类型:{1} 长度:{2}", name_, command, body.size());
  if (!router_.f_Router(command, body))
    logError(name_ + " 未找到对应的处理方法 " + std::to_string(command));
  // Comes after the router, so the handlers have stored the pushed data before the success
  // callback looks for it. While the request is still queued, the push cannot be its reply and
  // does not end it.
  for (const auto& [request, push] : kEndedByPush) {
    if (push != command) continue;
    BaseSocket& asker = socketOf(request);
    if (!asker.isQueued(request)) asker.answer(request, OR_Succeed);
  }
}

bool BaseSocket::isBusy() const {
  if (socket_.isConnecting()) return true;
  const bool isReceiving = socket_.isReceiving();  // before a look at where that goes
  if (isReceiving || !received_.empty()) return true;
  // Waiting counts as busy only while the socket stands and something was sent or received in the
  // last 2 seconds.
  if (awaitsReply_ || isAsked())
    return socket_.f_TestSocket() && std::chrono::steady_clock::now() - lastTraffic_ < kPatience;
  return status_ == EM_SocketStatic::OnLine && !awaitsPong_ && hasToSend();
}

Connection BaseSocket::answeringSide(int32_t command) const {
  const MessageInfo* message = findMessage(command, side_);
  return message ? message->answeredOn : side_;
}

std::vector<int32_t> BaseSocket::commandsInNeedOf(Connection side) const {
  std::vector<int32_t> commands;
  for (const auto& [command, callbacks] : returns_) {
    // A request sent by chat and answered by the game connection is listed for both sides, so the
    // loss of either fails it. A queued command is left out because it has not gone out yet.
    const bool needsIt = side == side_ || side == answeringSide(command);
    if (needsIt && !isQueued(command)) commands.push_back(command);
  }
  return commands;
}

bool BaseSocket::isAsked() const {
  return std::ranges::any_of(connections(), [this](const auto& asker) {
    return asker.second && !asker.second->commandsInNeedOf(side_).empty();
  });
}

int BaseSocket::queue(CommandId command, const Bytes& body) {
  if (!findMessage(command, side_))
    logError(name_ + " 不是请求 " + std::to_string(command) + " 该走的连接");
  Bytes packet = SocketClient::f_CreateSocketPack(command, body, kServerType, kVar);
  const auto length = static_cast<int>(packet.size());
  // An empty packet is not queued, and the caller sees that from the 0.
  if (length > 0) requests_.push_back({command, std::move(packet)});
  return length;
}

int BaseSocket::sendNow(CommandId command, const Bytes& body) {
  expectReply();
  return socket_.f_SendBuf(command, body, kServerType, kVar);
}

bool BaseSocket::canBeAnswered(const Request& request) const {
  // A request answered elsewhere is held until that connection is OnLine, since its result would
  // otherwise have no way back.
  const Connection side = answeringSide(request.command);
  return side == side_ ||
         (connections()[side] && connections()[side]->status_ == EM_SocketStatic::OnLine);
}

void BaseSocket::f_DispSendCatchBuf() {
  // Takes the first request that can be answered rather than the front one, so one that waits for
  // the other connection does not block those behind it. One packet goes out per call.
  const auto next = std::ranges::find_if(
      requests_, [this](const Request& request) { return canBeAnswered(request); });
  if (next == requests_.end()) return;
  // Must precede the erase: while the command is queued, isAsked does not count it, so after a
  // quiet time quietSince_ starts afresh. Afterwards the old time would stay, and the connection
  // could look silent at once.
  expectReply();
  if (socket_.f_Send(next->packet) < 0) {
    MessageBox::DEBUG("{0} 发送失败 {1}", name_, requests_.size());
    f_Close();
    return;
  }
  // Only after a successful send; a failed one stays queued and is tried again on the next
  // connection.
  requests_.erase(next);
}

bool BaseSocket::hasToSend() const {
  return std::ranges::any_of(requests_, [this](const auto& one) { return canBeAnswered(one); });
}

bool BaseSocket::isQueued(int32_t command) const {
  return std::ranges::find(requests_, command, &Request::command) != requests_.end();
}

// A result that comes on the wrong connection could be ahead of its list.
void BaseSocket::On_CMsg_GameCommandReturn(const stGameCommandReturn& result) {
  const auto isEndedByPush = [&](const auto& one) { return one.request == result.iCommand; };
  BaseSocket& asker = socketOf(result.iCommand);
  // The pushed message will end this request, so success is only noted in isDone. If the push
  // stays away, dropOldQuestions can then fail the question without closing the connection.
  if (result.iResult == OR_Succeed && std::ranges::any_of(kEndedByPush, isEndedByPush)) {
    const auto asked = asker.questions_.find(result.iCommand);
    if (asked != asker.questions_.end() && !asked->second.empty())
      asked->second.front().isDone = true;
    return;
  }
  if (asker.answeringSide(result.iCommand) == side_) asker.answer(result.iCommand, result.iResult);
}

void BaseSocket::answer(int32_t command, int32_t result) {
  // Takes the list out before calling anyone. A callback may register for the same command again,
  // and that entry must wait for the next result instead of being called with this one.
  const auto waiting = returns_.extract(command);
  if (!waiting) return;
  for (const auto& [success, failure] : waiting.mapped()) {
    const ccCallback& callback = result == OR_Succeed ? success : failure;
    guarded(callback.ownerName(), [&] { callback(result); });
  }
}

void BaseSocket::ask(int32_t command, Bytes body, SocketCallbackDT callbacks) {
  auto& questions = questions_[command];
  questions.push_back({.body = std::move(body), .callbacks = std::move(callbacks)});
  // Only the first question of a command is under way; of three asked together, the second goes
  // out when onAnswer has removed the first. Results carry just the command, so two at once could
  // not be told apart.
  if (questions.size() == 1) sendQuestion(command);
}

bool BaseSocket::isUnsettled(int32_t command) {
  return std::ranges::any_of(connections(), [=](const auto& connection) {
    return connection.second && connection.second->unsettled_.contains(command);
  });
}

void BaseSocket::sendQuestion(int32_t command) {
  const ccCallback answered(this, [=, this](const Arg& result) { onAnswer(command, result); });
  // The same callback serves success and failure, because onAnswer has to move the line on in both
  // cases and picks the asker's callback itself.
  f_RegCommandReturn(command, {answered, answered});
  Question& question = questions_[command].front();
  queue(command, question.body);
  question.askedAt = isUnsettled(command) ? kLongAgo : now();
}

void BaseSocket::onAnswer(int32_t command, const Arg& result) {
  auto& questions = questions_[command];
  // Moved out first, because pop_front destroys the question that holds them.
  const auto [success, failure] = std::move(questions.front().callbacks);
  questions.pop_front();
  // Before the callback: if that asks the same command again with the line empty, ask sends it
  // itself, and a sendQuestion afterwards would send it twice.
  if (!questions.empty()) sendQuestion(command);
  (result.toInt() == OR_Succeed ? success : failure)(result);
}

// What the player has been told to have failed must not happen after all, nor be answered later.
// Whoever then asks the same again is told so in the next step.
void BaseSocket::dropOldQuestions() {
  const auto isOld = [this](int32_t command) {
    const auto& questions = questions_[command];
    return !questions.empty() && now() - questions.front().askedAt > kAnswerTime;
  };
  // Collected first, so each command gets one turn. A callback that asks again at once with
  // kLongAgo is dealt with in the next step instead of keeping this loop going.
  std::vector<int32_t> old;
  for (const auto& [command, questions] : questions_)
    if (isOld(command)) old.push_back(command);
  for (const int32_t command : old) {
    if (!isOld(command)) continue;  // the closing for another one has told him
    // Also takes the packet back, so what is reported as failed is not sent later. Nothing removed
    // means that it has already left.
    const bool hasGoneOut =
        std::erase_if(requests_, [=](const Request& one) { return one.command == command; }) == 0;
    // The server has already reported success, so no late result is to be feared and the
    // connection can stay.
    if (questions_[command].front().isDone) {
      answer(command, OR_Fail);
    } else if (hasGoneOut) {  // then it is told so by the closing
      f_Close();
      // The late answer would come over the answering side, so that connection has to end as well.
      if (BaseSocket* other = connections()[answeringSide(command)].get()) other->f_Close();
    } else {
      // It never left the queue, so no answer can follow and both connections stay up.
      answer(command, OR_Error_Disconnect);
    }
  }
}
