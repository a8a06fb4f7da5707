// Ids of players in messages that have room for 32-bit numbers only: the low half, then the high
// one.
#pragma once

#include <array>
#include <cstdint>

constexpr int64_t f_TwoInt2Long(int32_t low, int32_t high) {
  return int64_t{high} << 32 | static_cast<uint32_t>(low);
}

constexpr std::array<int32_t, 2> f_Long2TwoInt(int64_t id) {
  return {static_cast<int32_t>(id), static_cast<int32_t>(id >> 32)};
}
