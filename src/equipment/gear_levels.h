// What the levels of equipment and treasures take, by quality; playerdata/level_walk.h goes along
// them.
#pragma once

#include "playerdata/level_walk.h"

constexpr int kTopRefineOfEquip = 50, kTopRefineOfTreasure = 20;

constexpr int kEquipRefineExp = 7;     // effect of the goods that refine equipment
std::vector<int> f_GetRefineStones();  // their ids, the plainest first

LevelNeed f_GetEquipIntenNeed(int quality);     // money to strengthen a piece
LevelNeed f_GetEquipRefineNeed(int quality);    // experience to refine it
LevelNeed f_GetTreasureIntenNeed(int quality);  // experience to strengthen a treasure
