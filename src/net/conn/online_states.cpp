// What happens after the login: making a role, and keeping the connection alive.
#include "engine/app/app.h"
#include "framework/events/time_event.h"
#include "framework/game/glo_data.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "net/conn/socket_states.h"

namespace {

// Whole seconds for an answer to a ping, and how often it is repeated.
constexpr int kPingTime = 5;
constexpr int kPingRetries = 3;

// The two clocks run alike, so this difference holds steady until the wall clock is set or one of
// them stands still.
double wallAhead() {
  const engine::Clock& clock = App::get().clock();
  return static_cast<double>(clock.utcSeconds()) - clock.realTime();
}

}  // namespace

// --- Making a role ---

Socket_SelCharacter::Socket_SelCharacter(BaseSocket& socket)
    : Socket_Loop(socket, EM_Socket::SelCharacter) {
  socket.f_RegMessage(SocketCommand::SC_ReturnRandRoleName, this,
                      &Socket_SelCharacter::On_SC_ReturnRandRoleName);
  socket.f_RegMessage(SocketCommand::SC_RoleDIY, this, &Socket_SelCharacter::On_SC_RoleDIY);
}

// Whoever comes back after a broken line finds the page as it was.
void Socket_SelCharacter::f_Enter(const Arg& data) {
  // Needed on each entry, before the early return: f_Exit has removed the ping timer, while the
  // page is still there.
  Socket_Loop::f_Enter(data);
  if (page_) return;
  page_ = std::make_shared<LoginPage2SelCharacer>();
  page_->Sel_RequestNewName = {this, &Socket_SelCharacter::Sel_RequestNewName};
  page_->Sel_RequestSubmit = {this, &Socket_SelCharacter::Sel_Submit};
  ccUIManage::GetInstance().f_SendMsg("CreateRolePage", BaseUIMessageDef::UI_OPEN, page_);
}

void Socket_SelCharacter::Sel_RequestNewName(const Arg& kind) {
  // The first callback is empty because the name comes by a message of its own, to
  // On_SC_ReturnRandRoleName.
  socket_.f_Ask(SocketCommand::CS_QueryRandRoleName, {{}, page_->Login_NoNameResp}, kind.toInt());
}

void Socket_SelCharacter::Sel_Submit(int iData1, const std::string& szData) {
  // Kept aside until the server accepts it; only then does the session get the name.
  strRoleName_ = szData;
  // The same callback serves both outcomes, so onRoleMade looks at the result itself.
  const ccCallback made(this, &Socket_SelCharacter::onRoleMade);
  socket_.f_Ask(SocketCommand::CS_RoleDIY, {made, made}, iData1, FixedField{szData, kNameBytes});
}

void Socket_SelCharacter::On_SC_ReturnRandRoleName(const SC_ReturnRandRoleName& reply) {
  if (page_) page_->Login_RequestNewNameResp(reply.szRoleName.view());
}

void Socket_SelCharacter::On_SC_RoleDIY(const SC_RoleDIY& reply) {
  // The reply has another command than the request, so the request it belongs to is named here.
  socket_.answer(CommandId(SocketCommand::CS_RoleDIY), reply.orCode);
}

void Socket_SelCharacter::onRoleMade(const Arg& result) {
  // Copied first, since page_ is let go below on success. After a refusal the page stays, and the
  // player can submit again.
  const ccCallback response = page_->Login_SubmitResp;
  if (result.toInt() == OR_Succeed) {
    page_ = nullptr;
    session().m_szRoleName = strRoleName_;
    session().f_SaveAccountInfor();
    f_SetComplete(EM_Socket::Loop);
  }
  response(result);
}

// --- Keeping alive ---

Socket_Loop::Socket_Loop(BaseSocket& socket, int id) : Socket_StateBase(id, socket) {
  socket.f_RegMessage(SocketCommand::PING_Reps, this, &Socket_Loop::On_Ping);
}

void Socket_Loop::f_Enter(const Arg& /*data*/) {
  f_UpdateTestTime();
  pingId_ = ccTimeEvent::GetInstance().f_RegEvent(gloData().glo_iPingTime, true, {},
                                                  {this, &Socket_Loop::Callback_Ping});
}

void Socket_Loop::f_Exit() {
  ccTimeEvent::GetInstance().f_UnRegEvent(pingId_);
}

// The order matters. A dead line or a ping without answer closes the socket; silence or a moved
// clock asks for a ping at once; and waiting requests go out only while no ping is open. Once the
// status is OffLine, Login takes over and connects anew.
void Socket_Loop::f_Execute() {
  switch (socket_.f_GetSocketStatic()) {
    case EM_SocketStatic::OnLine:
      if (!socket_.f_TestSocket() || PingTimeOut())
        socket_.f_Close();
      else if (!isPinging_ && (socket_.isSilent() || hasClockMoved()))
        Callback_Ping();
      else if (!isPinging_)
        socket_.f_DispSendCatchBuf();
      break;
    case EM_SocketStatic::OffLine:
      f_SetComplete(EM_Socket::Login);
      break;
    default:
      MessageBox::ASSERT("Socket状态错误 {0}", static_cast<int>(socket_.f_GetSocketStatic()));
  }
}

void Socket_Loop::f_UpdateTestTime() {
  isPinging_ = false;
  retries_ = 0;
}

void Socket_Loop::Callback_Ping() {
  // An open ping is left to PingTimeOut; starting over here would set retries_ back to 0 and the
  // line might never be given up.
  if (isPinging_ || socket_.f_GetSocketStatic() != EM_SocketStatic::OnLine) return;
  retries_ = 0;
  ping();
}

// Leaves retries_ alone, since PingTimeOut uses it for the repeats as well.
void Socket_Loop::ping() {
  isPinging_ = true;
  pingedAt_ = App::get().clock().realTime();
  if (socket_.f_Ping() < 0) socket_.f_Close();
}

void Socket_Loop::On_Ping(const basicNode1& reply) {
  session().m_iNewServerTime(reply.value1);
  // Measured together with the server's time, as the mark that hasClockMoved compares with.
  wallAhead_ = wallAhead();
  f_UpdateTestTime();
  socket_.f_Pong();
}

// The machine has slept, or somebody has set its clock: the server may have another time as well.
bool Socket_Loop::hasClockMoved() const {
  constexpr double kNoticed = 3;  // seconds
  // If the difference was 4900 at the last answer, 4903 still passes and 4904 counts as moved.
  // Before the first answer there is nothing to compare, and the result is false.
  return wallAhead_ && std::abs(wallAhead() - *wallAhead_) > kNoticed;
}

// Does more than test: it also sends the repeats.
bool Socket_Loop::PingTimeOut() {
  if (!isPinging_) return false;
  // The cast drops the fraction, so 5.9 seconds still pass and 6.0 do not. With the first ping and
  // three repeats, the line is given up after about 24 seconds.
  if (static_cast<int>(App::get().clock().realTime() - pingedAt_) <= kPingTime) return false;
  if (retries_ < kPingRetries) {
    ++retries_;
    ping();
    return false;
  }
  MessageBox::DEBUG("PingTimeOut 网络超时。");
  return true;
}
