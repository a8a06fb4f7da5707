// Connecting to a server.
#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/util/message_box.h"
#include "net/conn/socket_states.h"

namespace {

// Opens the line for whichever state needs one. connectTo packs the address and that state's id
// into an Order, and Socket_Connect goes on to this id once the connection stands. A failed
// attempt closes the socket and sets a timer; the timer and the RETRYCONNECT event lead to the
// same retry.
constexpr double kRetryAfter = 6;

}  // namespace

void Socket_StateBase::connectTo(const stIp& address) {
  f_SetComplete(EM_Socket::Connect,
                std::make_shared<Socket_Connect::Order>(Socket_Connect::Order{address, iId()}));
}

void Socket_Connect::f_Enter(const Arg& order) {
  order_ = order.object<Order>();
  if (!order_) {
    MessageBox::ASSERT("连接后下一状态不明确");
    return;
  }
  // Comes before InitSocket, which may finish the state at once for someone who was kicked out.
  gameEvents().f_AddListener(MessageDef::RETRYCONNECT,
                             {this, &Socket_Connect::Callback_RetryConnect});
  InitSocket();
}

// Whatever comes later finds the connection in use.
void Socket_Connect::f_Exit() {
  ccTimeEvent::GetInstance().f_UnRegEvent(retryId_);
  gameEvents().f_RemoveListener(MessageDef::RETRYCONNECT,
                                {this, &Socket_Connect::Callback_RetryConnect});
  // Only an attempt still under way is dropped; after ConnectSuc the next state needs this very
  // line.
  if (socket_.f_GetSocketStatic() == EM_SocketStatic::Connecting) socket_.f_Close();
}

void Socket_Connect::InitSocket() {
  socket_.f_Close();
  if (session().isKickedOut) {
    f_SetComplete(EM_Socket::Wait);
    return;
  }
  MessageBox::DEBUG("初始连接....{0}:{1}", order_->address.m_szIp, order_->address.m_iPort);
  socket_.f_SetSocketStatic(EM_SocketStatic::Connecting);
  socket_.Connect(order_->address, {this, &Socket_Connect::ConnectCallBack});
}

void Socket_Connect::ConnectCallBack(const Arg& isConnected) {
  if (!isConnected.toBool()) {
    socket_.f_Close();
    retryId_ = ccTimeEvent::GetInstance().f_RegEvent(
        kRetryAfter, false, {}, {this, &Socket_Connect::Callback_RetryConnect});
    return;
  }
  logInfo(socket_.name() + " 连接成功");
  socket_.f_SetSocketStatic(EM_SocketStatic::ConnectSuc);
  f_SetComplete(order_->next);
  gameEvents().f_Broadcast(MessageDef::RETRYCONNECTSUC);
}

void Socket_Connect::Callback_RetryConnect() {
  // InitSocket begins by closing the socket, so a RETRYCONNECT during Connecting would break off
  // the attempt under way.
  if (socket_.f_GetSocketStatic() != EM_SocketStatic::OffLine) return;
  // The event may come before the six seconds are over, and the timer would then start another
  // attempt.
  ccTimeEvent::GetInstance().f_UnRegEvent(retryId_);
  gameEvents().f_Broadcast(MessageDef::GAMEMESSAGEBOX, OR_Error_ConnectTimeOut);
  InitSocket();
}
