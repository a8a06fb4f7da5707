/*
 * Describes six shops as rows of one table, so that the same page code can run them all.
 * f_GetShopKind finds a row by its type; the row's functions then load the purchase counts, list a
 * tab's goods as ShopMutiGoods and send a purchase. Listing reads pools and tables as they stand,
 * so where a row has a load, it belongs before the goods. An id from goods means something only to
 * buy of the same row.
 */
#include "shop/multi/shop_kinds.h"

#include <functional>

#include "challenges/tower/running_man_shop_pool.h"
#include "legion/shop/legion_shop_pools.h"
#include "net/conn/ask.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "shop/multi/fixed_shop_pools.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/battle_feat_shop.h"
#include "tables/util/common_tools.h"
#include "ui/ask_in_turn.h"
#include "ui/open_systems.h"

namespace {

constexpr int kRedEquipElite = 110, kRedBattleToken = 111;  // goods that are spent like money
constexpr int kForVips = static_cast<int>(UITool::EM_OpenType::VipExp);

int level() {
  return pools().m_UserData->f_GetProperty(eUserAttr_Level);
}

ResourceCommonDT thing(int type, int id, int num) {
  // The cast does not check, so type has to be a value of EM_ResourceType.
  return {static_cast<EM_ResourceType>(type), id, num};
}

// The tables of these shops name goods and prices alike.
template <class Row>
ShopMutiGoods goodsOf(const Row& row) {
  // The limit stays 0 here, which isShopLimit takes for no limit. A caller that knows of one sets
  // it afterwards, as countedGoods does.
  ShopMutiGoods goods{
      .iId = row.iId,
      .thing = thing(row.iSailResTypeID, row.iSailResID, row.iSailResCount),
      .prices = {thing(row.iTokenResTableID1, row.iTokenResID1, row.iTokenResCount1)}};
  // A count of 0 in the table means there is no second price.
  if (row.iTokenResCount2 > 0)
    goods.prices.push_back(thing(row.iTokenResTableID2, row.iTokenResID2, row.iTokenResCount2));
  return goods;
}

// Those of a tab that the player's level has reached.
template <class Pool>
std::vector<ShopMutiGoods> countedGoods(const Pool& pool, int tab) {
  std::vector<ShopMutiGoods> all;
  for (const auto& sold : pool.f_GetAll()) {
    const auto& row = *sold->m_Template;
    // A good for level 30 is missing at 29 and listed from 30 on. Its open condition is another
    // matter: that one leaves it on the shelf, but locked.
    if (row.iStoreTabNo != tab || row.iStoreOpenLevel > level()) continue;
    // This reference is good only until the next emplace_back, which may move the elements.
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

// Two shops share the tower's table: what VIP experience unlocks is sold by the other one.
std::vector<ShopMutiGoods> towerGoods(int tab, bool isForVips) {
  std::vector<ShopMutiGoods> all = countedGoods(*pools().m_RunningManShopPool, tab);
  std::erase_if(all, [isForVips](const ShopMutiGoods& goods) {
    // Drops a good when the two answers differ. With isForVips true only goods of type kForVips
    // stay, with false only the others, so no good is in both shops.
    return (goods.openType == kForVips) != isForVips;
  });
  return all;
}

std::vector<ShopMutiGoods> battleFeatGoods(int /*tab*/) {
  std::vector<ShopMutiGoods> all;
  // iOpenValue is compared with the level here and not passed on, so the shelf gets the default
  // open condition. As no limit is set either, these goods never count as sold out.
  for (const BattleFeatShopDT* row : tables().m_BattleFeatShopSC.f_GetAll())
    if (row->iOpenValue <= level()) all.push_back(goodsOf(*row));
  return all;
}

std::vector<ShopMutiGoods> crossServerGoods(int /*tab*/) {
  std::vector<ShopMutiGoods> all;
  for (const auto& sold : pools().m_CrossServerBattleShopPool->f_GetAll()) {
    const CrossServerBattleShopDT& row = *sold->m_Template;
    if (row.iShowLv > level()) continue;
    // This table has column names of its own, so goodsOf does not fit. Its single price is a score
    // and not a resource named in the row.
    all.push_back({.iId = row.iId,
                   .thing = thing(row.iResourceType, row.iResourceId, row.iResourceNum),
                   .prices = {moneyOf(eUserAttr_CrossServerScore, row.iNeedScore)},
                   .bought = sold->m_iBuyTimes,
                   .limit = row.iBuyTimesLimit,
                   .refresh = EM_ShopRefresh::Day});
  }
  return all;
}

constexpr int kLegionSpecials = 2, kLegionAwards = 3;  // tabs

// Each can be bought once.
bool hasLegionAwards() {
  // One award with purchases left is enough: 0 of 1 counts, 1 of 1 does not.
  return std::ranges::any_of(pools().m_ShopLegionPool->f_GetAll(), [](const auto& sold) {
    return sold->m_Template->iStoreTabNo == kLegionAwards &&
           sold->m_iBuyTimes < sold->m_Template->iCanBuyTimes;
  });
}

// There are only so many of each for the whole legion. Both tables number theirs from 1, so these
// have negative numbers here.
std::vector<ShopMutiGoods> legionGoods(int tab) {
  std::vector<ShopMutiGoods> all;
  if (tab != kLegionSpecials) {
    all = countedGoods(*pools().m_ShopLegionPool, tab);
    // Awards already taken leave the tab, while sold-out goods of the other tabs stay and are
    // marked by the shelf.
    if (tab == kLegionAwards) std::erase_if(all, std::mem_fn(&ShopMutiGoods::isSoldOut));
    return all;
  }
  for (const auto& sold : pools().m_ShopTimeLimitPool->f_GetAll()) {
    const LegionShopTimeLimitDT& row = *sold->m_Template;
    // With 20 for the legion and 18 bought, 2 are left; a count beyond the 20 gives 0 and not a
    // negative number.
    const int left = std::max(row.iBuyTimesOfTroops - sold->m_abuyTimes, 0);
    // The price to pay is iBuyDiscount, and iBuyResCount is only the full price to compare it
    // with. Two limits apply: bought and limit are the player's own, while isGone tells that the
    // legion has used up its share.
    all.push_back({.iId = -row.iId,
                   .thing = thing(row.iSailResTypeID, row.iSailResID, row.iSailResCount),
                   .prices = {thing(row.iBuyResTypeID, row.iBuyResID, row.iBuyDiscount)},
                   .discount = row.iDiscountIntensity,
                   .fullPrice = row.iBuyResCount,
                   .bought = sold->m_myBuyTimes,
                   .limit = row.iCanBuyTimes,
                   .isGone = left == 0,
                   .left = formatted("[ff5e00]军团剩余{0}件", left)});
  }
  return all;
}

void loadLegionShop(SocketCallbackDT callbacks) {
  // Both pools are needed, because the tab of specials reads m_ShopTimeLimitPool and the others
  // read m_ShopLegionPool.
  f_AskInTurn(
      {[](SocketCallbackDT answer) { pools().m_ShopLegionPool->f_GetNewShop(std::move(answer)); },
       [](SocketCallbackDT answer) {
         pools().m_ShopTimeLimitPool->f_GetShopBuyTimesInfo(std::move(answer));
       }},
      std::move(callbacks));
}

void buyOfLegion(int id, int /*count*/, SocketCallbackDT callbacks) {
  // The sign tells the table: -7 from legionGoods becomes 7 for m_ShopTimeLimitPool, and a plain 7
  // goes to m_ShopLegionPool. The count is not sent, so the row leaves sellsMany unset.
  id < 0 ? pools().m_ShopTimeLimitPool->f_ShopBuy(-id, std::move(callbacks))
         : pools().m_ShopLegionPool->f_ShopRandBuy(id, std::move(callbacks));
}

// Serves both shops that towerGoods fills, as their counts lie in the same pool.
void loadTowerShop(SocketCallbackDT callbacks) {
  pools().m_RunningManShopPool->f_GetNewShop(std::move(callbacks));
}
void buyOfTower(int id, int count, SocketCallbackDT callbacks) {
  pools().m_RunningManShopPool->f_Buy(id, count, std::move(callbacks));
}

// The functions call pools() only when they run, so this table can be built at program start,
// before there is any player data. A new shop needs a type that no other row has, since the search
// stops at the first match.
const std::vector<ShopMutiKind> kKinds = {
    {.type = EM_ShopMutiType::Reputation,
     .title = "声望商店",
     .keeper = 14031,
     .hint = 388,
     .money = {eUserAttr_Sycee, eUserAttr_Money, kRedBattleToken, eUserAttr_Fame},
     .tabs = {{"BtnShop", 1}, {"BtnAward", 2}},
     .goods = [](int tab) { return countedGoods(*pools().m_shopReputationPool, tab); },
     .buy =
         [](int id, int /*count*/, SocketCallbackDT callbacks) {
           // This shop's f_Buy is for one piece, so the count is dropped.
           pools().m_shopReputationPool->f_Buy(id, std::move(callbacks));
         },
     .load =
         [](SocketCallbackDT callbacks) {
           pools().m_shopReputationPool->f_GetNewShop(std::move(callbacks));
         }},
    {.type = EM_ShopMutiType::Legion,
     .title = "军团商店",
     .keeper = 13181,
     .hint = 1552,
     .money = {eUserAttr_Sycee, eUserAttr_Money, eUserAttr_LegionContribution},
     .tabs = {{"BtnShop", 1},
              {"BtnLimit", kLegionSpecials, 389},
              {.button = "BtnAward", .number = kLegionAwards, .hasGoods = hasLegionAwards}},
     .goods = legionGoods,
     .buy = buyOfLegion,
     .load = loadLegionShop},
    {.type = EM_ShopMutiType::RunningMan,
     .title = "神装商店",
     .keeper = 12171,
     .hint = 391,
     .money = {eUserAttr_Sycee, eUserAttr_Money, kRedEquipElite, eUserAttr_Prestige},
     .tabs = {{"BtnShop", 1}, {"BtnPurpleEquip", 2}, {"BtnRedEquip", 3}, {"BtnAward", 4}},
     .goods = [](int tab) { return towerGoods(tab, false); },
     .buy = buyOfTower,
     .load = loadTowerShop},
    {.type = EM_ShopMutiType::BattleFeatShop,
     .title = "战功商店",
     .keeper = 11071,
     .hint = 392,
     .money = {eUserAttr_Sycee, eUserAttr_Money, kRedBattleToken, eUserAttr_BattleFeat},
     .tabs = {{"BtnShop", 1}},
     .goods = battleFeatGoods,
     .buy =
         [](int id, int count, SocketCallbackDT callbacks) {
           // No pool counts these purchases, which is why the request goes out from here and the
           // row has no load.
           ask(SocketCommand::CS_BattleFeatBuy, std::move(callbacks), id, count);
         },
     .sellsMany = true},
    {.type = EM_ShopMutiType::CrossServerBattle,
     .title = "跨服商店",
     .keeper = 13071,
     .hint = 393,
     .money = {eUserAttr_Sycee, eUserAttr_Money, eUserAttr_CrossServerScore},
     .tabs = {{"BtnShop", 1}},
     .goods = crossServerGoods,
     .buy =
         [](int id, int count, SocketCallbackDT callbacks) {
           pools().m_CrossServerBattleShopPool->f_Buy(id, count, std::move(callbacks));
         },
     .load =
         [](SocketCallbackDT callbacks) {
           pools().m_CrossServerBattleShopPool->f_GetNewShop(std::move(callbacks));
         }},
    {.type = EM_ShopMutiType::GMShop,
     .title = "VIP商店",
     .keeper = 14091,
     .hint = 2150,
     .money = {eUserAttr_Sycee, eUserAttr_Money},
     .tabs =
         {{"BtnGm1", 1}, {"BtnGm2", 2}, {"BtnGm3", 3}, {"BtnGm4", 4}, {"BtnGm5", 5}, {"BtnGm6", 6}},
     .goods = [](int tab) { return towerGoods(tab, true); },
     .buy = buyOfTower,
     .load = loadTowerShop},
};

}  // namespace

const ShopMutiKind* f_GetShopKind(int type) {
  // The number may be any: one that no row has finds nothing and gives null, which callers must
  // expect. Otherwise the pointer leads into kKinds, which is const and lasts as long as the
  // program, so it may be kept but not deleted.
  const auto kind =
      std::ranges::find(kKinds, static_cast<EM_ShopMutiType>(type), &ShopMutiKind::type);
  return kind == kKinds.end() ? nullptr : &*kind;
}
