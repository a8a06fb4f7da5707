// A connection to a server: requests out, messages in, and results to those who asked.
#pragma once

#include <chrono>
#include <deque>
#include <map>
#include <memory>
#include <set>
#include <string>
#include <vector>

#include "engine/app/app.h"
#include "framework/game/session.h"
#include "framework/machine/machine_manager.h"
#include "net/codec/socket_buf.h"
#include "net/messages/common.h"
#include "net/messages/result_codes.h"
#include "net/router/message_router.h"
#include "net/transport/packet_queue.h"
#include "net/transport/soket.h"

// How far a connection is.
enum class EM_SocketStatic { OffLine, Connecting, ConnectSuc, Logining, OnLine, LoginEro };

// Where a server listens.
struct stIp {
  std::string m_szIp;
  int m_iPort = 0;
};

// What follows a request: one of them is called, with the eMsgOperateResult.
struct SocketCallbackDT {
  ccCallback m_ccCallbackSuc;
  ccCallback m_ccCallbackFail;
};

// A feature listens for what the server sends, and asks for what the player wants. What a request
// changes is sent like everything else, before its result.
//   void GoodsPool::RegSocketMessage() {
//     GameSocket& game = GameSocket::GetInstance();
//     game.f_RegMessage(SocketCommand::SC_ItemInfo, this, &GoodsPool::OnGoods);
//   }
//   void GoodsPool::f_Sell(int64_t id, int count, SocketCallbackDT callbacks) {
//     ask(SocketCommand::CS_SellItem, std::move(callbacks), id, count);  // of ask.h
//   }
// Some requests are answered on the other connection; the catalogue of messages knows which. A page
// that sells gives its own handlers, which fall silent when it has gone:
//   pool.f_Sell(id, count, {{this, &BagPage::OnSold}, {this, &BagPage::OnFail}});
class BaseSocket : public Tracked {
 public:
  // --- Messages: see ccSocketMessagePool for the handlers ---
  template <class Owner, class Handler>
  void f_RegMessage(CommandId command, Owner* owner, Handler handler) {
    router_.f_AddListener(command, owner, handler);
  }
  void f_RemoveListener(CommandId command, const Tracked& owner) {
    router_.f_RemoveListener(command, owner);
  }

  // --- Requests ---
  // Sends these fields, each in the width of its type; FixedField and EndString are texts. Requests
  // of one command go out one after another. One that was on its way when the connection broke
  // fails with OR_Error_Disconnect, and nobody knows what came of it: until the server has told
  // everything anew, further ones of its command fail too, rather than pay twice. All others wait
  // for the next connection. What has no answer within half a minute fails as well; when it has
  // gone out, its connection is closed, so that a late answer does not count for the next one. All
  // goes on when only the message is missing that should bring what was asked for.
  template <class... Fields>
  void f_Ask(CommandId command, SocketCallbackDT callbacks, const Fields&... fields) {
    ask(command, bodyOf(fields...), std::move(callbacks));
  }
  // For a request whose result nobody waits for. The length of the packet.
  template <class... Fields>
  int f_SendBuf(CommandId command, const Fields&... fields) {
    return queue(command, bodyOf(fields...));
  }
  // The next result of this command, which goes out here, calls all that are registered for it
  // then, once.
  void f_RegCommandReturn(CommandId command, SocketCallbackDT callbacks);

  // --- The connection ---
  // Of the server, in seconds since 1970.
  static int64_t f_GetServerTime() { return session().f_GetServerTime(); }
  EM_SocketStatic f_GetSocketStatic() const { return status_; }
  void f_SetSocketStatic(EM_SocketStatic status) { status_ = status; }
  void f_Close();
  // It stood before, and does not now, or is silent. It comes back by itself.
  bool f_IsLost() const;
  // Also true when the device has a network at all: whether the server is there shows the ping.
  bool f_TestSocket() const;
  // Once a fixed step: hands over all that has arrived, then lets the current state work.
  void f_Update();
  // Hands a message over as if it had just arrived.
  void route(int32_t command, std::span<const uint8_t> body);
  // Something is on its way, and it is worth waiting for.
  bool isBusy() const;

  // --- For the states ---
  // The result comes once, with true or false.
  void Connect(const stIp& address, ccCallback result);
  // Sends at once, before all that waits. Negative when it failed.
  template <class... Fields>
  int f_SendBuf2Force(CommandId command, const Fields&... fields) {
    return sendNow(command, bodyOf(fields...));
  }
  int f_Ping();
  void f_DispSendCatchBuf();  // one of those that wait
  void letIn();               // a login has succeeded
  // It has ended, and all that came is handed over.
  bool isBroken() const { return !socket_.f_TestSocket() && received_.empty(); }
  // The server has answered a ping. The first answer after a login comes behind all that a login
  // brings: who comes back then has everything anew (MessageDef::TheLineIsBack).
  void f_Pong();
  // Everything comes anew, with this event: pools hear of it first, then the pages (UI_UPDATE), and
  // these once more when all that was asked for meanwhile is there.
  void renew(const char* news);
  // Something should have come some seconds ago, and nothing has.
  bool isSilent() const;
  // Calls those who wait for the result of a command that went out here. For requests with a reply
  // of their own.
  void answer(int32_t command, int32_t result);
  const std::string& name() const { return name_; }

 protected:
  BaseSocket(std::string name, Connection side);
  ~BaseSocket() override;

  // Takes up its states, beside those that every connection has, and waits.
  void start(const ccMachineManager::List& states);
  int currentState() const;
  void changeState(int state);

 private:
  struct Request {
    int32_t command;
    Bytes packet;
  };
  struct Question {
    Bytes body;
    SocketCallbackDT callbacks;
    double askedAt = 0;
    bool isDone = false;  // the server says so, but has not sent yet what was asked for
  };

  template <class... Fields>
  static Bytes bodyOf(const Fields&... fields) {
    CreateSocketBuf body;
    (body.f_Add(fields), ...);
    return body.f_GetBuf();
  }
  int queue(CommandId command, const Bytes& body);
  int sendNow(CommandId command, const Bytes& body);
  bool isQueued(int32_t command) const;
  bool hasToSend() const;  // what can be answered now
  // What the other connection answers waits until that one is there.
  bool canBeAnswered(const Request& request) const;
  // Those that went out here, and whose result needs that connection.
  std::vector<int32_t> commandsInNeedOf(Connection side) const;
  bool isAsked() const;  // somebody waits for a result that needs this connection
  static bool isUnsettled(int32_t command);
  void renewPages();
  void ask(int32_t command, Bytes body, SocketCallbackDT callbacks);
  void sendQuestion(int32_t command);
  void onAnswer(int32_t command, const Arg& result);
  void dropOldQuestions();
  Connection answeringSide(int32_t command) const;
  void On_CMsg_GameCommandReturn(const stGameCommandReturn& result);
  void expectReply();
  void noteReceived();

  const std::string name_;
  const Connection side_;
  std::unique_ptr<ccMachineManager> machine_;
  EM_SocketStatic status_ = EM_SocketStatic::OffLine;
  bool hasStood_ = false;
  int logins_ = 0;
  bool isArriving_ = false;      // let in, and the server still tells what a login brings
  bool isRenewing_ = false;      // back, and the pools still ask for the rest
  std::set<int32_t> unsettled_;  // commands whose answers this connection has taken along
  ccSocketMessagePool router_;
  PacketQueue received_;
  std::deque<Request> requests_;
  std::map<int32_t, std::vector<SocketCallbackDT>> returns_;
  std::map<int32_t, std::deque<Question>> questions_;  // the first of each is being answered
  bool awaitsReply_ = false;                           // and nothing has come since
  bool awaitsPong_ = false;                            // until then nothing else is sent
  double quietSince_ = 0;
  std::chrono::steady_clock::time_point lastTraffic_;
  ccSoket socket_;  // the first to go: its thread uses the rest
};

// The connection that carries a command.
BaseSocket& socketOf(CommandId command);

// The one connection of its kind.
template <class Socket>
class SingleSocket : public BaseSocket {
 public:
  static Socket& GetInstance();  // made when it is first needed
  static void Destroy();         // for another account; not from within its own callbacks

 protected:
  using BaseSocket::BaseSocket;
};

template <class Socket>
Socket& SingleSocket<Socket>::GetInstance() {
  auto& socket = App::get().single<std::shared_ptr<Socket>>();
  if (!socket) socket = std::make_shared<Socket>();
  return *socket;
}

template <class Socket>
void SingleSocket<Socket>::Destroy() {
  App::get().single<std::shared_ptr<Socket>>() = nullptr;
}
