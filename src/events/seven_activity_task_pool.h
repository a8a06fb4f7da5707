// The festival of a new server's first days: tasks and a half-price offer for each of them.
#pragma once

#include <map>

#include "events/sevenday/seven_day_tasks.h"
#include "net/messages/activity.h"
#include "playerdata/award.h"
#include "playerdata/lists/list_pool.h"
#include "tables/activities/half_discount.h"

struct SevenActivityTaskPoolDT : BasePoolDT<int64_t> {
  const SevenActivityTaskDT* m_SevenActivityTaskDT = nullptr;
  int m_result = 0;          // how far the player is
  bool isFinsh = false;      // only on its day and later
  bool isGain = false;       // the award was taken
  bool isToldFinsh = false;  // by the server, which may know better

  bool isWaiting() const { return isFinsh && !isGain; }
  AwardList f_GetAwards() const;
};

struct HalfDiscountPoolDT {
  const HalfDiscountDT* m_HalfDiscountDT = nullptr;
  int BuyTime = 0;

  int f_GetPrice() const { return m_HalfDiscountDT->iCostNum * m_HalfDiscountDT->iDiscount / 10; }
  bool isSoldOut() const { return BuyTime >= m_HalfDiscountDT->iBuyNum; }
};

class SevenActivityTaskPool : public BasePool<SevenActivityTaskPoolDT> {
 public:
  void f_Init() override;
  void RegSocketMessage() override;

  // --- When it takes place ---
  // Asks when the server was opened. UIMessageDef::UI_UpdateSevenBtn tells that it is known.
  void f_GetOpenTime();
  int OpenSeverTime() const { return openTime_; }  // seconds since 1970; 0 = not known yet
  int f_GetDay() const;                            // 1 is the first one; 0 = not known yet
  int64_t f_GetEnd() const;                        // of tasks and offers
  int64_t f_GetAwardEnd() const;                   // of the time in which awards can be taken
  bool f_IsOpen() const;                           // awards can be taken

  // --- Tasks: the pool's own records, in the order of their days ---
  // Works out anew what is done, and what waits behind EM_ReddotMsgType::SevenDayTask.
  void f_LoadDate();
  // So many awards wait on that day; with a tab, only on that one.
  int f_GetWaiting(int day, int tab = kNone) const;

  // --- The offer of a day; null when it has none ---
  const HalfDiscountPoolDT* f_GetHalfDiscount(int day) const;

  // --- Requests ---
  void f_GetTaskInfo(SocketCallbackDT callbacks);
  void f_GetSevenAward(int taskId, SocketCallbackDT callbacks);
  void f_HalfInfo(SocketCallbackDT callbacks);
  void f_GetHalfInfo(int day, SocketCallbackDT callbacks);  // buys the offer

 private:
  void onLineBack();
  void SevenDayTaskInfo(const RecordList<taskInfo>& kinds);
  void onGained(const RecordList<taskGain>& tasks);
  void SevenHalfInfo(const RecordList<HalfDiscInfo>& offers);
  void SaveOpenSeverTime(const struct OpenSeverTime& time);

  int openTime_ = 0;
  std::map<int, int> told_;  // progress by kind, of which only the server knows
  std::map<int, HalfDiscountPoolDT> offers_;
};
