/*
 * Measures what goods and services bring in money and lists those that pay for themselves. One
 * rich player does the trying, and moneyFrom does the measuring: it sets his money to a known
 * level, runs an action, turns what came of it into money and returns the change for one time. For
 * shop goods that change is held against the price, while training and patrols pay within the
 * action, so there a change of zero is already a fault. The trials share one bot and one list of
 * faults, and leave their traces in his bag, which is why moneyFrom clears it first.
 */
#include "month/trader.h"

#include "month/team.h"
#include "server/game_data.h"
#include "server/people/daily_player.h"
#include "server/sales.h"
#include "server/spare.h"
#include "shop/shop_resource_pool.h"
#include "tables/base/tables_in_use.h"
#include "tables/challenges/patrol_land.h"
#include "tables/challenges/patrol_type.h"
#include "tables/legion/legion_shop.h"
#include "tables/shop/battle_feat_shop.h"
#include "tables/shop/cross_server_battle_shop.h"
#include "tables/shop/reputation_shop.h"
#include "tables/shop/running_man_shop.h"
#include "tables/shop/shop_rand_goods.h"

namespace month {

namespace {

using Command = SocketCommand;
using enum EM_ResourceType;
// By kinds of money, and by goods, some of which are spent like it; for one time.
using Gains = std::map<int, double>;

constexpr int kLevel = 60, kPlenty = 500'000'000;

class Trader {
 public:
  explicit Trader(uint32_t seed) : bot_(seed, kFirstMorning) {
    bot_.diary.begin(1);
    bot_.come();
    server::playUpTo(bot_.player(), kLevel);
  }

  Faults findPumps() {
    // Named, so that it lives until the trials below are over; a temporary would be gone at the
    // end of its own line.
    const TablesInUse ours(server::gameData());
    tryShops();
    tryTraining();
    tryPatrols();
    // Moves the list out of the member, so a Trader is good for one call.
    return std::move(faults_);
  }

 private:
  static constexpr int kTimes = 400;  // one rare hero brings as much as many others

  // --- Turning things into money ---

  template <class Message>
  void recycle(EM_ResourceType type) {
    // The ids are gathered first and given up in one go, so that nothing is recycled while the
    // loop still walks the records.
    std::vector<int64_t> spare;
    for (const Message& one : bot_.all<Message>())
      if (!server::isInUse(bot_.player(), one.id)) spare.push_back(one.id);
    giveUp(bot_, type, spare);
  }

  void drawHeroes() {
    enum Way : uint8_t { kTicket = 1 };
    for (const auto& [ticket, kind] : {std::pair(206, 1), std::pair(207, 2)})
      bot_.askOften(bot_.goods(ticket), Command::CS_ShopLotteryBuy, kind, kTicket, uint8_t{0});
  }

  // The order matters: packs may hold tickets and fragments, draws may bring fragments, and
  // recycling comes last so that it also takes the heroes and pieces that the steps before it
  // made.
  void cashIn() {
    openPacks(bot_);
    drawHeroes();
    combineHeroes(bot_);
    combinePieces(bot_);
    recycle<SC_CardInit>(Card);
    recycle<SC_EquipInfo>(Equip);
  }

  // What something brings each time, when it is done so often.
  Gains moneyFrom(int times, auto something) {
    // Turns leftovers of earlier trials into money before the count begins; the levels set next
    // wipe out what that brought.
    cashIn();
    for (int kind = eUserAttr_Sycee; kind <= eUserAttr_CrossServerScore; ++kind)
      bot_.player().attribute(static_cast<EM_UserAttr>(kind), kPlenty);
    Gains gains;
    // Stacks count as negative before and positive after, which leaves the difference: 10 before
    // and 410 after 400 times make 1 for one time.
    for (const SC_ItemInit& stack : bot_.all<SC_ItemInit>()) gains[stack.tempId] -= stack.iNum;
    something();
    cashIn();
    for (const SC_ItemInit& stack : bot_.all<SC_ItemInit>()) gains[stack.tempId] += stack.iNum;
    // Assigned, not added: item ids and kinds of money share the map's keys. Each kind in the
    // range gets an entry, even with no change, and judge() relies on that.
    for (int kind = eUserAttr_Sycee; kind <= eUserAttr_CrossServerScore; ++kind)
      gains[kind] = bot_.has(static_cast<EM_UserAttr>(kind)) - kPlenty;
    for (auto& [kind, gain] : gains) gain /= times;
    return gains;
  }

  // --- Shops: a good must not be worth its price ---

  const Gains& worthOf(const ResourceCommonDT& thing) {
    // The amount is part of the key, as packs of different sizes are measured apart. The empty
    // entry is made first and filled in place, which works because iterators into a std::map stay
    // valid.
    const auto key = std::tuple(thing.mResourceType, thing.mResourceId, thing.mResourceNum);
    const auto [worth, isNew] = worths_.try_emplace(key);
    if (isNew)
      worth->second = moneyFrom(kTimes, [&] {
        // With an amount of 5 he gets 2000 at once, and the gain divided by 400 is again that of
        // one purchase of 5.
        bot_.player().give(thing.mResourceType, thing.mResourceId, thing.mResourceNum * kTimes);
      });
    return worth->second;
  }

  // Prices are looked at one by one: a good for 100 of one money and 50 of another is a fault as
  // soon as it brings 100 of the first. Bringing exactly the price counts too.
  void tryGood(const std::string& shop, int id, const ResourceCommonDT& thing,
               const AwardList& prices) {
    const Gains& worth = worthOf(thing);
    for (const ResourceCommonDT& price : prices) {
      const auto gain = worth.find(price.mResourceId);
      if (gain != worth.end() && gain->second >= price.mResourceNum)
        faults_.push_back(shop + " " + std::to_string(id) + " costs " +
                          std::to_string(price.mResourceNum) + " " + price.mName() +
                          " and brings " + std::to_string(gain->second));
    }
  }

  // What can be bought only once, or a few times, is a gift.
  template <class Row>
  void tryShop(const std::string& shop, const TableOf<Row>& table) {
    for (const Row* row : table.f_GetAll())
      if (const server::Sale sale = server::saleOf(*row); sale.refresh != EM_ShopRefresh::Never)
        tryGood(shop, row->iId, sale.thing, sale.price);
  }

  void tryShops() {
    tryShop("shop for feats", tables().m_BattleFeatShopSC);
    tryShop("shop for fame", tables().m_ReputationShopSC);
    tryShop("shop of the tower", tables().m_RunningManShopSC);
    tryShop("shop of the legion", tables().m_LegionShopSC);
    tryShop("shop between servers", tables().m_CrossServerBattleShopSC);
    for (const ShopRandGoodsDT* row : tables().m_ShopRandGoodsSC.f_GetAll())
      tryGood("changing goods", row->iId,
              {static_cast<EM_ResourceType>(row->iGoodsType), row->iGoodsId, row->iGoodsNum},
              {moneyOf(row->iCostId, row->iCostNum)});
    for (const ShopResourceDT* row : tables().m_ShopResourceSC.f_GetAll()) {
      ShopResourcePoolDT goods;
      goods.m_Template = row;
      tryGood("item shop", row->iId, goods.f_GetGoods(), goods.f_GetPrices(1));
    }
  }

  // --- Services: who pays for them again and again has less in the end ---

  void judge(const std::string& service, int money, const Gains& change) {
    // The price is already taken off: -120 means that a round costs 120 in the end, and 0 that it
    // is free. at() throws for a kind of money that moneyFrom does not measure.
    if (change.at(money) >= 0)
      faults_.push_back(service + " brings " + std::to_string(static_cast<int>(change.at(money))) +
                        " more than it costs");
  }

  void tryTraining() {
    constexpr int kRounds = 60;
    const auto train = [this](Command way) {
      // Divides by the same kRounds that the loop runs, so the result is the change in one round.
      return moneyFrom(kRounds, [&] {
        for (int round = 0; round < kRounds; ++round) {
          bot_.ask(way);
          bot_.ask(Command::CS_TacticalPickupOneKey);
        }
      });
    };
    judge("training for silver", eUserAttr_Money, train(Command::CS_TacticalTransOnekey));
    judge("training for ingots", eUserAttr_Sycee, train(Command::CS_TacticalTransSycee));
  }

  void tryPatrols() {
    constexpr int kRounds = 40, kHour = 3600;
    constexpr int kHero = 1101;
    // Lands are challenged in table order until the first refusal.
    for (const PatrolLandDT* land : tables().m_PatrolLandSC.f_GetAll())
      if (!bot_.ask(Command::CS_PatrolChallenge, land->iId)) break;
    for (const PatrolTypeDT* type : tables().m_PatrolTypeSC.f_GetAll()) {
      // Looks only at patrols paid in eUserAttr_Sycee that need no VIP level, since that is the
      // one money judged below.
      if (type->iCoinId != eUserAttr_Sycee || type->iNeedVip > 0) continue;
      judge("patrol " + std::to_string(type->iId), eUserAttr_Sycee, moneyFrom(kRounds, [&] {
              // Given within the action: the first cashIn() of moneyFrom could otherwise recycle
              // him before he sets out.
              bot_.player().give(Card, kHero, 1);
              for (int round = 0; round < kRounds; ++round) {
                bot_.ask(Command::CS_PatrolBegin, 1, kHero, type->iId);
                // The time must pass before the award is asked for; an iTime of 4 becomes 14400.
                bot_.pass(type->iTime * kHour);
                bot_.look(Command::CS_PatrolInit, int64_t{0});
                bot_.ask(Command::CS_PatrolAward, 1);
              }
            }));
    }
  }

  Bot bot_;
  std::map<std::tuple<EM_ResourceType, int, int>, Gains> worths_;
  Faults faults_;
};

}  // namespace

Faults moneyPumps(uint32_t seed) {
  return Trader(seed).findPumps();
}

}  // namespace month
