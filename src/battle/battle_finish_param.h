// What the pages behind a fight are opened with.
#pragma once

#include "playerdata/award.h"

struct BattleFinishParam {
  static constexpr const char* kPage = "BattleFinishPage";
  int StarNum = 0;  // 0 = lost
  AwardList listAward = {};
  bool NeedShowFirstWin = false;  // the page of the first win comes next
  int EnergyCost = 0;             // money and experience are paid for it, when the fight is won
  int VigorCost = 0;              // they are paid for this in any case
};

// Before the result of the last stage of a chapter, when it is won for the first time.
struct BattleFormFragmentParam {
  static constexpr const char* kPage = "BattleFormFragmentPage";
  ccCallback mCallback;  // called with the data when the player has seen it
  Arg data = {};
};
