// Numbers of the server's that have a decimal digit for each of several things, the first in front.
#pragma once

#include <cstdint>

// That of the thing at this place, from 0, among so many; 0 behind the last.
//   f_GetDigit(buyMask, kGoods, place) != 0
constexpr int f_GetDigit(int64_t digits, int count, int place) {
  for (int behind = count - 1 - place; behind > 0; --behind) digits /= 10;
  return place < count ? static_cast<int>(digits % 10) : 0;
}
