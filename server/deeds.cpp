/*
 * Writes down what players do, in all and by day, and tells the realm of it. Everything goes
 * through note(), whether a feature calls it or addDeeds() has tied it to a request; the other
 * functions read the same Deeds of the player's state.
 */
#include "server/deeds.h"

#include "server/realm.h"

namespace server {

namespace {

const std::pair<CommandId, Deed> kAlwaysCount[] = {
    {SocketCommand::CS_CardLvUp, Deed::CardLevel},
    {SocketCommand::CS_CardEvolve, Deed::CardEvolve},
    {SocketCommand::CS_CardAwaken, Deed::CardAwaken},
    {SocketCommand::CS_EquipStarsup, Deed::EquipStar},
    {SocketCommand::CS_TreasureIntensify, Deed::TreasureStrengthen},
    {SocketCommand::CS_TreasureRefine, Deed::TreasureRefine},
    {SocketCommand::CS_BattleFormation, Deed::Formation},
    {SocketCommand::CS_ReinforceFight, Deed::Reinforcement},
    {ChatSocketCommand::CR_CrusadeRebel, Deed::RebelAttack},
    {SocketCommand::CS_CrusadeRebelShare, Deed::RebelShared},
    {SocketCommand::CS_PatrolBegin, Deed::Patrol},
};

}  // namespace

void note(Player& player, Deed deed, int times) {
  Deeds& deeds = player.state<Deeds>();
  deeds.ever[static_cast<int32_t>(deed)] += times;
  auto& days = deeds.days[static_cast<int32_t>(deed)];
  const int32_t today = player.realm.clock.day();
  // With 62 days kept, the first deed of a new day makes 63, and the earliest goes.
  days[today] += times;
  // Those that lie ahead take no room from these: the clock was ahead, or is behind.
  if (std::distance(days.begin(), days.upper_bound(today)) > Deeds::kDaysKept)
    days.erase(days.begin());
  // Comes last, so that whoever hears of the deed finds it counted already.
  player.realm.tell(player, deed, times);
}

int timesOf(Player& player, Deed deed) {
  return player.state<Deeds>().ever[static_cast<int32_t>(deed)];
}

// The first day counts and the end does not: from 10 to 12 are days 10 and 11.
int timesOf(Player& player, Deed deed, int32_t sinceDay, int32_t endDay) {
  int all = 0;
  for (const auto& [day, times] : daysOf(player, deed))
    if (day >= sinceDay && day < endDay) all += times;
  return all;
}

int timesOn(Player& player, Deed deed, int32_t day) {
  const auto& days = daysOf(player, deed);
  const auto found = days.find(day);
  return found == days.end() ? 0 : found->second;
}

const std::map<int32_t, int32_t>& daysOf(Player& player, Deed deed) {
  // For a deed never done this makes an empty entry, so there is always a map to refer to.
  return player.state<Deeds>().days[static_cast<int32_t>(deed)];
}

void addDeeds(Realm& realm) {
  for (const auto& [request, deed] : kAlwaysCount)
    realm.after(request, [deed = deed](Player& player) { note(player, deed); });
  // Runs on arrival and with the daily tasks, so it looks first whether today's login is noted.
  const auto come = [](Player& player) {
    if (timesOn(player, Deed::Login, player.realm.clock.day()) == 0) note(player, Deed::Login);
  };
  realm.onArrival(come);
  // Who stays over midnight is there on the next day as well: his client asks for its tasks then.
  realm.after(SocketCommand::CS_TaskDaily, come);
}

}  // namespace server
