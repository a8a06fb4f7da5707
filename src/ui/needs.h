// What something takes of the player: things that are spent, and conditions.
#pragma once

#include <initializer_list>

#include "framework/ui/ui_base.h"
#include "playerdata/award.h"
#include "playerdata/privileges.h"

// Who lacks something is told so in a tip, or shown where he gets it. The first that is missing
// counts:
//
//   if (!UITool::f_HasAll(*this, {UITool::f_Cost({Money, eUserAttr_Money, step.iMoney}),
//                                 UITool::f_Cost({Good, kPill, step.iEvolvePill}, kTooFewPills),
//                                 {.isMet = card.m_iLv >= step.iNeedLv, .tip = kLevelTooLow}}))
//     return;
//
// What can be bought on the spot is asked for by f_IsEnough of ui/money.h.
namespace UITool {

struct Need {
  bool isMet = true;
  int tip = 0;                   // a text of the translation table
  int tipValue = 0;              // that stands in it
  ResourceCommonDT wanted = {};  // without a tip the player is shown where he gets this
};

Need f_Cost(const ResourceCommonDT& cost, int tip = 0);

// A tip tells from when on it can be used.
bool f_IsUnlocked(const Unlock& feature);
// Until then its button is grey, and a tap on it asks the above.
void f_GreyUntil(Node& button, const Unlock& feature);

// The page is the one that asks: the player comes back to it.
bool f_HasAll(ccUIBase& page, std::initializer_list<Need> needs);
void f_ShowWays(ccUIBase& page, EM_ResourceType type, int id);

}  // namespace UITool
