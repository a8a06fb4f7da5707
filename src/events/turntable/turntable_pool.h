// The turntable: ten prizes, a pot that they empty, and boxes for the draws of a week.
#pragma once

#include <vector>

#include "net/conn/base_socket.h"
#include "net/messages/activity.h"
#include "net/router/message_router.h"
#include "playerdata/award.h"
#include "playerdata/score_box.h"
#include "tables/events/turntable_lottery.h"

class TurntablePool : public Tracked {
 public:
  void RegSocketMessage();

  // --- The table; its prizes stand in the order of their rows ---
  static const std::vector<const TurntableLotteryDT*>& f_GetPrizes();
  static int f_GetPrice(bool isTen);  // ingots
  int64_t f_GetEnd() const;

  // --- What the server has told ---
  int m_CurSyceeRemain() const { return pot_; }
  const std::vector<TurntableLotteryInfo>& m_RecordList() const { return records_; }
  int m_BoxCount() const { return boxes_.uLotteryTime; }  // draws of this week
  std::vector<ScoreBox> f_GetBoxes() const;
  // Of the last request for draws.
  const AwardList& m_TurntableAwardList() const { return won_; }
  int f_GetFirstSlot() const { return firstSlot_; }  // where the first prize stands; from 0

  void f_QueryTurntableInfo(SocketCallbackDT callbacks);
  void f_QueryTurntableBoxInfo(SocketCallbackDT callbacks);
  void f_QueryLotteryDraw(bool isTen, SocketCallbackDT callbacks);
  void f_QueryTurntableBox(int index, SocketCallbackDT callbacks);

 private:
  void askAnew();
  void CallbackscTurntableInfo(const RecordList<TurntableLotteryInfo>& records);
  void CallbackscTurntableLottery(const RecordList<TurntableLottery>& draws);
  void CallbackscTurntableBox(const SC_TurntableBoxInfo& boxes);

  int pot_ = 0, begin_ = 0;
  std::vector<TurntableLotteryInfo> records_;
  SC_TurntableBoxInfo boxes_;
  AwardList won_;
  int firstSlot_ = 0;
};
