/*
 * Fills a server's player with what somebody would own at a given level. For each of the six
 * places that the level has opened, a hero is picked from a table, dressed with pieces and
 * treasures, and entered in the formation. The list of places is put after the heroes, and the
 * studies of that level come last.
 */
#include "support/daily_player.h"

#include "net/messages/goods.h"
#include "playerdata/privileges.h"
#include "server/people/outfit.h"

namespace {

using enum EM_NeedLevel;

// Better heroes are found on the way: these from such a level on. The places further
// behind have theirs a little later.
struct Tier {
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
// The lowest level that a place is asked for is -9, as level 1 at place 5 gives 1 - 2 * 5. So each
// place has a hero from the start.
const Tiers kHeroes[kPlaces] = {{{0, 1000}},
                                {{-9, 1110}, {8, 1109}, {22, 1103}, {70, 1101}},
                                {{-9, 1210}, {8, 1207}, {22, 1203}, {70, 1201}},
                                {{-9, 1309}, {12, 1308}, {22, 1307}, {70, 1304}},
                                {{-9, 1410}, {12, 1403}, {22, 1417}, {70, 1402}},
                                {{-9, 1111}, {-9, 1416}, {22, 1404}, {70, 1204}}};

int best(const Tiers& tiers, int level) {
  int id = 0;
  // The rows rise by level, so the last that fits is the best one.
  for (const Tier& tier : tiers)
    if (tier.level <= level) id = tier.id;
  return id;
}

// Things have the same numbers each time, and so take the place of earlier ones.
void addHero(server::Player& player, uint8_t place, int16_t level) {
  // Each place lags two levels behind the one before: the hero of level 22 comes to place 2 at
  // level 26.
  const auto card = static_cast<int16_t>(best(kHeroes[place], level - 2 * place));
  server::Outfit outfit = server::ordinaryOutfit(card, level, place);
  SC_FormationInfo entry{.eFormationPos = place, .cardId = place + 1};
  outfit.card.id = entry.cardId;
  outfit.card.evolveId = card * 100 + outfit.evolved;
  player.put(outfit.card);
  for (int part = 0; part < 6; ++part) {
    // Place 2, part 3 is 123. With parts below 10, no two places share a number.
    const int64_t id = 100 + place * 10 + part;
    const bool isPiece = part < 4;
    // Parts 0 to 3 are the pieces, numbered on from firstPiece; 4 and 5 are the two treasures. A
    // kind of 0 leaves the part empty.
    const int kind = isPiece ? outfit.firstPiece : outfit.treasures.at(part - 4);
    if (kind == 0) continue;
    outfit.piece.id = outfit.treasure.id = entry.equipId.at(part) = id;
    outfit.piece.tempId = kind + part;
    outfit.treasure.tempId = kind;
    if (isPiece)
      player.put(outfit.piece);
    else
      player.put(outfit.treasure);
  }
  player.put(entry);
}

}  // namespace

void test::playUpTo(server::Player& player, int16_t level) {
  // An 8 stays wherever the place is not open yet.
  SC_ClothArrayInfo places{{8, 8, 8, 8, 8, 8}};
  for (uint8_t place = 0; place < kPlaces; ++place) {
    if (level < f_GetSysOpenLevel(kOpen[place])) continue;
    addHero(player, place, level);
    places.eClothArrayTeamPoolID.at(place) = place;
  }
  player.put(places);
  server::giveStudies(player, level);
}
