/*
 * Adds what worn equipment and treasures give to a hero's places. Each piece is added by itself
 * first, from its intensify and refine levels and, for equipment, its stars; then come the gains
 * that need several pieces, from suits and masters. A master goes by the lowest level among the
 * pieces, which then selects his table row. Everything is summed into the property that the caller
 * hands in, so a second call would add it all again.
 */
#include "playerdata/properties/gear_property.h"

#include <cmath>
#include <map>
#include <ranges>

#include "equipment/equip_pool_dt.h"
#include "equipment/treasure_pool_dt.h"
#include "playerdata/properties/property_gain.h"
#include "tables/equipment/equip_up_star.h"
#include "tables/equipment/master.h"
#include "tables/equipment/set_equip.h"

namespace {

constexpr int kEquipPlaces = 4, kTreasurePlaces = 2;

void addStars(RoleProperty& property, const EquipPoolDT& equip) {
  for (int star = 1; star <= equip.m_sstars; ++star) {
    if (const EquipUpStarDT* row = equip.f_GetStar(star))
      addGains(property, {{row->iProId, row->iAddPro + row->iAddNum}});
  }
  const EquipUpStarDT* next = equip.f_GetStar(equip.m_sstars + 1);
  // Without experience towards a next star there is no share to add, and a row that asks for less
  // than 1 would spoil the division.
  if (equip.m_sexpStars < 1 || !next || next->iUpExp < 1) return;
  const float share = static_cast<float>(equip.m_sexpStars) / static_cast<float>(next->iUpExp);
  // With 50 of 200 experience and iAddPro 30 the share is 7.5, rounded to 8. iAddNum counts only
  // once the star is complete.
  const float gained = std::nearbyint(static_cast<float>(next->iAddPro) * share);
  addGains(property, {{next->iProId, static_cast<int>(gained)}});
}

void addMaster(RoleProperty& property, EM_Master master, std::optional<int> level) {
  const MasterDT* row = level ? RolePropertyTools::GetMasterDT(master, *level) : nullptr;
  if (!row) return;
  // The second place takes its value from iPro, the one field without a number.
  addGains(property, {{row->iProID1, row->iPro1},
                      {row->iProId2, row->iPro},
                      {row->iProId3, row->iPro3},
                      {row->iProId4, row->iPro4},
                      {row->iProId5, row->iPro5}});
}

// Of the piece that is furthest behind; none while a place is empty.
template <class Piece>
std::optional<int> lowest(std::span<const std::shared_ptr<Piece>> pieces, int places,
                          int Piece::* level) {
  auto worn = pieces | std::views::filter([](const auto& piece) { return piece != nullptr; });
  // Counts the pieces, so an empty or short list ends here too; min needs at least one element.
  if (std::ranges::distance(worn) < places) return {};
  return std::ranges::min(
      worn | std::views::transform([level](const auto& piece) { return (*piece).*level; }));
}

// The steps add up: four pieces get the gains of two and of three as well.
void addSuit(RoleProperty& property, const SetEquipDT& suit, int pieces) {
  if (pieces >= 2) addGains(property, {{suit.iTwoEquipProId, suit.iTwoPro}});
  if (pieces >= 3) addGains(property, {{suit.iThreeEquipProId, suit.iThreePro}});
  if (pieces >= 4) {
    addGains(property,
             {{suit.iFourEquipProId1, suit.iFourPro1}, {suit.iFourEquipProId2, suit.iFourPro2}});
  }
}

}  // namespace

void addEquips(RoleProperty& property, EquipRefs equips) {
  // Keyed by the address of the suit's row: pieces count together when the table gives them the
  // same row.
  std::map<const SetEquipDT*, int> suits;
  for (const auto& equip : equips) {
    if (!equip) continue;
    RolePropertyTools::f_DispEquip(property, *equip);
    if (const SetEquipDT* suit = tables().m_SetEquipSC.M_SetEquipSC(equip->m_iTempleteId()))
      ++suits[suit];
  }
  for (const auto& [suit, pieces] : suits) addSuit(property, *suit, pieces);
  for (const EM_Master master : {EM_Master::EquipIntensify, EM_Master::EquipRefine})
    addMaster(property, master, f_GetLevelForMaster(master, equips, {}));
}

void addTreasures(RoleProperty& property, TreasureRefs treasures) {
  for (const auto& treasure : treasures) {
    if (treasure) RolePropertyTools::f_DispTreasure(property, *treasure);
  }
  for (const EM_Master master : {EM_Master::TreasureIntensify, EM_Master::TreasureRefine})
    addMaster(property, master, f_GetLevelForMaster(master, {}, treasures));
}

// Levels 10, 12, 9 and 15 give 9. Only the list of the master's own kind is read, so callers leave
// the other empty.
std::optional<int> f_GetLevelForMaster(EM_Master master, EquipRefs equips, TreasureRefs treasures) {
  switch (master) {
    case EM_Master::EquipIntensify:
      return lowest(equips, kEquipPlaces, &EquipPoolDT::m_lvIntensify);
    case EM_Master::EquipRefine:
      return lowest(equips, kEquipPlaces, &EquipPoolDT::m_lvRefine);
    case EM_Master::TreasureIntensify:
      return lowest(treasures, kTreasurePlaces, &TreasurePoolDT::m_lvIntensify);
    case EM_Master::TreasureRefine:
      return lowest(treasures, kTreasurePlaces, &TreasurePoolDT::m_lvRefine);
  }
  return {};
}

void RolePropertyTools::f_DispEquip(RoleProperty& property, const EquipPoolDT& equip) {
  if (!equip.isKnown()) return;
  const EquipDT& row = *equip.m_EquipDT();
  // Intensifying counts from level 1, refining from 0: start 100, step 12 and level 5 give 148,
  // while refine level 3 gives three times iRefinPro1.
  addGains(property, {{row.iIntenProId,
                       CalculatePropertyStartLv1(row.iStartPro, row.iAddPro, equip.m_lvIntensify)},
                      {row.iRefinProId1, row.iRefinPro1 * equip.m_lvRefine},
                      {row.iRefinProId2, row.iRefinPro2 * equip.m_lvRefine}});
  addStars(property, equip);
}

void RolePropertyTools::f_DispTreasure(RoleProperty& property, const TreasurePoolDT& treasure) {
  const TreasureDT& row = *treasure.m_TreasureDT();
  const int level = treasure.m_lvIntensify;
  addGains(property,
           {{row.iIntenProId1, CalculatePropertyStartLv1(row.iStartPro1, row.iAddPro1, level)},
            {row.iIntenProId2, CalculatePropertyStartLv1(row.iStartPro2, row.iAddPro2, level)},
            {row.iRefinProId1, row.iRefinPro1 * treasure.m_lvRefine},
            {row.iRefinProId2, row.iRefinPro2 * treasure.m_lvRefine}});
}

// Takes the last row that fits, not the highest, so a master's rows have to stand in rising order
// of level. With rows for 10, 20 and 30, level 25 gets the row for 20 and level 5 gets null.
const MasterDT* RolePropertyTools::GetMasterDT(EM_Master master, int level) {
  const MasterDT* reached = nullptr;
  for (const MasterDT* row : tables().m_MasterSC.f_GetAll()) {
    if (row->isOf(master) && row->iLv <= level) reached = row;
  }
  return reached;
}
