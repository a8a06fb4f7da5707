// The training ground, and the tactics that heroes fight by.
#include "dungeon/training/tarining_and_tactical_pool.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/dungeon/tactical.h"
#include "tables/game/game_param.h"

namespace server {

namespace {

using enum EM_ResourceType;
using Pool = TariningAndTacticalPool;  // the player's client and the server go by the same numbers

constexpr int kAward = 1361;  // what a training brings, in the award table

struct Training {
  int32_t day = 0;  // whose trainings are counted
  TariningInfo ground;
  FIELDS(day, ground)
};

TariningInfo& groundOf(Player& player) {
  Training& training = player.state<Training>();
  if (isNewDay(training.day, player)) training.ground.TariningTime = 0;
  return training.ground;
}

int priceOf(int which) {
  return gameData().m_GameParamSC.f_GetSC(which)->iParam1;
}

// --- The training ground ---

int32_t tellGround(Player& player, ReadBuf& /*request*/) {
  player.push(groundOf(player));
  return OR_Succeed;
}

using Slots = std::vector<TariningInfoItem*>;

// Those on which somebody can train, or those where an award waits.
Slots slotsOf(Player& player, bool areFree) {
  Slots slots;
  for (TariningInfoItem& slot : groundOf(player).m_TariningInfo)
    if ((slot.awardId == 0) == areFree) slots.push_back(&slot);
  return slots;
}

// The one that a request names, or none when it is not one of these.
Slots slotOf(Player& player, ReadBuf& request, bool isFree) {
  const std::size_t index = request.f_ReadByte();
  auto& all = groundOf(player).m_TariningInfo;
  if (index >= all.size() || (all[index].awardId == 0) != isFree) return {};
  return {&all[index]};
}

void train(Player& player, TariningInfoItem& slot) {
  const AwardNode award = drawAward(player, kAward).at(0);
  slot = {player.realm.clock.seconds(), static_cast<uint8_t>(award.type), award.id, award.num};
  note(player, Deed::Training);
}

// The first ones of a day are free, then tokens are taken.
bool takesNoMoney(Player& player) {
  return groundOf(player).TariningTime < Pool::kFreeTrainings ||
         player.take(Good, Pool::TariningGoodsId, 1);
}

// On as many as the player can pay for; refused when there is none. Money is spent only by who has
// nothing else to train with, so that nobody pays unasked.
int32_t trainOn(Player& player, const Slots& slots) {
  const AwardList price{{Money, eUserAttr_Money, priceOf(Pool::kMoneyPrice)}};
  int32_t refusal = eOR_ParamErr;
  auto slot = slots.begin();
  const auto trainOnNext = [&] {
    ++groundOf(player).TariningTime;
    train(player, **slot++);
  };
  while (slot != slots.end() && takesNoMoney(player)) trainOnNext();
  if (slot == slots.begin())
    while (slot != slots.end() && (refusal = takeCosts(player, price)) == OR_Succeed) trainOnNext();
  if (slot == slots.begin()) return refusal;
  player.push(groundOf(player));
  return OR_Succeed;
}

int32_t trainForSycee(Player& player, ReadBuf& request) {
  const Slots slots = slotsOf(player, true);
  if (slots.empty()) return eOR_ParamErr;
  const AwardList price{{Money, eUserAttr_Sycee, priceOf(Pool::kSyceePrice)}};
  if (const int32_t refusal = takeCosts(player, price)) return refusal;
  for (TariningInfoItem* slot : slots) train(player, *slot);
  note(player, Deed::TrainingForSycee);
  return tellGround(player, request);
}

int32_t collect(Player& player, const Slots& slots) {
  if (slots.empty()) return eOR_ParamErr;
  for (TariningInfoItem* slot : slots) {
    const TariningInfoItem award = std::exchange(*slot, {});
    player.give(static_cast<EM_ResourceType>(award.awardType), award.awardId, award.Num);
  }
  player.push(groundOf(player));
  return OR_Succeed;
}

// --- Tactics ---

TacticalInfo tacticsOf(const Player& player) {
  return player.find<TacticalInfo>().value_or(TacticalInfo{});
}

int32_t tellTactics(Player& player, ReadBuf& /*request*/) {
  player.put(tacticsOf(player));
  return OR_Succeed;
}

int32_t study(Player& player, ReadBuf& /*request*/) {
  TacticalInfo tactics = tacticsOf(player);
  const TacticalDT* next = gameData().m_TacticalSC.f_GetSC(++tactics.maxFormatId);
  if (!next) return eOR_ParamErr;
  if (const int32_t refusal =
          takeCosts(player, {{Good, Pool::TacticalGoodsId, next->iNeedConsume}}))
    return refusal;
  player.put(tactics);
  return OR_Succeed;
}

// Each tactic serves one hero, and has to be known.
int32_t use(Player& player, ReadBuf& request) {
  TacticalInfo tactics = tacticsOf(player);
  for (uint8_t& place : tactics.formatInfo) place = request.f_ReadByte();
  const int known = std::min<int>(tactics.maxFormatId, Pool::kTactics);
  for (const uint8_t tactic : tactics.formatInfo)
    if (tactic != 0 && (tactic > known || std::ranges::count(tactics.formatInfo, tactic) > 1))
      return eOR_ParamErr;
  player.put(tactics);
  return OR_Succeed;
}

}  // namespace

void addTraining(Realm& realm) {
  realm.on(SocketCommand::CS_TacticalTransInfo, tellGround);
  realm.on(SocketCommand::CS_TacticalTrans, [](Player& player, ReadBuf& request) {
    return trainOn(player, slotOf(player, request, true));
  });
  realm.on(SocketCommand::CS_TacticalTransOnekey, [](Player& player, ReadBuf& /*request*/) {
    return trainOn(player, slotsOf(player, true));
  });
  realm.on(SocketCommand::CS_TacticalTransSycee, trainForSycee);
  realm.on(SocketCommand::CS_TacticalPickup, [](Player& player, ReadBuf& request) {
    return collect(player, slotOf(player, request, false));
  });
  realm.on(SocketCommand::CS_TacticalPickupOneKey, [](Player& player, ReadBuf& /*request*/) {
    return collect(player, slotsOf(player, false));
  });
  realm.on(SocketCommand::CS_TacticalFormat, tellTactics);
  realm.on(SocketCommand::CS_TacticalStudy, study);
  realm.on(SocketCommand::CS_TacticalUse, use);
}

}  // namespace server
