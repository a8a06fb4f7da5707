// Safe formatting of texts that come from tables: "{0}" and "{1:d2}" are replaced once;
// a place without a value, and a value without a place, change nothing.
//
// d2 = at least two digits, f1 = one digit after the point; a format that does not fit its value
// is passed over.
#pragma once

#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/core/arg.h"

namespace engine {

std::string formatText(std::string_view pattern, std::span<const Arg> values);

// formatted("第{0}关", 3), formatted("{0:d2}:{1:d2}", minutes, seconds), formatted("{0:f1}%", 12.5)
template <class... A>
std::string formatted(std::string_view pattern, const A&... values) {
  const std::vector<Arg> list{Arg(values)...};
  return formatText(pattern, list);
}

// What a player has written, such as his name, for a text of the game. Labels show its characters
// as they are, while they change the game's own for who reads traditional ones.
std::string asWritten(std::string_view text);
inline constexpr char kWrittenBegins = '\x0e', kWrittenEnds = '\x0f';

}  // namespace engine
