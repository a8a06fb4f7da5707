#include "support/daily_player.h"

#include "net/messages/goods.h"
#include "playerdata/privileges.h"

namespace {

using enum EM_NeedLevel;

// Better heroes and things are found on the way: these from such a level on. The places further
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
const Tiers kHeroes[kPlaces] = {{{0, 1000}},
                                {{-9, 1110}, {12, 1109}, {36, 1103}, {70, 1101}},
                                {{-9, 1210}, {12, 1207}, {36, 1203}, {70, 1201}},
                                {{-9, 1309}, {12, 1308}, {36, 1307}, {70, 1304}},
                                {{-9, 1410}, {12, 1403}, {36, 1417}, {70, 1402}},
                                {{-9, 1111}, {12, 1416}, {36, 1404}, {70, 1204}}};
const Tiers kSuits = {{4, 3000}, {13, 3004}, {26, 3012}, {48, 3016}, {74, 3032}};
const Tiers kTreasures = {{14, 5004}, {32, 5008}, {58, 5012}, {80, 5016}};

int best(const Tiers& tiers, int level) {
  int id = 0;
  for (const Tier& tier : tiers)
    if (tier.level <= level) id = tier.id;
  return id;
}

void addHero(server::Player& player, uint8_t place, int level) {
  const int late = level - 2 * place;
  const int card = best(kHeroes[place], late), steps = level / 15;
  const auto lv = static_cast<int16_t>(place == 0 ? level : std::max(level - 2, 1));
  player.put(SC_CardInit{.id = place + 1,
                         .tempId = static_cast<int16_t>(card),
                         .lv = lv,
                         .evolveId = steps > 0 ? card * 100 + steps : 0});
  SC_FormationInfo entry{.eFormationPos = place, .cardId = place + 1};
  const int suit = best(kSuits, late), treasure = best(kTreasures, late);
  for (int part = 0; part < 6; ++part) {
    const int64_t id = 100 + place * 10 + part;
    const bool isPiece = part < 4;
    if ((isPiece ? suit : treasure) == 0) continue;
    if (isPiece)
      player.put(SC_EquipInfo{.id = id, .tempId = suit + part, .lvIntensify = lv});
    else
      player.put(SC_TreasureInfo{.id = id,
                                 .tempId = treasure + part - 4,
                                 .Num = 1,
                                 .lvIntensify = static_cast<int16_t>(lv / 3)});
    entry.equipId.at(part) = id;
  }
  player.put(entry);
}

}  // namespace

void test::playUpTo(server::Player& player, int level) {
  SC_ClothArrayInfo places{{8, 8, 8, 8, 8, 8}};
  for (uint8_t place = 0; place < kPlaces; ++place) {
    if (level < f_GetSysOpenLevel(kOpen[place])) continue;
    addHero(player, place, level);
    places.eClothArrayTeamPoolID.at(place) = place;
  }
  player.put(places);
}
