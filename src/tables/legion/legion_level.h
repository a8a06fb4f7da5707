// A legion level, iId, and how far its skills go there.
#pragma once

#include "tables/base/table.h"

// One row per level, with the skills laid out flat as nine triples instead of an array. The
// closing digit ties a skill's id to its limit and cost, so iSkillLimit4 and iSkillCost4 belong to
// iSkillId4 and mean nothing without it.
struct LegionLevelDT : NBaseSCDT {
  int iExp = 0;             // leads there
  int iCountMax = 0;        // members
  int iDungeonChapter = 0;  // chapters open
  int iSkillId1 = 0, iSkillLimit1 = 0, iSkillCost1 = 0, iSkillId2 = 0, iSkillLimit2 = 0,
      iSkillCost2 = 0, iSkillId3 = 0, iSkillLimit3 = 0, iSkillCost3 = 0;
  int iSkillId4 = 0, iSkillLimit4 = 0, iSkillCost4 = 0, iSkillId5 = 0, iSkillLimit5 = 0,
      iSkillCost5 = 0, iSkillId6 = 0, iSkillLimit6 = 0, iSkillCost6 = 0;
  int iSkillId7 = 0, iSkillLimit7 = 0, iSkillCost7 = 0, iSkillId8 = 0, iSkillLimit8 = 0,
      iSkillCost8 = 0, iSkillId9 = 0, iSkillLimit9 = 0, iSkillCost9 = 0;

  // Goes through the triples skill by skill, in the order of declaration: id, limit, cost, then
  // the next id.
  FIELDS(iExp, iCountMax, iDungeonChapter, iSkillId1, iSkillLimit1, iSkillCost1, iSkillId2,
         iSkillLimit2, iSkillCost2, iSkillId3, iSkillLimit3, iSkillCost3, iSkillId4, iSkillLimit4,
         iSkillCost4, iSkillId5, iSkillLimit5, iSkillCost5, iSkillId6, iSkillLimit6, iSkillCost6,
         iSkillId7, iSkillLimit7, iSkillCost7, iSkillId8, iSkillLimit8, iSkillCost8, iSkillId9,
         iSkillLimit9, iSkillCost9)
};
