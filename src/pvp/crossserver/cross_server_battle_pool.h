// The battle between servers: the player's zone, title and streak, whom he has met, and the
// rankings.
#pragma once

#include <map>
#include <optional>

#include "net/messages/arena.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"
#include "playerdata/lists/paged_list.h"
#include "tables/pvp/cross_server_battle_title.h"
#include "tables/pvp/cross_server_battle_zone.h"

// Somebody of another server.
struct CrossServerBattlePoolDT {
  std::string m_ServerName, m_PlayerName;
  int m_CardId = 0;  // who leads his heroes
  int m_FrameId = 0;
  int m_Power = 0;
};

struct CrossServerBattleRankPoolDT : BasePoolDT<int64_t> {
  int m_Rank = 0;  // 0 = not ranked
  std::string m_TitleName, m_ServerName, m_PlayerName;
  int64_t m_PlayerPower = 0;
};

class CrossServerBattlePool : public Tracked {
 public:
  using RankList = PagedList<CrossServerBattleRankPoolDT>;

  void f_Init();
  void RegSocketMessage();

  // --- The player; the rows are never missing ---
  int BattleLeftTimes() const { return info_.iLeftTimes; }
  int BattleBuyTimes() const { return info_.iBuyTimes; }
  int BattleBuyTimesLimit() const;
  static int BuyTimesSyceeParam();  // what the first further fight of a day costs
  int Winstreak() const { return info_.iWinningTimes; }
  const CrossServerBattleZoneDT& ZoneTemplate() const;
  const CrossServerBattleTitleDT& TitleTemplate() const;
  int TitleStar() const { return info_.iCrossIntegral; }

  // --- The last fight ---
  const std::optional<CrossServerBattlePoolDT>& EnemyInfo() const { return enemy_; }
  bool IsFinish() const { return result_.has_value(); }
  bool IsWon() const { return result_ && result_->iResult > 0; }
  int ResultScore() const { return IsWon() ? winScore_ : loseScore_; }

  // --- Rankings, by zone ---
  std::map<int, RankList>& RankDict() { return ranks_; }
  const CrossServerBattleRankPoolDT& SelfRankInfo() const { return ownRank_; }

  // --- Requests ---
  void f_CrossServerBattleInit(SocketCallbackDT callbacks);  // once a day
  void f_MatchBattle(SocketCallbackDT callbacks);            // finds somebody, and fights him
  void f_BuyTimes(int count, SocketCallbackDT callbacks);
  void f_RankListSelf(SocketCallbackDT callbacks);  // once a day

 private:
  void onNextDay();
  void onInfo(const CMsg_SC_CrossBattleInfor& info);
  void onEnemy(const CMsg_SC_CrossBattlePlayer& enemy);
  void onResult(const CMsg_SC_CrossBattleResult& result);
  void onRanks(const RecordList<CMsg_SC_CrossRankNode>& nodes);
  void onOwnRank(const CMsg_SC_CrossRankNode& node);

  CMsg_SC_CrossBattleInfor info_;
  std::optional<CrossServerBattlePoolDT> enemy_;
  std::optional<CMsg_SC_CrossBattleResult> result_;  // none while a fight is being worked out
  int winScore_ = 0, loseScore_ = 0;                 // of that fight, by the streak before it
  std::map<int, RankList> ranks_;
  CrossServerBattleRankPoolDT ownRank_;
  LoadGate loaded_{LoadGate::Again::NextDay}, ownRankLoaded_{LoadGate::Again::NextDay};
};
