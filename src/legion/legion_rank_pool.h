// The legions with the highest levels, and those that have come furthest in their dungeon.
#pragma once

#include <vector>

#include "legion/legion_infor.h"

struct LegionRankPoolDT {
  LegionInfor::Ref legionInfoPoolDT;  // never null
  int Rank = 0;
  std::string m_szLeaderName;
  int progress = 0;  // the stage of the dungeon that has fallen last; 0 = none
};

class LegionRankPool : public Tracked {
 public:
  using List = std::vector<LegionRankPoolDT>;

  void RegSocketMessage();

  // The rows of the last time stay until new ones have come.
  const List& listLevelRankLegion() const { return byLevel_; }
  const List& listDungeonRankLegion() const { return byDungeon_; }
  void f_GetLvRank(SocketCallbackDT callbacks);
  void f_GetPveRank(SocketCallbackDT callbacks);

 private:
  void OnRCLegionLvRankListCallback(const RecordList<RC_LegionLvRankList>& ranks);
  void OnRCLegionPveRankListCallback(const RecordList<RC_LegionPveRankList>& ranks);

  List byLevel_, byDungeon_;
};
