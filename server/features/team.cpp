// The line-up: who fights on which place, what they wear, and how far their destiny is.
#include "net/messages/goods.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/battle_formations.h"
#include "team/team_places.h"

namespace server {

namespace {

constexpr uint8_t kLeaderPlace = 0, kLastPlace = 5;
// Lies outside the places 0 to 5 and so can mark an empty one.
constexpr uint8_t kNobody = 8;

// The leader alone, whose card is the one of the role.
void startWithLeader(Player& player) {
  // Card and line-up entry are tied by this new id, so the card is made first.
  const SC_CardInit leader{.id = player.newId(),
                           .tempId = static_cast<int16_t>(player.attribute(eUserAttr_MainCard)),
                           .lv = 1};
  player.put(leader);
  player.put(SC_FormationInfo{.eFormationPos = kLeaderPlace, .cardId = leader.id});
  player.put(SC_ClothArrayInfo{{kLeaderPlace, kNobody, kNobody, kNobody, kNobody, kNobody}});
}

// Whether a hero of this kind fights from another place, or reinforces. The leader always fights.
bool isTaken(const Player& player, int16_t kind, uint8_t place) {
  // Line-up and reinforcements hold ids of single cards, while the rule is about kinds. Each id is
  // therefore traced to its card; one without a card never matches.
  const auto isSuch = [&](int64_t id) {
    const auto card = player.find<SC_CardInit>(id);
    return card && card->tempId == kind;
  };
  const auto reinforcements = player.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{});
  return std::ranges::any_of(reinforcements.cardId, isSuch) ||
         std::ranges::any_of(player.all<SC_FormationInfo>(), [&](const SC_FormationInfo& entry) {
           // The place to be filled is left out, so a hero can give way to another card of his own
           // kind.
           return entry.eFormationPos != place && isSuch(entry.cardId);
         });
}

int32_t changeCard(Player& player, ReadBuf& request) {
  const uint8_t place = request.f_ReadByte();
  const auto hero = player.find<SC_CardInit>(request.f_ReadLong());
  // The leader's place is fixed, so changes are allowed for places 1 to 5 only.
  if (place == kLeaderPlace || place > kLastPlace) return eOR_ParamErr;
  if (!hero || isTaken(player, hero->tempId, place)) return eOR_CardError;
  // Starts from the entry that is there and changes only the card. What was worn belongs to the
  // place and passes to the new hero.
  SC_FormationInfo entry = player.find<SC_FormationInfo>(place).value_or(SC_FormationInfo{place});
  entry.cardId = hero->id;
  player.put(entry);
  return OR_Succeed;
}

// A piece of equipment or a treasure, as the part says; 0 takes it off.
int32_t changeGear(Player& player, ReadBuf& request) {
  auto entry = player.find<SC_FormationInfo>(request.f_ReadByte());
  const int64_t piece = request.f_ReadLong();
  const std::size_t part = request.f_ReadByte();
  // Parts count from 1, hence the step down by one when the piece is stored. A place that has no
  // entry yet cannot wear anything.
  if (!entry || part < 1 || part > entry->equipId.size()) return eOR_ParamErr;
  // Parts below eEquipPare_MagicLeft hold equipment, those from it on treasures, and the piece is
  // searched among the player's own of that sort.
  const bool isEquip = part < eEquipPare_MagicLeft;
  if (piece != 0 && isEquip && !player.find<SC_EquipInfo>(piece)) return eOR_EquipError;
  if (piece != 0 && !isEquip && !player.find<SC_TreasureInfo>(piece)) return eOR_TreasureError;
  entry->equipId[part - 1] = piece;
  player.put(*entry);
  return OR_Succeed;
}

int32_t reinforce(Player& player, ReadBuf& request) {
  SC_ReinforceInfo reinforcements = player.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{});
  const std::size_t place = request.f_ReadByte();
  // Counts from 0, unlike the parts of the gear, so the size itself is already too high.
  if (place >= reinforcements.cardId.size()) return eOR_ParamErr;
  reinforcements.cardId[place] = request.f_ReadLong();
  player.put(reinforcements);
  return OR_Succeed;
}

int32_t tellDestiny(Player& player, ReadBuf& /*request*/) {
  // A player who has lit nothing yet gets the initial form, so the question has an answer for him
  // too.
  player.put(player.find<SC_BattleForm>().value_or(SC_BattleForm{}));
  return OR_Succeed;
}

int32_t lightDestiny(Player& player, ReadBuf& /*request*/) {
  // Destiny goes strictly step by step: after id 4 only row 5 can follow, and the request has no
  // say in it.
  const SC_BattleForm next{player.find<SC_BattleForm>().value_or(SC_BattleForm{}).id + 1};
  const BattleFormationsDT* row = gameData().m_BattleFormationsSC.f_GetSC(next.id);
  // Payment is the last test, so nothing is taken when there is no further row. If it fails, the
  // step is not stored.
  if (!row || !player.take(EM_ResourceType::Good, row->iActivePorpID, row->iActivePorpCount))
    return eOR_ParamErr;
  if (row->iPropID != 0) player.give(EM_ResourceType::Good, row->iPropID, row->iPropCount);
  player.put(next);
  return OR_Succeed;
}

int32_t arrange(Player& player, ReadBuf& request) {
  const auto places = request.f_ReadObj<SC_ClothArrayInfo>();
  if (!places) return eOR_ParamErr;
  player.put(*places);
  return OR_Succeed;
}

}  // namespace

void addTeam(Realm& realm) {
  realm.onNewPlayer(startWithLeader);
  realm.on(SocketCommand::CS_FormationChangeCard, changeCard);
  // Equipment and treasures share one handler, which tells them apart by the part and not by the
  // command.
  realm.on(SocketCommand::CS_FormationChangeEquip, changeGear);
  realm.on(SocketCommand::CS_FormationChangeTreasure, changeGear);
  realm.on(SocketCommand::CS_ReinforceFight, reinforce);
  realm.on(SocketCommand::CS_FightPos, arrange);
  realm.on(SocketCommand::CS_QueryBattleFormation, tellDestiny);
  realm.on(SocketCommand::CS_BattleFormation, lightDestiny);
}

}  // namespace server
