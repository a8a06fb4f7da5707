// Giving up heroes and gear, or making them new again, for what they have cost.
#include "equipment/recycle/recycling.h"

#include "cards/card_pool_dt.h"
#include "equipment/equip_pool_dt.h"
#include "equipment/recycle/returns.h"
#include "equipment/treasure_pool_dt.h"
#include "server/awards.h"
#include "server/gear_costs.h"
#include "server/realm.h"
#include "server/spare.h"

namespace server {

namespace {

using enum EM_ResourceType;

// What was counted for a thing; from now on nothing is.
template <class Cost>
Cost takeCount(std::map<int64_t, Cost>& counts, int64_t id) {
  // Extracting takes the entry out of the map, so a second call for the same id yields Cost{},
  // which is 0 for the stones of a hero. An id without an entry gives the same.
  const auto counted = counts.extract(id);
  return counted ? counted.mapped() : Cost{};
}

// The functions of Returns take pool records, not the messages kept for a player, so a fresh
// record is filled from the message first.
template <class Record>
Record recordOf(const auto& message) {
  Record record;
  record.f_UpdateInfo(message);
  return record;
}

// --- What a thing brings, and as what it starts anew ---

AwardList returnsOf(Player& player, const SC_CardInit& card, bool isRebirth) {
  // Asking uses up the count, here as for equipment below, so this is to be called once for a
  // thing, when it is given up or made new.
  const int stones = takeCount(player.state<SkyStones>().spent, card.id);
  const auto hero = recordOf<CardPoolDT>(card);
  return isRebirth ? Returns::CardRebirth(hero, stones) : Returns::CardRecycle(hero, stones);
}
AwardList returnsOf(Player& player, const SC_EquipInfo& piece, bool isRebirth) {
  const SC_EquipCostHistory spent = takeCount(player.state<GearCosts>().spent, piece.id);
  const auto equip = recordOf<EquipPoolDT>(piece);
  return isRebirth ? Returns::EquipRebirth(equip, spent) : Returns::EquipRecyle(equip, spent);
}
// Nothing is counted for treasures, and recycle() refuses their type, so this one is reached
// through makeNew.
AwardList returnsOf(Player& /*player*/, const SC_TreasureInfo& treasure, bool /*isRebirth*/) {
  return Returns::TreasureRebirth(recordOf<TreasurePoolDT>(treasure));
}

// The player's level is that of his leader.
SC_CardInit newOne(const SC_CardInit& card) {
  // A leader of level 40 keeps the 40 and his experience; another hero of level 40 starts at level
  // 1 with none. Fields not named below fall back to their defaults.
  const bool isLeader = recordOf<CardPoolDT>(card).isLeader();
  return {.id = card.id,
          .tempId = card.tempId,
          .lv = isLeader ? card.lv : int16_t{1},
          .uExp = isLeader ? card.uExp : 0};
}
SC_EquipInfo newOne(const SC_EquipInfo& piece) {
  return {.id = piece.id, .tempId = piece.tempId, .lvIntensify = 1};
}
SC_TreasureInfo newOne(const SC_TreasureInfo& treasure) {
  return {.id = treasure.id, .tempId = treasure.tempId, .Num = treasure.Num, .lvIntensify = 1};
}

// Sycee among the returns is also added up in Refunds: entries of 100 and 50 raise it by 150.
void giveBack(Player& player, const AwardList& returns) {
  for (const ResourceCommonDT& back : returns)
    if (back.isSame(Money, eUserAttr_Sycee)) player.state<Refunds>().sycee += back.mResourceNum;
  giveAwards(player, returns);
}

// --- Requests ---

template <class Message>
int32_t giveUp(Player& player, const Recycled& things, int32_t notThere) {
  AwardList returns;
  for (const int64_t id : things.ids) {
    // Zeros are passed over. A list that is empty or holds nothing else leaves the returns empty,
    // and is answered with notThere.
    if (id == 0) continue;
    const auto thing = player.find<Message>(id);
    if (!thing || isInUse(player, id)) return notThere;
    addAwards(returns, returnsOf(player, *thing, false));
    // Removed within the loop, so an id named twice is not found again and cannot bring its
    // returns twice.
    player.remove<Message>(id);
  }
  giveBack(player, returns);
  return returns.empty() ? notThere : OR_Succeed;
}

int32_t recycle(Player& player, ReadBuf& request) {
  const auto type = static_cast<EM_ResourceType>(request.f_ReadByte());
  const Recycled things = request.f_ReadObj<Recycled>().value_or(Recycled{});
  if (type == Card) return giveUp<SC_CardInit>(player, things, eOR_CardError);
  return type == Equip ? giveUp<SC_EquipInfo>(player, things, eOR_EquipError) : eOR_ParamErr;
}

// Only the leader is made new where he stands; and nobody pays for what brings nothing.
template <class Message>
int32_t makeNew(Player& player, int64_t id, int32_t notThere) {
  const auto thing = player.find<Message>(id);
  if (!thing) return notThere;
  // A hero in use passes only as the leader, told by the main card, which raiseLeader in team.cpp
  // changes together with his tempId.
  if (isInUse(player, id) && thing->tempId != player.attribute(eUserAttr_MainCard)) return notThere;
  const AwardList returns = returnsOf(player, *thing, true);
  if (returns.empty()) return notThere;
  const int32_t paid = takeCosts(player, {{Money, eUserAttr_Sycee, kRebirthSycee}});
  if (paid != OR_Succeed) return paid;
  // The new one bears the old id, so a line-up entry that names the leader by id still holds.
  player.put(newOne(*thing));
  giveBack(player, returns);
  return OR_Succeed;
}

int32_t rebirth(Player& player, ReadBuf& request) {
  const auto type = static_cast<EM_ResourceType>(request.f_ReadByte());
  const int64_t id = request.f_ReadLong();
  if (type == Card) return makeNew<SC_CardInit>(player, id, eOR_CardError);
  if (type == Equip) return makeNew<SC_EquipInfo>(player, id, eOR_EquipError);
  return type == Treasure ? makeNew<SC_TreasureInfo>(player, id, eOR_TreasureError) : eOR_ParamErr;
}

}  // namespace

void addRecycling(Realm& realm) {
  realm.on(SocketCommand::CS_Recycle, recycle);
  realm.on(SocketCommand::CS_Rebirth, rebirth);
}

}  // namespace server
