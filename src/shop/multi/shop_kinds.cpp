#include "shop/multi/shop_kinds.h"

#include "challenges/tower/running_man_shop_pool.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/battle_feat_shop.h"
#include "ui/open_systems.h"

namespace {

constexpr int kRedEquipElite = 110, kRedBattleToken = 111;  // goods that are spent like money

ResourceCommonDT thing(int type, int id, int num) {
  return {static_cast<EM_ResourceType>(type), id, num};
}

// The tables of these shops name goods and prices alike.
template <class Row>
ShopMutiGoods goodsOf(const Row& row) {
  ShopMutiGoods goods{
      .iId = row.iId,
      .thing = thing(row.iSailResTypeID, row.iSailResID, row.iSailResCount),
      .prices = {thing(row.iTokenResTableID1, row.iTokenResID1, row.iTokenResCount1)}};
  if (row.iTokenResCount2 > 0)
    goods.prices.push_back(thing(row.iTokenResTableID2, row.iTokenResID2, row.iTokenResCount2));
  return goods;
}

int level() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level);
}

// Also those for VIPs lie in its table, and belong to a shop of their own.
std::vector<ShopMutiGoods> towerGoods(int tab) {
  std::vector<ShopMutiGoods> all;
  for (const RunningManShopPool::Ref& sold : pools().m_RunningManShopPool->f_GetAll()) {
    const RunningManShopDT& row = *sold->m_Template;
    const bool isForVips = row.iOpenType == static_cast<int>(UITool::EM_OpenType::VipExp);
    if (isForVips || row.iStoreTabNo != tab || row.iStoreOpenLevel > level()) continue;
    ShopMutiGoods& goods = all.emplace_back(goodsOf(row));
    goods.discount = row.iDiscount;
    goods.bought = sold->m_iBuyTimes;
    goods.limit = row.iCanBuyTimes;
    goods.refresh = static_cast<EM_ShopRefresh>(row.iRefreshType);
    goods.openType = row.iOpenType;
    goods.openValue = row.iOpenValue;
  }
  return all;
}

std::vector<ShopMutiGoods> battleFeatGoods(int /*tab*/) {
  std::vector<ShopMutiGoods> all;
  for (const BattleFeatShopDT* row : tables().m_BattleFeatShopSC.f_GetAll())
    if (row->iOpenValue <= level()) all.push_back(goodsOf(*row));
  return all;
}

const std::vector<ShopMutiKind> kKinds = {
    {.type = EM_ShopMutiType::RunningMan,
     .title = "神装商店",
     .hint = 391,
     .money = {eUserAttr_Sycee, eUserAttr_Money, kRedEquipElite, eUserAttr_Prestige},
     .tabs = {{"BtnShop", 1}, {"BtnPurpleEquip", 2}, {"BtnRedEquip", 3}, {"BtnAward", 4}},
     .goods = towerGoods,
     .buy =
         [](int id, int count, SocketCallbackDT callbacks) {
           pools().m_RunningManShopPool->f_Buy(id, count, std::move(callbacks));
         },
     .load =
         [](SocketCallbackDT callbacks) {
           pools().m_RunningManShopPool->f_GetNewShop(std::move(callbacks));
         }},
    {.type = EM_ShopMutiType::BattleFeatShop,
     .title = "战功商店",
     .hint = 392,
     .money = {eUserAttr_Sycee, eUserAttr_Money, kRedBattleToken, eUserAttr_BattleFeat},
     .tabs = {{"BtnShop", 1}},
     .goods = battleFeatGoods,
     .buy =
         [](int id, int count, SocketCallbackDT callbacks) {
           GameSocket::GetInstance().f_Ask(SocketCommand::CS_BattleFeatBuy, std::move(callbacks),
                                           id, count);
         },
     .sellsMany = true},
};

}  // namespace

const ShopMutiKind* f_GetShopKind(int type) {
  const auto kind =
      std::ranges::find(kKinds, static_cast<EM_ShopMutiType>(type), &ShopMutiKind::type);
  return kind == kKinds.end() ? nullptr : &*kind;
}
