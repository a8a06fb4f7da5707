/*
 * Keeps the progress of festival awards and their red dots up to date, and sends the requests that
 * query and take them. Subclasses supply the sum for a span of days and may refine it for each
 * award.
 */
#include "events/festival/festival_award_pool.h"

#include "net/conn/ask.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"

FestivalAwardPool::FestivalAwardPool(SocketCommand info, SocketCommand get)
    : info_(info), get_(get) {}

void FestivalAwardPool::f_CheckRedPoint() {
  // Awards for the same days share one call of f_GetSum. If they need 100, 500 and 1000 and the
  // sum is 600, two are ready and their dot gets 2.
  std::map<std::pair<int, int>, int> sums;  // by the days for which they are
  std::map<EM_ReddotMsgType, int> waiting;
  for (const Ref& award : f_GetAll()) {
    const auto [sum, isNew] = sums.try_emplace({award->iFirstDay, award->iEndDay});
    if (isNew) sum->second = f_GetSum(award->window());
    award->mProgress = f_GetProgress(*award, sum->second);
    // Adding even a 0 makes an entry for the dot, so that it is cleared below when nothing waits.
    waiting[award->dot] += f_Waits(*award);
  }
  const bool isOpen = f_GetIsOpensystem(EM_NeedLevel::Festivals);
  for (const auto& [dot, count] : waiting)
    pools().m_ReddotMessagePool->f_MsgSet(dot, isOpen ? count : 0);
}

void FestivalAwardPool::f_SetTaken(int awardId, bool isTaken) {
  if (const Ref award = f_GetForId(awardId))
    award->f_SetTaken(isTaken);
  else
    MessageBox::ASSERT("节日活动没有奖励 {0}", awardId);
}

void FestivalAwardPool::f_QueryInfo(SocketCallbackDT callbacks) {
  // Runs on each call, even when the gate has no need to ask the server again.
  f_CheckRedPoint();
  loaded_.f_Load(std::move(callbacks),
                 [this](SocketCallbackDT answer) { ask(info_, std::move(answer)); });
}

void FestivalAwardPool::f_GetAward(int awardId, SocketCallbackDT callbacks) {
  ask(get_, std::move(callbacks), awardId);
}
