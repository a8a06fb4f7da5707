// The daily stages: each is open on some weekdays, has several difficulties, and is won once a day.
#pragma once

#include "net/messages/battle.h"
#include "playerdata/award.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "tables/dungeon/daily_pve_gate.h"
#include "tables/dungeon/daily_pve_info.h"

struct DailyPveInfoPoolDT : BasePoolDT<int64_t> {
  const DailyPveInfoDT* m_DailyPveInfoDT = nullptr;
  int TodayPassTimes = 0;
};

// Every stage has its record from the start. Pages hear of its news by the events of the dungeon.
class DailyPveInfoPool : public BasePool<DailyPveInfoPoolDT> {
 public:
  using Gates = std::vector<const DailyPveGateDT*>;

  void f_Init() override;
  void RegSocketMessage() override;

  // --- Stages ---
  static bool f_CheckTime(const DailyPveInfoDT& stage, int64_t timeNow);  // it is open on that day
  static std::string f_GetOpenStr(const DailyPveInfoDT& stage);           // "周一三开启"
  static Gates f_GetGates(int64_t stageId);                               // its difficulties
  static bool f_CanBeWon(const DailyPveInfoPoolDT& stage);  // today: it is open, and not won yet
  // The same, and the player's level is enough for one of its difficulties.
  static bool f_IsWaiting(const DailyPveInfoPoolDT& stage);

  // --- The last fight ---
  bool isFinish = false;  // its result is there
  int Star = 0;           // 0 = lost
  AwardList listAwardData;

  // --- Requests ---
  // Has EM_ReddotMsgType::DailyPve counted anew, and asks the server once what has been won today.
  void f_DailyPveInfo(SocketCallbackDT callbacks);
  void f_Challenge(const DailyPveGateDT& gate, SocketCallbackDT callbacks);

 private:
  void CheckRedPoint() const;
  void OnResultCallback(const SC_DailyPveFight& result);
  void onPassed(const RecordList<SC_DailyPveFightInfo>& stages);
  void onNextDay();

  int pveId_ = 0;  // the difficulty of the last fight
  LoadGate loaded_;
};
