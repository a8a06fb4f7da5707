// What the result page of a dungeon fight tells.
#pragma once

#include "playerdata/award.h"

struct BattleFinishParam {
  static constexpr const char* kPage = "BattleFinishPage";
  int StarNum = 0;  // 0 = lost
  AwardList listAward = {};
  bool NeedShowFirstWin = false;  // the page of the first win comes next
  int EnergyCost = 0;             // money and experience are paid for it
};
