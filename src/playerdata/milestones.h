// How far the player has come in single features, for those that open something by it.
#pragma once

#include <functional>

// A feature tells its own when its types are registered:
//   milestones().towerStars = [] { return pools().m_RunningManPool->m_iHistoryStarNum(); };
struct Milestones {
  using Number = std::function<int()>;
  static int none() { return 0; }

  Number towerStars = none;
  Number arenaRank = none;    // the best so far; 0 = he has not fought there
  Number legionLevel = none;  // 0 = he is in no legion
};

// Those of the running application.
Milestones& milestones();
