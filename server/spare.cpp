/*
 * Finds what can be spent: a card or treasure that was never improved, and whose id stands neither
 * among the reinforcements nor in a place of the formation.
 */
#include "server/spare.h"

#include "cards/card_pool_dt.h"

namespace server {

bool isInUse(const Player& player, int64_t id) {
  const auto holds = [id](const auto& ids) { return std::ranges::find(ids, id) != ids.end(); };
  return holds(player.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{}).cardId) ||
         std::ranges::any_of(player.all<SC_FormationInfo>(), [&](const SC_FormationInfo& place) {
           return place.cardId == id || holds(place.equipId);
         });
}

bool isSpare(const Player& player, const SC_CardInit& card) {
  CardPoolDT copy;
  copy.f_UpdateInfo(card);
  return copy.isUntouched() && !isInUse(player, card.id);
}

bool isSpare(const Player& player, const SC_TreasureInfo& treasure) {
  // Level 0 counts as new like level 1, but a single point of experience does not.
  const bool isNew =
      treasure.lvIntensify <= 1 && treasure.expIntensify == 0 && treasure.lvRefine == 0;
  return isNew && !isInUse(player, treasure.id);
}

}  // namespace server
