#include "ui/money.h"

#include "playerdata/base_goods_pool.h"
#include "playerdata/have_num.h"
#include "playerdata/user_data_unit.h"
#include "shop/shop_resource_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/base_goods.h"
#include "tables/game/game_param_const.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

// Texts of the translation table.
constexpr int kMissing = 1921, kRecharge = 1946;

// How the player gets more of a kind of money: he may own goods that turn into it, and the item
// shop sells these, or else the money itself.
struct Supply {
  int money;
  int good;           // 0 = none
  int most, fullTip;  // nobody can have more; 0 = as much as he likes
  // Tips for who has bought as much as he can today: he needs it, he only wants it, and with a
  // higher VIP level he could buy more.
  int soldOut, noMore, nextVip;
};

using Game = GameParamConst;
constexpr int kFreshToken = 203;
constexpr Supply kSupplies[] = {
    {eUserAttr_Money, 0, 0, 0, 1961, 1962, 1960},
    {eUserAttr_Vigor, Game::VigorGoodId, Game::VigorMax, 1947, 1949, 1950, 1948},
    {eUserAttr_Energy, Game::EnergyGoodId, Game::EnergyMax, 1951, 1953, 1954, 1952},
    {eUserAttr_CrusadeToken, Game::CrusadeToken, 0, 0, 1956, 1957, 1955},
    {kFreshToken, 0, 0, 0, 1959, 1959, 1958},
};

bool has(const ResourceCommonDT& cost) {
  return f_GetResourceHaveNum(cost.mResourceType, cost.mResourceId) >= cost.mResourceNum;
}

// Whether one good more would be lost.
bool isFull(const Supply& supply) {
  const auto refill = UITool::f_GetRefill(supply.good);
  return refill && refill->pills == 0;
}

void offerPurchase(const Supply& supply, const ShopResourcePool::Ref& goods, bool isNeeded) {
  const int vip = pools().m_UserData->m_iVipLv();
  const int limit = goods->f_GetLimit(vip), next = goods->f_GetLimit(vip + 1);
  if (limit == 0 || goods->m_iBuyTimes < limit)
    UITool::f_OpenPage("BuyGoodOnekeyPage", 0, goods);
  else if (next == limit)
    UITool::Ui_Trip(isNeeded ? supply.soldOut : supply.noMore);
  else
    UITool::f_OpenPage("PayTipPage", 0,
                       CommonTools::f_GetTransLanguage(supply.nextVip, vip + 1, next));
}

void offerFromShop(const Supply& supply, const ResourceCommonDT& sold, bool isNeeded) {
  ShopResourcePool& shop = *pools().m_ShopResourcePool;
  const auto goods = shop.f_GetShopPoolDtByTypeAndId(sold.mResourceType, sold.mResourceId);
  if (!goods) return UITool::Ui_Trip(kMissing, sold.mName());
  // What has been bought today is known once the shop was asked.
  shop.f_GetNewShop(
      UITool::f_Wait([=, &supply] { offerPurchase(supply, goods, isNeeded); },
                     [](const Arg& code) { UITool::Ui_Trip(UITool::f_GetError(code.toInt())); }));
}

const Supply* supplyOf(const ResourceCommonDT& wanted) {
  const auto supply = std::ranges::find_if(kSupplies, [&](const Supply& s) {
    const ResourceCommonDT money = moneyOf(s.money, 0);
    return wanted.isSame(money.mResourceType, money.mResourceId);
  });
  return supply == std::end(kSupplies) ? nullptr : supply;
}

void offer(const ResourceCommonDT& wanted, bool isNeeded) {
  if (wanted.isSame(Money, eUserAttr_Sycee)) {
    UITool::f_OpenPage(
        "PayTipPage", 0,
        isNeeded ? CommonTools::f_GetTransLanguage(kRecharge) : "是否前往充值，获得更多元宝？");
    return;
  }
  const Supply* supply = supplyOf(wanted);
  if (!supply) return UITool::Ui_Trip(kMissing, wanted.mName());
  if (!isNeeded && isFull(*supply)) return UITool::Ui_Trip(supply->fullTip);
  if (supply->good == 0) return offerFromShop(*supply, wanted, isNeeded);
  if (has({Good, supply->good, 1}))
    UITool::f_OpenPage("UseGoodOnekeyPage", 0, supply->good);
  else
    offerFromShop(*supply, {Good, supply->good, 1}, isNeeded);
}

}  // namespace

bool UITool::f_IsEnough(const ResourceCommonDT& cost) {
  if (has(cost)) return true;
  offer(cost, true);
  return false;
}

bool UITool::f_IsEnough(const AwardList& costs) {
  return std::ranges::all_of(costs, [](const ResourceCommonDT& cost) { return f_IsEnough(cost); });
}

void UITool::f_GetMore(int money) {
  offer(moneyOf(money, 1), false);
}

std::optional<UITool::Refill> UITool::f_GetRefill(int good) {
  const auto supply = std::ranges::find(kSupplies, good, &Supply::good);
  const BaseGoodsDT* pill = tables().m_BaseGoodsSC.f_GetSC(good);
  if (supply == std::end(kSupplies) || supply->most == 0 || !pill) return std::nullopt;
  const int room = supply->most - pools().m_UserData->f_GetProperty(supply->money);
  return Refill{moneyOf(supply->money, 1).mName(),
                std::max(room, 0) / std::max<int>(pill->iEffectData, 1)};
}

bool UITool::f_CanGetMore(int money) {
  return money == eUserAttr_Sycee || supplyOf(moneyOf(money, 1));
}
