/*
 * Keeps what the server tells of the sale: the offers with the progress, the rebate, and the
 * awards for everybody with the count of purchases. Requests go out by ask(), and the messages
 * registered in RegSocketMessage bring the news, which is stored before the pages are told.
 * Progress governs the rebate: below kWholeWay it is neither asked for nor given out. Taking it
 * sets progress back to 0 locally, the one change that rests on the answer to a request instead of
 * a message.
 */
#include "activities/discount/time_discount_pool.h"

#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/time_window.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"

namespace {

void tell() {
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

}  // namespace

void TimeDiscountPool::RegSocketMessage() {
  using enum SocketCommand;
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SC_DiscountPropInfo, this, &TimeDiscountPool::OnInfoCallback);
  game.f_RegMessage(SC_DiscountRechargeInfo, this, &TimeDiscountPool::OnRechargeInfo);
  game.f_RegMessage(SC_DiscountProp, this, &TimeDiscountPool::OnBuyCallback);
  game.f_RegMessage(SC_DiscountAllServInfo, this, &TimeDiscountPool::OnOpenServ);
  game.f_RegMessage(SC_DiscountAllServ, this, &TimeDiscountPool::OnOpenServGet);
}

// --- What is known ---

bool TimeDiscountPool::f_IsFor(const DiscountPropDT& row, int level, int64_t serverTime) {
  // The dates are text in the table and become numbers for the window.
  const auto day = [](const RowText& text) { return ccMath::atoi(text); };
  // Both level limits are inclusive: with 20 and 40, level 40 still belongs and 41 does not.
  return level >= row.iRankDownLimit && level <= row.iRankUpLimit &&
         TimeWindow::ofDays(day(row.szBeginTime), day(row.szEndTime)).holds(serverTime);
}

bool TimeDiscountPool::f_CheckOpenTimeLimitActTime() const {
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  const int64_t now = BaseSocket::f_GetServerTime();
  // One fitting row is enough. This goes by the tables, not by the offers the server has sent, so
  // it can be asked before any have come.
  return std::ranges::any_of(tables().m_DiscountPropSC.f_GetAll(),
                             [=](const DiscountPropDT* row) { return f_IsFor(*row, level, now); });
}

std::vector<TimeDiscountPool::Offer> TimeDiscountPool::f_GetOffers() const {
  std::vector<Offer> offers;
  // An id without a row is left out, so the result may be shorter than the server's list. The rows
  // are borrowed from the tables.
  for (const auto& [id, buyTimes] : offers_.info)
    if (const DiscountPropDT* row = tables().m_DiscountPropSC.f_GetSC(id))
      offers.push_back({row, buyTimes});
  return offers;
}

const DiscountRechargeDT* TimeDiscountPool::m_DiscountRechargeDT() const {
  // Progress is checked first, so a rebate told earlier vanishes as soon as progress falls back.
  // An id that the table lacks should be expected to give no row either, which is why callers test
  // for null.
  return m_proc() < kWholeWay ? nullptr : tables().m_DiscountRechargeSC.f_GetSC(recharge_.id);
}

int64_t TimeDiscountPool::f_GetRechargeEnd() const {
  constexpr int64_t kHour = 3600;
  const DiscountRechargeDT* row = m_DiscountRechargeDT();
  // The table gives the length in hours: 48 become 172800 seconds after the beginning. The 64-bit
  // kHour makes the product a 64-bit one. Without a rebate the end is 0.
  return row ? recharge_.timeBeg + row->iDiscountTime * kHour : 0;
}

int TimeDiscountPool::f_GetTakenTimes(const DiscountAllServDT& award) const {
  // Looks the award up with find, since operator[] would add an entry and cannot be used in a
  // const method. One never taken counts as 0.
  const auto taken = taken_.find(award.iId);
  return taken == taken_.end() ? 0 : taken->second;
}

// --- What the server says ---

void TimeDiscountPool::OnInfoCallback(const SC_DiscountPropInfo& offers) {
  offers_ = offers;
  tell();
}

void TimeDiscountPool::OnRechargeInfo(const SC_DiscountRechargeInfo& recharge) {
  recharge_ = recharge;
  tell();
}

void TimeDiscountPool::OnBuyCallback(const SC_DiscountProp& bought) {
  // The message carries the new progress, which is stored even if the id is not among the offers.
  offers_.iProc = bought.iProc;
  for (auto& offer : offers_.info)
    if (offer.id == bought.id) offer.buyTimes = 1;
  tell();
}

void TimeDiscountPool::OnOpenServ(const RecordList<SC_DiscountAllServInfo>& awards) {
  buyCount_ = awards.values[0];
  // Cleared first, so that an award no longer listed goes back to 0 instead of keeping its old
  // count.
  taken_.clear();
  for (const SC_DiscountAllServInfo& award : awards) taken_[award.id] = award.num;
  tell();
}

void TimeDiscountPool::OnOpenServGet(const SC_DiscountAllServ& award) {
  // The message names the award without a total being read from it, so the count is raised here. A
  // first taking starts from the 0 that operator[] inserts and ends at 1. Adding in 64 bits keeps
  // the largest int from overflowing before it is narrowed.
  int& times = taken_[award.id];
  times = ccMath::f_ToInt(int64_t{times} + 1);
  tell();
}

// --- Requests ---

void TimeDiscountPool::f_RequestInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_DiscountPropInfo, std::move(callbacks));
}

void TimeDiscountPool::f_Buy(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_DiscountProp, std::move(callbacks), static_cast<int32_t>(id));
}

void TimeDiscountPool::f_ChargeInfo(SocketCallbackDT callbacks) {
  // Success is reported at once, so a caller that waits for the answer goes on as usual and finds
  // no rebate.
  if (m_proc() < kWholeWay) return callbacks.m_ccCallbackSuc(OR_Succeed);  // there is none yet
  ask(SocketCommand::CS_DiscountRechargeInfo, std::move(callbacks));
}

// With it the way begins anew, which no message has to tell.
void TimeDiscountPool::f_ChargeGet(SocketCallbackDT callbacks) {
  // Progress is reset before the caller's callback runs, so whatever that draws sees the rebate
  // gone. On failure it stays as it was. Just the success callback is moved out; the one for
  // failure is still needed below.
  const auto beginAnew = [this, then = std::move(callbacks.m_ccCallbackSuc)](const Arg& result) {
    offers_.iProc = 0;
    then(result);
  };
  ask(SocketCommand::CS_DsicountRecharge, {{this, beginAnew}, callbacks.m_ccCallbackFail});
}

void TimeDiscountPool::f_OpenServInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_DiscountAllServInfo, std::move(callbacks));
}

void TimeDiscountPool::f_OpenServGet(int id, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_DiscountAllServ, std::move(callbacks), static_cast<int32_t>(id));
}
