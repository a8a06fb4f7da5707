// What a try at the next level of a hero's sky destiny takes, and how likely it is to succeed.
#pragma once

#include <string_view>

#include "tables/cards/card_sky_destiny.h"

namespace SkyDestiny {

constexpr int kStone = 108;      // the goods that it takes
constexpr int kMostTries = 100;  // of one request
constexpr int kTopLevel = 13;

const CardSkyDestinyDT* f_GetNextDT(int level);  // null at the top

// The more experience a hero has, the better his chances.
struct Chance {
  int percent = 0;
  std::string_view words;  // "较低"
};
Chance f_GetChance(const CardSkyDestinyDT& row, int exp);

// How many tries to ask for at once, with so many stones.
int f_GetTries(const CardSkyDestinyDT& row, int exp, int stones);

}  // namespace SkyDestiny
