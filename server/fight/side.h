// Those who fight on one side, with all that counts for them.
#pragma once

#include <array>
#include <vector>

#include "net/messages/battle.h"
#include "playerdata/properties/role_property.h"
#include "server/player.h"
#include "team/team_pool_dt.h"

struct MagicDT;

namespace server {

struct Fighter {
  stRoleInfor role;       // his place, his look, and the hit points that he begins with
  RoleProperty property;  // everything else
  int model = 0;          // row of the role-model table
  std::array<const MagicDT*, 4> skills{};
  int skillLevel = 0;       // by his destiny
  bool isAwakened = false;  // far enough for the greatest form of his joint skill
};
using Side = std::vector<Fighter>;

// The places of a player's line-up that are taken, with the heroes and what they wear, as his
// client knows them.
std::vector<TeamPoolDT> heroesOf(const Player& player);
// A player's heroes as they stand, with all that he has raised.
Side lineUp(const Player& player);
int battlePower(const Player& player);  // as his client shows it
// Rows of the monster table by their places; 0 = nobody stands there.
Side monsters(const std::vector<int>& ids);
// Those of a row that names six.
template <class Row>
Side monstersOf(const Row& row) {
  return monsters(
      {row.iMonster1, row.iMonster2, row.iMonster3, row.iMonster4, row.iMonster5, row.iMonster6});
}
// All that they bear and strike with. Of two sides the one with more of it mostly wins.
double forceOf(const Side& side);
// Leaves them this part of what they bear and strike with; above 1 they get stronger.
void scale(Side& side, double part);
// Leaves them at most this part of the other side's force; nobody gets stronger. Returns what part
// of their own that is.
double holdBack(Side& side, double part, const Side& beside);
// A hero who belongs to nobody, with these attributes.
Fighter hero(int card, int place, const RoleProperty& property);

}  // namespace server
