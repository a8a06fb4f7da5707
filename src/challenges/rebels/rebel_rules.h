// The rules of the crusade against the rebels, as the tables and the server's numbers have them.
#pragma once

#include <array>
#include <cstdint>
#include <string>
#include <vector>

struct CardDT;
struct ExploitAwardDT;
struct RebelArmyDT;
struct RebelArmyRankAwardDT;

namespace RebelRules {

// --- Armies ---
// The hero by whom an army is known; null when the tables have none.
const CardDT* f_GetHero(int deployment);
std::string f_GetName(int deployment, int quality);  // his, in the colour of the army's quality
std::string f_GetTitle(int quality);                 // "勇猛"; empty where there is none
// Each of the six who fight for it; null when the tables have none.
const RebelArmyDT* f_GetFighter(int quality, int level);
int64_t f_GetHp(int quality, int level);  // of all six while nobody has fought them

// --- Attacks ---
// In crusade tokens. At noon, server time, going all out costs no more than a usual attack.
int f_GetCost(bool isAllOut, int64_t time);

// --- Awards for exploits: each band of player levels has its own list ---
std::vector<const ExploitAwardDT*> f_GetExploitAwards(int playerLevel);
// Which of the list have been taken, ten a number as decimal digits, the first on the left.
using AwardFlags = std::array<int32_t, 6>;
bool f_IsTaken(const AwardFlags& flags, std::size_t place);
void f_Take(AwardFlags& flags, std::size_t place);

// --- Awards for places in the rankings ---
struct RankAwards {
  const RebelArmyRankAwardDT* own = nullptr;   // null = the place brings nothing
  const RebelArmyRankAwardDT* next = nullptr;  // the band above it; null = there is none
};
RankAwards f_GetRankAwards(int rank);  // 0 = not ranked

}  // namespace RebelRules
