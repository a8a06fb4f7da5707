// The connection to the relation server: chat, friends, legions.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/common.h"

class Socket_ChatLogin;

enum class EM_ChatChan : uint8_t {
  eChan_World = 1,
  eChan_Legion,
  eChan_Team,
  eChan_Private,
  eChan_INVALID
};

class ChatSocket : public SingleSocket<ChatSocket> {
 public:
  ChatSocket();

  // Logs in there, or keeps the address and the token for the next time when it has done so.
  void f_Login(const SC_RelationServer& server);
  // To one player, or to everybody in the channel with 0.
  void f_SendMessage(int64_t iUserid, EM_ChatChan channel, std::string_view szContent);

 private:
  std::shared_ptr<Socket_ChatLogin> login_;
};

extern template class SingleSocket<ChatSocket>;
