// Fights: a feature says who meets whom, the player sees it, and the feature is told how it ended.
//
//   const FightResult result = fight(player, lineUp(player), monsters({1001, 0, 1001}));
//   if (result.isWon) ...
//
// Features may change fighters before: raise what a blessing raises, or leave a boss only the hit
// points that he still has.
#pragma once

#include "server/fight/side.h"

namespace server {

struct FightResult {
  bool isWon = false;
  int turns = 0;
  int fallen = 0;      // of the player's own side
  int hpPercent = 0;   // what his side has left
  int64_t damage = 0;  // that the enemies have taken
  // 3 when nobody fell, 2 when one did, else 1; 0 = lost.
  int stars() const { return isWon ? std::max(3 - fallen, 1) : 0; }
};

// Who has not won when the last turn is over has lost.
FightResult fight(Player& player, const Side& own, const Side& enemies);
// The same for sweeps, of which he sees the results only.
FightResult fightUnseen(Player& player, const Side& own, const Side& enemies);

}  // namespace server
