// The wealth man, who gives something three times a day, and fills a bowl on two days in a row.
#include "activities/daily/activity_common_data.h"
#include "server/game_data.h"
#include "server/realm.h"
#include "server/today.h"
#include "tables/util/row_or_last.h"

namespace server {

namespace {

using Activities = ActivityCommonData;  // the player's client and the server go by the same rules

// One of these belongs to each day. The bowl needs two of them, today's and yesterday's, which
// visitsOf() joins.
struct Visits {
  uint8_t times = 0, bowls = 0;
  int32_t last = 0;
  FIELDS(times, bowls, last)
};

// The last visit is the later one of both days, so yesterday's still shows before the first visit
// of today.
SC_WealthManInfo visitsOf(Player& player) {
  Visits& now = today<Visits>(player);
  player.realm.clock.read(now.last);
  const Visits& before = yesterday<Visits>(player);
  return {before.times, now.times, before.bowls, now.bowls, std::max(now.last, before.last)};
}

int32_t tellVisits(Player& player, ReadBuf& /*request*/) {
  player.push(visitsOf(player));
  return OR_Succeed;
}

int32_t receive(Player& player, ReadBuf& request) {
  const WealthManDT* row = f_GetRowOrLast(gameData().m_WealthManSC, player.level());
  Visits& visits = today<Visits>(player);
  const int32_t now = player.realm.clock.seconds();
  if (!row) return eOR_NotDT;
  if (visits.times >= Activities::kVisits) return eOR_TimesLimit;
  // The pause holds between visits of the same day. The first of a day has no earlier one in
  // today's record, so it may follow a late visit of yesterday at once.
  if (visits.times > 0 && now < player.realm.clock.read(visits.last) + Activities::kVisitPause)
    return eOR_InCoolingTime;
  player.give(static_cast<EM_ResourceType>(row->iOneRewardType), row->iOneRewardId,
              row->iOneRewardCount);
  // Both fields change before tellVisits() reads them again for the answer.
  ++visits.times;
  visits.last = now;
  return tellVisits(player, request);
}

// Whether the bowl is full and how much lies in it are both worked out from one snapshot, taken
// before the bowl is counted as emptied.
int32_t emptyBowl(Player& player, ReadBuf& request) {
  const WealthManDT* row = f_GetRowOrLast(gameData().m_WealthManSC, player.level());
  const SC_WealthManInfo visits = visitsOf(player);
  if (!row) return eOR_NotDT;
  if (!Activities::f_IsBowlFull(visits)) return eOR_NotAllowBuyCond;
  player.give(static_cast<EM_ResourceType>(row->iTotalRewardType), row->iTotalRewardId,
              Activities::f_GetFortune(*row, Activities::f_GetVisits(visits)));
  // Counted under today, and tomorrow's snapshot carries it as yesterday's bowl, so f_IsBowlFull()
  // gets to see it on both days.
  ++today<Visits>(player).bowls;
  return tellVisits(player, request);
}

}  // namespace

void addWealthMan(Realm& realm) {
  realm.on(SocketCommand::CS_QueryWealth, tellVisits);
  realm.on(SocketCommand::CS_GetWealth, receive);
  realm.on(SocketCommand::CS_GetWealthFortune, emptyBowl);
}

}  // namespace server
