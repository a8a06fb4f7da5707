// What raising things has cost that their records do not tell; who gives them up gets it back.
#pragma once

#include <map>

#include "net/messages/goods.h"

namespace server {

// Strengthening and stars.
struct GearCosts {
  std::map<int64_t, SC_EquipCostHistory> spent;  // by the id of the piece
  FIELDS(spent)
};

// The sky destiny of heroes.
struct SkyStones {
  std::map<int64_t, int32_t> spent;  // by the id of the hero
  bool areTriesCounted = false;      // earlier versions counted requests
  FIELDS(spent, areTriesCounted)
};

// Of one thing; nothing when it has not been counted.
template <class Cost>
Cost costOf(const std::map<int64_t, Cost>& spent, int64_t id) {
  const auto cost = spent.find(id);
  return cost == spent.end() ? Cost{} : cost->second;
}

}  // namespace server
