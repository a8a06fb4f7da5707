/*
 * Keeps the payments that the server has told of and answers questions about them. onPayments
 * merges each message into payments_, and the totals walk that whole list on each call, with
 * prices taken from the table. The purchase counts per tier come separately, through onHistory.
 */
#include "shop/pay/recharge_pool.h"

#include "framework/game/events.h"
#include "framework/game/session.h"
#include "framework/util/math.h"
#include "net/conn/game_socket.h"
#include "tables/base/sc_pool.h"
#include "tables/shop/pccaccy.h"
#include "tables/util/common_tools.h"

namespace {

using Payment = CMsg_SC_PccaccyRecordInfoNode;

// A tier that is missing from the table counts as 0.
int yuanOf(const Payment& payment) {
  const PccaccyDT* tier = tables().m_PaySC.f_GetSC(payment.payId);
  return tier ? tier->iPccaccyNum : 0;
}

// The begin belongs to the window, the end does not: from 100 to 200, a payment at 199 counts and
// one at 200 does not.
bool isWithin(const Payment& payment, const TimeWindow& window) {
  return window.begin <= payment.time && payment.time < window.end;
}

bool isSame(const Payment& a, const Payment& b) {
  return a.payId == b.payId && a.time == b.time;
}

}  // namespace

void RechargePool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_RechargeHistory, this, &RechargePool::onHistory);
  game.f_RegMessage(SocketCommand::SC_RechargeRecord, this, &RechargePool::onPayments);
}

// Counts are replaced, not added, so the same message twice changes nothing.
void RechargePool::onHistory(const SC_RechargeHistory& history) {
  for (const auto& [tier, times] : history.nodes)
    if (tier > 0) times_[tier] = times;
}

// The whole list comes with each login, and then what is new. Two alike in one second are two.
void RechargePool::onPayments(const RecordList<Payment>& payments) {
  // True only for the first message of a login; the exchange also notes that login for the next
  // call.
  const bool isFirst = std::exchange(login_, session().m_iLogins) != session().m_iLogins;
  std::vector<Payment> all;
  std::ranges::copy(payments, std::back_inserter(all));
  // Clears the old list only if the new one begins with all of it. With A and B held, a first
  // message of A, B, C leaves three payments instead of five, while one with only C is appended.
  // The size is compared first because std::equal would otherwise read past the end of the shorter
  // list.
  if (isFirst && all.size() >= payments_.size() &&
      std::equal(payments_.begin(), payments_.end(), all.begin(), isSame))
    payments_.clear();
  payments_.insert(payments_.end(), all.begin(), all.end());
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

int RechargePool::f_GetTimes(int tier) const {
  const auto times = times_.find(tier);
  return times == times_.end() ? 0 : times->second;
}

template <class Wanted>
int RechargePool::sum(Wanted wanted) const {
  // Added up in 64 bits, and made an int only at the end.
  int64_t yuan = 0;
  for (const Payment& payment : payments_)
    if (wanted(payment)) yuan += yuanOf(payment);
  return ccMath::f_ToInt(yuan);
}

int RechargePool::f_GetAllRechageMoney() const {
  return sum([](const Payment&) { return true; });
}

int RechargePool::f_GetAllRechageMoney(const TimeWindow& window) const {
  return sum([&](const Payment& payment) { return isWithin(payment, window); });
}

int RechargePool::f_GetAllRechageMoneyToday() const {
  // Goes by the server's time, read once, so all payments are compared with the same moment.
  return sum([now = session().f_GetServerTime()](const Payment& payment) {
    return CommonTools::f_CheckSameDay(now, payment.time);
  });
}

// Gives the sum of that day, not its largest payment: 6 and 30 make 36.
int RechargePool::f_GetDayRechageMoneyMax(const DateTime& day) const {
  return sum([&](const Payment& payment) {
    const DateTime paid = ccMath::time_t2DateTime(payment.time);
    return paid.year == day.year && paid.month == day.month && paid.day == day.day;
  });
}

// A single payment must match exactly; two of 30 do not make one of 60.
bool RechargePool::f_GetIsSingleRecharge(int money, const TimeWindow& window) const {
  return std::ranges::any_of(payments_, [&](const Payment& payment) {
    return isWithin(payment, window) && yuanOf(payment) == money;
  });
}

// Looks through all payments held, whatever their time.
bool RechargePool::f_GetMonthCard(int tier) const {
  return std::ranges::any_of(payments_,
                             [tier](const Payment& payment) { return payment.payId == tier; });
}
