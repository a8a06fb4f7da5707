/*
 * Works out from the server's last answer which fund runs, until when, and which day comes next.
 * An answer replaces info_ as a whole, then the red dot is set and the pages are told; taking an
 * award just sends a request. The end of the fund moves when it is bought, and the window for the
 * red dot moves with it.
 */
#include "activities/funds/week_fund_pool.h"

#include "events/seven_activity_task_pool.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/time_window.h"
#include "tables/base/sc_pool.h"

namespace {

constexpr int64_t kDay = 24 * 3600;

}  // namespace

void WeekFundPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_WeekFundInfo, this,
                                         &WeekFundPool::CallbackWeekFundInfo);
}

const WeekFundDT* WeekFundPool::f_GetCurWeekFund() const {
  return tables().m_WeekFundSC.f_GetSC(info_.id);
}

WeekFundPool::EM_WeekFundGetState WeekFundPool::f_GetState(int day) const {
  const uint8_t state = info_.signTime.at(static_cast<std::size_t>(day));
  // Numbers above OverGet count as OverGet too, so an unknown state cannot open a day.
  return state < OverGet ? static_cast<EM_WeekFundGetState>(state) : OverGet;
}

int WeekFundPool::f_GetNextDay() const {
  // Stops at the first CanGet: HasGet, OverGet, CanGet give 2. Without one it runs out at kDays.
  int day = 0;
  while (day < kDays && f_GetState(day) != CanGet) ++day;
  return day;
}

AwardList WeekFundPool::f_GetAwards(const WeekFundDT& fund, int day) {
  const std::array<RowText, kDays> awards{fund.szAward1, fund.szAward2, fund.szAward3,
                                          fund.szAward4, fund.szAward5, fund.szAward6,
                                          fund.szAward7};
  return readAwards(awards.at(static_cast<std::size_t>(day)));
}

// The first fund lasts as long as the player's first week, the others as their rows say.
int64_t WeekFundPool::f_GetEnd() const {
  const WeekFundDT* fund = f_GetCurWeekFund();
  if (!fund) return 0;
  int64_t end = TimeWindow::ofDay(fund->iActivityEnd);
  if (fund->iId == kFirstFund) {
    // Goes back to the start of the opening day and adds seven days: opened at 10:00 on day 1, the
    // sale ends as day 8 begins.
    const int64_t opened = pools().m_SevenActivityTaskPool->OpenSeverTime();
    end = opened - ccMath::f_GetSecondOfDayByTime(opened) + kDays * kDay;
  }
  // Buyers get three days more, so for them the first fund lasts ten days.
  return f_IsBought() ? end + kDaysAfter * kDay : end;
}

bool WeekFundPool::f_CheckWeekFundOpen() const {
  const WeekFundDT* fund = f_GetCurWeekFund();
  if (!fund) return false;
  // A start of 0 leaves just the end to matter.
  if (fund->iId == kFirstFund) return TimeWindow{0, f_GetEnd()}.isOpen();
  const int days = ccMath::f_GetTotalDaysByTime(BaseSocket::f_GetServerTime()) -
                   ccMath::f_GetTotalDaysByTime(pools().m_SevenActivityTaskPool->OpenSeverTime());
  // Later funds need both: 13 days since the first one, and a time within their own dates.
  return days >= kLaterFunds &&
         TimeWindow{TimeWindow::ofDay(fund->iActivityBegin), f_GetEnd()}.isOpen();
}

void WeekFundPool::CallbackWeekFundInfo(const SC_WeekFundInfo& info) {
  info_ = info;
  f_CheckWeekFundRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void WeekFundPool::f_CheckWeekFundRedPoint() const {
  const bool waits = f_CheckWeekFundOpen() && f_GetNextDay() < kDays;
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::WeekFund, waits ? 1 : 0);
}

void WeekFundPool::f_QueryWeekFundInfo(SocketCallbackDT callbacks) {
  // The window can close with the clock alone, so the dot is set without waiting for the answer.
  f_CheckWeekFundRedPoint();
  ask(SocketCommand::CS_WeekFundInfo, std::move(callbacks));
}

void WeekFundPool::f_GetWeekFundAward(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_WeekFundSign, std::move(callbacks));
}
