/*
 * Holds the state of three festival parts and sends their requests. The exchange lives in the
 * records of GoodsPool, while the gifts and the step board are kept in plain members. Those
 * members change only when the server's messages reach onGift, onDailyGift and onSteps, so a
 * getter shows the last message and not the last request.
 */
#include "events/festival/new_year_activity_pool.h"

#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_param.h"

namespace {

constexpr int kDailyGift = 43;  // row of the game parameters

}  // namespace

// The row can name several needs but yields one award: the first entry counts and further ones are
// ignored. An empty list becomes a default resource, since front() on it would be undefined.
ExchangeOffer FestivalExchangePoolDT::f_GetOffer() const {
  const FestivalExchangeDT& row = *m_Template;
  const AwardList award = readAwards(row.szResAward);
  return {.id = row.iId,
          .needs = readAwards(row.szResNeed),
          .award = award.empty() ? ResourceCommonDT() : award.front(),
          .made = m_iBuyTimes,
          .most = row.iCount,
          .window = TimeWindow::ofDays(row.iBeginTime, row.iEndTime)};
}

NewYearActivityPool::NewYearActivityPool()
    : GoodsPool(tables().m_FestivalExchangeSC, SocketCommand::SC_FestivalExchange,
                SocketCommand::CS_FestivalExchangeInfo) {}

// The base call has to stay: this override only adds the three messages that the exchange does not
// use.
void NewYearActivityPool::RegSocketMessage() {
  GoodsPool::RegSocketMessage();
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_MammonGiftInfo, this, &NewYearActivityPool::onGift);
  game.f_RegMessage(SocketCommand::SC_NewYearGiftInfo, this, &NewYearActivityPool::onDailyGift);
  game.f_RegMessage(SocketCommand::SC_NewYearStepInfo, this, &NewYearActivityPool::onSteps);
}

// --- The exchange ---

void NewYearActivityPool::f_GetFestivaExchange(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_FestivalExchange, std::move(callbacks), id);
}

// --- The god of wealth ---

const MammonSendGiftDT* NewYearActivityPool::f_GetGift() const {
  // Below level 25 the result is null whatever the server has sent, so callers must check it even
  // after a successful query.
  const bool isComing = pools().m_UserData->f_GetProperty(eUserAttr_Level) >= kMammonMinLevel;
  return isComing ? tables().m_MammonSendGiftSC.f_GetSC(gift_.m_DTId) : nullptr;
}

// Dates are written as yyyymmdd. Counting on from the first of the month exposes days that do not
// exist: 20230230 is 20230201 plus 29 days, which is 2 March, and 2 differs from 30, so the result
// is 0. For 20230215 the 14 added days land on the 15th and the time is returned.
int64_t NewYearActivityPool::f_GetDay(const MammonSendGiftDT& gift) {
  constexpr int64_t kDay = 24 * 3600;
  const int first = gift.iStarTime / 100 * 100 + 1;
  const int64_t day = TimeWindow::ofDay(first) + (gift.iStarTime - first) * kDay;
  return ccMath::time_t2DateTime(day).day == gift.iStarTime % 100 ? day : 0;
}

int64_t NewYearActivityPool::f_GetLastGiftDay() const {
  const MammonSendGiftDT* today = f_GetGift();
  // Stays 0 when there is no gift today. Rows with an impossible date also give 0 and so never win
  // the comparison.
  int64_t last = 0;
  for (const MammonSendGiftDT* row : tables().m_MammonSendGiftSC.f_GetAll())
    if (today && row->iActivityType == today->iActivityType) last = std::max(last, f_GetDay(*row));
  return last;
}

void NewYearActivityPool::f_MammonSendGiftNewInfo(SocketCallbackDT callbacks) {
  giftLoaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_MammonGiftInfo, std::move(answer));
  });
}

void NewYearActivityPool::f_MammonSendGiftGet2(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_MammonGiftAward, std::move(callbacks));
}

// The four parameters are kinds of money, not amounts. Sycee gets the fixed 666, other kinds get
// 0, and parameters that are not positive are skipped.
AwardList NewYearActivityPool::f_GetDailyGift() {
  constexpr int kSyceeNum = 666;
  AwardList gift;
  const GameParamDT* row = tables().m_GameParamSC.f_GetSC(kDailyGift);
  if (!row) return gift;
  for (const int money : {row->iParam1, row->iParam2, row->iParam3, row->iParam4})
    if (money > 0) gift.push_back(moneyOf(money, money == eUserAttr_Sycee ? kSyceeNum : 0));
  return gift;
}

// Goes by the server's clock: second 43199 of the day is too early, 43200 is noon. The level limit
// is the same as for the newer gift.
bool NewYearActivityPool::f_IsDailyGiftTime() const {
  constexpr int kNoon = 12 * 3600;
  return ccMath::f_GetSecondOfDayByTime(session().f_GetServerTime()) >= kNoon &&
         pools().m_UserData->f_GetProperty(eUserAttr_Level) >= kMammonMinLevel;
}

void NewYearActivityPool::f_MammonSendGiftInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_NewYearGiftInfo, std::move(callbacks));
}

void NewYearActivityPool::f_MammonSendGiftGet(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_NewYearGiftRecv, std::move(callbacks));
}

// --- The step board ---

void NewYearActivityPool::f_SendDogNewYearInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_NewYearStepInfo, std::move(callbacks));
}

void NewYearActivityPool::f_SendDogNewYearStep(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_NewYearStep, std::move(callbacks));
}
