// How far the legion lets its members learn each skill: that rises with its level, and costs its
// experience.
#pragma once

#include <optional>

struct LegionSkillLimit {
  int iLegionLv = 0;    // from this level on
  int iSkillLimit = 0;  // a skill can be learned so far
  int iSkillCost = 0;   // experience of the legion
};

// What a legion of this level allows at most; nothing for one that the table does not know.
LegionSkillLimit f_GetSkillLimit(int legionLv, int skill);
// The next step beyond a limit; none = the table has no higher one.
std::optional<LegionSkillLimit> f_GetNextSkillLimit(int skill, int limit);
