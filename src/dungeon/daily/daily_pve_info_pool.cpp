/*
 * Tracks which daily stages have been won today and tells from that, the weekday and the player's
 * level whether one is waiting. f_Init makes a record for each table row; the server's list and
 * the fight results raise its count, and the next day clears it. A fight result is credited
 * through the gate that f_Challenge remembered, so the request has to come first.
 */
#include "dungeon/daily/daily_pve_info_pool.h"

#include "framework/game/events.h"
#include "framework/util/math.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/reddot_message_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/base/sc_pool.h"

namespace {

// Shares its index with openDays, so both have to begin with Sunday.
constexpr const char* kWeekdays[] = {"日", "一", "二", "三", "四", "五", "六"};

// From Sunday.
std::array<bool, 7> openDays(const DailyPveInfoDT& stage) {
  return {stage.iOpen0 == 1, stage.iOpen1 == 1, stage.iOpen2 == 1, stage.iOpen3 == 1,
          stage.iOpen4 == 1, stage.iOpen5 == 1, stage.iOpen6 == 1};
}

}  // namespace

void DailyPveInfoPool::f_Init() {
  for (const DailyPveInfoDT* row : tables().m_DailyPveInfoSC.f_GetAll()) {
    const auto stage = std::make_shared<DailyPveInfoPoolDT>();
    stage->iId(row->iId);
    stage->m_DailyPveInfoDT = row;
    f_Save(stage);
  }
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &DailyPveInfoPool::onNextDay});
}

void DailyPveInfoPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_DailyPveFight, this, &DailyPveInfoPool::OnResultCallback);
  game.f_RegMessage(SocketCommand::SC_DailyPveFightInfo, this, &DailyPveInfoPool::onPassed);
}

// --- Stages ---

bool DailyPveInfoPool::f_CheckTime(const DailyPveInfoDT& stage, int64_t timeNow) {
  // The weekday has to count from 0 for Sunday to 6, as the array does; at() throws for anything
  // else.
  return openDays(stage).at(ccMath::f_GetDayOfWeekByTime(timeNow));
}

// A stage open on days 1, 3 and 5 gives "周一三五开启". Sunday has index 0 and so comes first when it is
// open.
std::string DailyPveInfoPool::f_GetOpenStr(const DailyPveInfoDT& stage) {
  const std::array<bool, 7> days = openDays(stage);
  std::string text = "周";
  for (std::size_t day = 0; day < days.size(); ++day)
    if (days[day]) text += kWeekdays[day];
  return text + "开启";
}

DailyPveInfoPool::Gates DailyPveInfoPool::f_GetGates(int64_t stageId) {
  Gates gates;
  // A gate's iType holds the id of its stage. Without a match the list stays empty, and
  // f_IsWaiting is then false.
  std::ranges::copy_if(tables().m_DailyPveGateSC.f_GetAll(), std::back_inserter(gates),
                       [stageId](const DailyPveGateDT* gate) { return gate->iType == stageId; });
  return gates;
}

bool DailyPveInfoPool::f_CanBeWon(const DailyPveInfoPoolDT& stage) {
  // A single win closes the stage until the count is cleared.
  return stage.TodayPassTimes == 0 &&
         f_CheckTime(*stage.m_DailyPveInfoDT, BaseSocket::f_GetServerTime());
}

bool DailyPveInfoPool::f_IsWaiting(const DailyPveInfoPoolDT& stage) {
  const int level = pools().m_UserData->f_GetProperty(eUserAttr_Level);
  return f_CanBeWon(stage) &&
         std::ranges::any_of(f_GetGates(stage.iId()), [level](const DailyPveGateDT* gate) {
           // One gate within the player's level is enough.
           return gate->iLevelLimit1 <= level;
         });
}

void DailyPveInfoPool::CheckRedPoint() const {
  const auto waits = [](const Ref& stage) { return f_IsWaiting(*stage); };
  // A flag, not a number: three waiting stages still set 1.
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::DailyPve,
                                        std::ranges::any_of(f_GetAll(), waits) ? 1 : 0);
}

// --- What the server says ---

void DailyPveInfoPool::OnResultCallback(const SC_DailyPveFight& result) {
  isFinish = true;
  Star = result.uStars;
  const DailyPveGateDT* gate = tables().m_DailyPveGateSC.f_GetSC(pveId_);
  // The way back to the record goes from the remembered gate to its iType. If either is not found,
  // the stars are kept but no win is counted.
  const Ref stage = gate ? f_GetForId(gate->iType) : nullptr;
  if (Star > 0 && stage) ++stage->TodayPassTimes;
}

void DailyPveInfoPool::onPassed(const RecordList<SC_DailyPveFightInfo>& stages) {
  // Being on the list counts as one win. The count is set, not raised, so receiving the list again
  // changes nothing.
  for (const SC_DailyPveFightInfo& passed : stages)
    if (const Ref stage = f_GetForId(passed.id)) stage->TodayPassTimes = 1;
  CheckRedPoint();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_DUNGEON_CHAPTER_UPDATE);
}

void DailyPveInfoPool::onNextDay() {
  for (const Ref& stage : f_GetAll()) stage->TodayPassTimes = 0;
  CheckRedPoint();
}

// --- Requests ---

void DailyPveInfoPool::f_DailyPveInfo(SocketCallbackDT callbacks) {
  // Goes by the counts at hand; onPassed checks again once the list arrives.
  CheckRedPoint();
  loaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_DailyPveFightInfo, std::move(answer));
  });
}

void DailyPveInfoPool::f_Challenge(const DailyPveGateDT& gate, SocketCallbackDT callbacks) {
  pveId_ = gate.iId;
  listAwardData = readAwards(gate.szAward);
  // Cleared before the request goes out, so that the end of an earlier fight isn't taken for this
  // one's.
  isFinish = false;
  ask(SocketCommand::CS_DailyPveFight, std::move(callbacks), gate.iId);
}
