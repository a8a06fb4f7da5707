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

// The fund that a player has bought; another one begins anew.
struct WeekFund {
  int32_t id = 0, firstDay = 0;
  int32_t buyTime = 0;
  int32_t taken = 0;  // days
  FIELDS(id, firstDay, buyTime, taken)
};

struct Sale {
  int32_t id = 0, firstDay = 0, endDay = 0;
};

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
  const WeekFund& bought = player.state<WeekFund>();
  for (const WeekFundDT* fund : gameData().m_WeekFundSC.f_GetAll()) {
    if (fund->iId != Pool::kFirstFund && dayOfPlayer(player) <= Pool::kLaterFunds) continue;
    const Sale sale = saleOf(player, *fund);
    const bool isBought = bought.id == sale.id && bought.firstDay == sale.firstDay;
    if (today >= sale.firstDay && today < sale.endDay + (isBought ? Pool::kDaysAfter : 0))
      return sale;
  }
  return {};
}

// Buys it as soon as enough has been paid.
WeekFund& fundOf(Player& player, const Sale& sale) {
  WeekFund& fund = player.state<WeekFund>();
  if (fund.id != sale.id || fund.firstDay != sale.firstDay) fund = {sale.id, sale.firstDay};
  const WeekFundDT* row = gameData().m_WeekFundSC.f_GetSC(sale.id);
  const int paid = yuanPaid(player, Clock::beginOf(sale.firstDay), Clock::beginOf(sale.endDay) - 1);
  if (row && fund.buyTime == 0 && paid >= row->iRechargeNum)
    fund.buyTime = player.realm.clock.seconds();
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

}  // namespace

void addWeekFunds(Realm& realm) {
  realm.onPayment([](Player& player, const Payment&) { tellFund(player); });
  realm.on(SocketCommand::CS_WeekFundInfo, [](Player& player, ReadBuf& /*request*/) {
    tellFund(player);
    return OR_Succeed;
  });
  realm.on(SocketCommand::CS_WeekFundSign, takeDay);
}

}  // namespace server
