// Awards: what the tables promise, what the server has given, and what the player gains meanwhile.
#pragma once

#include <map>

#include "net/conn/base_socket.h"
#include "net/messages/common.h"
#include "playerdata/award.h"
#include "playerdata/lists/list_pool.h"

// What brought the awards of a message.
enum class EM_AwardSource {
  eAward_Dungeon = 1,
  eAward_Sweep,
  eAward_Lottery,
  eAward_UseItem,
  eAward_BattleFormation,
  eAward_Cdkey,
};

// What the server keeps for the player until he takes it, in the award centre.
struct AwardPoolDT : BasePoolDT<int64_t> {
  int m_CenterAwardType = 0;  // row of the award-centre table, which has the texts
  std::array<int32_t, 2> m_Param{};
  AwardList m_Goods;
};

class AwardPool : public BasePool<AwardPoolDT> {
 public:
  void RegSocketMessage() override;

  // --- What the tables promise ---
  // Row awardId of the award table, so many times over.
  AwardList f_GetAwardPoolDTByAwardId(int awardId, int num = 1) const;
  // The same behind something else.
  AwardList f_GetAwardPoolDTByAwardId(const ResourceCommonDT& first, int awardId) const;
  // The daily award of an arena place.
  AwardList f_GetArenaRankAward(int rank) const;
  // What a fight in the arena pays at the level that the player has reached meanwhile.
  AwardList f_GetArenaAwardByResult(bool isWon) const;

  // --- What the server has given ---
  // With the last message from there; none without one.
  const AwardList& f_GetAwardPoolDTByType(EM_AwardSource source) const;
  // What each sweep has brought, since somebody emptied the list.
  std::vector<AwardList> m_SweepAwards;

  // --- The award centre: the pool's own records ---
  // Asks for all that waits. The callback hears of each that comes, and when one has been taken.
  void f_AwardCenter(ccCallback back);
  void f_Get(int64_t id, SocketCallbackDT callbacks);
  // What a gift code brings comes as the awards of its source.
  void f_ExchangeCode(std::string_view code, SocketCallbackDT callbacks);

  // --- What the player gains ---
  // Everything that comes in on the main scene. Empty it before a request, and show after the
  // answer what has gathered:
  //   pools().m_AwardPool->m_GetLoginAward.clear();
  AwardList m_GetLoginAward;
  // The same since a page last asked for something. When the line takes the answer along, what has
  // come by the time that it is back can be taken, once; else there is nothing.
  void f_BeginRequest();
  void f_LoseAnswer() { isAnswerLost_ = true; }
  AwardList f_TakeLost();
  // For the pools: they tell of every increase, and the bag gets its red dot.
  void f_AddAward(EM_ResourceType type, int id, int64_t num);

 private:
  void Callback_SocketData_AwardUpdate(const RecordList<SC_Award>& awards);
  void addCenterAward(const SC_CenterAward& message);
  void removeCenterAward(const stDelData& message) { f_Delete(message.iId); }

  ccCallback ShowAward_;
  std::map<EM_AwardSource, AwardList> bySource_;
  AwardList sinceRequest_;
  bool isAnswerLost_ = false;
};
