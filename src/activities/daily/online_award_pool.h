// Awards for the time that the player has been there today.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/activity.h"
#include "playerdata/award.h"
#include "tables/activities/online_award.h"

struct OnlineAwardPoolDT {
  const OnlineAwardDT* m_OnlineAwardDT = nullptr;
  bool m_isGet = false;

  int mTime() const { return m_OnlineAwardDT->iTime; }  // minutes
};

// Those of today, the earliest first. Pages hear of news by UIMessageDef::UI_UPDATE_USERINFOR.
class OnlineAwardPool : public Tracked {
 public:
  using Awards = std::vector<OnlineAwardPoolDT>;

  void f_Init();
  void RegSocketMessage();

  const Awards& f_GetAll() const { return awards_; }
  int m_timeSecondToday() const;  // goes on by itself
  bool f_IsReached(const OnlineAwardPoolDT& award) const {
    return m_timeSecondToday() >= award.mTime() * 60;
  }
  static std::vector<const OnlineAwardDT*> f_GetRows(int weekday);  // 0 and 7 are both Sunday

  void f_QueryInfo(SocketCallbackDT callbacks);
  void f_GetAward(int id, SocketCallbackDT callbacks);

 private:
  void Callback_OnlineInfo(const RecordList<SC_OpenServOnlineAwardInfo>& states);
  void CheckRedPoint();

  Awards awards_;
  int weekday_ = -1;  // on which they are given
  int seconds_ = 0;
  std::optional<double> toldAt_;  // real time: a machine that sleeps is not there
};
