// What players are told of each other's line-ups.
#include "net/messages/goods.h"
#include "server/people/looks.h"
#include "server/realm.h"

namespace server {

namespace {

constexpr std::size_t kHeroes = 6;

OtherCardInfo heroOf(const Player& player, const SC_FormationInfo& entry) {
  // An id that finds nothing gives a default record, so an empty place is told with default values
  // instead of failing.
  const auto card = player.find<SC_CardInit>(entry.cardId).value_or(SC_CardInit{});
  OtherCardInfo hero{
      .tempId = card.tempId, .lv = card.lv, .evolveId = card.evolveId, .lvAwaken = card.lvAwaken};
  // One pointer runs through both loops: the treasure ids follow directly after the equipment ids,
  // so the order of the loops matters.
  const int64_t* id = entry.equipId.data();
  for (OtherEquipInfo& place : hero.otherEquipInfo) {
    const auto piece = player.find<SC_EquipInfo>(*id++).value_or(SC_EquipInfo{});
    place = {piece.tempId, piece.stars, piece.lvIntensify, piece.lvRefine};
  }
  for (OtherTreasureInfo& place : hero.otherTreasureInfo) {
    const auto treasure = player.find<SC_TreasureInfo>(*id++).value_or(SC_TreasureInfo{});
    place = {treasure.tempId, treasure.lvIntensify, treasure.lvRefine};
  }
  return hero;
}

int32_t tellLineUp(Player& player, ReadBuf& request) {
  const Player* other = player.realm.find(request.f_ReadLong());
  if (!other || !other->hasRole()) return eOR_UserNotFound;
  std::vector<OtherCardInfo> heroes;
  for (const SC_FormationInfo& entry : other->all<SC_FormationInfo>()) {
    // This also bounds the resize below.
    if (entry.eFormationPos >= kHeroes) continue;
    // The index is the position, so gaps stay as blank entries: with heroes at 0 and 3 only, the
    // list has four entries, of which 1 and 2 are blank.
    heroes.resize(std::max<std::size_t>(heroes.size(), entry.eFormationPos + 1));
    heroes[entry.eFormationPos] = heroOf(*other, entry);
  }
  // The dress is that of the visited player, not of the one who asks.
  player.push(heroes, {.values = {0, 0, dressOf(*other)}});
  return OR_Succeed;
}

}  // namespace

void addVisits(Realm& realm) {
  realm.on(SocketCommand::CS_QueryOtherFormation, tellLineUp);
}

}  // namespace server
