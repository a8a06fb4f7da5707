/*
 * Equips a player as far as a given level allows. For each place that is open, playUpTo has
 * addHero choose a hero, dress him by ordinaryOutfit and store card, pieces and formation entry;
 * the order of places and the studies follow. Ids that are already there are used again, so a
 * later call with a higher level replaces things instead of adding to them.
 */
#include "server/people/daily_player.h"

#include "net/messages/goods.h"
#include "playerdata/privileges.h"
#include "server/people/outfit.h"

namespace server {

namespace {

using enum EM_NeedLevel;

// Better heroes are found on the way: these from such a level on. The places further behind have
// theirs a little later, and the leader stays who he is.
struct Tier {
  // The lowest is -9 because level 1 at place 5 is looked up as 1 - 2 * 5.
  int level;
  int id;
};
using Tiers = std::vector<Tier>;
constexpr int kPlaces = 6;
constexpr EM_NeedLevel kOpen[kPlaces] = {{},
                                         OpenTwoCardLevel,
                                         OpenThereCardLevel,
                                         OpenFourCardLevel,
                                         OpenFiveCardLevel,
                                         OpenSixCardLevel};
const Tiers kHeroes[kPlaces] = {{},
                                {{-9, 1109}, {12, 1103}, {56, 1101}},
                                {{-9, 1207}, {12, 1203}, {56, 1201}},
                                {{-9, 1308}, {12, 1307}, {56, 1304}},
                                {{-9, 1403}, {12, 1417}, {56, 1402}},
                                {{-9, 1416}, {12, 1404}, {56, 1204}}};

// The last tier that fits wins, so tiers have to stand in rising order of level.
int best(const Tiers& tiers, int level) {
  int id = 0;
  for (const Tier& tier : tiers)
    if (tier.level <= level) id = tier.id;
  return id;
}

// What he has there gives way, and the new one has its number.
template <class Piece>
void wear(Player& player, int64_t& id, int kind, Piece piece) {
  // The id is set to 0 as the piece goes, so the formation entry does not name a piece that is
  // gone.
  if (kind == 0 && id != 0) player.remove<Piece>(std::exchange(id, 0));
  if (kind == 0) return;
  if (id == 0) id = player.newId();
  piece.id = id;
  piece.tempId = kind;
  player.put(piece);
}

void addHero(Player& player, uint8_t place, int16_t level) {
  SC_FormationInfo entry =
      player.find<SC_FormationInfo>(place).value_or(SC_FormationInfo{.eFormationPos = place});
  if (entry.cardId == 0) entry.cardId = player.newId();
  // At level 58, place 2 looks up 54 and still gets 1203; 1201 comes at level 60. The leader's
  // card has to exist already, since its tempId is read here.
  const auto card = static_cast<int16_t>(place == 0 ? player.find<SC_CardInit>(entry.cardId)->tempId
                                                    : best(kHeroes[place], level - 2 * place));
  Outfit outfit = ordinaryOutfit(card, level, place);
  outfit.card.id = entry.cardId;
  outfit.card.evolveId = card * 100 + outfit.evolved;
  player.put(outfit.card);
  for (int part = 0; part < 4; ++part)
    wear(player, entry.equipId.at(part), outfit.firstPiece == 0 ? 0 : outfit.firstPiece + part,
         outfit.piece);
  // Treasures take the last two of the six slots, behind the four pieces of equipment.
  for (int part = 0; part < 2; ++part)
    wear(player, entry.equipId.at(4 + part), outfit.treasures.at(part), outfit.treasure);
  // Comes last, since wear has changed the ids in it.
  player.put(entry);
}

}  // namespace

void playUpTo(Player& player, int16_t level) {
  SC_ClothArrayInfo places{{8, 8, 8, 8, 8, 8}};
  for (uint8_t place = 0; place < kPlaces; ++place) {
    if (level < f_GetSysOpenLevel(kOpen[place])) continue;
    addHero(player, place, level);
    places.eClothArrayTeamPoolID.at(place) = place;
  }
  player.put(places);
  giveStudies(player, level);
}

}  // namespace server
