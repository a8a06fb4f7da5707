// Awards: what the tables promise, what the server has given, and what the player gains meanwhile.
#pragma once

#include <map>

#include "net/messages/common.h"
#include "net/router/message_router.h"
#include "playerdata/award.h"

// What brought the awards of a message.
enum class EM_AwardSource {
  eAward_Dungeon = 1,
  eAward_Sweep,
  eAward_Lottery,
  eAward_UseItem,
  eAward_BattleFormation,
  eAward_Cdkey,
};

class AwardPool : public Tracked {
 public:
  void RegSocketMessage();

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

  // --- What the player gains ---
  // Everything that comes in on the main scene. Empty it before a request, and show after the
  // answer what has gathered:
  //   pools().m_AwardPool->m_GetLoginAward.clear();
  AwardList m_GetLoginAward;
  // For the pools: they tell of every increase, and the bag gets its red dot.
  void f_AddAward(EM_ResourceType type, int id, int64_t num);

 private:
  void Callback_SocketData_AwardUpdate(const RecordList<SC_Award>& awards);

  std::map<EM_AwardSource, AwardList> bySource_;
};
