// The stores whose six goods are drawn anew: what they offer, and what a refresh costs.
#include "net/messages/shop.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/game_data.h"
#include "server/today.h"
#include "shop/random/shop_store_pool.h"

namespace server {

namespace {

constexpr std::size_t kGoods = ShopStorePoolDT::kGoods;

// One store as a player sees it. The entries of bought are indexes into goods, so the two lists
// are only meaningful together and are renewed together in draw.
struct Store {
  std::vector<int32_t> goods;   // rows of the table
  std::vector<int32_t> bought;  // places
  int32_t freeTimes = 0, lastTime = 0;
  FIELDS(goods, bought, freeTimes, lastTime)
};

struct Stores {
  std::map<int32_t, Store> all;  // by EM_ShopType
  FIELDS(all)
};

// Paid refreshes by the type of the store. They are kept apart from Store because they are counted
// by day, while the goods and free refreshes outlast it.
struct PaidRefreshes {
  std::map<int32_t, int32_t> times;
  FIELDS(times)
};

// Six different ones, by their weights; some goods are always among them.
void draw(Player& player, const ShopRandDT& shop, Store& store) {
  std::vector<const ShopRandGoodsDT*> rest;
  store.goods.clear();
  // Old places would mark the new goods as sold.
  store.bought.clear();
  // Rows of weight 0 are those that are always offered. They go in first, and the others wait in
  // rest for the draw.
  for (const ShopRandGoodsDT* row : gameData().m_ShopRandGoodsSC.f_GetAll())
    if (row->iSetId == shop.iSetId)
      row->iWeight == 0 ? store.goods.push_back(row->iId) : rest.push_back(row);
  // With 2 fixed goods, 4 places are left to draw. The min keeps the unsigned subtraction from
  // wrapping when there are more fixed goods than places.
  const std::size_t free = kGoods - std::min(kGoods, store.goods.size());
  for (const ShopRandGoodsDT* row :
       drawRows(player.realm, std::move(rest), free, &ShopRandGoodsDT::iWeight))
    store.goods.push_back(row->iId);
}

// Finds the store or opens it with its first goods, then adds the free refreshes that have come
// due since the last look. No timer does this, so whoever needs freeTimes must come through here
// first.
Store& storeOf(Player& player, const ShopRandDT& shop) {
  const int32_t now = player.realm.clock.seconds();
  auto& stores = player.state<Stores>().all;
  const auto [found, isNew] = stores.try_emplace(shop.iType);
  Store& store = found->second;
  if (isNew) {
    store.freeTimes = shop.iFreeTimes;
    draw(player, shop, store);
  }
  player.realm.clock.read(store.lastTime);
  // Whole periods are added one by one, and the rest is kept. With iFreeCD 3600, lastTime 1000 and
  // now 8500, two refreshes are added and lastTime becomes 8200, so 300 seconds already count
  // towards the next.
  while (store.freeTimes < shop.iFreeTimes && store.lastTime + shop.iFreeCD <= now) {
    ++store.freeTimes;
    store.lastTime += shop.iFreeCD;
  }
  // A full store saves up no time. The wait for the next free refresh starts when one is used, not
  // at some moment long before.
  if (store.freeTimes >= shop.iFreeTimes) store.lastTime = now;
  return store;
}

void tell(Player& player, const ShopRandDT& shop) {
  const Store& store = storeOf(player, shop);
  SC_ShopRandInfo info{
      .eRandShop = static_cast<uint8_t>(shop.iType),
      .propFreshTimes = static_cast<int16_t>(today<PaidRefreshes>(player).times[shop.iType]),
      .freeTimes = static_cast<int16_t>(store.freeTimes),
      .lastTime = store.lastTime};
  int32_t digit = 100'000;  // the first place has the first of six
  // The mask is a decimal number with one digit for each place. If places 0 and 3 are sold, it is
  // 100000 + 100 = 100100.
  for (std::size_t place = 0; place < kGoods; ++place, digit /= 10) {
    if (place < store.goods.size()) info.goodsId[place] = store.goods[place];
    if (std::ranges::count(store.bought, static_cast<int32_t>(place)) > 0) info.buyMask += digit;
  }
  player.push(info);
}

bool isGenerals(const ShopRandDT& shop) {
  return shop.iType == static_cast<int>(EM_ShopType::Card);
}

using Act = int32_t (*)(Player& player, ReadBuf& request, const ShopRandDT& shop, Store& store);

int32_t sell(Player& player, ReadBuf& request, const ShopRandDT& shop, Store& store) {
  const std::size_t place = request.f_ReadByte();
  // The place comes from the client, so it is compared with the size before it is used as an
  // index. A row that the table no longer has is refused as well.
  const auto* row = place < store.goods.size()
                        ? gameData().m_ShopRandGoodsSC.f_GetSC(store.goods[place])
                        : nullptr;
  if (!row) return eOR_ParamErr;
  if (std::ranges::count(store.bought, static_cast<int32_t>(place)) > 0) return eOR_SellOut;
  const AwardList price{{EM_ResourceType::Money, row->iCostId, row->iCostNum}};
  if (const int32_t refusal = takeCosts(player, price)) return refusal;
  player.give(static_cast<EM_ResourceType>(row->iGoodsType), row->iGoodsId, row->iGoodsNum);
  // The place is marked only after payment, so a refused purchase can be tried again.
  store.bought.push_back(static_cast<int32_t>(place));
  if (isGenerals(shop)) note(player, Deed::GeneralsStoreBought);
  return OR_Succeed;
}

// A refresh that costs nothing, then tokens, then money.
int32_t refresh(Player& player, ReadBuf& /*request*/, const ShopRandDT& shop, Store& store) {
  if (store.freeTimes > 0) {
    --store.freeTimes;
  } else {
    int32_t& times = today<PaidRefreshes>(player).times[shop.iType];
    const auto type = static_cast<EM_ShopType>(shop.iType);
    // The limit is checked before tokens or money are touched. Free refreshes do not count towards
    // it.
    if (times >= ShopStorePool::f_GetRefreshLimit(type, player.vipLevel())) return eOR_TimesLimit;
    // Money is asked for only when the tokens could not be taken. If that fails too, times and the
    // goods stay as they are.
    if (!player.take(EM_ResourceType::Good, shop.iItem, shop.iItemNum)) {
      const AwardList price{{EM_ResourceType::Money, shop.iCoin, shop.iCoinNum}};
      if (const int32_t refusal = takeCosts(player, price)) return refusal;
    }
    ++times;
  }
  draw(player, shop, store);
  if (isGenerals(shop)) note(player, Deed::GeneralsStoreRefreshed);
  return OR_Succeed;
}

// All of them begin with the store, and end with its new state.
Realm::Answer answering(Act act) {
  // act is captured by value, because the answer is called long after answering has returned.
  return [act](Player& player, ReadBuf& request) -> int32_t {
    const auto& shops = gameData().m_ShopRandSC.f_GetAll();
    // The first byte names the store. It must be read here, before act reads the rest of the
    // request.
    const auto shop = std::ranges::find(shops, request.f_ReadByte(), &ShopRandDT::iType);
    if (shop == shops.end() || player.level() < (*shop)->iMinLv) return eOR_ParamErr;
    // storeOf runs before act, so refresh sees free refreshes that have just come due. A refusal
    // returns at once, without telling the state.
    if (act)
      if (const int32_t refusal = act(player, request, **shop, storeOf(player, **shop)))
        return refusal;
    tell(player, **shop);
    return OR_Succeed;
  };
}

}  // namespace

void addRandomStores(Realm& realm) {
  // Without an act the answer only tells the state, which also opens the store on a first visit.
  realm.on(SocketCommand::CS_ShopRandInfo, answering(nullptr));
  realm.on(SocketCommand::CS_ShopRandBuy, answering(sell));
  realm.on(SocketCommand::CS_ShopRandRefresh, answering(refresh));
}

}  // namespace server
