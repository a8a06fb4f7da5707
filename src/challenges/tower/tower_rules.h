// The rules of the tower, by which its pages and the server go.
#pragma once

#include <string>

struct RunningManBuffDT;
struct RunningManChapterDT;
struct RunningManTollgateDT;

namespace TowerRules {

// --- Stages: three to a chapter. The player chooses for how many stars he fights, 1 to 3. ---
inline constexpr int kStages = 3, kGrades = 3;

struct Grade {
  int param = 0;                // of the condition
  int money = 0, prestige = 0;  // what a win pays
};
Grade f_GetGrade(const RunningManTollgateDT& stage, int stars);
// What has to be reached for them: "在10回合内获胜"
std::string f_GetPassDesc(const RunningManTollgateDT& stage, int stars);

// A win pays so many per cent, now and then more than the usual hundred.
inline constexpr int kCritRates[] = {100, 120, 140, 160, 200};
constexpr int f_GetPay(int usual, int rate) {
  return usual * rate / 100;
}
std::string f_GetCritDesc(int rate);  // "（暴击）"; nothing for the usual

// --- Behind a chapter: its chest, and one of three buffs for the rest of the run ---
int f_GetBoxAward(const RunningManChapterDT& chapter, int stars);  // of the award table; 0 = none
int f_GetBuffValue(const RunningManBuffDT& buff, int place);       // places count from 1
constexpr int f_GetBuffCost(int place) {                           // in stars
  return place * 3;
}

// --- Elite stages ---
inline constexpr int kFreeEliteFights = 3;  // a day

}  // namespace TowerRules
