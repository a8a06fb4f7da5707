// Places of a pattern, and how each kind of value is written into them.
#include "engine/core/format.h"

#include <algorithm>
#include <charconv>
#include <optional>

namespace engine {

namespace {

// "{1:d2}" without its brackets.
struct Place {
  std::size_t index = 0;
  char style = 0;  // 'd', 'f' or none
  int digits = 0;
};

constexpr int kMostDigits = 15;

std::optional<Place> readPlace(std::string_view text) {
  Place place;
  const char* const end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, place.index);
  // Brackets without a leading number, such as "{}" or "{name}", are no place; formatText then
  // keeps them as text.
  if (error != std::errc()) return std::nullopt;
  if (rest == end) return place;
  if (*rest != ':') return std::nullopt;
  int digits = 0;
  const bool known = rest + 1 < end && (rest[1] == 'd' || rest[1] == 'f');
  // A style that is unknown, has trailing characters or asks for more than kMostDigits is dropped,
  // but the place still stands: "{0:x}" is written like "{0}".
  if (known && std::from_chars(rest + 2, end, digits).ptr == end && digits <= kMostDigits) {
    place.style = rest[1];
    place.digits = digits;
  }
  return place;
}

template <class Number>
std::string shortest(Number value) {
  char text[400];  // the longest double has 309 digits before the point
  const auto result =
      std::to_chars(std::begin(text), std::end(text), value, std::chars_format::fixed);
  return {text, result.ptr};
}

std::string fixed(double value, int digits) {
  // Sign, 309 digits, point and kMostDigits decimals make 326 characters, so the buffer holds
  // them. Raising kMostDigits much would need a larger one.
  char text[400];
  const auto result =
      std::to_chars(std::begin(text), std::end(text), value, std::chars_format::fixed, digits);
  return {text, result.ptr};
}

std::string decimal(int64_t value, int digits) {
  std::string text = std::to_string(value);
  const std::size_t sign = value < 0 ? 1 : 0;
  const std::size_t wanted = static_cast<std::size_t>(digits) + sign;
  // Zeros go behind the minus sign, which does not count as a digit: -5 with two digits becomes
  // "-05". Longer numbers are not cut.
  if (text.size() < wanted) text.insert(sign, wanted - text.size(), '0');
  return text;
}

std::string write(const Arg& value, const Place& place) {
  if (value.isText()) return value.text();
  if (value.isInt()) {
    // An integer takes a decimal style too: 3 with f1 becomes "3.0".
    if (place.style == 'f') return fixed(value.toDouble(), place.digits);
    return decimal(value.toLong(), place.digits);
  }
  if (value.isDouble()) {
    const double number = value.toDouble();
    if (place.style == 'f') return fixed(number, place.digits);
    // What came as a float is written with a float's digits: 0.1, not 0.10000000149.
    const auto narrow = static_cast<float>(number);
    // Narrowing and comparing shows whether a float can hold the number exactly. The double 0.1
    // fails this and is written with a double's shortest digits.
    return narrow == number ? shortest(narrow) : shortest(number);
  }
  if (value.isBool()) return value.toBool() ? "true" : "false";
  // A value of none of these kinds writes nothing, so its place disappears from the text.
  return {};
}

}  // namespace

std::string formatText(std::string_view pattern, std::span<const Arg> values) {
  std::string result;
  while (!pattern.empty()) {
    const std::size_t open = std::min(pattern.find('{'), pattern.size());
    result += pattern.substr(0, open);
    pattern.remove_prefix(open);
    const std::size_t close = pattern.find('}');
    // Also ends the loop when no opening bracket was left, as pattern is then empty.
    if (close == std::string_view::npos) return result.append(pattern);
    const std::optional<Place> place = readPlace(pattern.substr(1, close - 1));
    if (place && place->index < values.size()) {
      // Values go into result and are not scanned again, so a "{1}" inside an inserted text stays
      // as it is.
      result += write(values[place->index], *place);
      pattern.remove_prefix(close + 1);
    } else {
      // With the value 7, "{0" fails as a place and one bracket is copied; "{0}" then becomes 7
      // and the last bracket follows, giving "{7}".
      result += '{';  // what follows may still hold a place, as in "{{0}}"
      pattern.remove_prefix(1);
    }
  }
  return result;
}

std::string asWritten(std::string_view text) {
  // Text that already begins with the mark is returned unchanged, so marking twice does not nest
  // the marks.
  if (text.empty() || text.front() == kWrittenBegins) return std::string(text);
  return kWrittenBegins + std::string(text) + kWrittenEnds;
}

}  // namespace engine
