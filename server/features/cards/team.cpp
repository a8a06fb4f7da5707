// The line-up: who fights on which place, what they wear, and how far their destiny is.
#include <set>

#include "net/messages/goods.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/people/outfit.h"
#include "server/realm.h"
#include "tables/battle/battle_formations.h"
#include "tables/cards/card.h"
#include "team/team_red_points.h"

namespace server {

namespace {

constexpr uint8_t kLeaderPlace = 0, kLastPlace = 5;
// Outside the places 0 to 5, so it cannot be mistaken for one of them.
constexpr uint8_t kNobody = 8;

// The leader alone, whose card is the one of the role.
void startWithLeader(Player& player) {
  // The main card must be set before this runs, since the tempId of the first hero is read from
  // it.
  const SC_CardInit leader{.id = player.newId(),
                           .tempId = static_cast<int16_t>(player.attribute(eUserAttr_MainCard)),
                           .lv = 1};
  player.put(leader);
  player.put(SC_FormationInfo{.eFormationPos = kLeaderPlace, .cardId = leader.id});
  player.put(SC_ClothArrayInfo{{kLeaderPlace, kNobody, kNobody, kNobody, kNobody, kNobody}});
}

// Whether a hero of this kind fights or reinforces, beside the one who is replaced. The leader
// always fights.
bool isTaken(const Player& player, int16_t kind, int64_t replaced) {
  // Kinds are compared, not ids, so two cards of the same hero cannot serve together. An id
  // without a card, such as that of an empty place, matches nothing.
  const auto isSuch = [&](int64_t id) {
    const auto card = player.find<SC_CardInit>(id);
    return id != replaced && card && card->tempId == kind;
  };
  const auto reinforcements = player.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{});
  return std::ranges::any_of(reinforcements.cardId, isSuch) ||
         std::ranges::any_of(player.all<SC_FormationInfo>(),
                             [&](const SC_FormationInfo& entry) { return isSuch(entry.cardId); });
}

int32_t changeCard(Player& player, ReadBuf& request) {
  const uint8_t place = request.f_ReadByte();
  const auto hero = player.find<SC_CardInit>(request.f_ReadLong());
  if (place == kLeaderPlace || place > kLastPlace) return eOR_ParamErr;
  if (player.level() < f_GetTeamPosOpenLevel(static_cast<EM_FormationPos>(place)))
    return eOR_LevelLimit;
  // A place that was never filled gets its entry here, once the level allows it.
  SC_FormationInfo entry = player.find<SC_FormationInfo>(place).value_or(SC_FormationInfo{place});
  // The hero who stands there now is left out of the search. If place 2 holds a hero of kind 11,
  // another card of kind 11 may replace him there, but may not go to place 3.
  if (!hero || isTaken(player, hero->tempId, entry.cardId)) return eOR_CardError;
  // Only the hero changes. The gear belongs to the entry of the place, so his successor wears it.
  entry.cardId = hero->id;
  player.put(entry);
  return OR_Succeed;
}

// A piece of equipment or a treasure, as the part says; 0 takes it off.
int32_t changeGear(Player& player, ReadBuf& request) {
  auto entry = player.find<SC_FormationInfo>(request.f_ReadByte());
  const int64_t piece = request.f_ReadLong();
  const std::size_t part = request.f_ReadByte();
  // Parts count from 1, so part 1 is equipId[0]. Without an entry for the place there is nothing
  // to put gear on, and the request is refused.
  if (!entry || part < 1 || part > entry->equipId.size()) return eOR_ParamErr;
  // The part decides what kind of piece is looked up, not the command, which is why both commands
  // can share this handler.
  const bool isEquip = part < eEquipPare_MagicLeft;
  if (piece != 0 && isEquip && !player.find<SC_EquipInfo>(piece)) return eOR_EquipError;
  if (piece != 0 && !isEquip && !player.find<SC_TreasureInfo>(piece)) return eOR_TreasureError;
  entry->equipId[part - 1] = piece;
  player.put(*entry);
  return OR_Succeed;
}

// 0 leaves the place to nobody.
int32_t reinforce(Player& player, ReadBuf& request) {
  SC_ReinforceInfo reinforcements = player.find<SC_ReinforceInfo>().value_or(SC_ReinforceInfo{});
  const std::size_t place = request.f_ReadByte();
  if (place >= reinforcements.cardId.size()) return eOR_ParamErr;
  const int64_t id = request.f_ReadLong();
  const auto hero = player.find<SC_CardInit>(id);
  const int opensAt = f_GetReinforcePosOpenLevel(static_cast<EM_ReinforcePos>(place));
  // The level matters only for putting somebody in; emptying a place is allowed at any level.
  if (id != 0 && player.level() < opensAt) return eOR_LevelLimit;
  // This refers into a local copy, so a refusal below leaves the stored record as it was. The old
  // id must still be here when isTaken is asked, as it is the one being replaced.
  int64_t& reinforcement = reinforcements.cardId[place];
  if (id != 0 && (!hero || isTaken(player, hero->tempId, reinforcement))) return eOR_CardError;
  reinforcement = id;
  player.put(reinforcements);
  return OR_Succeed;
}

int32_t tellDestiny(Player& player, ReadBuf& /*request*/) {
  player.put(player.find<SC_BattleForm>().value_or(SC_BattleForm{}));
  return OR_Succeed;
}

void raiseLeader(Player& player, int quality) {
  constexpr int kStepsOfACard = 100;  // ids of breakthroughs
  const int kind = player.attribute(eUserAttr_MainCard);
  // The remainder of the present card's id by 2 selects which leader's card is looked up for the
  // new quality. Without such a card nothing changes.
  const CardDT* next = leaderCard(kind % 2, quality);
  if (!next) return;
  // Neither lookup is checked: startWithLeader fills the leader's place, and changeCard refuses to
  // touch it.
  auto leader =
      player.find<SC_CardInit>(player.find<SC_FormationInfo>(kLeaderPlace)->cardId).value();
  leader.tempId = static_cast<int16_t>(next->iId);
  // The breakthrough moves along with the card and keeps its step. From card 1 to card 3 an
  // evolveId of 102 grows by 2 * 100 to 302; 0, for none, stays 0.
  if (leader.evolveId != 0) leader.evolveId += (next->iId - kind) * kStepsOfACard;
  player.attribute(eUserAttr_MainCard, next->iId);
  player.put(leader);
}

int32_t lightDestiny(Player& player, ReadBuf& /*request*/) {
  const SC_BattleForm next{player.find<SC_BattleForm>().value_or(SC_BattleForm{}).id + 1};
  // There is no row after the last step, so the request then ends before anything is taken.
  const BattleFormationsDT* row = gameData().m_BattleFormationsSC.f_GetSC(next.id);
  if (!row || !player.take(EM_ResourceType::Good, row->iActivePorpID, row->iActivePorpCount))
    return eOR_ParamErr;
  if (row->iPropID != 0) player.give(EM_ResourceType::Good, row->iPropID, row->iPropCount);
  if (row->iRoleQuality != 0) raiseLeader(player, row->iRoleQuality);
  giveAwards(player, drawAward(player, row->iDropID));
  // Stored last; the next request goes on from here, so after step 4 it asks for row 5.
  player.put(next);
  return OR_Succeed;
}

// Nobody stands in two places.
int32_t arrange(Player& player, ReadBuf& request) {
  const auto places = request.f_ReadObj<SC_ClothArrayInfo>();
  if (!places) return eOR_ParamErr;
  std::set<uint8_t> standing;
  // kNobody is tested first because it may repeat, and would otherwise fail as greater than the
  // last place. With 0, 1, 8, 8, 8, 1 the second 1 is not inserted, and the whole arrangement is
  // refused.
  for (const uint8_t hero : places->eClothArrayTeamPoolID)
    if (hero != kNobody && (hero > kLastPlace || !standing.insert(hero).second))
      return eOR_ParamErr;
  player.put(*places);
  return OR_Succeed;
}

}  // namespace

void addTeam(Realm& realm) {
  realm.onNewPlayer(startWithLeader);
  realm.on(SocketCommand::CS_FormationChangeCard, changeCard);
  realm.on(SocketCommand::CS_FormationChangeEquip, changeGear);
  realm.on(SocketCommand::CS_FormationChangeTreasure, changeGear);
  realm.on(SocketCommand::CS_ReinforceFight, reinforce);
  realm.on(SocketCommand::CS_FightPos, arrange);
  realm.on(SocketCommand::CS_QueryBattleFormation, tellDestiny);
  realm.on(SocketCommand::CS_BattleFormation, lightDestiny);
}

}  // namespace server
