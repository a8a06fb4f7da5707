// Raising equipment.
#include "equipment/equip_pool_dt.h"
#include "net/messages/goods.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/base/tables_in_use.h"

namespace server {

namespace {

int32_t strengthen(Player& player, ReadBuf& request) {
  const TablesInUse ours(gameData());
  auto piece = player.find<SC_EquipInfo>(request.f_ReadLong());
  const int16_t level = request.f_ReadShort();
  if (!piece) return eOR_EquipError;
  EquipPoolDT before;
  before.f_UpdateInfo(*piece);
  // Levels to gain: from 10 to a wanted 15 it is 5, and the price is asked for those 5 together.
  const int levels = level - before.m_lvIntensify;
  const int cost = before.f_GetEquipIntenCon(levels);
  // A price of zero or less means there is nothing to buy. The cap is twice the player's level, so
  // level 20 allows 40.
  if (cost <= 0 || level > player.level() * 2) return eOR_LevelLimit;
  const AwardList costs{{EM_ResourceType::Money, eUserAttr_Money, cost}};
  if (const int32_t code = takeCosts(player, costs); code != OR_Succeed) return code;
  piece->lvIntensify = level;
  // Stored only once the money is taken, so a refusal leaves the piece as it was.
  player.put(*piece);
  player.push(SC_EquipIntensify{piece->id, static_cast<uint8_t>(levels)});
  return OR_Succeed;
}

}  // namespace

void addEquipment(Realm& realm) {
  realm.on(SocketCommand::CS_EquipIntensifyOneKey, strengthen);
}

}  // namespace server
