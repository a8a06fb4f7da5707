// The stones that a player has put into a piece by holding a button down, and that the server has
// not answered yet. Records stay as the server tells them; what the player sees is both together.
#pragma once

#include <map>

#include "equipment/equip_pool.h"
#include "equipment/gear_levels.h"

struct RefineDraft {
  EquipPool::Ref equip;
  std::map<int, int> used = {};  // by the kind of the stone

  // How far a piece is with them; others than this one are as they were.
  LevelReached f_GetReached(const EquipPoolDT& piece) const;
  int f_GetLeft(int stone) const;
  // So many more, but only one when they lead to the next level. False when there are not as many,
  // or no further level.
  bool f_Use(int stone, int num);
};
