// The patrols: the player's own lands, and those of friends whom he has visited.
#pragma once

#include <map>
#include <vector>

#include "challenges/patrol/patrol_lands.h"
#include "net/messages/battle.h"
#include "playerdata/general_player_pool.h"
#include "playerdata/lists/list_pool.h"
#include "playerdata/lists/load_gate.h"

// A friend, and how his lands are doing.
struct PatrolFriendInfoPoolDT {
  int64_t iId = 0;
  GeneralPlayerPool::Ref m_PlayerInfo;  // null until the server has told who he is
  int m_iUnlockNum = 0, m_iPatrolingNum = 0, m_iRiotingNum = 0;
};

// A record for each player whose lands are known. Pages hear of all news by
// UIMessageDef::UI_PATROLEVENT_UPDATE.
class PatrolPool : public BasePool<PatrolPoolDT> {
 public:
  static constexpr int m_iPacifyTimesLimit = 20;        // a day
  static constexpr const char* kPacifyAward = "1;7;5";  // for each

  void f_Init() override;
  void RegSocketMessage() override;

  Ref m_SelfPatrolDt() const;  // null until the server has told of the player's lands
  int f_GetPacifyTimesLeft() const { return std::max(m_iPacifyTimesLimit - pacifyTimes_, 0); }

  // --- The last fight for a land ---
  bool m_bIsFinish = false;  // its result is there
  int m_iIsWin = 0;

  // --- Kinds of patrols, by how long they last ---
  using Types = std::vector<const PatrolTypeDT*>;
  static Types f_GetPatrolTypeByType(EM_PatrolType type);
  static const PatrolTypeDT* f_GetPatrolTypeByTypeAndTime(EM_PatrolType type, int hours);
  // What a land starts with: as the last time, or else the simple kind, as long as possible.
  static const PatrolTypeDT* f_GetUsualPatrolType(const PatrolLandNode& land);

  // --- What befalls the heroes ---
  // Asks for it, but not twice within two seconds: then the answer is good news at once.
  void f_RequestEventByServer(const PatrolPoolDT& patrol, const PatrolLandNode& land,
                              SocketCallbackDT callbacks);
  // Does so for each land on which something must have happened. To be called once a second.
  void f_CheckEvents(PatrolPoolDT& patrol);
  void f_PatrolEventEx(const PatrolPoolDT& patrol, SocketCallbackDT callbacks);  // of all lands

  // --- Friends ---
  // First those who need help, then those who are there.
  const std::vector<PatrolFriendInfoPoolDT>& m_FriendInfoList() const { return friends_; }
  void f_RequestPatrolFriendInfo(SocketCallbackDT callbacks);  // not more often than every 8 s

  // Has EM_ReddotMsgType::PatrolGetAward counted anew, and asks once for what that needs.
  void f_CheckPatrolReddot();

  // --- Requests ---
  void f_PatrolInit(int64_t userId, SocketCallbackDT callbacks);
  void f_PatrolChallenge(int landId, SocketCallbackDT callbacks);
  void f_PatrolBegin(int landId, int cardId, const PatrolTypeDT& type, SocketCallbackDT callbacks);
  void f_PatrolAward(int landId, SocketCallbackDT callbacks);
  void f_PatrolUpgrade(int landId, SocketCallbackDT callbacks);
  void f_PatrolPacify(int64_t friendId, int landId, SocketCallbackDT callbacks);
  void f_PatrolPacifyOneKey(SocketCallbackDT callbacks);  // for all friends

 private:
  void onLands(const RecordList<CMsg_SC_PatrolInitNode>& lands);
  void onFought(const CMsg_SC_PatrolChallengeRet& result);
  void onEvents(const RecordList<CMsg_SC_PatrolEventInfoNode>& events);
  void onPacified(const CMsg_SC_PatrolPacify& pacified);
  void onFriends(const RecordList<CMsg_RC_FriendPatrolNode>& friends);
  void onFriendKnown(const GeneralPlayerPool::Ref& player);
  void sortFriends();
  void onNextDay();
  void askAnew();
  void countReddot() const;

  int pacifyTimes_ = 0;                                       // today
  std::map<std::pair<int64_t, int>, int64_t> eventSendTime_;  // by player and land
  std::vector<PatrolFriendInfoPoolDT> friends_;
  int64_t friendsToldAt_ = 0;
  LoadGate loaded_;  // the player's own lands
};
