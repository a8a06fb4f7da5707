/*
 * Keeps the state of the wheel: spins done, the last multiplier, the server's day and the lines of
 * the winners. The queries only send; the data comes in through three callbacks, which
 * RegSocketMessage has to register first. The next spin is not stored but found in the table by
 * the number of spins done, and the red dot is worked out again when that number or the day
 * changes.
 */
#include "events/skyfortune/sky_fortune_pool.h"

#include <algorithm>

#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/time_window.h"
#include "playerdata/user_data_unit.h"
#include "tables/activities/open_sky_fortune_time.h"
#include "tables/base/sc_pool.h"

namespace {

// On other days the wheel may turn as well, but no dot calls for it.
constexpr int kLuckyDays[] = {2, 8, 15, 30, 45, 60};  // of the server, on which the dot is lit

std::string recordOf(std::string_view name, int hundredths) {
  return formatted(
      "恭喜[6FFF48FF][{0}][FFFFFFFF]参与了天降横财活动，收获了[F44B6AFF]{1}[FFFFFFFF]倍大奖！",
      name, hundredths / 100.0);
}

}  // namespace

void SkyFortunePool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_DescendFortuneInfo, this, &SkyFortunePool::CallbackInfo);
  game.f_RegMessage(SocketCommand::SC_DescendFortune, this, &SkyFortunePool::CallbackFortune);
  game.f_RegMessage(SocketCommand::SC_DescendForuneRecord, this,
                    &SkyFortunePool::Callback_RecordData_Update);
}

int64_t SkyFortunePool::f_GetEnd() const {
  // 0 stands for closed as well as for unknown, so callers have a single value to test before they
  // offer a spin.
  if (openDay_ == 0) return 0;  // the server has not told yet
  const OpenSkyFortuneTimeDT* days =
      f_GetOpenRow(tables().m_OpenSkyFortuneTimeSC.f_GetAll(), &OpenSkyFortuneTimeDT::iOpenTime,
                   &OpenSkyFortuneTimeDT::iEndTime);
  return days ? TimeWindow::ofDay(days->iEndTime) : 0;
}

// Counts the rows open to this level: with required levels 0, 0, 1 and 3, a player of level 1 gets
// 3 spins.
int SkyFortunePool::f_GetAllowance() const {
  const int vip = pools().m_UserData->m_iVipLv();
  return static_cast<int>(
      std::ranges::count_if(tables().m_DescendFortuneSC.f_GetAll(),
                            [vip](const DescendFortuneDT* spin) { return spin->iVip <= vip; }));
}

const DescendFortuneDT* SkyFortunePool::f_GetNext() const {
  const auto& spins = tables().m_DescendFortuneSC.f_GetAll();
  // times_ is also the index of the next row: after 2 spins it is row 2, the third one. This needs
  // the rows in the order of the spins. The VIP level is not looked at, so a caller has to compare
  // with f_GetAllowance as well.
  const auto index = static_cast<std::size_t>(times_);
  return index < spins.size() ? spins[index] : nullptr;
}

std::vector<int> SkyFortunePool::f_GetMultipliers(const DescendFortuneDT& spin) {
  return ccMath::f_String2ArrayInt(spin.szTimes, ";");
}

// Takes the server's numbers as they are, replacing what was counted here. Both are needed by
// CheckRedPoint, so it comes last.
void SkyFortunePool::CallbackInfo(const SC_DescendFortuneInfo& info) {
  times_ = info.num;
  openDay_ = info.openServerDay;
  CheckRedPoint();
}

// It counts from now on, however long the wheel turns.
void SkyFortunePool::CallbackFortune(const SC_DescendFortune& fortune) {
  // The answer holds only the multiplier, so the count and the player's own line are added here,
  // the line in front of the older ones.
  won_ = fortune.times;
  ++times_;
  records_.insert(records_.begin(), recordOf(asWritten(pools().m_UserData->m_szRoleName()), won_));
  CheckRedPoint();
}

// The player's last spin is the first one of his.
void SkyFortunePool::Callback_RecordData_Update(const RecordList<SC_DescendForuneRecord>& records) {
  // The name is compared as it was received; asWritten is applied only to the lines that are
  // shown.
  const auto own = std::ranges::find(records, pools().m_UserData->m_szRoleName(),
                                     [](const auto& record) { return record.szRoleName.view(); });
  // 0 if the player is not in the list, which keeps the page from telling a prize for a lost spin.
  // This also replaces a multiplier left by CallbackFortune.
  won_ = own == records.end() ? 0 : (*own).iTimes;
  records_.clear();
  for (const SC_DescendForuneRecord& record : records)
    records_.push_back(recordOf(asWritten(record.szRoleName), record.iTimes));
}

void SkyFortunePool::CheckRedPoint() const {
  const bool isLucky = std::ranges::count(kLuckyDays, openDay_) > 0;
  // With the wheel open on day 15, 3 spins allowed and 1 done, the dot gets 2; on day 16 it gets
  // 0. Before the server has told its day, openDay_ is 0, which is no lucky day either.
  const int left = isLucky && f_GetEnd() > 0 ? std::max(f_GetAllowance() - times_, 0) : 0;
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::SkyFortune, left);
}

void SkyFortunePool::f_QueryInfo(SocketCallbackDT callbacks) {
  CheckRedPoint();  // other scenes have forgotten it
  // The gate decides whether the request is sent at all, so the dot is set above and does not
  // depend on an answer.
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_DescendFortuneInfo, std::move(answer));
  });
}

void SkyFortunePool::f_QueryRecord(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_DescendForuneRecord, std::move(callbacks));
}

// Checks nothing itself: time, allowance and money are up to the caller.
void SkyFortunePool::f_Fortune(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_DescendFortune, std::move(callbacks));
}
