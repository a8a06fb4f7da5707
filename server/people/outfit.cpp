#include "server/people/outfit.h"

namespace server {

namespace {

constexpr int kPieces = 4;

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
    entry = player.find<SC_FormationInfo>(position).value();
    card.tempId = player.find<SC_CardInit>(entry.cardId).value().tempId;
  } else {
    entry.cardId = player.newId();
  }
  card.id = entry.cardId;
  card.evolveId = card.tempId * 100 + outfit.evolved;
  player.put(card);

  std::size_t part = 0;
  for (; outfit.firstPiece != 0 && part < kPieces; ++part)
    entry.equipId.at(part) = give(player, outfit.firstPiece + static_cast<int>(part), outfit.piece);
  part = kPieces;
  for (const int kind : outfit.treasures) {
    if (kind != 0) entry.equipId.at(part) = give(player, kind, outfit.treasure);
    ++part;
  }
  player.put(entry);
}

}  // namespace server
