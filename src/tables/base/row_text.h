// A text of a table row.
#pragma once

#include <concepts>
#include <string>
#include <string_view>

// Points into the table file's text, which stays in memory with the rows: copying a hundred
// thousand texts would take as long as reading them. It can be used wherever a const std::string&
// can.
class RowText : public std::string_view {
 public:
  constexpr RowText() = default;
  constexpr RowText(const char* literal) : std::string_view(literal) {}
  // Of a text that stays.
  constexpr explicit RowText(std::string_view kept) : std::string_view(kept) {}
  operator std::string() const { return std::string(data(), size()); }
};

template <std::convertible_to<std::string_view> Left, std::convertible_to<std::string_view> Right>
  requires std::same_as<Left, RowText> || std::same_as<Right, RowText>
std::string operator+(const Left& left, const Right& right) {
  return std::string(std::string_view(left)).append(std::string_view(right));
}
