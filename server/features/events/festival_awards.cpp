// What the festival of a month gives for recharging, spending, tasks and signing in.
#include "events/festival/new_year_sign_pool.h"
#include "events/festival/red_packet_task_pool.h"
#include "framework/util/math.h"
#include "net/messages/activity.h"
#include "server/awards.h"
#include "server/game_data.h"
#include "server/months.h"
#include "server/past_months.h"
#include "server/payments.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/events/new_year_multi_recharge_award.h"
#include "tables/events/new_year_single_recharge_award.h"
#include "tables/events/new_year_sycee_consume.h"
#include "tables/events/red_packet_task.h"
#include "tables/game/game_param.h"

namespace server {

namespace {

constexpr int32_t kChanged = 2;  // a list of what is different
// One message carries rows of both recharge tables, and this number beside the row's id tells
// which table it is from.
enum RechargeAward : uint8_t { kSingle = 1, kMulti = 2 };

// Rows that the player has taken in this month.
struct FestivalAwards {
  std::set<int32_t> single, multi, spent, tasks;
  FIELDS(single, multi, spent, tasks)
};

// What pay() needs to know of a row. The caller works out isReached and the awards first, so the
// four kinds of claim share one order of checks.
struct Claim {
  int32_t id;
  TimeWindow days;
  bool isReached;
  AwardList awards;
};

// Refuses by date, then by what was taken, then by the condition, and marks the row before it
// gives the awards. The callers go on only when the result is zero, so they rely on OR_Succeed
// being 0.
int32_t pay(Player& player, std::set<int32_t>& taken, const Claim& claim) {
  if (!claim.days.holds(player.realm.clock.seconds())) return eOR_OutOfTimeRange;
  if (taken.contains(claim.id)) return eOR_TimesLimit;
  if (!claim.isReached) return eOR_ParamErr;
  taken.insert(claim.id);
  giveAwards(player, claim.awards);
  return OR_Succeed;
}

// --- Recharging ---

int32_t tellRecharged(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_NewYearRechargeAwardInfo> taken;
  const FestivalAwards& awards = thisMonth<FestivalAwards>(player);
  for (const int32_t id : awards.single) taken.push_back({static_cast<int16_t>(id), kSingle});
  for (const int32_t id : awards.multi) taken.push_back({static_cast<int16_t>(id), kMulti});
  player.push(taken, {{kChanged}});
  return OR_Succeed;
}

// One payment must match the amount exactly. A payment of 100 does not reach a row that asks for
// 50, and two payments of 50 do not reach one that asks for 100.
bool hasPaidAtOnce(Player& player, int yuan, const TimeWindow& days) {
  return std::ranges::any_of(paymentsOf(player), [&](const Payment& payment) {
    return payment.yuan == yuan && days.holds(payment.time);
  });
}

int yuanPaidIn(Player& player, const TimeWindow& days) {
  return yuanPaid(player, static_cast<int32_t>(days.begin), static_cast<int32_t>(days.end));
}

int32_t payForOnePayment(Player& player, ReadBuf& request) {
  const auto* row = gameData().m_NewYearSingleRechargeAwardSC.f_GetSC(request.f_ReadInt());
  if (!row) return eOR_ParamErr;
  const TimeWindow days = TimeWindow::ofDays(row->iTimeBeg, row->iTimeEnd);
  const bool isPaid = hasPaidAtOnce(player, row->iCondition, days);
  if (const int32_t refusal = pay(player, thisMonth<FestivalAwards>(player).single,
                                  {row->iId, days, isPaid, readAwards(row->szAward)}))
    return refusal;
  player.push(std::vector<SC_NewYearRechargeAwardInfo>{{static_cast<int16_t>(row->iId), kSingle}},
              {{kChanged}});
  return OR_Succeed;
}

int32_t payForAllPayments(Player& player, ReadBuf& request) {
  const auto* row = gameData().m_NewYearMultiRechargeAwardSC.f_GetSC(request.f_ReadInt());
  if (!row) return eOR_ParamErr;
  const TimeWindow days = TimeWindow::ofDays(row->iTimeBeg, row->iTimeEnd);
  // Here the payments are added up and may exceed the condition: 60 and 50 make 110, which reaches
  // a row for 100.
  const int yuan = yuanPaidIn(player, days);
  if (const int32_t refusal =
          pay(player, thisMonth<FestivalAwards>(player).multi,
              {row->iId, days, yuan >= row->iCondition, readAwards(row->szAward)}))
    return refusal;
  player.push(std::vector<SC_NewYearRechargeAwardInfo>{{static_cast<int16_t>(row->iId), kMulti}},
              {{kChanged}});
  return OR_Succeed;
}

// --- Spending ---

SC_HistoryConst spentOn(Player& player, int32_t day) {
  const DateTime date = ccMath::time_t2DateTime(Clock::beginOf(day));
  // Packs the date into one decimal number: year 2030, month 3, day 7 gives (2030 * 100 + 3) * 100
  // + 7 = 20300307.
  return {(date.year * 100 + date.month) * 100 + date.day, timesOn(player, Deed::SyceeSpent, day)};
}

void tellSpending(Player& player) {
  constexpr int32_t kAll = 0;
  std::vector<SC_HistoryConst> days;
  for (const auto& [day, sycee] : daysOf(player, Deed::SyceeSpent))
    days.push_back(spentOn(player, day));
  player.push(days, {{kAll}});
}

int32_t tellSpent(Player& player, ReadBuf& /*request*/) {
  std::vector<SC_TotalConsumotion> taken;
  for (const int32_t id : thisMonth<FestivalAwards>(player).spent) taken.push_back({id});
  player.push(taken, {{kChanged}});
  return OR_Succeed;
}

// Deeds are counted by day numbers, so the window's seconds are turned into days first. Payments,
// by contrast, are compared by their seconds.
int doneIn(Player& player, Deed deed, const TimeWindow& days) {
  return timesOf(player, deed, Clock::dayOf(static_cast<int32_t>(days.begin)),
                 Clock::dayOf(static_cast<int32_t>(days.end)));
}

int32_t payForSpending(Player& player, ReadBuf& request) {
  const auto* row = gameData().m_NewYearSyceeConsumeSC.f_GetSC(request.f_ReadInt());
  if (!row) return eOR_ParamErr;
  const TimeWindow days = TimeWindow::ofDays(row->iTimeBegin, row->iTimeEnd);
  const int sycee = doneIn(player, Deed::SyceeSpent, days);
  if (const int32_t refusal =
          pay(player, thisMonth<FestivalAwards>(player).spent,
              {row->iId, days, sycee >= row->iCondition, readAwards(row->szAward)}))
    return refusal;
  player.push(std::vector<SC_TotalConsumotion>{{row->iId}}, {{kChanged}});
  return OR_Succeed;
}

// --- Tasks ---

const std::map<int32_t, Deed> kTasks = {
    {1, Deed::Login},
    {2, Deed::MainStage},
    {3, Deed::ArenaFight},
    {4, Deed::EnergySpent},
    {5, Deed::SyceeSpent},
    {6, Deed::YuanPaid},
    {RedPacketTaskPool::mRecruitGiftTaskID, Deed::SuperiorRecruit},
};

// These cost something.
const std::set<Deed> kPaidFor = {Deed::SyceeSpent, Deed::YuanPaid, Deed::SuperiorRecruit};

TimeWindow daysOf(const RedPacketTaskDT& row) {
  return TimeWindow::ofDays(row.iTimeBegin, row.iTimeEnd);
}

int32_t doneFor(Player& player, const RedPacketTaskDT& row) {
  const auto deed = kTasks.find(row.iTaskType);
  // A task type that kTasks does not list counts as nothing done, rather than as an error.
  if (deed == kTasks.end()) return 0;
  return doneIn(player, deed->second, daysOf(row));
}

// Of this one kind, or of all.
void tellTasks(Player& player, std::optional<Deed> only = {}) {
  // Keyed by task type, as progress is told by type and not by row. Rows of one type write to the
  // same entry and the last one read stays, so they need the same dates for the number to fit them
  // all.
  std::map<uint8_t, int32_t> done;
  for (const RedPacketTaskDT* row : gameData().m_RedPacketTaskSC.f_GetAll()) {
    const auto deed = kTasks.find(row->iTaskType);
    if (deed != kTasks.end() && (!only || *only == deed->second))
      done[static_cast<uint8_t>(row->iTaskType)] = doneFor(player, *row);
  }
  std::vector<SC_RedPacketTaskTypeUpdate> kinds;
  for (const auto& [kind, times] : done) kinds.push_back({kind, times});
  // The deed handler calls this for whatever was done, so a deed without a task row must send
  // nothing.
  if (!kinds.empty()) player.push(kinds, {{kChanged}});
}

int32_t tellAllTasks(Player& player, ReadBuf& /*request*/) {
  tellTasks(player);
  std::vector<SC_RedPacketTaskInfo> taken;
  for (const int32_t id : thisMonth<FestivalAwards>(player).tasks)
    taken.push_back({static_cast<int16_t>(id), 1});
  player.push(taken, {{kChanged}});
  return OR_Succeed;
}

int32_t payForTask(Player& player, ReadBuf& request) {
  const RedPacketTaskDT* row = gameData().m_RedPacketTaskSC.f_GetSC(request.f_ReadInt());
  if (!row) return eOR_ParamErr;
  const bool isDone = doneFor(player, *row) >= row->iConditonParam;
  if (const int32_t refusal =
          pay(player, thisMonth<FestivalAwards>(player).tasks,
              {row->iId, daysOf(*row), isDone, RedPacketTaskPool::f_GetAwards(*row)}))
    return refusal;
  player.push(std::vector<SC_RedPacketTaskInfo>{{static_cast<int16_t>(row->iId), 1}}, {{kChanged}});
  return OR_Succeed;
}

// --- The end of the month ---

// What somebody has recharged or spent for, and not taken, waits in the award centre.
void leaveUntaken(Player& player) {
  constexpr int kRow = 18;  // of its table
  // The sets are those of the past month's own record. Ids left in the award centre are inserted
  // there too, so a second run finds them taken and leaves nothing twice.
  forPastMonth<FestivalAwards>(player, [&](int32_t month, FestivalAwards& taken) {
    AwardList untaken;
    const auto leave = [&](std::set<int32_t>& ids, int32_t id, const AwardList& awards) {
      if (ids.insert(id).second) addAwards(untaken, awards);
    };
    // The tables carry the dates of the running month, so they are moved back by the age of the
    // record: with month number 25 on the clock and 24 on the record, ago is 1 and both ends go
    // back one month.
    const auto days = [ago = player.realm.clock.month() - month](int32_t first, int32_t end) {
      return TimeWindow::ofDays(datedBack(first, ago), datedBack(end, ago));
    };
    for (const auto* row : gameData().m_NewYearSingleRechargeAwardSC.f_GetAll())
      if (hasPaidAtOnce(player, row->iCondition, days(row->iTimeBeg, row->iTimeEnd)))
        leave(taken.single, row->iId, readAwards(row->szAward));
    for (const auto* row : gameData().m_NewYearMultiRechargeAwardSC.f_GetAll())
      if (yuanPaidIn(player, days(row->iTimeBeg, row->iTimeEnd)) >= row->iCondition)
        leave(taken.multi, row->iId, readAwards(row->szAward));
    for (const auto* row : gameData().m_NewYearSyceeConsumeSC.f_GetAll())
      if (doneIn(player, Deed::SyceeSpent, days(row->iTimeBegin, row->iTimeEnd)) >= row->iCondition)
        leave(taken.spent, row->iId, readAwards(row->szAward));
    // Only tasks whose deed is in kPaidFor are left for the player. An untaken task for logins or
    // arena fights lapses with its month.
    for (const RedPacketTaskDT* row : gameData().m_RedPacketTaskSC.f_GetAll())
      if (const auto task = kTasks.find(row->iTaskType);
          task != kTasks.end() && kPaidFor.contains(task->second) &&
          doneIn(player, task->second, days(row->iTimeBegin, row->iTimeEnd)) >= row->iConditonParam)
        leave(taken.tasks, row->iId, RedPacketTaskPool::f_GetAwards(*row));
    // All four tables add to one list, so a month leaves at most one entry, and none when nothing
    // was missed.
    if (!untaken.empty()) leaveInAwardCentre(player, kRow, {}, untaken);
  });
}

// --- Signing in: some days make a cycle, and it begins anew ---

struct FestivalSigns {
  // Index of the cycle that count belongs to, reckoned from the first day of signing in.
  int32_t cycle = 0;
  // Days signed in this cycle, and at the same time the index of the next row to pay.
  uint8_t count = 0;
  int32_t signedAt = 0;
  std::map<int32_t, uint8_t> counts{};  // of the other cycles
  FIELDS(cycle, count, signedAt, counts)
};

// iParam1 and iParam2 bound the days of signing in, and iParam3 is the length of a cycle in days.
// The row has to exist, since it is returned by reference.
const GameParamDT& signTimes() {
  constexpr int kSignIn = 50;
  return *gameData().m_GameParamSC.f_GetSC(kSignIn);
}

FestivalSigns& signsOf(Player& player) {
  FestivalSigns& signs = thisMonth<FestivalSigns>(player);
  const int32_t begin = Clock::dayOf(static_cast<int32_t>(ccMath::f_Data2Int(signTimes().iParam1)));
  // Whole cycles since the beginning: with begin 100, a length of 7 and today 115, 15 / 7 gives
  // cycle 2. The lower bound of 1 avoids a division by zero when no length is set.
  const int32_t cycle = (player.realm.clock.day() - begin) / std::max(signTimes().iParam3, 1);
  if (signs.cycle != cycle) {
    // The old count is stored under the old number before both are replaced. Going from cycle 0
    // with 5 signs to cycle 1 sets counts[0] to 5, and count becomes 0, since the map makes a new
    // entry with zero.
    signs.counts[signs.cycle] = signs.count;
    signs.count = signs.counts[cycle];
    signs.cycle = cycle;
  }
  player.realm.clock.read(signs.signedAt);
  return signs;
}

int32_t tellSigns(Player& player, ReadBuf& /*request*/) {
  const FestivalSigns& signs = signsOf(player);
  player.push(SC_NewYearSignInfo{signs.count, signs.signedAt});
  return OR_Succeed;
}

int32_t sign(Player& player, ReadBuf& request) {
  const Clock& clock = player.realm.clock;
  FestivalSigns& signs = signsOf(player);
  const auto& rows = gameData().m_NewYearSignSC.f_GetAll();
  if (!TimeWindow::ofDays(signTimes().iParam1, signTimes().iParam2).holds(clock.seconds()))
    return eOR_OutOfTimeRange;
  // The size check keeps the index below in range. The other test compares day numbers, so a late
  // sign and an early one the next day both count, however few hours lie between.
  if (signs.count >= rows.size() || Clock::dayOf(signs.signedAt) == clock.day())
    return eOR_TimesLimit;
  const NewYearSignDT& row = *rows[signs.count];
  // iRechargeNum is what must have been paid today; with 0 no payment is needed.
  if (timesOn(player, Deed::YuanPaid, clock.day()) < row.iRechargeNum) return eOR_ParamErr;
  ++signs.count;
  signs.signedAt = clock.seconds();
  giveAwards(player, NewYearSignPool::f_GetAwards(row));
  return tellSigns(player, request);
}

}  // namespace

void addFestivalAwards(Realm& realm) {
  realm.payWhenDue(leaveUntaken);
  realm.onArrival(tellSpending);
  realm.onDeed([](Player& player, Deed deed, int) {
    if (kPaidFor.contains(deed))
      thisMonth<FestivalAwards>(player);  // it is counted also for who never looks at it
    if (deed == Deed::SyceeSpent)
      player.push(std::vector{spentOn(player, player.realm.clock.day())}, {{kChanged}});
    tellTasks(player, deed);
  });
  realm.on(SocketCommand::CS_NewYearRechargeAwardInfo, tellRecharged);
  realm.on(SocketCommand::CS_NewYearSingleRechargeAward, payForOnePayment);
  realm.on(SocketCommand::CS_NewYearMultiRechargeAward, payForAllPayments);
  realm.on(SocketCommand::CS_NewYearSyceeConsumeInfo, tellSpent);
  realm.on(SocketCommand::CS_NewYearSyceeConsume, payForSpending);
  realm.on(SocketCommand::CS_RedPacketTaskInfo, tellAllTasks);
  realm.on(SocketCommand::CS_RedPacketTask, payForTask);
  realm.on(SocketCommand::CS_NewYearSignInfo, tellSigns);
  realm.on(SocketCommand::CS_NewYearSign, sign);
}

}  // namespace server
