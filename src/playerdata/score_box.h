// A box that opens for points.
#pragma once

#include "playerdata/award_box.h"

struct ScoreBox {
  int award = 0;  // of the award table; 0 = there is no such box
  int need = 0;   // points
  EM_BoxGetState state{};
};
