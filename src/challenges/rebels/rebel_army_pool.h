// The rebels on the loose, and how far the player has come in the crusade against them.
#pragma once

#include "net/messages/battle.h"
#include "playerdata/lists/list_pool.h"

// An army, known by the player who has found it.
struct RebelArmyPoolDT : BasePoolDT<int64_t> {
  int ITempleteId = 0;  // row of the deployment table
  int m_RevelLv = 0, m_Color = 0;
  int hpPercent = 0;
  int m_EndTime = 0;  // server time

  bool isKilled() const { return hpPercent <= 0; }
  bool hasFled() const { return BaseSocket::f_GetServerTime() >= m_EndTime; }
};

enum class EM_RebelRank { Exploit, DPS };

// Pages hear of all news by UIMessageDef::UI_UPDATE_USERINFOR.
class RebelArmyPool : public BasePool<RebelArmyPoolDT> {
 public:
  static constexpr int kMostTokens = 10;  // as pages tell it; refills go beyond

  void f_Init() override;
  void RegSocketMessage() override;

  // --- Armies ---
  // Two that have not fled: the one that the player has found, then those of others.
  std::vector<Ref> f_GetShown() const;
  // One that the player has found in the dungeon and not been told of yet; discovererId 0 = none.
  RebelInfo tRebelInfo;

  // --- The player and the others ---
  const SC_CrusadeRebelInit& tRebelInit() const { return tRebelInit_; }
  const SC_CrusadeRebelDmgRank& f_GetRank(EM_RebelRank rank) const {
    return rank == EM_RebelRank::DPS ? dmgRank_ : exploitRank_;
  }

  // --- The last fight ---
  bool isFinish = false;  // its result is there
  SC_RebelArmyFinish mRebelArmyFinish;

  // --- Red dots ---
  // Counts them anew, and asks for what that needs.
  void f_CheckRedPoint();
  void f_Seen();  // the player looks at the rebels: the one that he has found is no news

  // --- Requests ---
  void f_CrusadeRebelInit(SocketCallbackDT callbacks);  // how far the player is
  void f_CrusadeRebelList(SocketCallbackDT callbacks);
  void f_CrusadeRebelRank(EM_RebelRank rank, SocketCallbackDT callbacks);
  void CR_CrusadeRebel(int64_t discovererId, bool isAllOut, SocketCallbackDT callbacks);
  // Award idx of those for the player's level, from 1; 0 = all that he can have.
  void f_CrusadeRebelExploitAward(int idx, SocketCallbackDT callbacks);
  // Lets the others see and fight the one that he has found.
  void f_CrusadeRebelShare(SocketCallbackDT callbacks);

 private:
  void SaveRebels(const RecordList<RebelInfo>& rebels);
  void SaveRebel(const RebelInfo& rebel);
  void CrusadeRebelTrigger(const RebelInfo& rebel);
  void RebelInit(const SC_CrusadeRebelInit& state);
  void onDmgRank(const SC_CrusadeRebelDmgRank& rank) { dmgRank_ = rank; }
  void onExploitRank(const SC_CrusadeRebelDmgRank& rank) { exploitRank_ = rank; }
  void f_RebelArmyFinish(const SC_RebelArmyFinish& result);
  void askAnew();
  int countAwards() const;
  void showWaiting() const;  // by the red dot

  SC_CrusadeRebelInit tRebelInit_;
  SC_CrusadeRebelDmgRank exploitRank_, dmgRank_;
  int found_ = 0;        // since the player has looked at the rebels
  bool isSeen_ = false;  // he has looked at them since he came into the game
  bool isLoaded_ = false;
};
