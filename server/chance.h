// What chance decides. All of it goes by the realm's own random numbers, so that tests go the same
// way each time.
#pragma once

#include <functional>
#include <random>
#include <vector>

#include "server/realm.h"

namespace server {

// True in so many cases out of these.
inline bool happens(Realm& realm, int cases, int outOf) {
  return std::uniform_int_distribution(1, outOf)(realm.random) <= cases;
}

// The place of one of these weights, more often that of a greater one.
inline std::size_t drawByWeight(Realm& realm, const std::vector<int>& weights) {
  return std::discrete_distribution<std::size_t>(weights.begin(), weights.end())(realm.random);
}

// So many different rows, as far as there are enough, each drawn by its weight.
template <class Row, class Weight>
std::vector<const Row*> drawRows(Realm& realm, std::vector<const Row*> rows, std::size_t count,
                                 Weight weight) {
  std::vector<const Row*> drawn;
  while (drawn.size() < count && !rows.empty()) {
    std::vector<int> weights;
    for (const Row* row : rows) weights.push_back(std::invoke(weight, row));
    const auto one = rows.begin() + static_cast<std::ptrdiff_t>(drawByWeight(realm, weights));
    drawn.push_back(*one);
    rows.erase(one);
  }
  return drawn;
}

// One of these texts.
template <std::size_t Count>
const char* pick(Realm& realm, const char* const (&texts)[Count]) {
  return texts[std::uniform_int_distribution<std::size_t>(0, Count - 1)(realm.random)];
}

}  // namespace server
