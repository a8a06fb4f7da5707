// The short way to ask a server for something.
#pragma once

#include "net/conn/base_socket.h"

// BaseSocket::f_Ask of the connection that carries the command.
//   ask(SocketCommand::CS_LegionBattleApply, std::move(callbacks), id);
template <class... Fields>
void ask(CommandId command, SocketCallbackDT callbacks, const Fields&... fields) {
  socketOf(command).f_Ask(command, std::move(callbacks), fields...);
}
