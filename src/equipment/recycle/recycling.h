// Gives back what cards, equipment and treasures have cost.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/values.h"

constexpr std::size_t kMostRecycled = 5;  // at once
constexpr int kRebirthSycee = 50;

// What is given up for good; places may be empty.
struct Recycled {
  std::array<int64_t, kMostRecycled> ids{};
  FIELDS(ids)
};

void f_Recycle(EM_ResourceType type, const Recycled& things, SocketCallbackDT callbacks);
// The thing itself stays, as it was when it was new.
void f_Rebirth(EM_ResourceType type, int64_t id, SocketCallbackDT callbacks);
