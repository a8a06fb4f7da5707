// What could be better about the line-up at once; buttons show it as red points.
#pragma once

#include "team/team_pool.h"

struct CardRedPoint {
  bool canLvUp = false, canEvolve = false;
  explicit operator bool() const { return canLvUp || canEvolve; }
};
struct EquipRedPoint {
  bool canLvUp = false;
  bool canEquip = false;  // there is something better, or anything at all for an empty place
  explicit operator bool() const { return canLvUp || canEquip; }
};

bool f_CheckRedPoint();  // any of the buttons below
// A button of the line-up page.
bool f_CheckTeamRedPoint(EM_FormationPos position);

// --- What is behind it ---
CardRedPoint f_CheckTeamCardRedPoint(const CardPoolDT& card);
EquipRedPoint f_CheckTeamGearRedPoint(const TeamPoolDT& entry, EM_EquipPart part);
// Null for an empty place.
EquipRedPoint f_CheckTeamEquipRedPoint(const EquipPoolDT* equip, EM_EquipPart part);
EquipRedPoint f_CheckTeamTreasureRedPoint(const TreasurePoolDT* treasure, EM_EquipPart part);
// Whether something for this part that nobody wears is of a higher quality than this.
bool f_CheckHasEquipLeft(EM_EquipPart part, int quality = -1);

// --- The player's level at which places open ---
int f_GetTeamPosOpenLevel(EM_FormationPos position);
int f_GetReinforcePosOpenLevel(EM_ReinforcePos position);
