// A place of the line-up: who stands there, and what he wears.
#pragma once

#include "cards/card_pool_dt.h"
#include "equipment/equip_pool_dt.h"
#include "equipment/treasure_pool_dt.h"
#include "team/team_places.h"

struct SetEquipDT;

// How much of a suit a hero wears.
struct SetEquipPoolDT {
  const SetEquipDT* m_SetEquipDT = nullptr;  // null when the piece belongs to none
  std::array<bool, 4> m_aSetIsOk{};          // its weapon, armour, helmet and belt
};

struct TeamPoolDT : BasePoolDT<int64_t> {
  EM_FormationPos m_eFormationPos() const { return static_cast<EM_FormationPos>(iId()); }

  // Ids as the server gives them, 0 = nobody, or nothing.
  int64_t m_iCardId = 0;
  std::array<int64_t, 6> m_aEqupId{};  // by EM_EquipPart, from the weapon on

  // The same as the player owns it; null where there is none.
  std::shared_ptr<CardPoolDT> m_CardPoolDT;
  std::array<std::shared_ptr<EquipPoolDT>, 4> m_aEquipPoolDT;
  std::array<std::shared_ptr<TreasurePoolDT>, 2> m_aTreamPoolDT;
  const auto& f_GetEquipPoolDT(EM_EquipPart part) const {
    return m_aEquipPoolDT.at(part - eEquipPart_Weapon);
  }
  const auto& f_GetTreasurePoolDT(EM_EquipPart part) const {
    return m_aTreamPoolDT.at(part - eEquipPare_MagicLeft);
  }

  // What he wears of the suit to which this piece belongs.
  SetEquipPoolDT f_GetSetEquip(const EquipPoolDT& piece) const;
};
