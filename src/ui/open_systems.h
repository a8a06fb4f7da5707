// What opens when, in words: systems at a level, goods and offers at conditions of their own.
#pragma once

#include <climits>
#include <string>
#include <vector>

namespace UITool {

// What has opened last at the player's level, where he finds it, and what comes next. What has no
// page yet is not spoken of.
struct OpenSystems {
  std::string opened, next;
  int openedAt = 0;   // the level
  int nextLevel = 0;  // 0 = everything is open
  const char* page = nullptr;
  int tab = 0;
};
// What has opened last, up to the player's level or an earlier one, and what he reaches next.
OpenSystems f_GetCurLevelOpenSystemDes(int upTo = INT_MAX);
// The names of all that opens at a level, as rows of the translation table.
std::vector<int> f_GetOpenedAt(int level);

// Conditions of rows in tables of goods.
enum class EM_OpenType { Always = 1, Level, TowerStars, ArenaRank, LegionLevel, VipExp };
struct OpenCondition {
  bool isOpen = false;
  std::string hint;  // what it takes, in the colour for that
};
OpenCondition f_CheckOpen(int openType, int openValue);

}  // namespace UITool
