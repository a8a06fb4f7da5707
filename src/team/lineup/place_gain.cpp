/*
 * Tells the player what a change at a place has brought to the hero there. now() records his
 * attributes, master levels and fulfilled fates; f_Tell records them again after the change and
 * hands the differences from before_ to the window.
 */
#include "team/lineup/place_gain.h"

#include "cards/details/fate_pages.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "playerdata/properties/role_property_tools.h"
#include "tables/cards/card_fate_data.h"
#include "team/team_pool.h"

PlaceGain::Standing PlaceGain::now() const {
  const TeamPool& team = *pools().m_TeamPool;
  const auto card = team.f_GetFormationPosCardPoolDT(position_);
  if (!card) return {};
  Standing standing;
  standing.cardId = card->iId();
  RoleProperty property = team.f_GetCardAllProperty(*card);
  RolePropertyTools::f_UpdateAddProperty(property);
  // f_Tell reads health at index 1, so this order must stay.
  standing.attributes = {property.f_GetProperty(EM_RoleProperty::Atk), property.f_GetHp(),
                         property.f_GetProperty(EM_RoleProperty::Def),
                         property.f_GetProperty(EM_RoleProperty::MDef)};
  for (std::size_t i = 0; i < standing.masters.size(); ++i) {
    // Counts on from EquipIntensify, so the masters have to follow one another in the enum.
    const int master = static_cast<int>(EM_Master::EquipIntensify) + static_cast<int>(i);
    standing.masters[i] = team.f_GetMasterLevel(static_cast<EM_Master>(master), position_);
  }
  for (const auto& [fate, isOk] : card->m_aFateList)
    if (isOk) standing.fates.insert(fate->iId);
  return standing;
}

void PlaceGain::f_Tell() const {
  const Standing after = now();
  if (after.cardId == 0) return;
  FateTripParam trip{.m_TeamPoolDT = pools().m_TeamPool->f_GetForId(position_)};
  // For another hero differences would mean nothing, so his master levels are all sent and the
  // attributes are left out. For the same hero a master going from 2 to 3 sends 3, and one that
  // stays at 2 sends nothing.
  const bool isSame = after.cardId == before_.cardId;
  for (std::size_t i = 0; i < after.masters.size(); ++i) {
    if (!isSame || after.masters[i] > before_.masters[i]) trip.m_MasterLevel[i] = after.masters[i];
    if (isSame) trip.m_Pro[i] = ccMath::f_ToInt(after.attributes[i] - before_.attributes[i]);
  }
  if (isSame) {
    trip.m_Hp = after.attributes[1] - before_.attributes[1];
    trip.m_KnownFates = before_.fates;
  }
  ccUIManage::f_Open(trip);
}
