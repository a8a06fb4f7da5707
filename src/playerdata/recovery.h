// What comes back to the player by itself: a point after so many minutes, while he has fewer than
// so many.
#pragma once

#include "net/messages/values.h"

struct Recovery {
  EM_UserAttr kind;
  int full;
  int minutes;  // row of the game parameters
};

inline constexpr Recovery kEnergyRecovery{eUserAttr_Energy, 100, 1};
inline constexpr Recovery kVigorRecovery{eUserAttr_Vigor, 30, 2};
inline constexpr Recovery kCrusadeTokenRecovery{eUserAttr_CrusadeToken, 10, 8};
