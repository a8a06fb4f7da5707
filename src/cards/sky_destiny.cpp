/*
 * Reads the odds of a try from the row by the experience reached, and sizes a request by what the
 * level still lacks and what the stones pay for.
 */
#include "cards/sky_destiny.h"

#include <algorithm>

#include "tables/base/sc_pool.h"

const CardSkyDestinyDT* SkyDestiny::f_GetNextDT(int level) {
  return level < kTopLevel ? tables().m_CardSkyDestinySC.f_GetSC(level + 1) : nullptr;
}

SkyDestiny::Chance SkyDestiny::f_GetChance(const CardSkyDestinyDT& row, int exp) {
  if (exp <= row.iNowExp1) return {row.iProbability1, row.szProbabilityDesc1};
  if (exp <= row.iNowExp2) return {row.iProbability2, row.szProbabilityDesc2};
  if (exp <= row.iNowExp3) return {row.iProbability3, row.szProbabilityDesc3};
  if (exp <= row.iNowExp4) return {row.iProbability4, row.szProbabilityDesc4};
  return {row.iProbability5, row.szProbabilityDesc5};
}

// Half of what the level can still take, so that the player sees how it goes.
int SkyDestiny::f_GetTries(const CardSkyDestinyDT& row, int exp, int stones) {
  // With 1000 lacking and 10 a try, 1000 / 10 / 2 asks for 50; stones for 30 make it 30, stones
  // for none 0.
  const int wanted = std::clamp((row.iNowExp5 - exp) / std::max(row.iOnceUp, 1) / 2, 1, kMostTries);
  return std::min(wanted, stones / std::max(row.iGoodsNum, 1));
}
