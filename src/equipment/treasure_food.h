// Treasures that are fed to another one: which ones can be, and how far they lead. A point of
// experience costs a coin.
#pragma once

#include <array>
#include <map>

#include "equipment/treasure_pool.h"
#include "playerdata/level_walk.h"

// Up to four of them at once. Those that lie together in the bag can take several places.
using FoodPlaces = std::array<TreasurePool::Ref, 4>;
int f_GetFoodExp(const FoodPlaces& places);

// Those that the player may put into another place; the best for it first.
std::vector<TreasurePool::Ref> f_GetTreasureFood(const TreasurePoolDT& fed,
                                                 const FoodPlaces& places);
int f_GetFoodLeft(const TreasurePool::Ref& food, const FoodPlaces& places);
// What is taken without asking him: nothing that may be worth something.
FoodPlaces f_ChooseTreasureFood(const TreasurePoolDT& fed);
// Whether he should be asked before it is gone.
bool f_IsPrecious(const TreasurePoolDT& food);

// --- Many levels at once ---
// The level to which everything of a lower quality leads.
int f_GetLevelForAllFood(const TreasurePoolDT& fed);
// How many of each to feed for a level, by their ids; never more than it takes.
std::map<int64_t, int> f_CountFoodFor(const TreasurePoolDT& fed, int level, bool alsoGood);
