/*
 * Sends the requests to recycle and to rebirth, with the type narrowed to one byte; the outcome
 * arrives through the callbacks.
 */
#include "equipment/recycle/recycling.h"

#include "net/conn/ask.h"

void f_Recycle(EM_ResourceType type, const Recycled& things, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_Recycle, std::move(callbacks), static_cast<uint8_t>(type), things);
}

void f_Rebirth(EM_ResourceType type, int64_t id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_Rebirth, std::move(callbacks), static_cast<uint8_t>(type), id);
}
