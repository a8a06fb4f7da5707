// What a hero gains from all that he wears.
#pragma once

#include <optional>

#include "playerdata/properties/role_property_tools.h"

// With the suits that the pieces form, and with masters when every place is filled.
void addEquips(RoleProperty& property, EquipRefs equips);
void addTreasures(RoleProperty& property, TreasureRefs treasures);
// The level by which a master goes; none while a place is empty that counts for him.
std::optional<int> f_GetLevelForMaster(EM_Master master, EquipRefs equips, TreasureRefs treasures);
