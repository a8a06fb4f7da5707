/*
 * Turns table rows and server numbers into the rules of the crusade, without keeping any state.
 * Armies are resolved from deployment, quality and level, prices from the hour. The award list
 * keeps the order of its table, and that order gives the places which f_IsTaken() and f_Take()
 * translate into decimal digits. Missing rows lead to null, zero or empty results instead of
 * errors.
 */
#include "challenges/rebels/rebel_rules.h"

#include "framework/util/math.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card.h"
#include "tables/challenges/exploit_award.h"
#include "tables/challenges/exploit_lv.h"
#include "tables/challenges/rebel_army.h"
#include "tables/challenges/rebel_army_deploy.h"
#include "tables/challenges/rebel_army_rank_award.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "ui/texts/texts.h"

namespace {

// Ten digits of 0 or 1 fit an int32_t: all taken gives 1,111,111,111.
constexpr std::size_t kAwardsInAWord = 10;

// The value of this award's digit.
int32_t digitOf(std::size_t place) {
  int32_t digit = 1;
  // Place 0 gives 1,000,000,000 and place 9 gives 1. Place 12 is the third digit of the second
  // number, so 10,000,000.
  for (std::size_t behind = kAwardsInAWord - 1 - place % kAwardsInAWord; behind > 0; --behind)
    digit *= 10;
  return digit;
}

// iLv is the highest level of a band, and the table must be in rising order. With bands up to 30,
// 50 and 80, level 31 falls into the second and level 95 into the last.
const ExploitLvDT* bandOf(int playerLevel) {
  const auto& bands = tables().m_ExploitLvSC.f_GetAll();
  const auto band =
      std::ranges::find_if(bands, [=](const ExploitLvDT* one) { return one->iLv >= playerLevel; });
  if (band != bands.end()) return *band;
  return bands.empty() ? nullptr : bands.back();
}

}  // namespace

namespace RebelRules {

const CardDT* f_GetHero(int deployment) {
  // The fifth entry of the list stands for the army; a shorter list has no hero to show.
  constexpr std::size_t kShown = 4;
  const RebelArmyDeployDT* row = tables().m_RebelArmyDeploySC.f_GetSC(deployment);
  if (!row) return nullptr;
  const std::vector<int> heroes =
      ccMath::f_String2ArrayInt(row->szMonsterId, GameParamConst::StringToIntSign);
  return heroes.size() > kShown ? tables().m_CardSC.f_GetSC(heroes[kShown]) : nullptr;
}

std::string f_GetName(int deployment, int quality) {
  const CardDT* hero = f_GetHero(deployment);
  return hero ? UITool::f_GetImporentForName(quality, hero->szName) : "";
}

std::string f_GetTitle(int quality) {
  constexpr int kLowest = 2, kHighest = 4, kFirstText = 963;
  if (quality < kLowest || quality > kHighest) return "";
  // Qualities 2 to 4 map to consecutive texts, 963 to 965.
  return CommonTools::f_GetTransLanguage(kFirstText + quality - kLowest);
}

const RebelArmyDT* f_GetFighter(int quality, int level) {
  constexpr int kFirstId = 100'000, kIdsOfAQuality = 10'000;
  // Keeps the level from spilling into the ids of the next quality. Quality 3 at level 25 is row
  // 130025.
  if (level <= 0 || level >= kIdsOfAQuality) return nullptr;
  return tables().m_RebelArmySC.f_GetSC(kFirstId + quality * kIdsOfAQuality + level);
}

int64_t f_GetHp(int quality, int level) {
  constexpr int kFighters = 6;
  const RebelArmyDT* fighter = f_GetFighter(quality, level);
  return fighter ? fighter->lHp * kFighters : 0;
}

int f_GetCost(bool isAllOut, int64_t time) {
  constexpr int kNoon = 12, kAfternoon = 14;
  const int hour = ccMath::time_t2DateTime(time).hour;
  // From 12:00 to 13:59 both attacks cost 1; from 14:00 going all out costs 2 again.
  return isAllOut && (hour < kNoon || hour >= kAfternoon) ? 2 : 1;
}

std::vector<const ExploitAwardDT*> f_GetExploitAwards(int playerLevel) {
  std::vector<const ExploitAwardDT*> awards;
  const ExploitLvDT* band = bandOf(playerLevel);
  std::ranges::copy_if(
      tables().m_ExploitAwardSC.f_GetAll(), std::back_inserter(awards),
      [=](const ExploitAwardDT* award) { return band && award->iLvId == band->iId; });
  return awards;
}

bool f_IsTaken(const AwardFlags& flags, std::size_t place) {
  const std::size_t word = place / kAwardsInAWord;
  // 1010000000 at place 2 is divided by 10,000,000 to 101, whose last digit is 1: taken. Places
  // from 60 on lie outside the array and read as not taken.
  return word < flags.size() && flags.at(word) / digitOf(place) % 10 == 1;
}

void f_Take(AwardFlags& flags, std::size_t place) {
  // Adding twice would turn the digit into 2, which no longer reads as taken. For a place from 60
  // on, at() throws.
  if (!f_IsTaken(flags, place)) flags.at(place / kAwardsInAWord) += digitOf(place);
}

RankAwards f_GetRankAwards(int rank) {
  const auto& bands = tables().m_RebelArmyRankAwardSC.f_GetAll();
  // Bands must run from the best place to the worst. Rank 0 matches none, so next becomes the last
  // band; the first band has no next, and an empty table gives null for both.
  const auto own = std::ranges::find_if(
      bands, [=](const RebelArmyRankAwardDT* band) { return rank > 0 && band->iRankUp >= rank; });
  return {own == bands.end() ? nullptr : *own, own == bands.begin() ? nullptr : *std::prev(own)};
}

}  // namespace RebelRules
