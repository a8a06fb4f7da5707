// Week funds: a player's first week has one, later ones come with each month. Their days count from
// the first day of the sale, and whoever buys late takes the earlier ones at once.
#include "activities/funds/week_fund_pool.h"
#include "framework/util/math.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/payments.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/activities/week_fund.h"

namespace server {

namespace {

using Pool = WeekFundPool;  // the player's client and the server go by the same rules

struct Sale {
  int32_t id = 0, firstDay = 0, endDay = 0;
};

// What a player has of a fund.
struct WeekFund {
  int32_t id = 0, firstDay = 0;
  int32_t buyTime = 0;
  int32_t taken = 0;  // days
  FIELDS(id, firstDay, buyTime, taken)

  bool isOf(const Sale& sale) const {
    return id == sale.id && (id == Pool::kFirstFund || firstDay == sale.firstDay);
  }
};
// Those before it: who has set his clock ahead comes back to one.
struct EarlierFunds {
  std::vector<WeekFund> all;
  FIELDS(all)
};

// The one of this sale lies in front from then on.
WeekFund& fundIn(Player& player, const Sale& sale) {
  WeekFund& fund = player.state<WeekFund>();
  if (fund.isOf(sale)) return fund;
  std::vector<WeekFund>& earlier = player.state<EarlierFunds>().all;
  const auto found =
      std::ranges::find_if(earlier, [&](const WeekFund& one) { return one.isOf(sale); });
  if (found != earlier.end()) {
    std::swap(fund, *found);
  } else {
    if (fund.buyTime != 0) earlier.push_back(fund);
    fund = {sale.id, sale.firstDay};
  }
  return fund;
}

Sale saleOf(const Player& player, const WeekFundDT& fund) {
  if (fund.iId == Pool::kFirstFund) {
    const int32_t first = Clock::dayOf(player.role.createTime);
    return {fund.iId, first, first + Pool::kDays};
  }
  const auto dayOf = [](int date) {
    return Clock::dayOf(static_cast<int32_t>(ccMath::f_Data2Int(date)));
  };
  return {fund.iId, dayOf(fund.iActivityBegin), dayOf(fund.iActivityEnd)};
}

// The fund that is on sale, or whose buyer can still take something; else the one that comes next.
Sale presentSale(Player& player) {
  const int32_t today = player.realm.clock.day();
  for (const WeekFundDT* fund : gameData().m_WeekFundSC.f_GetAll()) {
    if (fund->iId != Pool::kFirstFund && dayOfPlayer(player) <= Pool::kLaterFunds) continue;
    const Sale sale = saleOf(player, *fund);
    if (today < sale.firstDay || today >= sale.endDay + Pool::kDaysAfter) continue;
    if (today < sale.endDay || fundIn(player, sale).buyTime != 0) return sale;
  }
  return {};
}

// Buys it as soon as enough has been paid.
WeekFund& fundOf(Player& player, const Sale& sale) {
  WeekFund& fund = fundIn(player, sale);
  fund.firstDay = sale.firstDay;
  const WeekFundDT* row = gameData().m_WeekFundSC.f_GetSC(sale.id);
  const int paid = yuanPaid(player, Clock::beginOf(sale.firstDay), Clock::beginOf(sale.endDay) - 1);
  if (row && fund.buyTime == 0 && paid >= row->iRechargeNum)
    fund.buyTime = player.realm.clock.seconds();
  player.realm.clock.read(fund.buyTime);
  return fund;
}

int32_t daysReached(const Player& player, const WeekFund& fund) {
  if (fund.buyTime == 0) return 0;
  return std::min(player.realm.clock.day() - fund.firstDay + 1, Pool::kDays);
}

void tellFund(Player& player) {
  const Sale sale = presentSale(player);
  if (sale.id == 0) return player.push(SC_WeekFundInfo{});
  const WeekFund& fund = fundOf(player, sale);
  SC_WeekFundInfo info{.id = fund.id, .buyTime = fund.buyTime};
  for (int32_t day = 0; day < Pool::kDays; ++day)
    info.signTime.at(static_cast<std::size_t>(day)) = day < fund.taken ? Pool::HasGet
                                                      : day < daysReached(player, fund)
                                                          ? Pool::CanGet
                                                          : Pool::NoGet;
  player.push(info);
}

int32_t takeDay(Player& player, ReadBuf& /*request*/) {
  const Sale sale = presentSale(player);
  const WeekFundDT* row = gameData().m_WeekFundSC.f_GetSC(sale.id);
  if (!row) return eOR_OutOfTimeRange;
  WeekFund& fund = fundOf(player, sale);
  if (fund.buyTime == 0) return eOR_NotAllowBuyCond;
  if (fund.taken >= daysReached(player, fund)) return eOR_TimesLimit;
  giveAwards(player, Pool::f_GetAwards(*row, fund.taken));
  ++fund.taken;
  tellFund(player);
  return OR_Succeed;
}

// What is left of a fund when its time is over waits in the award centre.
void leaveUntaken(Player& player) {
  constexpr int kRow = 21;  // of its table
  const auto leave = [&](WeekFund& fund) {
    const WeekFundDT* row = gameData().m_WeekFundSC.f_GetSC(fund.id);
    if (!row || fund.buyTime == 0) return;
    // The first one goes by the player's first week, wherever that lies now.
    const int32_t firstDay =
        fund.id == Pool::kFirstFund ? saleOf(player, *row).firstDay : fund.firstDay;
    if (player.realm.clock.day() < firstDay + Pool::kDays + Pool::kDaysAfter) return;
    AwardList untaken;
    for (; fund.taken < Pool::kDays; ++fund.taken)
      addAwards(untaken, Pool::f_GetAwards(*row, fund.taken));
    if (!untaken.empty()) leaveInAwardCentre(player, kRow, {}, untaken);
  };
  leave(player.state<WeekFund>());
  for (WeekFund& fund : player.state<EarlierFunds>().all) leave(fund);
}

}  // namespace

void addWeekFunds(Realm& realm) {
  realm.payWhenDue(leaveUntaken);
  realm.onPayment([](Player& player, const Payment&) { tellFund(player); });
  realm.on(SocketCommand::CS_WeekFundInfo, [](Player& player, ReadBuf& /*request*/) {
    tellFund(player);
    return OR_Succeed;
  });
  realm.on(SocketCommand::CS_WeekFundSign, takeDay);
}

}  // namespace server
