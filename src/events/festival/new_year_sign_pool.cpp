/*
 * Turns the sign-in table into numbered days and tracks which are taken, which is next and which
 * must wait. The server's message sets that state in onSigned, and f_Waits combines it with
 * today's recharge and a locally stored mark to decide on the dot. The mark is the end of the
 * current cycle, so it lapses by itself when the next cycle starts.
 */
#include "events/festival/new_year_sign_pool.h"

#include "engine/app/app.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/row_awards.h"
#include "shop/pay/recharge_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/game_param.h"
#include "tables/util/common_tools.h"
#include "ui/navigation.h"

namespace {

constexpr int kSignIn = 50;  // row of the game parameters

// The end of the awards that the player has looked at last.
std::string seenKey() {
  // The user id keeps accounts on the same device apart.
  return formatted("FestivalSign{0}", session().m_iUserId);
}

}  // namespace

AwardList NewYearSignPool::f_GetAwards(const NewYearSignDT& row) {
  return f_GetRowAwards({{row.iGrandAwardType1, row.iGrandAwardID1, row.iGrandAwardNum1},
                         {row.iGrandAwardType2, row.iGrandAwardID2, row.iGrandAwardNum2},
                         {row.iGrandAwardType3, row.iGrandAwardID3, row.iGrandAwardNum3},
                         {row.iGrandAwardType4, row.iGrandAwardID4, row.iGrandAwardNum4}});
}

// The days follow the order of their rows, whatever their ids are.
void NewYearSignPool::f_Init() {
  const GameParamDT* times = tables().m_GameParamSC.f_GetSC(kSignIn);
  // Without this row the pool stays empty. f_GetCycleEnd relies on that: it leaves on an empty
  // pool before it reads the same row unchecked.
  if (!times) return;
  for (const NewYearSignDT* row : tables().m_NewYearSignSC.f_GetAll()) {
    const auto day = std::make_shared<FestivalAwardDT>();
    // Counts before f_Save, so the days become 1, 2, 3 without gaps, as the comparison with
    // eSignedDays in onSigned requires.
    day->iId(f_Count() + 1);
    day->szTitle = formatted("第{0}天 充值{1}元", day->iId(), row->iRechargeNum);
    day->awards = f_GetAwards(*row);
    day->iCondition = row->iRechargeNum;
    day->iFirstDay = times->iParam1;
    day->iEndDay = times->iParam2;
    day->dot = EM_ReddotMsgType::NewYearSign;
    day->szUIName = Places::kRecharge.page;
    day->iUIParam = Places::kRecharge.tab;
    // Until the server has answered, only the first day is within reach.
    day->isLater = day->iId() > 1;
    f_Save(day);
  }
}

void NewYearSignPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_NewYearSignInfo, this,
                                         &NewYearSignPool::onSigned);
}

void NewYearSignPool::f_GetAward(int /*day*/, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_NewYearSign, std::move(callbacks));
}

// With a length of 7 days and 10 days gone, one cycle has passed and the end is 14 days after the
// beginning, or the festival's end if that is sooner. A length of 0 or less makes the festival a
// single cycle and avoids a division by zero.
int64_t NewYearSignPool::f_GetCycleEnd() const {
  constexpr int kDay = 24 * 3600;
  if (f_GetAll().empty() || !f_GetAll().front()->window().isOpen()) return 0;
  const TimeWindow festival = f_GetAll().front()->window();
  const int64_t length = int64_t{tables().m_GameParamSC.f_GetSC(kSignIn)->iParam3} * kDay;
  if (length <= 0) return festival.end;
  const int64_t passed = (session().f_GetServerTime() - festival.begin) / length;
  return std::min(festival.begin + (passed + 1) * length, festival.end);
}

void NewYearSignPool::f_SetSeen() {
  App::get().settings().set(seenKey(), ccMath::f_ToInt(f_GetCycleEnd()));
  f_CheckRedPoint();
}

// The window is ignored: each day's award depends on what was recharged today, not on the
// festival's total.
int NewYearSignPool::f_GetSum(const TimeWindow& /*days*/) const {
  return pools().m_RechargePool->f_GetAllRechageMoneyToday();
}

// Until he has been there the dot also tells him that there is something to recharge for.
bool NewYearSignPool::f_Waits(const FestivalAwardDT& day) const {
  const auto isSeen = [this] {
    return App::get().settings().getInt(seenKey()) == ccMath::f_ToInt(f_GetCycleEnd());
  };
  return day.isReady() || (!day.isTaken() && !day.isLater && day.window().isOpen() && !isSeen());
}

void NewYearSignPool::onSigned(const SC_NewYearSignInfo& told) {
  // With 3 days signed, day 4 is later if the last signing was today, and is open if it was
  // earlier. Day 5 is later in both cases.
  const bool isToday =
      CommonTools::f_CheckSameDay(told.lastSignedTime, session().f_GetServerTime());
  for (const Ref& day : f_GetAll()) {
    day->f_SetTaken(day->iId() <= told.eSignedDays);
    day->isLater = day->iId() > told.eSignedDays + (isToday ? 0 : 1);
  }
  f_CheckRedPoint();
}
