// What strengthening and stars have cost, piece by piece; who gives a piece up gets it back.
#pragma once

#include <map>

#include "net/messages/goods.h"

namespace server {

struct GearCosts {
  std::map<int64_t, SC_EquipCostHistory> spent;  // by the id of the piece
  FIELDS(spent)
};

}  // namespace server
