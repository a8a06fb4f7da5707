// The banquet at noon and the one in the evening: each brings energy, and now and then ingots.
#include "activities/daily/activity_common_data.h"
#include "server/chance.h"
#include "server/today.h"

namespace server {

namespace {

using Meal = ActivityCommonData::Meal;

// The flags are separate because a player may come to one banquet, to both or to neither on the
// same day.
struct Meals {
  bool noon = false, night = false;
  FIELDS(noon, night)
};

// The two flags travel as one code: 3 for noon alone, 4 for both, 5 for the evening alone and 6
// for neither. Someone who has eaten only in the evening is told 5.
int32_t tellMeals(Player& player, ReadBuf& /*request*/) {
  constexpr uint8_t kNoon = 3, kBoth = 4, kNight = 5, kNone = 6;
  const Meals& eaten = today<Meals>(player);
  const uint8_t state = eaten.noon ? (eaten.night ? kBoth : kNoon) : (eaten.night ? kNight : kNone);
  player.push(SC_GetPower{player.realm.clock.seconds(), state});
  return OR_Succeed;
}

int32_t eat(Player& player, ReadBuf& request) {
  constexpr int kSycee = 50, kOneIn = 5;
  const Meal meal = ActivityCommonData::f_GetMeal(player.realm.clock.seconds());
  if (meal == Meal::None) return eOR_OutOfTimeRange;
  Meals& eaten = today<Meals>(player);
  // The exchange marks the meal as eaten and returns the old flag in one step, so a second request
  // at the same banquet stops here, before any energy is given.
  if (std::exchange(meal == Meal::Noon ? eaten.noon : eaten.night, true)) return eOR_TimesLimit;
  player.give(EM_ResourceType::Money, eUserAttr_Energy, ActivityCommonData::kEnergy);
  if (happens(player.realm, 1, kOneIn))
    player.give(EM_ResourceType::Money, eUserAttr_Sycee, kSycee);
  return tellMeals(player, request);
}

}  // namespace

void addBanquets(Realm& realm) {
  realm.on(SocketCommand::CS_QueryGetPower, tellMeals);
  realm.on(SocketCommand::CS_GetPower, eat);
}

}  // namespace server
