// The states that a connection goes through: connect, log in, choose a role, keep alive.
#pragma once

#include <optional>

#include "framework/game/session.h"
#include "net/conn/base_socket.h"
#include "net/messages/common.h"

struct EM_Socket {
  enum : int { Connect = 1, Regedit, Login, Loop, Wait, SelCharacter };
};

class Socket_StateBase : public ccMachineStateBase {
 public:
  Socket_StateBase(int id, BaseSocket& socket) : ccMachineStateBase(id), socket_(socket) {}

 protected:
  // Leaves for the connect state, which comes back when there is a connection.
  void connectTo(const stIp& address);

  BaseSocket& socket_;
};

// Nothing happens until the player logs in.
class Socket_Wait : public Socket_StateBase {
 public:
  explicit Socket_Wait(BaseSocket& socket) : Socket_StateBase(EM_Socket::Wait, socket) {}
};

// Connects, and tries again every few seconds. Someone who was kicked out stays out.
class Socket_Connect : public Socket_StateBase {
 public:
  // Where to, and the state that follows.
  struct Order {
    stIp address;
    int next = 0;
  };

  explicit Socket_Connect(BaseSocket& socket) : Socket_StateBase(EM_Socket::Connect, socket) {}
  void f_Enter(const Arg& order) override;
  void f_Exit() override;

 private:
  void InitSocket();
  void ConnectCallBack(const Arg& isConnected);
  void Callback_RetryConnect();

  std::shared_ptr<Order> order_;
  int retryId_ = kNone;
};

// Makes an account.
class Socket_Regedit : public Socket_StateBase {
 public:
  explicit Socket_Regedit(BaseSocket& socket);
  // To be called before the state is entered. The callback gets the result once.
  void f_CreateAccount(std::string strName, std::string strPwd, ccCallback handler);
  void f_Enter(const Arg& data) override;
  void f_Execute() override;

 private:
  void On_AccountCreate(const CMsg_AccountCreateRelt& reply) { finish(reply.m_result); }
  void finish(int result);

  std::string name_, password_;
  ccCallback handler_;
  double sentAt_ = 0;
  bool isSent_ = false;
};

// What the logins to both servers share.
class Socket_LoginBase : public Socket_StateBase {
 public:
  explicit Socket_LoginBase(BaseSocket& socket) : Socket_StateBase(EM_Socket::Login, socket) {}
  void f_Enter(const Arg& data) override;
  void f_Execute() override;
  void f_Exit() override;

 protected:
  virtual stIp server() const = 0;
  virtual void sendRequest() = 0;
  void succeed(int nextState);
  // Tries again some seconds later.
  virtual void fail(int result);

 private:
  void Login();

  double sentAt_ = 0;
  int reLoginId_ = kNone;
};

// Whoever was let in comes back by himself when the line breaks, unless the server does not want
// him back for good. Before that only the player tries again.
class Socket_Login : public Socket_LoginBase {
 public:
  explicit Socket_Login(BaseSocket& socket);
  // To be called before the state is entered. The callback gets the first result. When the line
  // breaks after that, and the client does not come back by itself, MessageDef::LOGINEROINFOR
  // follows.
  void f_Login(ccCallback func);
  void f_GameStarted() { iReLogin_ = 1; }

 private:
  stIp server() const override;
  void sendRequest() override;
  void fail(int result) override;
  void On_LoginSuc(const CMsg_GTC_LoginRelt& reply);

  ccCallback handler_;
  bool isIn_ = false;
  int iReLogin_ = 0;  // 1 = the game has started on this client
};

class Socket_ChatLogin : public Socket_LoginBase {
 public:
  explicit Socket_ChatLogin(BaseSocket& socket);
  // Counts from the next login.
  void f_UpdateLoginToken(const SC_RelationServer& server) { server_ = server; }

 private:
  stIp server() const override;
  void sendRequest() override;
  void On_LoginSuc(const CMsg_GTC_ChatLoginRelt& reply);

  SC_RelationServer server_;
};

// What the connection and the page "CreateRolePage" have for each other.
struct LoginPage2SelCharacer {
  ccCallback Sel_RequestNewName;  // the page wants a name for this kind of role
  Callback<int, const std::string&> Sel_RequestSubmit;  // and has chosen kind and name
  ccCallback Login_RequestNewNameResp;                  // gets the name
  ccCallback Login_NoNameResp;                          // gets the eMsgOperateResult instead
  ccCallback Login_SubmitResp;                          // gets the eMsgOperateResult
};

// Sends what waits, a request a step, and asks from time to time whether the server is still there.
class Socket_Loop : public Socket_StateBase {
 public:
  explicit Socket_Loop(BaseSocket& socket, int id = EM_Socket::Loop);
  void f_Enter(const Arg& data) override;
  void f_Execute() override;
  void f_Exit() override;

 private:
  void Callback_Ping();
  void On_Ping(const basicNode1& reply);
  void f_UpdateTestTime();
  void ping();
  bool PingTimeOut();
  bool hasClockMoved() const;

  int pingId_ = kNone;
  double pingedAt_ = 0;
  bool isPinging_ = false;  // and no answer yet
  int retries_ = 0;
  std::optional<double> wallAhead_;  // of the real time, when the server told its own
};

// The same, while the player makes a role.
class Socket_SelCharacter : public Socket_Loop {
 public:
  explicit Socket_SelCharacter(BaseSocket& socket);
  void f_Enter(const Arg& data) override;

 private:
  void Sel_RequestNewName(const Arg& kind);
  void Sel_Submit(int iData1, const std::string& szData);
  void On_SC_ReturnRandRoleName(const SC_ReturnRandRoleName& reply);
  void On_SC_RoleDIY(const SC_RoleDIY& reply);
  void onRoleMade(const Arg& result);

  std::shared_ptr<LoginPage2SelCharacer> page_;
  std::string strRoleName_;
};
