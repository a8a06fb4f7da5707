// Rows of pixels, and how they are laid over others: two at a time, on every kind of processor.
#pragma once

#include <algorithm>
#include <cstdint>
#include <cstring>

#include "engine/core/vec.h"

namespace engine::pixels {

// Blue, green, red and alpha of two pixels, with room to multiply them.
using Words = uint16_t __attribute__((vector_size(16)));
inline constexpr int kAlpha = 3, kSecondAlpha = 7;
inline constexpr Words kOpaque{0, 0, 0, 255, 0, 0, 0, 255};

inline Words load(const uint32_t* two) {
  using Bytes = uint8_t __attribute__((vector_size(16)));
  using Halves = uint64_t __attribute__((vector_size(16)));
  uint64_t both = 0;
  std::memcpy(&both, two, sizeof both);
  const auto bytes = reinterpret_cast<Bytes>(Halves{both, 0});
  return reinterpret_cast<Words>(__builtin_shufflevector(bytes, Bytes{}, 0, 16, 1, 17, 2, 18, 3, 19,
                                                         4, 20, 5, 21, 6, 22, 7, 23));
}

inline void store(uint32_t* two, Words parts) {
  using Bytes = uint8_t __attribute__((vector_size(8)));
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

// A row of one colour over others.
inline void fill(uint32_t* to, int count, Words color, uint16_t share) {
  if (share == kAll) {
    uint32_t pixels[2];
    store(pixels, color);
    std::fill_n(to, count, pixels[0]);
    return;
  }
  const Words some = color * share + kAll / 2, rest = Words{} + static_cast<uint16_t>(kAll - share);
  const auto fillPair = [&](uint32_t* two) { store(two, (load(two) * rest + some) >> 8); };
  for (; count >= 2; count -= 2, to += 2) fillPair(to);
  if (count == 0) return;
  uint32_t last[2] = {*to};
  fillPair(last);
  *to = last[0];
}

template <class LayPair>
void layPairs(uint32_t* to, const uint32_t* from, int count, const LayPair& layPair) {
  for (; count >= 2; count -= 2, to += 2, from += 2) layPair(to, from);
  if (count == 0) return;
  uint32_t under[2] = {*to};
  const uint32_t last[2] = {*from};
  layPair(under, last);
  *to = under[0];
}

// A row of pixels over others, by their alpha. They are multiplied by these shares before.
inline void lay(uint32_t* to, const uint32_t* from, int count, Words shares) {
  constexpr Words kUnchanged = Words{} + kAll;
  const bool asItIs = std::memcmp(&shares, &kUnchanged, sizeof shares) == 0;
  const auto layPair = [&](uint32_t* under, const uint32_t* two) {
    constexpr uint64_t kBothAlphas = 0xff000000ff000000;
    uint64_t both = 0;
    std::memcpy(&both, two, sizeof both);
    if ((both & kBothAlphas) == 0) return;
    if (asItIs && (both & kBothAlphas) == kBothAlphas)
      return void(std::memcpy(under, &both, sizeof both));
    const Words colors = (load(two) * shares) >> 8;
    Words alpha = __builtin_shufflevector(colors, colors, 3, 3, 3, 3, 7, 7, 7, 7);
    alpha += alpha >> 7;  // 255 is all
    store(under, mixed(load(under), colors | kOpaque, alpha));
  };
  layPairs(to, from, count, layPair);
}

// The same with colours that are multiplied by their alpha already.
inline void layMultiplied(uint32_t* to, const uint32_t* from, int count) {
  const auto layPair = [&](uint32_t* under, const uint32_t* two) {
    uint64_t both = 0;
    std::memcpy(&both, two, sizeof both);
    if (both == 0) return;
    const Words colors = load(two);
    Words alpha = __builtin_shufflevector(colors, colors, 3, 3, 3, 3, 7, 7, 7, 7);
    alpha += alpha >> 7;  // 255 is all
    store(under, colors + ((load(under) * (kAll - alpha) + kAll / 2) >> 8));
  };
  layPairs(to, from, count, layPair);
}

}  // namespace engine::pixels
