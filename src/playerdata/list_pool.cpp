/*
 * Picks the socket for a command: what the game connection does not know goes to the chat's.
 */
#include "playerdata/list_pool.h"

#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"

BaseSocket& socketOf(CommandId command) {
  if (findMessage(command, Connection::Game)) return GameSocket::GetInstance();
  return ChatSocket::GetInstance();
}
