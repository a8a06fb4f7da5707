// What a unit's skill looks like: its effects, its segments, and where it is played from.
#pragma once

#include "battle/units/role_control.h"

constexpr int kJointSlot = 3;  // the skills of several heroes, which are announced

// Fills the attack with the data of the slot that has its skill, 1 to 4. 0, with a report, when the
// unit has no such skill.
int f_CreateMagicData(RoleAttack& attack, const RoleControlDT& role);
