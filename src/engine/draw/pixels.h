// Rows of pixels, and how they are laid over others: two at a time, on every kind of processor.
#pragma once

#include <algorithm>
#include <cstdint>
#include <cstring>

#include "engine/core/vec.h"

namespace engine::pixels {

// Blue, green, red and alpha of two pixels, and the same with room to multiply.
using Bytes = uint8_t __attribute__((vector_size(8)));
using Words = uint16_t __attribute__((vector_size(16)));
inline constexpr int kAlpha = 3, kSecondAlpha = 7;

inline Words load(const uint32_t* two) {
  Bytes bytes;
  std::memcpy(&bytes, two, sizeof bytes);
  return __builtin_convertvector(bytes, Words);
}

inline void store(uint32_t* two, Words parts) {
  const Bytes bytes = __builtin_convertvector(parts, Bytes);
  std::memcpy(two, &bytes, sizeof bytes);
}

// Shares are of 256, so that a shift divides by them.
inline constexpr uint16_t kAll = 256;

inline uint16_t shareOf(float value) {
  return static_cast<uint16_t>(std::clamp(value, 0.0F, 1.0F) * kAll + 0.5F);
}

inline uint16_t shareOf(uint8_t part) {
  return static_cast<uint16_t>(part + (part >> 7));
}

// A colour's shares, to multiply pixels with.
inline Words sharesOf(Color color) {
  const uint16_t b = shareOf(color.b), g = shareOf(color.g), r = shareOf(color.r),
                 a = shareOf(color.a);
  return Words{b, g, r, a, b, g, r, a};
}

inline Words mixed(Words from, Words to, Words share) {
  return (from * (kAll - share) + to * share + kAll / 2) >> 8;
}

inline Words over(Words under, Words colors) {
  Words alpha = __builtin_shufflevector(colors, colors, 3, 3, 3, 3, 7, 7, 7, 7);
  alpha += alpha >> 7;  // 255 is all
  return mixed(under, colors, alpha);
}

// Replaces each pixel by what becomes of it: change(pixels, index of the first of the two).
template <class Change>
void changeRow(uint32_t* row, int count, const Change& change) {
  int i = 0;
  for (; i + 2 <= count; i += 2) store(row + i, change(load(row + i), i));
  if (i == count) return;
  uint32_t last[2] = {row[i]};
  store(last, change(load(last), i));
  row[i] = last[0];
}

}  // namespace engine::pixels
