/*
 * Fills two award pools from tables of the same shape and tells them apart by how progress is
 * measured. Both listen to the same message, whose records carry a kind, and each pool picks out
 * its own.
 */
#include "events/festival/recharge_award_pools.h"

#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "shop/pay/recharge_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/events/new_year_multi_recharge_award.h"
#include "tables/events/new_year_single_recharge_award.h"
#include "ui/navigation.h"

namespace {

// Compared with the type in the server's records, so the values must stay as they are.
enum AwardKind : uint8_t { kSingle = 1, kMulti = 2 };

// A template, since the two row types are distinct but share their column names. The title is a
// pattern whose {0} receives the condition: 30 gives "单笔充值30元".
template <class Row>
std::shared_ptr<FestivalAwardDT> awardOf(const Row& row, const char* title, EM_ReddotMsgType dot) {
  const auto award = std::make_shared<FestivalAwardDT>();
  award->iId(row.iId);
  award->szTitle = formatted(title, row.iCondition);
  award->awards = readAwards(row.szAward);
  award->iCondition = row.iCondition;
  award->iFirstDay = row.iTimeBeg;
  award->iEndDay = row.iTimeEnd;
  award->dot = dot;
  award->szUIName = Places::kRecharge.page;
  award->iUIParam = Places::kRecharge.tab;
  return award;
}

}  // namespace

void SingleRechargePool::f_Init() {
  for (const auto* row : tables().m_NewYearSingleRechargeAwardSC.f_GetAll())
    f_Save(awardOf(*row, "单笔充值{0}元", EM_ReddotMsgType::SingleRecharge));
}

void SingleRechargePool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_NewYearRechargeAwardInfo, this,
                                         &SingleRechargePool::onTaken);
}

// All or nothing: the progress is either the full condition or 0, and the sum is of no use because
// smaller payments do not add up here.
int SingleRechargePool::f_GetProgress(const FestivalAwardDT& award, int /*sum*/) const {
  const bool isPaid =
      pools().m_RechargePool->f_GetIsSingleRecharge(award.iCondition, award.window());
  return isPaid ? award.iCondition : 0;
}

// Ids of the other kind are skipped, as they refer to the other table. The dot is counted once,
// after all records are applied.
void SingleRechargePool::onTaken(const RecordList<SC_NewYearRechargeAwardInfo>& awards) {
  for (const auto& [id, type] : awards)
    if (type == kSingle) f_SetTaken(id);
  f_CheckRedPoint();
}

void MutiRechargePool::f_Init() {
  for (const auto* row : tables().m_NewYearMultiRechargeAwardSC.f_GetAll())
    f_Save(awardOf(*row, "累计充值{0}元", EM_ReddotMsgType::MutiRecharge));
}

void MutiRechargePool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_NewYearRechargeAwardInfo, this,
                                         &MutiRechargePool::onTaken);
}

// Here payments do add up, limited to the award's own days.
int MutiRechargePool::f_GetSum(const TimeWindow& days) const {
  return pools().m_RechargePool->f_GetAllRechageMoney(days);
}

void MutiRechargePool::onTaken(const RecordList<SC_NewYearRechargeAwardInfo>& awards) {
  for (const auto& [id, type] : awards)
    if (type == kMulti) f_SetTaken(id);
  f_CheckRedPoint();
}
