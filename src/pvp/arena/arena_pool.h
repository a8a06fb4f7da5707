// The ladder of the arena: where the player stands, whom he can meet, and what his fights brought.
#pragma once

#include <optional>

#include "net/messages/arena.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/lists/paged_list.h"

// Somebody in his place.
struct ArenaPoolDT : BasePoolDT<int64_t> {
  int m_iRank = 0;
  GeneralPlayerPool::Ref m_PlayerInfo;
};

// Places that the player has passed for the first time, and what they brought.
struct ArenaBreakRankInfo {
  int mCurRank = 0;
  int mRankBreakNum = 0;
  int mBreakSyceeNum = 0;
};

class ArenaPool : public Tracked {
 public:
  using List = std::vector<std::shared_ptr<ArenaPoolDT>>;
  static constexpr int SWEEP_MAX_NUM = 5;

  ArenaPool();
  void f_Init();
  void RegSocketMessage();

  // --- The ladder ---
  bool m_IsOnRank() const { return standing_.isOnRank != 0; }
  int m_iRank() const { return standing_.uRank; }
  int m_iHighstRank() const { return standing_.uiHighstRank; }
  int m_iTargetRank() const;                         // the last place of the next better award
  int m_iTimes() const { return standing_.uTimes; }  // fights today
  // Whom he can meet, and he himself: the last place first.
  const List& f_GetArenaList() const { return opponents_; }
  PagedList<ArenaPoolDT>& f_GetRankList() { return ranks_; }
  // Only the first twenty may challenge the first ten.
  bool f_CheckChallengeRankLimit(int rank) const;
  // What it is worth to pass so many places and to stand on this one, in ingots.
  static int f_GetRankBreakSycee(int curRank, int breakRank);

  // --- What the last fights brought ---
  bool mIsFinish() const { return result_.has_value(); }
  CMsg_SC_ArenaRet m_ArenaRet() const { return result_.value_or(CMsg_SC_ArenaRet{}); }
  const CMsg_SC_ArenaSweepRet& m_sArenaSweepRet() const { return sweep_; }
  const std::optional<CMsg_SC_ArenaChooseAward>& m_sArenaChooseAwardRet() const { return card_; }
  bool m_bShowInfo() const { return record_.has_value(); }  // the player has not been told yet
  std::optional<ArenaBreakRankInfo> f_GetInfo() { return std::exchange(record_, std::nullopt); }

  // --- Requests; opponents are named by their places ---
  void f_ArenaList(SocketCallbackDT callbacks);
  void f_ArenaChallenge(int rank, SocketCallbackDT callbacks);
  void f_ArenaSweep(int rank, SocketCallbackDT callbacks);
  void f_ArenaChooseAward(SocketCallbackDT callbacks);

 private:
  static std::shared_ptr<ArenaPoolDT> entryOf(int64_t userId, int rank);
  void onStanding(const CMsg_SC_Arena& standing);
  void onOpponents(const RecordList<CMsg_RTC_ArenaListNode>& nodes);
  void onResult(const CMsg_SC_ArenaRet& result);
  void onSweep(const CMsg_SC_ArenaSweepRet& sweep) { sweep_ = sweep; }
  void onCard(const CMsg_SC_ArenaChooseAward& card) { card_ = card; }
  void onRanks(const CMsg_RTC_ArenaRankList& ranks);
  void startDay();
  void onLineBack();

  CMsg_SC_Arena standing_;
  List opponents_;
  bool hasAsked_ = false;  // for them
  PagedList<ArenaPoolDT> ranks_;
  std::optional<CMsg_SC_ArenaRet> result_;  // none while a fight is being worked out
  CMsg_SC_ArenaSweepRet sweep_;
  std::optional<CMsg_SC_ArenaChooseAward> card_;
  std::optional<ArenaBreakRankInfo> record_;
};
