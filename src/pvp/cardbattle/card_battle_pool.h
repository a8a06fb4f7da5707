// The card battle between servers: the cards that the player was dealt, those whom he has lined up,
// and the rivals that he can fight with them.
#pragma once

#include <array>

#include "net/conn/base_socket.h"
#include "net/messages/arena.h"
#include "playerdata/lists/load_gate.h"
#include "playerdata/time_window.h"

struct CardDT;

// The heroes by their places in the fight; null = nobody stands there.
using CardBattleCloth = std::array<const CardDT*, 6>;

struct CardBattleEnemyPoolDT {
  int64_t iId = 0;
  std::string ServerName, PlayerName;
  CardBattleCloth m_Cloth{};
};

class CardBattlePool : public Tracked {
 public:
  enum class EM_CardBattleState { Invalid, InApply, BetweenApplyBattle, InBattle };
  using Enemy = std::shared_ptr<CardBattleEnemyPoolDT>;
  // Seconds between two requests of a kind.
  static constexpr int RefreshTeamTimeCD = 30, SetClothTimeCD = 10, RefreshEnemyTimeCD = 10;

  void f_Init();
  void RegSocketMessage();

  // --- When it takes place ---
  struct Times {
    int64_t applyBegin = 0, applyEnd = 0, battleBegin = 0, battleEnd = 0;  // server time, today
  };
  EM_CardBattleState f_GetState() const;
  static Times f_GetTimes();
  // How many days a server has to be there first.
  static constexpr int OpenDayLimit = 7;
  // What the player reads about it, by the table's times.
  static std::string f_GetOpenText();

  // --- The player ---
  const std::vector<const CardDT*>& f_GetTeam() const { return team_; }
  const CardBattleCloth& ClothList() const { return cloth_; }
  bool f_HasCloth() const;
  int LeftRefreshTeamTimes() const { return info_.iReflashTimes; }
  int LeftChallengeTimes() const { return info_.iBattleTimes; }
  int WinTimes() const { return info_.iWinningTimes; }
  int LoseTimes() const { return info_.iLostingTimes; }
  // Seconds until he may ask again; 0 = now.
  int f_GetRefreshTeamWait() const { return f_GetPauseLeft(teamTime_, RefreshTeamTimeCD); }
  int f_GetSetClothWait() const { return f_GetPauseLeft(clothTime_, SetClothTimeCD); }
  int f_GetRefreshEnemyWait() const { return f_GetPauseLeft(enemyTime_, RefreshEnemyTimeCD); }

  // --- His rivals, and the last fight ---
  const std::vector<Enemy>& EnemyList() const { return enemies_; }
  bool IsFinish() const { return result_.has_value(); }
  bool IsWon() const { return result_ && result_->iResult > 0; }

  // --- Requests ---
  void f_CardBattleInit(SocketCallbackDT callbacks);  // once a day
  void f_RefreshCardTeam(SocketCallbackDT callbacks);
  void f_SetClothArray(const CardBattleCloth& cloth, SocketCallbackDT callbacks);
  void f_RefreshEnemyList(SocketCallbackDT callbacks);
  void f_ChallengeEnemy(int64_t enemyId, SocketCallbackDT callbacks);

 private:
  void onInfo(const CMsg_SC_CrossCardBattleInfor& info) { info_ = info; }
  void onTeam(const CMsg_SC_CrossCardBattleRandCard& cards);
  void onCloth(const CMsg_SC_CrossCardBattleFormation& formation);
  void onEnemies(const CMsg_SC_CrossCardBattlePlayer& players);
  void onResult(const CMsg_SC_CrossCardBattleResult& result);
  void startDay();

  CMsg_SC_CrossCardBattleInfor info_;
  std::vector<const CardDT*> team_;
  CardBattleCloth cloth_{};
  std::vector<Enemy> enemies_;
  std::optional<CMsg_SC_CrossCardBattleResult> result_;  // none while a fight is being worked out
  int64_t teamTime_ = 0, clothTime_ = 0, enemyTime_ = 0;
  LoadGate loaded_{LoadGate::Again::NextDay};
};
