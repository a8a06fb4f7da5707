// Paying: whether the player can, and what he is offered when he cannot.
#pragma once

#include <optional>

#include "playerdata/award.h"

namespace UITool {

// Whether the player has so much. Who has less is soon offered more of it where that is possible,
// and told what is missing where it is not.
//   if (!UITool::f_IsEnough({EM_ResourceType::Money, eUserAttr_Sycee, 50})) return;
bool f_IsEnough(const ResourceCommonDT& cost);
// Of several things; the first that is missing counts.
bool f_IsEnough(const AwardList& costs);
// The plus button beside a kind of money: the same offer, whatever the player has.
void f_GetMore(int money);
bool f_CanGetMore(int money);  // whether there is anything to offer

// Pills refill something of which nobody can have more than so much.
struct Refill {
  std::string name;  // "体力"
  int pills = 0;     // that can be used now
};
std::optional<Refill> f_GetRefill(int good);  // none for other goods

}  // namespace UITool
