// The hunt for a piece of the gods: draws with a limit a day, boxes for the points that they bring,
// and a ranking of all hunters.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/activity.h"
#include "net/messages/common.h"
#include "net/router/message_router.h"
#include "playerdata/award.h"
#include "playerdata/score_box.h"
#include "playerdata/time_window.h"
#include "tables/equipment/god_dress.h"

// What some places of the ranking get.
struct GodRankData {
  int m_BeginRank = 0, m_End_Rank = 0;
  AwardList m_ResourceCommonDTList;
};

class GodDressPool : public Tracked {
 public:
  void RegSocketMessage();

  // --- The event; null when there is none. It can be seen a day longer than one can draw ---
  const GodDressDT* f_GetEvent() const;
  static TimeWindow f_GetDrawDays(const GodDressDT& event);
  static std::vector<GodRankData> f_GetRankAwards(const GodDressDT& event);

  // --- The player ---
  int m_TodayCurCount() const { return info_.uTodayScore; }     // draws
  int m_CurAccumIntegral() const { return info_.uTotalScore; }  // points for the boxes
  std::vector<ScoreBox> f_GetBoxes(const GodDressDT& event) const;
  // With his own place and score; entries with place 0 are empty.
  const SC_GodDressRankInfo& m_GodDressRankInfo() const { return ranking_; }
  const AwardList& m_GodAwardList() const { return drawn_; }  // by the last draws

  // --- Requests ---
  // The first single draw of a day costs a tenth.
  int f_GetPrice(const GodDressDT& event, bool isTen) const;
  void f_QueryGodDressInfo(SocketCallbackDT callbacks);
  void f_QueryGodDressBuy(const GodDressDT& event, bool isTen, SocketCallbackDT callbacks);
  void f_QueryGodDressBox(int index, SocketCallbackDT callbacks);

 private:
  void CallbackGodDressInfo(const SC_GodDressInfo& info) { info_ = info; }
  void CallbackGodDressBoxInfo(const SC_GodDressBox& boxes) { boxes_ = boxes; }
  void CallbackGodDressRankInfo(const SC_GodDressRankInfo& ranking) { ranking_ = ranking; }
  void AddAward(const RecordList<SC_CenterAwardNode>& awards);

  SC_GodDressInfo info_;
  SC_GodDressBox boxes_;
  SC_GodDressRankInfo ranking_;
  AwardList drawn_;
};
