// Making an account, and logging in to the game and the relation server.
#include <algorithm>

#include "engine/app/app.h"
#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "net/conn/socket_states.h"

namespace {

// Makes accounts and logs in to both servers. Each state sends its request only on a socket in
// ConnectSuc; without one it leaves for Connect and is entered again afterwards. Replies arrive
// through handlers registered in the constructors, while f_Execute watches the time.
// Socket_LoginBase holds the course that both logins share, with a timer for the next try, and the
// derived classes supply address, request and the reading of the reply. Socket_Login also decides
// whether a failure may be tried again.
constexpr double kRegisterTime = 15;
constexpr double kLoginTime = 30;
constexpr double kLoginAgainAfter = 10;

// The servers' format of account fields.
constexpr int kChannelUserLength = 64;
constexpr int kChannelFlagLength = 32;
constexpr int kDeviceLength = 64;
constexpr int kTokenLength = 64;

double now() {
  return App::get().clock().realTime();
}

stIp gameServer() {
  return {gloData().glo_strSvrIP, gloData().glo_iSvrPort};
}

// What does not pass by itself, however often the client tries.
bool isFinal(int result) {
  constexpr int kFinal[] = {OR_Error_NoAccount, OR_Error_Password, OR_Error_VersionNotMatch,
                            eOR_IP_Forbidden, eOR_Account_Forbidden};
  return std::ranges::find(kFinal, result) != std::end(kFinal);
}

// One without a role may be a typing error: it takes the place of no other.
bool isAnyoneRemembered() {
  // A Session of its own, so that the one logging in keeps its fields.
  Session last;
  last.f_ReadAccountInfor();
  return !last.m_LoginName.empty();
}

}  // namespace

// --- Making an account ---

Socket_Regedit::Socket_Regedit(BaseSocket& socket) : Socket_StateBase(EM_Socket::Regedit, socket) {
  socket.f_RegMessage(SocketCommand::SC_UserCreate, this, &Socket_Regedit::On_AccountCreate);
}

void Socket_Regedit::f_CreateAccount(std::string strName, std::string strPwd, ccCallback handler) {
  name_ = std::move(strName);
  password_ = std::move(strPwd);
  handler_ = std::move(handler);
}

void Socket_Regedit::f_Enter(const Arg& /*data*/) {
  // Stays false while the line is being connected, so the fifteen seconds count from the request
  // and not from the player's click.
  isSent_ = socket_.f_GetSocketStatic() == EM_SocketStatic::ConnectSuc;
  if (!isSent_) return connectTo(gameServer());
  socket_.f_SendBuf2Force(SocketCommand::CS_UserCreate, gloData().glo_iVer,
                          FixedField{name_, kNameBytes}, FixedField{password_, kNameBytes});
  sentAt_ = now();
}

void Socket_Regedit::f_Execute() {
  if (isSent_ && now() - sentAt_ > kRegisterTime) finish(OR_Error_CreateAccountTimeOut);
}

// Both the reply and the time limit end here, and isSent_ lets one result per request through.
void Socket_Regedit::finish(int result) {
  if (!std::exchange(isSent_, false)) return;  // he has been told that it took too long
  if (result == OR_Succeed) socket_.f_SetSocketStatic(EM_SocketStatic::OnLine);
  // The handler is taken out before it runs, so it may start another f_CreateAccount without its
  // new handler being wiped.
  std::exchange(handler_, {})(result);
}

// --- Logging in ---

void Socket_LoginBase::f_Enter(const Arg& /*data*/) {
  Login();
}

// Runs on entry and from the retry timer. A retry finds the status LoginEro, so it goes by way of
// Connect, and the request is sent when the state is entered again.
void Socket_LoginBase::Login() {
  // Called for the timer alone: one left from an earlier failure would otherwise send a second
  // request.
  f_Exit();
  if (socket_.f_GetSocketStatic() != EM_SocketStatic::ConnectSuc) return connectTo(server());
  sendRequest();
  sentAt_ = now();
  socket_.f_SetSocketStatic(EM_SocketStatic::Logining);
}

void Socket_LoginBase::f_Execute() {
  // In LoginEro no answer is due and the retry timer is running; failing again here would put it
  // off at each step.
  const bool isWaiting = socket_.f_GetSocketStatic() == EM_SocketStatic::Logining;
  if (isWaiting && (socket_.isBroken() || now() - sentAt_ > kLoginTime))
    fail(OR_Error_LoginTimeOut);
}

void Socket_LoginBase::f_Exit() {
  ccTimeEvent::GetInstance().f_UnRegEvent(std::exchange(reLoginId_, kNone));
}

void Socket_LoginBase::succeed(int nextState) {
  logInfo(socket_.name() + " 登陆成功");
  socket_.letIn();
  // The answer brings the server's time without waiting for the ping timer of the state that
  // follows.
  socket_.f_Ping();
  f_SetComplete(nextState);
}

void Socket_LoginBase::fail(int result) {
  logInfo(socket_.name() + " 登陆失败。" + std::to_string(result));
  socket_.f_Close();
  // Set after f_Close, so that this is the status that stays; ChatSocket::f_Login looks for it.
  socket_.f_SetSocketStatic(EM_SocketStatic::LoginEro);
  f_Exit();
  reLoginId_ = ccTimeEvent::GetInstance().f_RegEvent(kLoginAgainAfter, false, {},
                                                     {this, &Socket_LoginBase::Login});
}

// --- To the game server ---

Socket_Login::Socket_Login(BaseSocket& socket) : Socket_LoginBase(socket) {
  socket.f_RegMessage(SocketCommand::SC_UserLogin, this, &Socket_Login::On_LoginSuc);
}

// With isIn_ false, every failure goes to the handler and ends in Wait, even one by the time
// limit.
void Socket_Login::f_Login(ccCallback func) {
  handler_ = std::move(func);
  isIn_ = false;
  iReLogin_ = 0;
}

stIp Socket_Login::server() const {
  return gameServer();
}

void Socket_Login::sendRequest() {
  // Both kinds of request begin with these three fields, in this order.
  CreateSocketBuf head;
  head.f_Add(iReLogin_);
  head.f_Add(session().m_iServerId);
  head.f_Add(gloData().glo_iVer);
  if (const auto& channel = session().channel) {
    const std::string device = App::get().device().id();
    socket_.f_SendBuf2Force(
        SocketCommand::CS_UserLoginChannel, head, FixedField{channel->userId, kChannelUserLength},
        FixedField{channel->flag, kChannelFlagLength}, FixedField{device, kDeviceLength},
        FixedField{channel->token, kTokenLength});
  } else {
    constexpr int kUnused = 0;
    socket_.f_SendBuf2Force(SocketCommand::CS_UserLogin, head, kUnused, kUnused,
                            FixedField{session().m_LoginName, kNameBytes},
                            FixedField{session().m_LoginPwd, kNameBytes});
  }
}

void Socket_Login::On_LoginSuc(const CMsg_GTC_LoginRelt& reply) {
  const bool isNew = reply.m_result == eOR_CreateAndLogin;
  if (!isNew && reply.m_result != OR_Succeed) return fail(reply.m_result);
  if (isNew && iReLogin_ == 1) return fail(OR_Error_NoAccount);  // the one in play is gone
  isIn_ = true;
  ++session().m_iLogins;
  session().m_iNewServerTime(reply.m_iServerTime);
  session().m_iUserId = reply.m_PlayerId;
  session().m_isHaveRole = !isNew;
  // A new account is saved here only if no other name is stored; otherwise onRoleMade saves it
  // once it has a role.
  if (!isNew || !isAnyoneRemembered()) session().f_SaveAccountInfor();
  succeed(isNew ? EM_Socket::SelCharacter : EM_Socket::Loop);
  std::exchange(handler_, {})(reply.m_result);
}

// The base call has already set the retry timer; this decides whether it may run. In play, all
// results but those of isFinal try again; let in but not yet in play, only OR_Error_LoginTimeOut
// does. So a wrong password in play ends in Wait and sends LOGINEROINFOR, while a time-out there
// returns early and leaves the timer running.
void Socket_Login::fail(int result) {
  Socket_LoginBase::fail(result);
  const bool isPlaying = isIn_ && iReLogin_ == 1;
  const bool canPass = isPlaying ? !isFinal(result) : result == OR_Error_LoginTimeOut;
  if (isIn_ && canPass) return;
  // Without a new login by the player, Socket_Connect will not connect again.
  if (isPlaying) session().isKickedOut = true;
  // Leaving the state also runs f_Exit, which removes the retry timer just set.
  f_SetComplete(EM_Socket::Wait);
  if (isIn_) gameEvents().f_Broadcast(MessageDef::LOGINEROINFOR, result);
  std::exchange(handler_, {})(result);  // last: the player may begin another login in here
}

// --- To the relation server ---

Socket_ChatLogin::Socket_ChatLogin(BaseSocket& socket) : Socket_LoginBase(socket) {
  socket.f_RegMessage(ChatSocketCommand::RC_Login, this, &Socket_ChatLogin::On_LoginSuc);
}

stIp Socket_ChatLogin::server() const {
  std::string address;
  // The lowest byte comes first: 0x04030201 gives the parts 1, 2, 3 and 4, in that order.
  for (int shift = 0; shift < 32; shift += 8) {
    if (shift > 0) address += '.';
    address += std::to_string(server_.iHost >> shift & 0xFF);
  }
  return {address, server_.iPort};
}

void Socket_ChatLogin::sendRequest() {
  // The user id is the one that Socket_Login stored, so the game login has to come first.
  socket_.f_SendBuf2Force(ChatSocketCommand::CR_Login, session().m_iUserId, server_.iLoginToken);
}

// Here a failure of whatever kind is tried again after ten seconds, with the address and token
// that server_ holds by then.
void Socket_ChatLogin::On_LoginSuc(const CMsg_GTC_ChatLoginRelt& reply) {
  if (reply.m_result == OR_Succeed)
    succeed(EM_Socket::Loop);
  else
    fail(reply.m_result);
}
