/*
 * Works out from a level what a player has, and writes it into him. ordinaryOutfit computes an
 * Outfit from card, level and position alone, without touching a player; place turns an Outfit
 * into a card, equipment and a line-up entry that holds their ids. leaderCard and giveStudies
 * stand beside that path: one looks up a card in the game's tables, the other puts the records of
 * what is studied.
 */
#include "server/people/outfit.h"

#include "server/game_data.h"
#include "tables/cards/card.h"

namespace server {

namespace {

constexpr int kPieces = 4;
constexpr int kFirstOrangeTreasure = 5012;  // those below cannot be refined

// What players of this level wear. The suits of one kind follow each other.
struct Wardrobe {
  int16_t fromLevel;
  int firstPiece, suits;
  std::array<int, 2> treasures;
};
constexpr Wardrobe kWardrobes[] = {
    {62, 3032, 2, {5016, 5017}}, {40, 3016, 4, {5012, 5013}}, {32, 3008, 2, {5008, 5009}},
    {16, 3004, 1, {5008, 5009}}, {12, 3004, 1, {5004, 5005}}, {0, 3000, 1, {0, 0}},
};
// From when on there is enough for the heroes of all positions.
constexpr int16_t kDressed[] = {4, 9, 16, 20, 22, 25};

// Gives the player one of this kind, raised like the example.
template <class Piece>
int64_t give(Player& player, int kind, Piece example) {
  example.id = player.newId();
  example.tempId = static_cast<decltype(example.tempId)>(kind);
  player.put(example);
  return example.id;
}

}  // namespace

void place(Player& player, uint8_t position, const Outfit& outfit) {
  SC_FormationInfo entry{.eFormationPos = position};
  SC_CardInit card = outfit.card;
  if (card.tempId == 0) {
    // The hero who stands here keeps his card id, and slots that are not filled below keep what
    // they hold. An empty position raises std::bad_optional_access.
    entry = player.find<SC_FormationInfo>(position).value();
    card.tempId = player.find<SC_CardInit>(entry.cardId).value().tempId;
  } else {
    entry.cardId = player.newId();
  }
  card.id = entry.cardId;
  // Card 1201 at step 8 becomes 120108.
  card.evolveId = card.tempId * 100 + outfit.evolved;
  player.put(card);

  std::size_t part = 0;
  for (; outfit.firstPiece != 0 && part < kPieces; ++part)
    entry.equipId.at(part) = give(player, outfit.firstPiece + static_cast<int>(part), outfit.piece);
  // Treasures go into slots 4 and 5 even when there is no suit.
  part = kPieces;
  for (const int kind : outfit.treasures) {
    if (kind != 0) entry.equipId.at(part) = give(player, kind, outfit.treasure);
    ++part;
  }
  player.put(entry);
}

Outfit ordinaryOutfit(int16_t card, int16_t level, uint8_t position) {
  constexpr int kMostBreakthroughs = 11, kMostDestiny = 12;
  const auto since = [level](int from) { return std::max(level - from, 0); };
  const int late = since(2 * position);  // those further behind get things later
  // The wardrobes are sorted from the highest level down, so the first match is the best one. The
  // last begins at 0 and since() is never negative, so one is found.
  const Wardrobe& wardrobe =
      *std::ranges::find_if(kWardrobes, [=](const Wardrobe& one) { return late >= one.fromLevel; });
  const bool canRefineTreasures = wardrobe.treasures[0] >= kFirstOrangeTreasure;
  // At level 50 and position 5, late is 40, which selects the suits from 3016 on; 5 % 4 takes the
  // second of the four, 3020.
  const int suit = wardrobe.firstPiece + position % wardrobe.suits * kPieces;
  const auto number = [](int value) { return static_cast<int16_t>(value); };
  return {.card = {.tempId = card,
                   .lv = level,
                   .lvAwaken = number(since(30) * 2 / 3),
                   .uSkyDestinyLv = number(std::min(since(14) / 4, kMostDestiny))},
          .evolved = std::min((level + 6) / 9, kMostBreakthroughs),
          .firstPiece = level >= kDressed[position] ? suit : 0,
          .piece = {.lvIntensify = number(2 * level), .lvRefine = number(since(8) / 2)},
          .treasures = wardrobe.treasures,
          .treasure = {.Num = 1,
                       .lvIntensify = number(1 + since(10) * 4 / 5),
                       .lvRefine = number(canRefineTreasures ? level / 12 : 0)}};
}

const CardDT* leaderCard(int sex, int quality) {
  const auto& cards = gameData().m_CardSC.f_GetAll();
  const auto leader = std::ranges::find_if(cards, [=](const CardDT* card) {
    return card->iCardType == CardDT::kLeader && card->iImportant == quality &&
           card->iId % 2 == sex;
  });
  return leader == cards.end() ? nullptr : *leader;
}

void giveStudies(Player& player, int16_t level) {
  constexpr int kFormationFrom = 5, kLastStar = 189, kTacticsFrom = 29;
  // Level 50 gives 2500 / 29 = 86 stars; the limit is reached at level 75.
  const int stars = level < kFormationFrom ? 0 : std::min(level * level / 29, kLastStar);
  player.put(SC_BattleForm{stars});
  // Level 35 gives 6 * 2 / 3 = 4, so the first four places get the tactics 1 to 4.
  TacticalInfo tactics{.maxFormatId = std::max(level - kTacticsFrom, 0) * 2 / 3};
  for (std::size_t place = 0; place < tactics.formatInfo.size(); ++place)
    if (std::cmp_less(place, tactics.maxFormatId))
      tactics.formatInfo.at(place) = static_cast<uint8_t>(place + 1);
  player.put(tactics);
}

}  // namespace server
