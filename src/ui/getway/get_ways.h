// The places where something can be obtained, and which of them are open to the player.
#pragma once

#include <optional>
#include <string>
#include <vector>

#include "dungeon/dungeon_pool.h"

struct GetWayPageItem {
  std::string mGetWayID;  // the page; its sprite stands for the place
  int mParam = 0;         // and its tab
  std::string mGetWayName, mDecri;
  bool isOpen = true;
  // Of a stage that drops it.
  DungeonPool::Ref mDungeonPoolDT = {};
  int SelectDungeonTollgateIndex = 0;

  std::string f_GetTimesHint() const;  // "  (3/10)" fights left; empty while nobody knows
};

// The open ones first. None when the tables do not say where it comes from.
std::optional<std::vector<GetWayPageItem>> f_GetWays(int resourceId);
