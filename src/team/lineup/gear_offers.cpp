/*
 * Lists the free pieces that fit one part of a hero's gear, with the number of his fates that each
 * would fulfil. Treasures and equipment lie in separate pools, so the part decides which pool is
 * sorted and filtered; the steps are otherwise the same, and both lists end in the same partition.
 */
#include "team/lineup/gear_offers.h"

#include "tables/cards/card_fate_data.h"
#include "team/card_fate.h"
#include "team/lineup/gear_places.h"
#include "team/team_pool.h"

namespace {

// The kinds that each fate of a hero asks for.
using Fates = std::vector<std::vector<int>>;

Fates fatesOf(EM_FormationPos position, EM_ResourceType type) {
  Fates fates;
  const auto card = pools().m_TeamPool->f_GetFormationPosCardPoolDT(position);
  // At an empty place there are no fates, so the offers all count 0 and keep the order of the bag.
  if (!card) return fates;
  for (const CardFate& fate : card->m_aFateList) {
    if (fate.row->iGoodsType == static_cast<int>(type)) fates.push_back(f_GetFateGoods(*fate.row));
  }
  return fates;
}

// Counts fates, not goods: with fates {7, 8} and {7}, kind 7 gives 2 and kind 8 gives 1.
int countFor(const Fates& fates, int kind) {
  return static_cast<int>(std::ranges::count_if(fates, [kind](const std::vector<int>& kinds) {
    return std::ranges::find(kinds, kind) != kinds.end();
  }));
}

}  // namespace

std::vector<GearOffer> f_GetGearOffers(EM_FormationPos position, EM_EquipPart part) {
  const TeamPool& team = *pools().m_TeamPool;
  std::vector<GearOffer> offers;
  if (isTreasure(part)) {
    const Fates fates = fatesOf(position, EM_ResourceType::Treasure);
    pools().m_TreasurePool->f_SortList();
    for (const auto& treasure : pools().m_TreasurePool->f_GetAllKnown()) {
      // Looks for a wearer by the id of this one treasure, not by its kind, so a second copy of a
      // worn treasure is still offered.
      if (treasure->m_TreasureDT()->iSite == part &&
          !team.f_GetTeamPoolDTForTreasure(treasure->iId()))
        offers.push_back({{}, treasure, countFor(fates, treasure->m_iTempleteId())});
    }
  } else {
    const Fates fates = fatesOf(position, EM_ResourceType::Equip);
    pools().m_EquipPool->f_SortList();
    for (const auto& equip : pools().m_EquipPool->f_GetAllKnown()) {
      if (equip->m_EquipDT()->iSite == part && !team.f_GetTeamPoolDTForEquip(equip->iId()))
        offers.push_back({equip, {}, countFor(fates, equip->m_iTempleteId())});
    }
  }
  std::ranges::stable_partition(offers, [](const GearOffer& offer) { return offer.fates > 0; });
  return offers;
}
