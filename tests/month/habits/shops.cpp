// Shopping: what he wants of all that is on offer.
#include <ranges>

#include "month/habit.h"
#include "month/team.h"
#include "net/messages/arena.h"
#include "net/messages/legion.h"
#include "net/messages/shop.h"
#include "playerdata/digits.h"
#include "server/sales.h"
#include "shop/random/shop_store_pool.h"
#include "shop/shop_lottery_pool.h"
#include "shop/shop_resource_pool.h"
#include "tables/cards/awaken_card.h"
#include "tables/cards/card_fragment.h"
#include "tables/equipment/equip_fragments.h"
#include "tables/equipment/treasure.h"
#include "tables/legion/legion_shop.h"
#include "tables/legion/legion_shop_time_limit.h"
#include "tables/shop/battle_feat_shop.h"
#include "tables/shop/cross_server_battle_shop.h"
#include "tables/shop/reputation_shop.h"
#include "tables/shop/running_man_shop.h"
#include "tables/shop/shop_gift.h"

namespace month {

namespace {

using enum EM_NeedLevel;
using enum EM_ResourceType;

// The least rating that wants accepts for kinds without a rule of their own, and from which
// spendIngots counts a hero as good.
constexpr int kOrange = 5;

// --- What he wants ---

// Goods of which he can have enough for a while. Of others he never has too much.
const std::map<int, int> kEnough = {
    {100, 200}, {101, 0}, {102, 0}, {103, 0}, {105, 50}, {106, 100}, {116, 0}, {127, 0},
    {128, 0},   {129, 0}, {202, 5}, {107, 0}, {130, 0},  {109, 100}, {200, 4}, {201, 4}};

// An item counts as needed when the next awakening of one of his heroes lists it and its place
// there is still empty. A hero without a next card needs nothing.
bool needsAwakenItem(const Bot& bot, int kind) {
  return std::ranges::any_of(heroesOf(bot), [&](const auto& hero) {
    const AwakenCardDT* next = hero->m_NextAwakenCardDT();
    if (!next) return false;
    const int items[] = {next->iEquipID1, next->iEquipID2, next->iEquipID3, next->iEquipID4};
    // Among {7, 9, 12, 15} the kind 12 has place 2. A kind that is not listed gives 4, and the
    // bound check below stops that before isAwakenPlaced is asked.
    const auto place = std::ranges::find(items, kind) - std::begin(items);
    return place < std::ssize(items) && !hero->isAwakenPlaced(static_cast<int>(place));
  });
}

// He collects the fragments of one after the other: of that of which he has the most.
int nextRedHero(const Bot& bot) {
  // kFirst is the answer as long as he has no red fragments at all, so wants has a goal from the
  // first day.
  constexpr int kRed = 6, kFirst = 1101;
  int next = kFirst, most = 0;
  // The comparison is strict: of 10, 30 and 30 fragments the first with 30 stays the goal.
  for (const SC_CardFragmentInfo& part : bot.all<SC_CardFragmentInfo>())
    if (tables().m_CardFragmentSC.f_GetSC(part.tempId)->iImportant == kRed && part.iNum > most)
      next = part.tempId, most = part.iNum;
  return next;
}

// Tells only whether he has a use for the thing. Whether he can pay is asked by the callers, and
// since the answer rests on what he has at the moment, they ask anew for each purchase.
bool wants(const Bot& bot, const ResourceCommonDT& thing) {
  const int id = thing.mResourceId;
  switch (thing.mResourceType) {
    case Money:
      return true;
    case Good: {
      // With {105, 50} he buys at 49 and stops at 50. A limit of 0 means that he never buys the
      // good, as he cannot have fewer than none.
      const auto enough = kEnough.find(id);
      return enough == kEnough.end() || bot.goods(id) < enough->second;
    }
    // One piece in the bag is enough, even if several heroes need it.
    case AwakenEquip: {
      const auto bag = bot.all<SC_AwakenEquipInfo>();
      return needsAwakenItem(bot, id) &&
             std::ranges::find(bag, id, &SC_AwakenEquipInfo::tempId) == bag.end();
    }
    // Fragments serve the red hero he is collecting, or a hero he already has.
    case CardFragment:
      return id == nextRedHero(bot) || std::ranges::any_of(heroesOf(bot), [id](const auto& hero) {
               return hero->m_iTempleteId() == tables().m_CardFragmentSC.f_GetSC(id)->iNewCardId;
             });
    // Judged by the finished piece: it must have a higher colour than something he wears at the
    // same site. If he wears nothing there, nothing is beaten and the fragment is turned down.
    case EquipFragment: {
      const int piece = tables().m_EquipFragmentsSC.f_GetSC(id)->iDstEquipId;
      const EquipDT& wanted = *tables().m_EquipSC.f_GetSC(piece);
      const auto worn = wornBy(bot, &TeamPoolDT::m_aEquipPoolDT);
      return std::ranges::any_of(worn, [&](const auto& one) {
        return one->m_EquipDT()->iSite == wanted.iSite &&
               one->m_EquipDT()->iColour < wanted.iColour;
      });
    }
    // Here an empty place does count as a need. With 3 places and two worn treasures of that site
    // at least as good, 2 < 3 and he wants another; with three he does not.
    case Treasure: {
      const TreasureDT& wanted = *tables().m_TreasureSC.f_GetSC(id);
      const auto worn = wornBy(bot, &TeamPoolDT::m_aTreamPoolDT);
      const auto asGood = std::ranges::count_if(worn, [&](const auto& one) {
        return one->m_TreasureDT()->iSite == wanted.iSite &&
               one->m_TreasureDT()->iImportant >= wanted.iImportant;
      });
      return !wanted.isOnlyFood() && asGood < places(bot);
    }
    default:
      return thing.mImportant() >= kOrange;
  }
}

// The price comes by value, so the caller's own stays that of a single purchase. A part of 30
// becomes 90 for a count of 3.
AwardList times(AwardList price, int count) {
  for (ResourceCommonDT& part : price) part.mResourceNum *= count;
  return price;
}

// --- Shops with fixed prices ---

// What opens a good there, beside his level.
bool isUnlocked(const Bot& bot, int type, int value) {
  // The numbers are those of iOpenType in the shop tables, counted on from 1, so the order of the
  // names matters. kVip has no case and ends in the default, which opens only kNothing.
  enum Needs { kNothing = 1, kLevel, kTowerStars, kArenaPlace, kLegionLevel, kVip };
  switch (type) {
    case kTowerStars:
      return bot.toldOne<CMsg_SC_RunningMan>().hisStars >= value;
    case kArenaPlace: {
      // A smaller rank is better, and 0 means that he has none yet. For a value of 100 a best rank
      // of 80 opens the good, while 150 and 0 do not.
      const int best = bot.toldOne<CMsg_SC_Arena>().uiHighstRank;
      return best > 0 && best <= value;
    }
    case kLegionLevel:
      return bot.toldOne<SC_LegionInit>().level >= value;
    case kLevel:
      return bot.level() >= value;
    default:
      return type == kNothing;
  }
}

// The better goods stand behind the others. Ingots he keeps for heroes.
template <SockBaseDT Bought, class Row>
void buyAll(Bot& bot, CommandId info, const TableOf<Row>& table, auto buy) {
  // heard reads only the answer to the last request, so the counts are copied before the first
  // purchase sends another.
  bot.look(info);
  std::map<int, int> bought;
  for (const auto& [id, times] : bot.heard<Bought>()) bought[id] = times;
  for (const Row* row : table.f_GetAll() | std::views::reverse) {
    // Brings rows of different tables into one shape. Its price needs at least one part, since the
    // first is read below to tell ingots.
    const server::Sale sale = server::saleOf(*row);
    if constexpr (requires { row->iOpenType; })
      if (!isUnlocked(bot, row->iOpenType, row->iOpenValue)) continue;
    if (bot.level() < sale.level || sale.price.front().mResourceId == eUserAttr_Sycee) continue;
    // All is checked again before each piece, as every purchase changes his money, his goods and
    // the count. buy stands last because it sends the request; a refusal ends the loop. With a
    // limit of 3 and 1 bought he takes two more at most.
    while ((!isShopLimit(sale.limit) || bought[row->iId] < sale.limit) && bot.canPay(sale.price) &&
           wants(bot, sale.thing) && buy(row->iId))
      ++bought[row->iId];
    const bool savesUpForIt =
        sale.thing.mResourceType == Treasure && wants(bot, sale.thing) && !bot.canPay(sale.price);
    // Leaves the whole shop and not just this row: otherwise the goods further to the front of the
    // table would use up what he saves for the treasure.
    if (savesUpForIt) return;
  }
}

void buyOfTower(Bot& bot) {
  buyAll<CMsg_SC_RunningManShopNode>(
      bot, SocketCommand::CS_RunningManShopInit, tables().m_RunningManShopSC, [&](int id) {
        // The casts belong to the request: id and count go out as 16-bit values here, but as plain
        // ints in buyBetweenServers.
        return bot.ask(SocketCommand::CS_RunningManShopBuy, static_cast<int16_t>(id), int16_t{1});
      });
}

void buyForFame(Bot& bot) {
  buyAll<SC_QueryReputation>(
      bot, SocketCommand::CS_QueryReputation, tables().m_ReputationShopSC,
      [&](int id) { return bot.ask(SocketCommand::CS_Reputation, static_cast<int16_t>(id)); });
}

void buyOfLegion(Bot& bot) {
  // Also true before any news of a legion has come, because toldOne then gives an empty record.
  if (bot.toldOne<CMsg_GTC_UserLegionInit>().legionId == 0) return;
  buyAll<SC_QueryLegionShop>(
      bot, LegionSocketCmd::CS_LegionShopInfo, tables().m_LegionShopSC,
      [&](int id) { return bot.ask(LegionSocketCmd::CS_LegionShop, static_cast<int16_t>(id)); });
}

// The special goods of the day, as far as his contribution goes.
void buySpecialsOfLegion(Bot& bot) {
  if (bot.toldOne<CMsg_GTC_UserLegionInit>().legionId == 0 ||
      !bot.look(LegionSocketCmd::CS_LegionShopTimeLimitIDInfo))
    return;
  // heard gives a copy, so the requests sent inside the loop do not disturb the list it walks
  // through.
  for (const auto& [id, own, all] : bot.heard<SC_LegionShopTimeLimitInfo>()) {
    const LegionShopTimeLimitDT& row = *tables().m_LegionShopTimeLimitSC.f_GetSC(id);
    const ResourceCommonDT thing(static_cast<EM_ResourceType>(row.iSailResTypeID), row.iSailResID,
                                 row.iSailResCount);
    // Both his own count and that of the whole legion must be below their limits. Each row is
    // bought once at most per visit, as the counts are not carried on here.
    if (row.iBuyResID == eUserAttr_LegionContribution && own < row.iCanBuyTimes &&
        all < row.iBuyTimesOfTroops && wants(bot, thing) &&
        bot.canPay({moneyOf(row.iBuyResID, row.iBuyDiscount)}))
      bot.ask(LegionSocketCmd::CS_LegionShopTimeLimit, int{id});
  }
}

void buyBetweenServers(Bot& bot) {
  buyAll<CMsg_SC_GoodInfoNode>(
      bot, SocketCommand::CS_ShopCrossServInfo, tables().m_CrossServerBattleShopSC,
      [&](int id) { return bot.ask(SocketCommand::CS_ShopCrossServBuy, id, 1); });
}

// As many at once as he wants. Whatever is left goes into stones of destiny.
void buyForFeats(Bot& bot) {
  constexpr int kAtOnce = 20;
  // Unlike buyAll, this sends a single request for each row, with the count in it.
  for (const BattleFeatShopDT* row : tables().m_BattleFeatShopSC.f_GetAll() | std::views::reverse) {
    const server::Sale sale = server::saleOf(*row);
    if (bot.level() < row->iOpenValue || !wants(bot, sale.thing) || !bot.canPay(sale.price))
      continue;
    const auto enough = kEnough.find(sale.thing.mResourceId);
    // With 100 as enough, 30 in stock and 20 to a pack, he wants 70 / 20 = 3 packs. The division
    // may give 0, and then one pack is still bought, since count begins at 1. mResourceNum must
    // not be 0.
    const int wanted = sale.thing.mResourceType != Good ? 1
                       : enough == kEnough.end()
                           ? kAtOnce
                           : (enough->second - bot.goods(enough->first)) / sale.thing.mResourceNum;
    // One is already known to be affordable. At a price of 30 with 100 to spend and 5 wanted, 60
    // and 90 pass and 120 fails, so count ends at 3.
    int count = 1;
    while (count < wanted && bot.canPay(times(sale.price, count + 1))) ++count;
    bot.ask(SocketCommand::CS_BattleFeatBuy, row->iId, count);
  }
}

// --- Stores whose goods change ---

// Free refreshes, then those for tokens while he has something to spend.
void buyAtStore(Bot& bot, EM_ShopType type, EM_UserAttr money) {
  constexpr int kToken = 203, kCheap = 1000, kVipLevel = 0;
  const auto kind = static_cast<uint8_t>(type);
  bot.look(SocketCommand::CS_ShopRandInfo, kind);
  while (true) {
    // Read anew in each round, because a refresh brings other goods. Within a round the copy may
    // grow old, as each place is visited only once.
    const auto store = bot.toldOne<SC_ShopRandInfo>();
    // buyMask holds one decimal digit for each place, the first at the front: 10000 means that
    // place 1 is bought. There are digits for six places, so goodsId must not be longer.
    int digit = 100'000;
    for (uint8_t place = 0; place < store.goodsId.size(); ++place, digit /= 10) {
      const auto* row = tables().m_ShopRandGoodsSC.f_GetSC(store.goodsId.at(place));
      if (row && store.buyMask / digit % 10 == 0 &&
          bot.canPay({{Money, row->iCostId, row->iCostNum}}) &&
          wants(bot, {static_cast<EM_ResourceType>(row->iGoodsType), row->iGoodsId, 1}))
        bot.ask(SocketCommand::CS_ShopRandBuy, kind, place);
    }
    const bool hasToken = bot.goods(kToken) > 0 &&
                          store.propFreshTimes < ShopStorePool::f_GetRefreshLimit(type, kVipLevel);
    // A free refresh is taken however little he has. A token is spent only with more than kCheap
    // of the store's money in hand.
    const bool isWorthIt = store.freeTimes > 0 || (hasToken && bot.has(money) > kCheap);
    if (!isWorthIt || !bot.ask(SocketCommand::CS_ShopRandRefresh, kind)) return;
  }
}

// The money named here only decides about tokens; what a good costs comes from its own row.
void buyOfGenerals(Bot& bot) {
  buyAtStore(bot, EM_ShopType::Card, eUserAttr_GeneralSoul);
}
void buyForAwakening(Bot& bot) {
  buyAtStore(bot, EM_ShopType::Awake, eUserAttr_GodSoul);
}

// --- Ingots ---

// The packs that are open to him, once each.
void buyPacks(Bot& bot) {
  bot.look(SocketCommand::CS_ShopGiftInfo);
  constexpr int kDigits = 16;
  const int64_t bought = bot.toldOne<SC_ShopGiftInfo>().buyMask;
  // place++ stands in the first condition so that it moves on for skipped packs too. Behind
  // another condition it would fall out of step with the digits.
  for (int place = 0; const ShopGiftDT* pack : tables().m_ShopGiftSC.f_GetAll())
    if (f_GetDigit(bought, kDigits, place++) < pack->iTimes && pack->iVipLimit == 0 &&
        bot.has(eUserAttr_Sycee) > pack->iNewNum)
      bot.ask(SocketCommand::CS_ShopGiftBuy, pack->iId);
}

// First a good hero for each place, then energy for the day, then further heroes.
void spendIngots(Bot& bot) {
  constexpr int kSuperior = 2, kPill = 1, kVigorPill = 2, kPillsADay = 2, kHeroes = 6;
  constexpr uint8_t kForIngots = 2, kIsPaid = 0;
  // Built anew for each draw from the latest news, so that the price fits. False when he cannot
  // pay or is refused, which ends both loops that call it.
  const auto draw = [&] {
    ShopLotteryPoolDT kind;
    kind.iId(kSuperior);
    kind.shopLotteryDT = tables().m_ShopLotterySC.f_GetSC(kSuperior);
    kind.f_UpdateInfo(*bot.find<SC_ShopLotteryInfo>(kSuperior));
    return bot.canPay({kind.f_GetCost(EM_BuyMode::BuyOne, 0).price}) &&
           bot.ask(SocketCommand::CS_ShopLotteryBuy, kSuperior, kForIngots, kIsPaid);
  };
  const auto isGood = [](const auto& hero) { return hero->m_CardDT()->iImportant >= kOrange; };
  while (std::ranges::count_if(heroesOf(bot), isGood) < kHeroes - 1 && draw()) grow(bot);
  // Must follow the draws, since their answers would replace the one that heard reads below.
  bot.look(SocketCommand::CS_ShopResourceInfo);
  std::map<int, int> bought;
  for (const auto& [id, times] : bot.heard<SC_ShopResourceInfo>()) bought[id] = times;
  // At most one of each per visit; the limit for the day is reached over several visits.
  for (const int pill : {kPill, kVigorPill}) {
    ShopResourcePoolDT goods;
    goods.m_Template = tables().m_ShopResourceSC.f_GetSC(pill);
    goods.m_iBuyTimes = bought[pill];
    if (goods.m_iBuyTimes < kPillsADay && bot.canPay(goods.f_GetPrices(1)))
      bot.ask(SocketCommand::CS_ShopResourceBuy, pill, 1);
  }
  // A threshold for beginning a draw and not a floor: with 501 he still draws, and may end well
  // below 500.
  constexpr int kSavings = 500;
  while (bot.has(eUserAttr_Sycee) > kSavings && draw()) {
  }
}

}  // namespace

// follow goes down this list in order and skips what is above his level, so earlier shops have the
// first claim on shared money. The special goods therefore stand before the regular legion shop,
// and ingots come last.
Habits shopHabits() {
  return {{"shop of the tower", RunningManLvel, buyOfTower},
          {"shop for fame", ArenaLevel, buyForFame},
          {"special goods of the legion", LegionLevel, buySpecialsOfLegion},
          {"shop of the legion", LegionLevel, buyOfLegion},
          {"shop for feats", RebelArmyLevel, buyForFeats},
          {"shop between servers", CrossServerBattle, buyBetweenServers},
          {"shop of the generals", 1, buyOfGenerals},
          {"shop for awakening", AwakeShopLevel, buyForAwakening},
          {"packs for everybody", 1, buyPacks},
          {"ingots", 1, spendIngots}};
}

}  // namespace month
