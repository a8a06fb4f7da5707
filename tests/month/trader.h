// Somebody who has plenty, and looks for what costs less than it brings: each shop and each paid
// service is tried many times, and whatever it has brought is turned into money again.
#pragma once

#include "month/checks.h"

namespace month {

// Each good or service that pays for itself, with its price and what it brings.
Faults moneyPumps(uint32_t seed);

}  // namespace month
