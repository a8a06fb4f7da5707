// Awards for the time that players are there, day by day.
#include <set>

#include "activities/daily/online_award_pool.h"
#include "framework/util/math.h"
#include "server/awards.h"
#include "server/realm.h"
#include "server/today.h"

namespace server {

namespace {

struct Presence {
  int64_t countedTo = 0;  // Clock::running(): a machine that sleeps is not there
  FIELDS(countedTo)
};
struct PresentToday {
  int32_t seconds = 0;
  std::set<int32_t> taken;
  FIELDS(seconds, taken)
};

// Adds the time since the last count to today's and moves the mark on, so calling it often counts
// nothing twice. Both requests call it as well as the timer, which keeps their answers up to date.
PresentToday& countTime(Player& player) {
  constexpr int kSecond = 1000;
  const Clock& clock = player.realm.clock;
  int64_t& countedTo = player.state<Presence>().countedTo;
  // Zero means that no count has begun; without this, all the running time of the clock would be
  // credited at once.
  if (countedTo == 0) countedTo = clock.running();
  const auto passed = static_cast<int32_t>((clock.running() - countedTo) / kSecond);
  // The mark moves by whole seconds only, and the rest stays for the next count: after 2700 ms, 2
  // seconds are added and 700 ms are left over.
  countedTo += int64_t{passed} * kSecond;
  PresentToday& present = today<PresentToday>(player);
  // No more than the age of the day is credited. If 60 seconds have passed and the day is 20
  // seconds old, 20 count for it and the other 40 are dropped.
  present.seconds += std::min(passed, clock.seconds() - Clock::beginOf(clock.day()));
  return present;
}

std::vector<const OnlineAwardDT*> awardsOf(const Player& player) {
  return OnlineAwardPool::f_GetRows(ccMath::f_GetDayOfWeekByTime(player.realm.clock.seconds()));
}

int32_t tellTime(Player& player, ReadBuf& /*request*/) {
  const PresentToday& present = countTime(player);
  std::vector<SC_OpenServOnlineAwardInfo> states;
  // The flag says that the award has not been taken yet, not that enough time has passed for it.
  for (const OnlineAwardDT* award : awardsOf(player))
    states.push_back({static_cast<int16_t>(award->iId), !present.taken.contains(award->iId)});
  const int weekday = ccMath::f_GetDayOfWeekByTime(player.realm.clock.seconds());
  player.push(states, {.values = {weekday, present.seconds}, .text = {}});
  return OR_Succeed;
}

int32_t takeAward(Player& player, ReadBuf& request) {
  constexpr int kMinute = 60;
  const auto awards = awardsOf(player);
  // Looks only among the awards of the current weekday, so the id of another day's award is a
  // parameter error.
  const auto award = std::ranges::find(awards, request.f_ReadInt(), &OnlineAwardDT::iId);
  if (award == awards.end()) return eOR_ParamErr;
  PresentToday& present = countTime(player);
  if (present.seconds < (*award)->iTime * kMinute) return eOR_NotyetFreeTime;
  if (!present.taken.insert((*award)->iId).second) return eOR_TimesLimit;
  giveAwards(player, readAwardList((*award)->szAward));
  return tellTime(player, request);
}

}  // namespace

void addOnlineAwards(Realm& realm) {
  constexpr int kCountEvery = 60;
  // Moves the mark to the arrival, so that the time away is not counted as presence.
  realm.onArrival(
      [](Player& player) { player.state<Presence>().countedTo = player.realm.clock.running(); });
  // Since an arrival resets the mark, time not counted before a player leaves is lost; counting
  // regularly keeps that small. Those who have left or have no role are passed over.
  realm.every(kCountEvery, [&realm] {
    for (const auto& player : realm.players())
      if (player->hasRole() && player->leftAt() == 0) countTime(*player);
  });
  realm.on(SocketCommand::CS_OpenServOnlineAwardInfo, tellTime);
  realm.on(SocketCommand::CS_OpenServOnlineAward, takeAward);
}

}  // namespace server
