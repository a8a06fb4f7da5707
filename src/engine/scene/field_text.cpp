/*
 * Turns the text of an authored field into its value, with one overload for each kind of field.
 * Numbers go through readNumber(), and vectors take their words one by one through readNumbers().
 * A field is assigned only once its whole text has been accepted, so a failed reading leaves the
 * old value.
 */
#include "engine/scene/field_text.h"

#include <charconv>

#include "engine/core/words.h"
#include "engine/draw/looks.h"

namespace engine {

namespace {

template <class T>
bool readNumber(T& number, std::string_view text, int base = 10) {
  const char* const end = text.data() + text.size();
  T value{};
  std::from_chars_result result{};
  if constexpr (std::is_integral_v<T>)
    result = std::from_chars(text.data(), end, value, base);
  else
    result = std::from_chars(text.data(), end, value);
  // from_chars stops at the first character that does not fit, hence the comparison with the end:
  // "12px" fails, and so does "12.5" for an int.
  if (text.empty() || result.ec != std::errc() || result.ptr != end) return false;
  number = value;
  return true;
}

// Reads this many numbers or fails; "least" of them have to be there.
bool readNumbers(std::string_view text, std::span<float> numbers, std::size_t least) {
  std::size_t count = 0;
  for (; count < numbers.size(); ++count) {
    const std::string_view word = takeWord(text);
    if (word.empty()) break;
    if (!readNumber(numbers[count], word)) return false;
  }
  // Words left over fail as well: "1 2 3" is no Vec2.
  return count >= least && takeWord(text).empty();
}

}  // namespace

bool fieldFromText(bool& field, std::string_view text) {
  if (text != "true" && text != "false") return false;
  field = text == "true";
  return true;
}

bool fieldFromText(int& field, std::string_view text) {
  return readNumber(field, text);
}
bool fieldFromText(float& field, std::string_view text) {
  return readNumber(field, text);
}

bool fieldFromText(std::string& field, std::string_view text) {
  field = text;
  return true;
}

bool fieldFromText(Vec2& field, std::string_view text) {
  std::array<float, 2> n{};
  if (!readNumbers(text, n, 2)) return false;
  field = {n[0], n[1]};
  return true;
}

bool fieldFromText(Vec3& field, std::string_view text) {
  std::array<float, 3> n{};
  // Two numbers are enough, z then keeps the 0 from n: "12 -40" gives (12, -40, 0).
  if (!readNumbers(text, n, 2)) return false;
  field = {n[0], n[1], n[2]};
  return true;
}

bool fieldFromText(Color& field, std::string_view text) {
  // Names come before digits, so a named colour wins even if its name could be read as hex.
  if (const Color* named = Looks::get().color(text)) {
    field = *named;
    return true;
  }
  uint32_t value = 0;
  if ((text.size() != 6 && text.size() != 8) || !readNumber(value, text, 16)) return false;
  const bool withAlpha = text.size() == 8;
  // With eight digits the lowest byte is alpha: FF000080 splits into FF0000 and 128/255, about
  // 0.5.
  field = Color::hex(withAlpha ? value >> 8 : value,
                     withAlpha ? static_cast<float>(value & 255) / 255 : 1);
  return true;
}

bool fieldFromText(Curve& field, std::string_view text) {
  if (const Curve* named = Curve::named(text)) {
    field = *named;
    return true;
  }
  constexpr std::string_view kStraight = "straight ";
  const bool straight = text.starts_with(kStraight);
  if (straight) text.remove_prefix(kStraight.size());
  std::vector<Vec2> points;
  for (const std::string_view word : words(text)) {
    const std::size_t colon = word.find(':');
    Vec2 point;
    // Times may repeat but not go back: "0:0 0.5:1 0.5:2" passes, "0.5:1 0:0" fails.
    if (colon == word.npos || !readNumber(point.x, word.substr(0, colon)) ||
        !readNumber(point.y, word.substr(colon + 1)) ||
        (!points.empty() && point.x < points.back().x))
      return false;
    points.push_back(point);
  }
  if (points.empty()) return false;
  field = straight ? Curve::straight(points) : Curve::through(points);
  return true;
}

// The value is the name's position, counted from 0: in "vertical horizontal free", "free" gives 2.
// As the result is cast to the enumeration, the names must stand in the order of its values,
// without gaps. An empty word means the list has ended.
bool enumFromText(int& value, std::string_view names, std::string_view text) {
  for (int index = 0;; ++index) {
    const std::string_view name = takeWord(names);
    if (name.empty()) return false;
    if (name != text) continue;
    value = index;
    return true;
  }
}

}  // namespace engine
