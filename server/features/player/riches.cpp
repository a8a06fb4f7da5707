// What new players have on a server that starts them far up: enough to try every feature at once.
#include "equipment/equip_pool_dt.h"
#include "net/messages/goods.h"
#include "server/gear_costs.h"
#include "server/people/outfit.h"
#include "server/realm.h"

namespace server {

namespace {

using enum EM_ResourceType;

constexpr int kPlenty = 1'000'000;

// Kinds whose ids follow each other.
struct Kinds {
  EM_ResourceType type;
  int first, last;
  int count;  // of each
};

constexpr Kinds kBags[] = {
    {Good, 100, 111, 999},  // pills, stones and other materials
    {Good, 116, 116, 999},  // hero experience
    {Good, 127, 132, 999},  // more of it, and tokens of training and tactics
    {Good, 200, 203, 99},   // energy, vigour, crusade tokens, shop refreshes
    {Good, 206, 207, 99},   // recruiting
    {Good, 301, 304, 2},    // gift boxes
    {Good, 311, 314, 5},    // boxes with heroes
    {Good, 321, 324, 5},    // with equipment
    {Good, 331, 332, 5},    // with treasures
    {Good, 361, 365, 99},   // red packets
    {Card, 1100, 1104, 1},  // heroes who wait for their turn
    {Card, 1200, 1204, 2},  // and more of those who fight, for their breakthroughs
    {Card, 1300, 1307, 1},  //
    {Card, 1409, 1411, 1},  //
    {CardFragment, 1100, 1104, 60},
    {CardFragment, 1300, 1311, 30},
    {Equip, 3000, 3015, 1},
    {EquipFragment, 4000, 4015, 30},
    {Treasure, 5000, 5003, 20},  // food for other treasures
    {Treasure, 5004, 5011, 1},
    {TreasureFragment, 6081, 6084, 2},
    {TreasureFragment, 6091, 6093, 2},  // one is still missing
    {AwakenEquip, 2101, 2104, 99},
    {AwakenEquip, 2201, 2204, 50},
    {AwakenEquip, 2301, 2304, 10},
    {Fashion, 1050, 1053, 1},
};

// The line-up, by its places.
struct RichHero {
  int16_t card;  // 0 = the leader, who is there already
  int firstPiece;
  std::array<int, 2> treasures;
};

constexpr RichHero kLineUp[] = {
    {0, 3032, {5016, 5017}},    {1200, 3036, {5012, 5013}}, {1201, 3016, {5014, 5015}},
    {1202, 3020, {5008, 5009}}, {1203, 3024, {5010, 5011}}, {1204, 3028, {5004, 5005}},
};

Outfit raised(const RichHero& fighter) {
  constexpr int16_t kLevel = 80, kGearLevel = 60, kRefined = 5;
  return {.card = {.tempId = fighter.card,
                   .lv = kLevel,
                   .lvAwaken = 10,
                   .flagAwaken = 1000,
                   .uSkyDestinyLv = 2,
                   .lvArtifact = 10},
          .evolved = 8,
          .firstPiece = fighter.firstPiece,
          .piece = {.stars = 2, .lvIntensify = kGearLevel, .lvRefine = kRefined},
          .treasures = fighter.treasures,
          .treasure = {.Num = 1, .lvIntensify = kGearLevel, .lvRefine = kRefined}};
}

// Whoever gives his gear up gets back what it would have cost.
void noteCosts(Player& player) {
  for (const SC_EquipInfo& piece : player.all<SC_EquipInfo>()) {
    EquipPoolDT unraised;
    unraised.m_iTempleteId(piece.tempId);
    unraised.m_lvIntensify = 1;
    player.state<GearCosts>().spent[piece.id].totalMoney =
        unraised.f_GetEquipIntenCon(piece.lvIntensify - 1);
  }
}

void makeRich(Player& player) {
  if (!player.realm.isRich) return;
  for (int money = eUserAttr_Sycee; money <= eUserAttr_CrossServerScore; ++money)
    player.attribute(static_cast<EM_UserAttr>(money), kPlenty);
  // These have limits, and pills should still be of use.
  player.attribute(eUserAttr_Energy, 400);
  player.attribute(eUserAttr_Vigor, 150);
  player.attribute(eUserAttr_CrusadeToken, 20);
  for (const Kinds& bag : kBags) {
    for (int kind = bag.first; kind <= bag.last; ++kind) player.give(bag.type, kind, bag.count);
  }

  SC_ClothArrayInfo places;
  for (uint8_t position = 0; const RichHero& fighter : kLineUp) {
    place(player, position, raised(fighter));
    places.eClothArrayTeamPoolID.at(position) = position;
    ++position;
  }
  player.put(places);
  noteCosts(player);
}

}  // namespace

void addRiches(Realm& realm) {
  realm.onNewPlayer(makeRich);
}

}  // namespace server
