// Reads a whole text as one number.
#pragma once

#include <algorithm>
#include <charconv>
#include <optional>
#include <string_view>

// None when anything but one number of this type stands there. Blanks and zero bytes around it do
// not count.
template <class Number>
std::optional<Number> parseNumber(std::string_view text) {
  constexpr std::string_view kPadding(" \t\r\n\0", 5);
  text.remove_prefix(std::min(text.find_first_not_of(kPadding), text.size()));
  text = text.substr(0, text.find_last_not_of(kPadding) + 1);
  if (text.starts_with('+')) text.remove_prefix(1);
  Number value{};
  const char* const end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, value);
  if (error != std::errc() || rest != end) return std::nullopt;
  return value;
}
