// What VIP levels and recharges bring beside ingots: packs to buy, a gift a day, and awards for all
// that was ever paid.
#include "net/messages/activity.h"
#include "net/messages/shop.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/shop/first_recharge.h"
#include "tables/shop/shop_gift.h"
#include "tables/shop/vip_gift.h"

namespace server {

namespace {

// --- Packs, one for each level ---

struct GiftPacks {
  std::map<int32_t, int32_t> bought;  // by rows of their table
  FIELDS(bought)
};

int32_t tellPacks(Player& player, ReadBuf& /*request*/) {
  constexpr int kDigits = 16;  // the first one stands for the first pack
  const auto& packs = gameData().m_ShopGiftSC.f_GetAll();
  SC_ShopGiftInfo info;
  // Each round shifts the number by one digit and appends a count, in the order of the table. With
  // two packs, the first bought once and the second not at all, a 1 is followed by fifteen zeros.
  // Missing packs add zeros too, so the first digit keeps its meaning. A count has one digit, so
  // iTimes has to stay below 10.
  for (std::size_t i = 0; i < kDigits; ++i)
    info.buyMask = info.buyMask * 10 +
                   (i < packs.size() ? player.state<GiftPacks>().bought[packs[i]->iId] : 0);
  player.push(info);
  return OR_Succeed;
}

int32_t sellPack(Player& player, ReadBuf& request) {
  const ShopGiftDT* pack = gameData().m_ShopGiftSC.f_GetSC(request.f_ReadInt());
  if (!pack) return eOR_ParamErr;
  if (player.vipLevel() < pack->iVipLimit) return eOR_VipLimit;
  // A pack not bought before gets an entry of 0 here, and the reference lets the count be raised
  // after payment.
  int32_t& bought = player.state<GiftPacks>().bought[pack->iId];
  if (bought >= pack->iTimes) return eOR_TimesLimit;
  const AwardList price{{EM_ResourceType::Money, eUserAttr_Sycee, pack->iNewNum}};
  if (const int32_t refusal = takeCosts(player, price)) return refusal;
  player.give(static_cast<EM_ResourceType>(pack->iType), pack->iTempId, pack->iNum);
  // Counted only after takeCosts has agreed, so a refusal does not use up one of the iTimes
  // purchases.
  ++bought;
  // tellPacks does not read the request, so it can be handed on although its content is used up.
  return tellPacks(player, request);
}

// --- The gift of the day ---

struct VipGift {
  // Reached through today, so a new day starts with false.
  bool isTaken = false;
  FIELDS(isTaken)
};

int32_t tellGift(Player& player, ReadBuf& /*request*/) {
  player.push(SC_VipGiftInfo{today<VipGift>(player).isTaken ? 1 : 0});
  return OR_Succeed;
}

int32_t giveGift(Player& player, ReadBuf& request) {
  const int level = request.f_ReadByte();
  const VipGiftDT* gift = gameData().m_VipGiftSC.f_GetSC(level);
  if (!gift) return eOR_ParamErr;
  // The level must be the player's own. A higher level does not open the gifts of the lower ones.
  if (level != player.vipLevel()) return eOR_VipLimit;
  // Tests and marks in one step. It stands after the other checks, so a request for a wrong level
  // does not cost the player the gift of the day.
  if (std::exchange(today<VipGift>(player).isTaken, true)) return eOR_TimesLimit;
  giveAwards(player, readAwards(gift->szAward));
  return tellGift(player, request);
}

// --- For all that was ever paid ---

struct RechargeAwards {
  // The ids of awards already given. They are kept in the player's lasting state, not by day, so
  // each award is given once.
  std::vector<uint8_t> taken;
  FIELDS(taken)
};

int32_t tellAwards(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_FirstRechargeInfo> all;
  for (const uint8_t id : player.state<RechargeAwards>().taken) all.push_back({id});
  player.push(all);
  return OR_Succeed;
}

int32_t giveAward(Player& player, ReadBuf& request) {
  const FirstRechargeDT* award = gameData().m_FirstRechargeSC.f_GetSC(request.f_ReadInt());
  // The condition is compared with the sum of all payments in yuan, so several small recharges
  // reach it as well as one large one.
  if (!award || yuanPaid(player) < award->iCondition) return eOR_ParamErr;
  std::vector<uint8_t>& taken = player.state<RechargeAwards>().taken;
  // The id is narrowed before it is compared, so that it matches what is stored. Ids in the table
  // have to fit into a byte: 256 would count as 0.
  const auto id = static_cast<uint8_t>(award->iId);
  if (std::ranges::count(taken, id) > 0) return eOR_TimesLimit;
  taken.push_back(id);
  giveAwards(player, readAwards(award->szAward));
  return tellAwards(player, request);
}

}  // namespace

void addVip(Realm& realm) {
  realm.on(SocketCommand::CS_ShopGiftInfo, tellPacks);
  realm.on(SocketCommand::CS_ShopGiftBuy, sellPack);
  realm.on(SocketCommand::CS_VipGiftInfo, tellGift);
  realm.on(SocketCommand::CS_VipGift, giveGift);
  realm.on(SocketCommand::CS_FirstRechargeInfo, tellAwards);
  realm.on(SocketCommand::CS_FirstRecharge, giveAward);
}

}  // namespace server
