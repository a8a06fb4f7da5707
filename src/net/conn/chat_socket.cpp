// What the relation server tells the connection itself.
#include "net/conn/chat_socket.h"

#include "net/conn/socket_states.h"

// Ties the relation server's connection to one login state that keeps address and token, while
// chat messages go out through the socket itself.
template class SingleSocket<ChatSocket>;

ChatSocket::ChatSocket()
    : SingleSocket("ChatSocket", Connection::Chat),
      login_(std::make_shared<Socket_ChatLogin>(*this)) {
  start({login_});
}

void ChatSocket::f_Login(const SC_RelationServer& server) {
  login_->f_UpdateLoginToken(server);
  // After a failed login the state waits ten seconds for its next try; a fresh token need not wait
  // that long.
  const bool isTurnedAway = f_GetSocketStatic() == EM_SocketStatic::LoginEro;
  if (currentState() == EM_Socket::Wait || isTurnedAway) changeState(EM_Socket::Login);
}

void ChatSocket::f_SendMessage(int64_t iUserid, EM_ChatChan channel, std::string_view szContent) {
  f_SendBuf(ChatSocketCommand::CR_Chat, static_cast<uint8_t>(channel), iUserid,
            EndString{szContent});
}
