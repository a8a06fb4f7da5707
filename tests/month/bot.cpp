/*
 * Works out what a simulated player owns, what he can pay and which fights he tries, and books
 * what his requests cost and bring. It reads everything from the player's state on the server
 * side. For each request that ask() sends, note() books time and refusals, and after a success
 * account() compares the belongings with those from before.
 */
#include "month/bot.h"

#include "month/team.h"
#include "playerdata/player_level_info.h"

namespace month {

int Bot::goods(int kind) const {
  for (const SC_ItemInit& stack : all<SC_ItemInit>())
    if (stack.tempId == kind) return stack.iNum;
  return 0;
}

int64_t Bot::stackOf(int kind) const {
  for (const SC_ItemInit& stack : all<SC_ItemInit>())
    if (stack.tempId == kind) return stack.id;
  return 0;
}

bool Bot::canPay(const AwardList& price) const {
  return std::ranges::all_of(price, [this](const ResourceCommonDT& part) {
    const int own = part.mResourceType == EM_ResourceType::Money
                        ? has(static_cast<EM_UserAttr>(part.mResourceId))
                        : goods(part.mResourceId);
    return own >= part.mResourceNum;
  });
}

// At least 1 as divisor keeps a side without any force from causing a division by zero.
double Bot::odds(const server::Side& enemies) const {
  return server::forceOf(server::lineUp(player())) / std::max(server::forceOf(enemies), 1.0);
}

// Two defeats at 1000 power keep him away until he has more than 1020.
bool Bot::dares(const std::string& fight) const {
  constexpr int kTries = 2;
  constexpr double kStronger = 1.02;
  const auto defeats = defeats_.find(fight);
  return defeats == defeats_.end() || defeats->second.times < kTries ||
         power() > defeats->second.power * kStronger;
}

void Bot::remember(const std::string& fight, bool isWon) {
  if (isWon) return void(defeats_.erase(fight));
  Defeats& defeats = defeats_[fight];
  const int now = power();
  // A defeat with more power than before starts the count anew, so he gets a second try at the new
  // strength.
  if (now > defeats.power) defeats = {.power = now};
  ++defeats.times;
}

bool Bot::note(CommandId command, int32_t result, int fights) {
  const int seconds = pace.tap + fights * pace.fight;
  diary.work().seconds += seconds;
  diary.work().fights += fights;
  // Refusals are counted by command and code, but their time is spent all the same.
  if (result != OR_Succeed) ++diary.refusals[std::string(findMessage(command)->name)][result];
  pass(seconds);
  return result == OR_Succeed;
}

Bot::Belongings Bot::belongings() const {
  Belongings all;
  const auto& purse = player().role.attr;
  for (std::size_t money = eUserAttr_Sycee; money < purse.size(); ++money)
    all[static_cast<int>(money)] = purse.at(money);
  for (const SC_ItemInit& stack : this->all<SC_ItemInit>()) all[stack.tempId] = stack.iNum;
  return all;
}

void Bot::account(const Belongings& before) {
  Work& work = diary.work();
  if (++work.done == 1) diary.tell(diary.habit());
  Belongings changes = belongings();
  // A kind that is used up is missing from the new belongings; the subtraction creates it at 0, so
  // 30 before becomes -30 and is booked as spent.
  for (const auto& [kind, num] : before) changes[kind] -= num;
  for (const auto& [kind, change] : changes)
    if (change != 0) (change > 0 ? work.earned : work.spent)[kind] += std::abs(change);
  // Stores the new progress and hands back the old one, so each gain is booked once.
  const double progressBefore = std::exchange(progress_, progress());
  work.levels += progress_ - progressBefore;
}

double Bot::progress() const {
  // Both lookups are read unchecked: he needs a formation and its leader's card.
  const auto leader = find<SC_CardInit>(find<SC_FormationInfo>()->cardId);
  return leader->lv + double{f_GetExpPercent(leader->lv, leader->uExp)};
}

}  // namespace month
