// The strongest players, and the strongest legions.
#pragma once

#include "legion/legion_info_pool_dt.h"
#include "net/messages/friends.h"
#include "net/messages/legion.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/lists/paged_list.h"

struct RankListPowerPoolDT : BasePoolDT<int64_t> {
  int m_Rank = 0;  // 0 = not ranked
  GeneralPlayerPool::Ref m_PlayerInfo;
  int m_PraiseTimes = 0;  // how often others have praised him
};

struct RankListLegionPoolDT : BasePoolDT<int64_t> {
  int m_Rank = 0;  // 0 = not ranked
  LegionInfoPoolDT m_LegionInfo;
  int64_t m_LegionPower = 0;
};

class RankListPool : public Tracked {
 public:
  using Player = std::shared_ptr<RankListPowerPoolDT>;
  using Legion = std::shared_ptr<RankListLegionPoolDT>;
  static constexpr int PraiseAwardSyceeNum = 5, SelfPraiseTimesLimit = 1;

  RankListPool();
  void RegSocketMessage();

  PagedList<RankListPowerPoolDT>& f_GetPowerList() { return players_; }
  PagedList<RankListLegionPoolDT>& f_GetLegionList() { return legions_; }
  // The player's own places. The first one stands in the list too, once that has come so far.
  const Player& f_GetSelfPower();
  const Legion& f_GetSelfLegion() const { return ownLegion_; }  // null = he is in none

  int m_SelfPraiseTimes() const { return praisesGiven_; }
  bool AlreadyPraise() const { return praisesGiven_ >= SelfPraiseTimesLimit; }
  void f_PowerPraise(int64_t userId, SocketCallbackDT callbacks);

 private:
  void onPlayers(const RecordList<RC_RankerUserPowerNode>& nodes);
  void addPlayer(const RC_RankerUserPowerNode& node);
  void updatePraises(const RC_RankerUserPowerNode& node);
  void onSelf(const RC_RankerUserPowerSelfNode& self);
  void onLegion(const RC_LegionPowerInfo& info);
  void onLegions(const RecordList<RC_RankerLegionPowerNode>& nodes);
  void onSelfLegion(const RC_RankerLegionPowerNode& self);

  PagedList<RankListPowerPoolDT> players_;
  PagedList<RankListLegionPoolDT> legions_;
  std::map<int64_t, Legion> knownLegions_;
  Player self_ = std::make_shared<RankListPowerPoolDT>();
  Legion ownLegion_;
  int praisesGiven_ = 0;
};
