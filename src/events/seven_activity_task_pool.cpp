/*
 * Works out which tasks are done and how many awards wait. Progress comes from the player's own
 * data, gathered by standing, and from the values by kind in told_; onGained adds what the server
 * says of single tasks. These messages and the opening time all end in f_LoadDate, which joins the
 * sources and sets the red dot. The half-price offers are kept apart in offers_ and touch neither
 * tasks nor dot.
 */
#include "events/seven_activity_task_pool.h"

#include <algorithm>

#include "dungeon/dungeon_pool.h"
#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/row_awards.h"
#include "playerdata/user_data_unit.h"
#include "shop/pay/recharge_pool.h"
#include "tables/base/sc_pool.h"

namespace {

// Awards can still be taken for three days after the seven are over.
constexpr int kDay = 24 * 3600, kLasts = 7 * kDay, kAwardsLast = 10 * kDay;  // seconds
constexpr int kAll = 1;  // that requests for information carry

// Gathered once for each pass of f_LoadDate, so that all tasks are measured against the same
// state.
SevenDayStanding standing(int64_t openTime) {
  const RechargePool& paid = *pools().m_RechargePool;
  TeamPool& team = *pools().m_TeamPool;
  SevenDayStanding player{.level = pools().m_UserData->f_GetProperty(eUserAttr_Level),
                          .power = team.f_GetTotalBattlePower(),
                          .chapters = pools().m_DungeonPool->f_GetPassIdx(EM_DungeonType::Main),
                          .cards = team.f_GetCards(),
                          .equips = team.f_GetEquips(),
                          .treasures = team.f_GetTreasures(),
                          .yuan = paid.f_GetAllRechageMoney()};
  // The day is raised within the call: entry 0 asks for the opening day, entry 1 for the time 24
  // hours later.
  for (int day = 0; int& yuan : player.yuanOfDay)
    yuan = paid.f_GetDayRechageMoneyMax(ccMath::time_t2DateTime(openTime + day++ * kDay));
  // Cards are numbered from 1, so the first entry belongs to card 1.
  for (int card = 1; bool& has : player.hasMonthCard) has = paid.f_GetMonthCard(card++);
  return player;
}

}  // namespace

AwardList SevenActivityTaskPoolDT::f_GetAwards() const {
  const SevenActivityTaskDT& row = *m_SevenActivityTaskDT;
  return f_GetRowAwards({{row.iAwardType1, row.iAwardId1, row.iAwardNum1},
                         {row.iAwardType2, row.iAwardId2, row.iAwardNum2},
                         {row.iAwardType3, row.iAwardId3, row.iAwardNum3}});
}

void SevenActivityTaskPool::f_Init() {
  for (const SevenActivityTaskDT* row : tables().m_SevenActivityTaskSC.f_GetAll()) {
    const auto task = std::make_shared<SevenActivityTaskPoolDT>();
    task->iId(row->iId);
    task->m_SevenActivityTaskDT = row;
    f_Save(task);
  }
  // The row's id serves as the day: f_GetHalfDiscount and SevenHalfInfo look offers up by day
  // number in this map.
  for (const HalfDiscountDT* row : tables().m_HalfDiscountSC.f_GetAll())
    offers_[row->iId] = {.m_HalfDiscountDT = row};
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, &SevenActivityTaskPool::onLineBack});
}

// Something may have been taken whose result was lost with the line.
void SevenActivityTaskPool::onLineBack() {
  f_GetTaskInfo({});
  f_HalfInfo({});
}

void SevenActivityTaskPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_SevenDayTaskInfo, this,
                    &SevenActivityTaskPool::SevenDayTaskInfo);
  game.f_RegMessage(SocketCommand::SC_SevenDayTaskAward, this, &SevenActivityTaskPool::onGained);
  game.f_RegMessage(SocketCommand::SC_SevenDayTaskHalfDiscountInfo, this,
                    &SevenActivityTaskPool::SevenHalfInfo);
  game.f_RegMessage(SocketCommand::SC_OpenServTime, this,
                    &SevenActivityTaskPool::SaveOpenSeverTime);
}

// --- What the server says ---

void SevenActivityTaskPool::SevenDayTaskInfo(const RecordList<taskInfo>& kinds) {
  // Kinds that the message leaves out keep their earlier value.
  for (const taskInfo& kind : kinds) told_[kind.taskEnum] = kind.value;
  f_LoadDate();
}

void SevenActivityTaskPool::onGained(const RecordList<taskGain>& tasks) {
  for (const taskGain& told : tasks) {
    const Ref task = f_GetForId(told.taskID);
    if (!task) {
      MessageBox::ASSERT("七日活动没有任务 {0}", told.taskID);
      continue;
    }
    // The server's word is also kept in isToldFinsh, because f_LoadDate works out isFinsh anew and
    // would lose it.
    task->isFinsh = task->isToldFinsh = told.isFinsh != 0;
    task->isGain = told.isGain != 0;
  }
  f_LoadDate();
}

void SevenActivityTaskPool::SevenHalfInfo(const RecordList<HalfDiscInfo>& offers) {
  for (const HalfDiscInfo& told : offers)
    if (const auto offer = offers_.find(told.DayIdx); offer != offers_.end())
      offer->second.BuyTime = told.BuyTime;
}

void SevenActivityTaskPool::SaveOpenSeverTime(const struct OpenSeverTime& time) {
  openTime_ = time.value1;
  f_LoadDate();  // tasks count from their day on
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UpdateSevenBtn);
}

// --- When it takes place ---

void SevenActivityTaskPool::f_GetOpenTime() {
  GameSocket::GetInstance().f_SendBuf(SocketCommand::CS_OpenServTime, kAll);
}

int SevenActivityTaskPool::f_GetDay() const {
  if (openTime_ == 0) return 0;
  // Days are counted in spans of 24 hours from the opening, not from midnight: 86399 seconds after
  // it is still day 1, 86400 is day 2. The number is not capped and goes on past 7.
  return static_cast<int>((session().f_GetServerTime() - openTime_) / kDay) + 1;
}

int64_t SevenActivityTaskPool::f_GetEnd() const {
  // Widened before adding, since the sum of two ints could overflow for times close to 2^31.
  return int64_t{openTime_} + kLasts;
}

int64_t SevenActivityTaskPool::f_GetAwardEnd() const {
  return int64_t{openTime_} + kAwardsLast;
}

bool SevenActivityTaskPool::f_IsOpen() const {
  // While openTime_ is 0 the end lies in January 1970, so the event counts as closed until the
  // opening time is known.
  return !session().f_IsPast(f_GetAwardEnd());
}

// --- Tasks ---

void SevenActivityTaskPool::f_LoadDate() {
  const SevenDayStanding player = standing(openTime_);
  int waiting = 0;
  for (const Ref& task : f_GetAll()) {
    const SevenActivityTaskDT& row = *task->m_SevenActivityTaskDT;
    // Tasks already taken or of a later day keep their flags and are not counted. With the opening
    // time unknown the day is 0, which leaves out day 1 as well.
    if (task->isGain || row.iDayNum > f_GetDay()) continue;
    std::optional<int> progress = SevenDayTask::f_GetProgress(row, player);
    // The value told by the server fills in only where the player's own data gives no progress.
    if (const auto told = told_.find(row.itype); !progress && told != told_.end())
      progress = told->second;
    // With no progress from either side, isFinsh stays as onGained left it.
    if (progress) {
      task->m_result = *progress;
      // A rank can get worse again, so a rank task once done stays done. Other kinds fall back
      // when the goal is no longer reached, unless the server has called them done.
      task->isFinsh = task->isToldFinsh || SevenDayTask::f_IsReached(row, *progress) ||
                      (SevenDayTask::f_IsRank(row) && task->isFinsh);
    }
    waiting += task->isFinsh;
  }
  // After the end the dot goes out even if awards were left untaken.
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::SevenDayTask, f_IsOpen() ? waiting : 0);
}

// Counts by the flags that the last f_LoadDate left and does not refresh them.
int SevenActivityTaskPool::f_GetWaiting(int day, int tab) const {
  if (day > f_GetDay()) return 0;  // the server may know already that something is done
  return static_cast<int>(std::ranges::count_if(f_GetAll(), [=](const Ref& task) {
    const SevenActivityTaskDT& row = *task->m_SevenActivityTaskDT;
    return task->isWaiting() && row.iDayNum == day && (tab == kNone || row.iPage == tab);
  }));
}

const HalfDiscountPoolDT* SevenActivityTaskPool::f_GetHalfDiscount(int day) const {
  const auto offer = offers_.find(day);
  // The pointer leads into the map and stays valid, since f_Init fills it and no entry is erased.
  return offer == offers_.end() ? nullptr : &offer->second;
}

// --- Requests ---

void SevenActivityTaskPool::f_GetTaskInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_SevenDayTaskInfo, std::move(callbacks), kAll);
}

void SevenActivityTaskPool::f_GetSevenAward(int taskId, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_SevenDayTaskAward, std::move(callbacks), taskId);
}

void SevenActivityTaskPool::f_HalfInfo(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_SevenDayTaskHalfDiscountInfo, std::move(callbacks), kAll);
}

void SevenActivityTaskPool::f_GetHalfInfo(int day, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_SevenDayTaskHalfDiscount, std::move(callbacks), static_cast<uint8_t>(day));
}
