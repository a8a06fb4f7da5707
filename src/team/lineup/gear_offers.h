// What a hero may wear at a place: pieces of equipment or treasures that nobody wears.
#pragma once

#include <vector>

#include "equipment/equip_pool.h"
#include "equipment/treasure_pool.h"
#include "team/team_places.h"

struct GearOffer {
  EquipPool::Ref equip;  // this or the other one
  TreasurePool::Ref treasure;
  int fates = 0;  // of the hero, that it fulfils
};

// Those with fates come first, and else the order of the bag.
std::vector<GearOffer> f_GetGearOffers(EM_FormationPos position, EM_EquipPart part);
