// What can be recycled or reborn, and what it brings.
#pragma once

#include "net/conn/base_socket.h"
#include "playerdata/award.h"

enum class EM_RecyleOrRebirth {
  None,
  EquipRecyle,
  EquipRebirth,
  CardRecyle,
  CardRebirth,
  TreasureRebirth
};

constexpr bool f_IsRebirth(EM_RecyleOrRebirth mode) {
  return mode != EM_RecyleOrRebirth::EquipRecyle && mode != EM_RecyleOrRebirth::CardRecyle;
}

// A hero, a piece of equipment or a treasure, as far as the player has to know it.
struct RecycleItem {
  int64_t id = 0;
  ResourceCommonDT thing = {};
  int level = 0;
  int step = 0;  // of breakthroughs or of refining
  int stars = 0, allStars = 0;
};
using RecycleItems = std::vector<RecycleItem>;

// Those that nobody needs, the least precious first; for a rebirth, those that have been raised.
RecycleItems f_GetRecycleItems(EM_RecyleOrRebirth mode);
// The ones that are put in without being asked for: up to five, none of them precious.
RecycleItems f_GetAutoItems(EM_RecyleOrRebirth mode);

// All that comes back. The server is asked what the things have cost; when it has answered for all
// of them, the list is complete.
void f_AskReturns(EM_RecyleOrRebirth mode, const RecycleItems& items,
                  std::shared_ptr<AwardList> returns, SocketCallbackDT callbacks);
