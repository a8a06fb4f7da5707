// The battle between two legions: their cities, who defends them, and how it stands.
#pragma once

#include <vector>

#include "legion/battle/legion_battle_rules.h"
#include "net/messages/legion.h"
#include "playerdata/general_player_pool.h"

enum class EM_LegionBattleState { None, Init, Matching, Fighting };
enum class EM_LegionTableRet { NoFinished, AWin, BWin };

struct LegionBattleGateDefenderNode {
  int64_t m_iPlayerId = 0;
  int m_iStarNum = 0;  // that he has lost
};

struct LegionBattleGateNode {
  int m_iMemberNum = 0, m_iStarNum = 0;                       // as the server counts them
  std::vector<LegionBattleGateDefenderNode> m_DefenderNodes;  // once they have been asked for
};

struct LegionBattlePoolDT {
  int64_t m_lLegionId = 0;  // 0 = none
  std::string m_szLegionName;
  std::array<LegionBattleGateNode, LegionBattleRules::kGates> gates;

  // From 1; raises std::out_of_range when there is none.
  LegionBattleGateNode& f_GetGateNode(int gate) {
    return gates.at(static_cast<std::size_t>(gate - 1));
  }
  int m_iStarNum() const;  // that its defenders have lost
};

struct LegionBattleTableNode {
  int m_iIdx = 0;
  EM_LegionTableRet m_Ret{};
  std::string m_szLegionNameA, m_szLegionNameB;  // empty = nobody
};

// Pages hear of all news by UIMessageDef::UI_LEGION_BATTLE_DEFENCE_LIST_UPDATE.
class LegionBattlePool : public Tracked {
 public:
  void f_Init();
  void RegSocketMessage();

  // --- How it stands ---
  void f_CheckState();  // asks for it when there is a battle now
  int m_iSignupTime() const { return init_.lastApplyTime; }  // 0 = not signed up
  LegionBattleRules::Window f_GetBattleTime() const;
  bool f_IsInBattleTime() const;
  bool f_IsMatching() const;  // the server still looks for an enemy
  int f_GetLeftTimes() const { return LegionBattleRules::kTries - init_.myChallengeTimes; }
  LegionBattlePoolDT& f_GetSide(bool isOwn) { return isOwn ? own_ : enemy_; }

  // --- Who fights whom ---
  const std::vector<LegionBattleTableNode>& m_TableList() const { return table_; }
  int m_iPeriod() const { return period_; }
  int m_iListTime() const { return listTime_; }  // 0 = nobody has been paired yet

  // --- The last attack ---
  bool m_bIsFinished = false;  // its result is there
  int m_iChallengeRet = 0;     // stars; 0 = lost

  // --- Requests ---
  void f_LegionBattleInit(SocketCallbackDT callbacks);
  void f_LegionBattleApply(SocketCallbackDT callbacks);
  void f_LegionBattleDefenceList(bool isOwn, int gate, SocketCallbackDT callbacks);
  void f_LegionBattleChallenge(int gate, int defender, int stars, SocketCallbackDT callbacks);
  void f_LegionBattleTable(SocketCallbackDT callbacks);  // what came just now still holds

 private:
  void f_OnLegionBattleInit(const CMsg_SC_LegionBattleInit& init);
  void f_OnLegionBattleView(const CMsg_SC_LegionBattleInfo& view);
  void f_OnLegionBattleDefenceList(const RecordList<CMsg_SC_LegionBattleDefenceNode>& defenders);
  void f_OnLegionBattleChallengeRet(const CMsg_ByteNode& stars);
  void f_OnLegionBattleTable(const RecordList<CMsg_SC_LegionBattleTabeNode>& pairs);
  void forget();
  void onLineBack();

  CMsg_SC_LegionBattleInit init_;
  LegionBattlePoolDT own_, enemy_;
  bool isAsked_ = false;  // how it stands; then it is asked again after a broken line
  std::vector<LegionBattleTableNode> table_;
  int period_ = 0, listTime_ = 0;
  int64_t loadedAt_ = 0;  // the table
};
