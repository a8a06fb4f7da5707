// Using and selling goods, and making things of their fragments.
#include "net/messages/goods.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "tables/cards/card_fragment.h"
#include "tables/equipment/awaken_equip.h"
#include "tables/equipment/equip_fragments.h"
#include "tables/game/base_goods.h"
#include "tables/game/game_param_const.h"

namespace server {

namespace {

// Answers requests to use, sell and compose what a player owns. A stack is named by its own id,
// and its tempId leads to the table row that says what it does. In useGoods that row either raises
// an attribute by way of kRefills or draws awards. The two handlers for fragments only look up
// their row and leave the count and its limits to compose.
constexpr int kUse = 4;  // source of the awards

// Pills raise something of which nobody can have more than so much. All other goods are awards.
struct Refill {
  // Compared with iEffect of the goods' row; the row's iEffectData then says how much one pill
  // gives.
  int effect;
  EM_UserAttr attribute;
  // A pill that would go beyond this is refused as a whole, not cut down to what still fits.
  int most;
};
// The largest int stands for no limit of its own; it only keeps the sum within what an attribute
// can hold.
constexpr Refill kRefills[] = {
    {1, eUserAttr_Energy, GameParamConst::EnergyMax},
    {2, eUserAttr_Vigor, GameParamConst::VigorMax},
    {3, eUserAttr_CrusadeToken, std::numeric_limits<int>::max()},
};

int32_t refill(Player& player, const Refill& refill, int64_t by) {
  const int has = player.attribute(refill.attribute);
  // As by has 64 bits, the sum cannot overflow before it is compared. With a limit of 500, someone
  // who has 480 can get 20 but not 30.
  if (has + by > refill.most) return eOR_ResLimit;
  player.attribute(refill.attribute, has + static_cast<int32_t>(by));
  return OR_Succeed;
}

int32_t useGoods(Player& player, ReadBuf& request) {
  const auto stack = player.find<SC_ItemInit>(request.f_ReadLong());
  // The count and the choice follow the stack's id in the request, so they are read in this order,
  // before anything is refused.
  const int count = request.f_ReadInt();
  const int choice = request.f_ReadInt();
  const BaseGoodsDT* row = stack ? gameData().m_BaseGoodsSC.f_GetSC(stack->tempId) : nullptr;
  // The order matters: take has an effect, so it comes last and runs only for a known row and a
  // count of at least 1.
  if (!row || count < 1 || !player.take(EM_ResourceType::Good, stack->tempId, count))
    return eOR_ParamErr;
  const auto* pill = std::ranges::find(kRefills, row->iEffect, &Refill::effect);
  if (pill != std::end(kRefills)) return refill(player, *pill, int64_t{count} * row->iEffectData);
  std::vector<AwardNode> awards;
  // Each one is drawn for itself, so five boxes can give five different results. The choice is the
  // same for all of them, and the awards are given together at the end.
  for (int i = 0; i < count; ++i)
    for (const AwardNode& award : drawAward(player, row->iEffectData, choice))
      awards.push_back(award);
  if (!awards.empty()) giveAwards(player, awards, kUse);
  return OR_Succeed;
}

int32_t sellGoods(Player& player, ReadBuf& request) {
  const auto stack = player.find<SC_ItemInit>(request.f_ReadLong());
  const int count = request.f_ReadInt();
  if (!stack || !player.take(EM_ResourceType::Good, stack->tempId, count)) return eOR_ParamErr;
  return OR_Succeed;
}

int32_t sellAwakenItems(Player& player, ReadBuf& request) {
  const auto stack = player.find<SC_AwakenEquipInfo>(request.f_ReadLong());
  const int count = request.f_ReadInt();
  const AwakenEquipDT* row = stack ? gameData().m_AwakenEquipSC.f_GetSC(stack->tempId) : nullptr;
  // A count of 0 or less must not reach take, nor the product below.
  if (!row || count < 1 || !player.take(EM_ResourceType::AwakenEquip, row->iId, count))
    return eOR_AwakenEquipError;
  // With an iResolveCount of 10, three items bring 30.
  player.give(EM_ResourceType::Money, eUserAttr_GodSoul, row->iResolveCount * count);
  return OR_Succeed;
}

// So many things of a kind, each of so many fragments.
int32_t compose(Player& player, ReadBuf& request, const ResourceCommonDT& fragments,
                const ResourceCommonDT& thing) {
  // It also keeps the product of fragments small: at 30 for one thing, the most that can be asked
  // for is 29,970.
  constexpr int kMostAtOnce = 999;
  // The callers have read the id of the row already, and the count comes next in the request.
  const int count = request.f_ReadInt();
  // A row whose product has the id 0 makes nothing.
  if (thing.mResourceId == 0 || count < 1 || count > kMostAtOnce) return eOR_ParamErr;
  player.give(thing.mResourceType, thing.mResourceId, count);
  return takeCosts(
      player, {{fragments.mResourceType, fragments.mResourceId, fragments.mResourceNum * count}});
}

int32_t composeCards(Player& player, ReadBuf& request) {
  const CardFragmentDT* row = gameData().m_CardFragmentSC.f_GetSC(request.f_ReadInt());
  if (!row) return eOR_ParamErr;
  // The row's id is also the id of the fragment, and iNeedNum is what a single card needs.
  return compose(player, request, {EM_ResourceType::CardFragment, row->iId, row->iNeedNum},
                 {EM_ResourceType::Card, row->iNewCardId, 1});
}

int32_t composeEquips(Player& player, ReadBuf& request) {
  const EquipFragmentsDT* row = gameData().m_EquipFragmentsSC.f_GetSC(request.f_ReadInt());
  if (!row) return eOR_ParamErr;
  return compose(player, request, {EM_ResourceType::EquipFragment, row->iId, row->iBondNum},
                 {EM_ResourceType::Equip, row->iDstEquipId, 1});
}

}  // namespace

void addGoods(Realm& realm) {
  realm.on(SocketCommand::CS_UseItem, useGoods);
  realm.on(SocketCommand::CS_SellItem, sellGoods);
  realm.on(SocketCommand::CS_AwakenEquipSell, sellAwakenItems);
  realm.on(SocketCommand::CS_CardSynthesis, composeCards);
  realm.on(SocketCommand::CS_EquipSynthesis, composeEquips);
}

}  // namespace server
