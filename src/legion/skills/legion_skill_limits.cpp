/*
 * Reads from the legion level table how far a skill may be learned and what that limit costs. Both
 * lookups go through read, which turns a skill's number into its pair of columns.
 */
#include "legion/skills/legion_skill_limits.h"

#include <algorithm>

#include "tables/base/sc_pool.h"
#include "tables/legion/legion_level.h"

namespace {

struct Columns {
  int LegionLevelDT::*limit, LegionLevelDT::*cost;
};
// The order is the skill's number: skill 1 is at index 0, skill 9 at index 8.
constexpr Columns kSkills[] = {{&LegionLevelDT::iSkillLimit1, &LegionLevelDT::iSkillCost1},
                               {&LegionLevelDT::iSkillLimit2, &LegionLevelDT::iSkillCost2},
                               {&LegionLevelDT::iSkillLimit3, &LegionLevelDT::iSkillCost3},
                               {&LegionLevelDT::iSkillLimit4, &LegionLevelDT::iSkillCost4},
                               {&LegionLevelDT::iSkillLimit5, &LegionLevelDT::iSkillCost5},
                               {&LegionLevelDT::iSkillLimit6, &LegionLevelDT::iSkillCost6},
                               {&LegionLevelDT::iSkillLimit7, &LegionLevelDT::iSkillCost7},
                               {&LegionLevelDT::iSkillLimit8, &LegionLevelDT::iSkillCost8},
                               {&LegionLevelDT::iSkillLimit9, &LegionLevelDT::iSkillCost9}};

LegionSkillLimit read(const LegionLevelDT* row, int skill) {
  // A missing row or a skill outside 1 to 9 gives zeros, so callers see a limit of 0 instead of a
  // failure.
  if (!row || skill < 1 || skill > static_cast<int>(std::size(kSkills))) return {};
  const auto& [limit, cost] = kSkills[skill - 1];
  return {row->iId, row->*limit, row->*cost};
}

}  // namespace

LegionSkillLimit f_GetSkillLimit(int legionLv, int skill) {
  return read(tables().m_LegionLevelSC.f_GetSC(legionLv), skill);
}

std::optional<LegionSkillLimit> f_GetNextSkillLimit(int skill, int limit) {
  const auto& rows = tables().m_LegionLevelSC.f_GetAll();
  // Takes the first row with a higher limit, so the rows must stand by rising level. With limits
  // 0, 5, 5, 10 for levels 1 to 4, a limit of 5 leads to level 4.
  const auto next = std::ranges::find_if(
      rows, [=](const LegionLevelDT* row) { return read(row, skill).iSkillLimit > limit; });
  if (next == rows.end()) return {};
  return read(*next, skill);
}
