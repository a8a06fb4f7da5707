/*
 * Turns a hero card's skill text into pointers to rows of the skill table that tables() currently
 * gives.
 */
#include "tables/cards/card.h"

#include "framework/util/math.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/magic.h"

std::array<const MagicDT*, 4> CardDT::m_aMagicDT() const {
  const bool hasSecond = !szModelMagic2.empty() && szModelMagic2 != "0";
  const auto ids = ccMath::f_String2ArrayInt(hasSecond ? szModelMagic2 : szModelMagic1, ";");
  std::array<const MagicDT*, 4> skills{};
  // Ids beyond the fourth are dropped; "11;12;13" leaves the last place null, and an unknown id
  // leaves a null in between.
  for (std::size_t i = 0; i < std::min(ids.size(), skills.size()); ++i) {
    skills[i] = tables().m_MagicSC.f_GetSC(ids[i]);
  }
  return skills;
}
