/*
 * Adds up what the player spent on the days of a festival and offers the awards of the consume
 * table for it. HistoryConstPool holds the daily amounts, and TotalConsumptionPool reads their sum
 * as the progress of its awards. News of either spending or taken awards leads to f_CheckRedPoint,
 * which works out progress and red dots again.
 */
#include "events/festival/consumption_pools.h"

#include "framework/util/math.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/events/new_year_sycee_consume.h"
#include "tables/util/common_tools.h"

// Ids are dates such as 20270131, so each is turned into a time before it is compared with the
// window. The sum is kept in 64 bits and narrowed once at the end.
int HistoryConstPool::f_GetAppointTimeRanges(const TimeWindow& days) const {
  int64_t sum = 0;
  for (const Ref& day : f_GetAll()) {
    const int64_t begin = ccMath::f_Data2Int(ccMath::f_ToInt(day->iId()));
    if (days.begin <= begin && begin <= days.end) sum += day->m_iConst;
  }
  return ccMath::f_ToInt(sum);
}

// Progress is stored in the awards, so it would stay at the old sum without this.
void HistoryConstPool::f_ListChanged() {
  pools().m_TotalConsumptionPool->f_CheckRedPoint();
}

void TotalConsumptionPool::f_Init() {
  constexpr int kTitle = 2057;  // text
  constexpr int kProps = 2;     // tab of ShopPage
  for (const NewYearSyceeConsumeDT* row : tables().m_NewYearSyceeConsumeSC.f_GetAll()) {
    const auto award = std::make_shared<FestivalAwardDT>();
    // Must be the row's id, because onTaken finds the award by the id that the server sends.
    award->iId(row->iId);
    award->szTitle = CommonTools::f_GetTransLanguage(kTitle, row->iCondition);
    award->awards = readAwards(row->szAward);
    award->iCondition = row->iCondition;
    award->iFirstDay = row->iTimeBegin;
    award->iEndDay = row->iTimeEnd;
    award->dot = EM_ReddotMsgType::TotalConst;
    award->szUIName = "ShopPage";
    award->iUIParam = kProps;
    f_Save(award);
  }
}

void TotalConsumptionPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_NewYearSyceeConsumeInfo, this,
                                         &TotalConsumptionPool::onTaken);
}

int TotalConsumptionPool::f_GetSum(const TimeWindow& days) const {
  return pools().m_HistoryConstPool->f_GetAppointTimeRanges(days);
}

// All awards are marked first, so that the dots are counted once for the whole message.
void TotalConsumptionPool::onTaken(const RecordList<SC_TotalConsumotion>& awards) {
  for (const SC_TotalConsumotion& award : awards) f_SetTaken(award.m_DTId);
  f_CheckRedPoint();
}
