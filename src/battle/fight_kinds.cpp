/*
 * Finds a kind's row, or else the last, so the table must not be empty.
 */
#include "battle/fight_kinds.h"

#include <algorithm>

const FightKind& f_GetFightKind(EM_Fight_Enum kind) {
  const std::span<const FightKind> kinds = fightKinds();
  const auto row = std::ranges::find(kinds, kind, &FightKind::kind);
  return row == kinds.end() ? kinds.back() : *row;
}
