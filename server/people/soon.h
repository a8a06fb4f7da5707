// What those who are always there do after a while: answer, accept, give, fight. It also happens
// when the game has been closed meanwhile.
//
//   struct SaysYes {
//     int64_t who = 0, whom = 0;
//     FIELDS(who, whom)
//   };
//   whenDue<SaysYes>(realm, [&realm](const SaysYes& act) { ... });  // when the feature is added
//   soon(realm, SaysYes{friendId, player.id}, 10, 60);              // in 10 to 60 seconds
//
// Flows have all of it done at once: "server hurry".
#pragma once

#include <random>
#include <vector>

#include "engine/core/fields.h"
#include "server/realm.h"

namespace server {

template <class Act>
struct Planned {
  int32_t due = 0;
  Act act;
  int32_t wait = 3 * 3600;  // at most; nobody plans further ahead
  FIELDS(due, act, wait)
};
template <class Act>
struct Plans {
  std::vector<Planned<Act>> all;
  FIELDS(all)
};

template <class Act>
void soon(Realm& realm, Act act, int leastSeconds, int mostSeconds) {
  const int wait = std::uniform_int_distribution(leastSeconds, mostSeconds)(realm.random);
  realm.state<Plans<Act>>().all.push_back({realm.clock.seconds() + wait, std::move(act), wait});
}

template <class Act, class Happens>
void whenDue(Realm& realm, Happens happens) {
  realm.asTimePasses([&realm, happens](int32_t until) {
    std::vector<Planned<Act>>& plans = realm.state<Plans<Act>>().all;
    for (Planned<Act>& plan : plans) realm.clock.read(plan.due, plan.wait);
    const auto isDue = [until](const Planned<Act>& plan) { return plan.due <= until; };
    if (std::ranges::none_of(plans, isDue)) return;
    std::vector<Planned<Act>> due;
    std::ranges::copy_if(plans, std::back_inserter(due), isDue);
    std::erase_if(plans, isDue);  // what happens may plan more
    for (const Planned<Act>& plan : due) realm.attempt([&] { happens(plan.act); });
  });
}

}  // namespace server
