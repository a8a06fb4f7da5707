// A text that takes a fixed number of bytes in a message record.
#pragma once

#include <algorithm>
#include <array>
#include <concepts>
#include <cstddef>
#include <cstring>
#include <string>
#include <string_view>

#include "engine/core/utf8.h"

// Reads and assigns as text. What is assigned is cut to the whole characters that leave room for
// a closing zero byte; a text that was received may fill all N bytes.
template <std::size_t N>
class FixedText {
 public:
  constexpr FixedText() = default;
  template <std::convertible_to<std::string_view> Text>
  FixedText(const Text& text) {
    const std::string_view whole = engine::cutToBytes(text, N - 1);
    std::ranges::copy(whole, bytes_.begin());
  }

  std::string_view view() const { return {bytes_.data(), strnlen(bytes_.data(), N)}; }
  operator std::string_view() const { return view(); }
  operator std::string() const { return std::string(view()); }
  bool empty() const { return bytes_[0] == 0; }

  template <std::convertible_to<std::string_view> Text>
  friend bool operator==(const FixedText& a, const Text& b) {
    return a.view() == std::string_view(b);
  }

 private:
  std::array<char, N> bytes_{};
};
