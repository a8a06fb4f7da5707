// The six places for what a hero of a line-up wears: UI/Team/Stage.
#pragma once

#include "engine/scene/node.h"
#include "team/team_pool_dt.h"

struct GearPlace {
  EM_EquipPart part;
  const char* button;
  int emptyName;  // a text of the translation table
};

constexpr GearPlace kGearPlaces[] = {
    {eEquipPart_Weapon, "BtnWeapon", 69},       {eEquipPart_Armour, "BtnArmour", 70},
    {eEquipPart_Helmet, "BtnHelmet", 71},       {eEquipPart_Belt, "BtnBelt", 72},
    {eEquipPare_MagicLeft, "BtnMagicLeft", 73}, {eEquipPare_MagicRight, "BtnMagicRight", 73},
};

constexpr bool isTreasure(EM_EquipPart part) {
  return part == eEquipPare_MagicLeft || part == eEquipPare_MagicRight;
}

// UI/Team/GearPlace; without an entry nobody stands there. Pieces of a suit and treasures glow.
// False when there is nothing.
bool f_ShowGear(const Handle<Node>& cell, const GearPlace& place, const TeamPoolDT* entry);
