// Heroes with all that they wear, put into a line-up at once.
#pragma once

#include "net/messages/goods.h"
#include "server/player.h"

struct CardDT;

namespace server {

//   place(player, 1, {.card = {.tempId = 1201, .lv = 80}, .evolved = 8,
//                     .firstPiece = 3016, .piece = {.lvIntensify = 60}});
struct Outfit {
  SC_CardInit card{};                  // without a kind it is the hero who stands there already
  int evolved = 1;                     // step of his breakthroughs
  int firstPiece = 0;                  // the four pieces of a suit follow each other; 0 = none
  SC_EquipInfo piece{};                // how far each of them is raised
  std::array<int, 2> treasures{0, 0};  // 0 = none
  SC_TreasureInfo treasure{};          // how far each of them is raised
};

void place(Player& player, uint8_t position, const Outfit& outfit);

// What somebody who plays every day and never pays has made of a hero by this level.
Outfit ordinaryOutfit(int16_t card, int16_t level, uint8_t position);
// The leader has a card for each quality, the man and the woman in turn. Null when there is none.
const CardDT* leaderCard(int sex, int quality);
// The battle formation and the tactics that he has studied by then.
void giveStudies(Player& player, int16_t level);

}  // namespace server
