// The sale of a month: six offers a day, a rebate for those who buy a lot, and awards for what the
// whole server has bought, which is more every day.
#include <set>

#include "activities/discount/time_discount_pool.h"
#include "framework/util/math.h"
#include "server/awards.h"
#include "server/chance.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "server/today.h"

namespace server {

namespace {

using Pool = TimeDiscountPool;  // the player's client and the server go by the same rules

// The way to the rebate, and the rebate itself.
struct Discount {
  int32_t progress = 0;
  int32_t rebate = 0, rebateBegin = 0;  // 0 = none
  int32_t rebatesTaken = 0;
  FIELDS(progress, rebate, rebateBegin, rebatesTaken)
};
// The last rebate that has run out, and when.
struct EndedRebate {
  Discount before;
  int32_t end = 0;
  FIELDS(before, end)
};
struct OffersToday {
  std::vector<int32_t> ids;
  std::set<int32_t> bought;
  FIELDS(ids, bought)
};
struct SaleThisMonth {
  int32_t bought = 0;
  std::map<int32_t, int32_t> taken;
  FIELDS(bought, taken)
};

constexpr std::size_t kOffers = 6;

// Those that are more likely come more often; no offer comes twice.
std::vector<int32_t> drawOffers(Player& player) {
  std::vector<const DiscountPropDT*> rows;
  for (const DiscountPropDT* row : gameData().m_DiscountPropSC.f_GetAll())
    if (Pool::f_IsFor(*row, player.level(), player.realm.clock.seconds())) rows.push_back(row);
  std::vector<int32_t> drawn;
  for (const DiscountPropDT* row :
       drawRows(player.realm, std::move(rows), kOffers,
                [](const DiscountPropDT* row) { return std::max(row->iWeight, 1); }))
    drawn.push_back(row->iId);
  return drawn;
}

OffersToday& offersOf(Player& player) {
  OffersToday& offers = today<OffersToday>(player);
  if (offers.ids.empty()) offers.ids = drawOffers(player);
  return offers;
}

int32_t tellOffers(Player& player, ReadBuf& /*request*/) {
  const OffersToday& offers = offersOf(player);
  SC_DiscountPropInfo info{.iProc = player.state<Discount>().progress};
  for (std::size_t i = 0; i < std::min(offers.ids.size(), info.info.size()); ++i)
    info.info.at(i) = {offers.ids[i], offers.bought.contains(offers.ids[i])};
  player.push(info);
  return OR_Succeed;
}

int32_t buyOffer(Player& player, ReadBuf& request) {
  const int32_t id = request.f_ReadInt();
  const DiscountPropDT* row = gameData().m_DiscountPropSC.f_GetSC(id);
  OffersToday& offers = offersOf(player);
  if (!row || std::ranges::find(offers.ids, id) == offers.ids.end()) return eOR_ParamErr;
  if (!offers.bought.insert(id).second) return eOR_TimesLimit;
  if (const int32_t refusal = takeCosts(player, {moneyOf(row->iResID, row->iDiscountPrice)}))
    return refusal;
  player.give(static_cast<EM_ResourceType>(row->iSellId), row->iRescId, row->iCount);
  Discount& discount = player.state<Discount>();
  discount.progress = std::min(discount.progress + row->iPrivProc, Pool::kWholeWay);
  ++thisMonth<SaleThisMonth>(player).bought;
  player.push(SC_DiscountProp{id, discount.progress});
  return OR_Succeed;
}

// --- The rebate ---

int32_t endOf(const Discount& discount, const DiscountRechargeDT& rebate) {
  constexpr int32_t kHour = 3600;
  return discount.rebateBegin + rebate.iDiscountTime * kHour;
}

// One that was paid for in time and not taken waits in the award centre.
void endRebate(Player& player, const DiscountRechargeDT& row, int32_t end) {
  constexpr int kRow = 7;
  Discount& discount = player.state<Discount>();
  const bool isPaid = yuanPaid(player, discount.rebateBegin, end) >= row.iLevel;
  player.state<EndedRebate>() = {discount, isPaid ? 0 : end};
  discount = {.rebatesTaken = discount.rebatesTaken + (isPaid ? 1 : 0)};
  if (isPaid)
    leaveInAwardCentre(player, kRow, {row.iLevel, 0}, {moneyOf(eUserAttr_Sycee, row.iReturn)});
}

int32_t nextRebate(const Discount& discount) {
  constexpr int32_t kMost = 5;
  return std::min(discount.rebatesTaken + 1, kMost);
}

// Begins when a player who has come the whole way first looks at it, or has paid for it before. One
// that has run out takes the way with it.
const DiscountRechargeDT* rebateOf(Player& player) {
  const auto& rows = gameData().m_DiscountRechargeSC;
  Discount& discount = player.state<Discount>();
  const int32_t now = player.realm.clock.seconds();
  // The clock was set back. Who has another one by now keeps it, as the clock may only be behind.
  if (auto& [before, end] = player.state<EndedRebate>(); now < end && discount.rebate == 0) {
    discount = before;
    end = 0;
  }
  const DiscountRechargeDT* row = rows.f_GetSC(discount.rebate);
  if (row && now >= endOf(discount, *row)) endRebate(player, *row, endOf(discount, *row));
  if (discount.progress < Pool::kWholeWay) return nullptr;
  if (discount.rebate == 0) {
    discount.rebate = nextRebate(discount);
    discount.rebateBegin = now;
  }
  return rows.f_GetSC(discount.rebate);
}

bool isPaid(Player& player, const DiscountRechargeDT& rebate) {
  const Discount& discount = player.state<Discount>();
  return yuanPaid(player, discount.rebateBegin, endOf(discount, rebate)) >= rebate.iLevel;
}

void beginPaidRebate(Discount& discount, const Payment& payment) {
  const int32_t next = nextRebate(discount);
  const DiscountRechargeDT* row = gameData().m_DiscountRechargeSC.f_GetSC(next);
  const bool isDue = discount.rebate == 0 && discount.progress >= Pool::kWholeWay;
  if (!isDue || !row || payment.yuan < row->iLevel) return;
  discount.rebate = next;
  discount.rebateBegin = payment.time;
}

int32_t tellRebate(Player& player, ReadBuf& request) {
  const DiscountRechargeDT* rebate = rebateOf(player);
  const Discount& discount = player.state<Discount>();
  player.push(SC_DiscountRechargeInfo{discount.rebate, discount.rebateBegin,
                                      rebate && isPaid(player, *rebate) ? 0 : 1});
  return tellOffers(player, request);
}

int32_t takeRebate(Player& player, ReadBuf& request) {
  const DiscountRechargeDT* rebate = rebateOf(player);
  if (!rebate || !isPaid(player, *rebate)) return eOR_NotAllowBuyCond;
  player.give(EM_ResourceType::Money, eUserAttr_Sycee, rebate->iReturn);
  Discount& discount = player.state<Discount>();
  discount = {.rebatesTaken = discount.rebatesTaken + 1};
  return tellRebate(player, request);
}

// --- The awards for everybody ---

int32_t boughtByAll(Player& player) {
  constexpr int32_t kADay = 70;
  const int day = ccMath::time_t2DateTime(player.realm.clock.seconds()).day;
  return day * kADay + thisMonth<SaleThisMonth>(player).bought;
}

int32_t tellWelfare(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_DiscountAllServInfo> awards;
  for (const auto& [id, times] : thisMonth<SaleThisMonth>(player).taken)
    awards.push_back({id, times});
  player.push(awards, {.values = {boughtByAll(player)}, .text = {}});
  return OR_Succeed;
}

int32_t takeWelfare(Player& player, ReadBuf& request) {
  const DiscountAllServDT* award = gameData().m_DiscountAllServSC.f_GetSC(request.f_ReadInt());
  if (!award) return eOR_ParamErr;
  if (boughtByAll(player) < award->iGetLimit) return eOR_NotAllowBuyCond;
  int32_t& times = thisMonth<SaleThisMonth>(player).taken[award->iId];
  if (times >= award->iAllowGetNum) return eOR_TimesLimit;
  ++times;
  player.give(static_cast<EM_ResourceType>(award->iType), award->iResID, award->iCount);
  player.push(SC_DiscountAllServ{award->iId});
  return OR_Succeed;
}

}  // namespace

void addDiscounts(Realm& realm) {
  realm.payWhenDue([](Player& player) {
    if (player.state<Discount>().rebate != 0 || player.state<EndedRebate>().end != 0)
      rebateOf(player);
  });
  realm.onPayment([](Player& player, const Payment& payment) {
    ReadBuf nothing;
    player.realm.clock.read(player.state<Discount>().rebateBegin);  // or it would not count
    beginPaidRebate(player.state<Discount>(), payment);
    if (player.state<Discount>().rebate != 0) tellRebate(player, nothing);
  });
  realm.on(SocketCommand::CS_DiscountPropInfo, tellOffers);
  realm.on(SocketCommand::CS_DiscountProp, buyOffer);
  realm.on(SocketCommand::CS_DiscountRechargeInfo, tellRebate);
  realm.on(SocketCommand::CS_DsicountRecharge, takeRebate);
  realm.on(SocketCommand::CS_DiscountAllServInfo, tellWelfare);
  realm.on(SocketCommand::CS_DiscountAllServ, takeWelfare);
}

}  // namespace server
