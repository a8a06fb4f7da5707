// Gives back what cards, equipment and treasures have cost.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/values.h"

// What is given up for good; places may be empty.
struct Recycled {
  std::array<int64_t, 5> ids{};
  FIELDS(ids)
};

void f_Recycle(EM_ResourceType type, const Recycled& things, SocketCallbackDT callbacks);
// The thing itself stays, as it was when it was new.
void f_Rebirth(EM_ResourceType type, int64_t id, SocketCallbackDT callbacks);
