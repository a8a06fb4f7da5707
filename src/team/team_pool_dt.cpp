/*
 * Tells which of the four pieces of a suit are worn, starting from any piece of it.
 */
#include "team/team_pool_dt.h"

#include "tables/equipment/set_equip.h"

SetEquipPoolDT TeamPoolDT::f_GetSetEquip(const EquipPoolDT& piece) const {
  const SetEquipDT* suit = tables().m_SetEquipSC.M_SetEquipSC(piece.m_iTempleteId());
  if (!suit) return {};
  // Compares kinds, not ids, so any copy of a piece counts; an empty place does not.
  const auto wears = [this](EM_EquipPart part, int templateId) {
    const auto& worn = f_GetEquipPoolDT(part);
    return worn && worn->m_iTempleteId() == templateId;
  };
  return {suit,
          {wears(eEquipPart_Weapon, suit->iEquipId1), wears(eEquipPart_Armour, suit->iEquipId2),
           wears(eEquipPart_Helmet, suit->iEquipId3), wears(eEquipPart_Belt, suit->iEquipId4)}};
}
