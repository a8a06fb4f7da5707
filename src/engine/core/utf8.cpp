// Reading, writing and cutting UTF-8.
#include "engine/core/utf8.h"

#include <utf8.h>

#include <algorithm>
#include <iterator>
#include <span>

namespace engine {

namespace {

// Stands in both ways: for bytes that do not decode and for numbers that UTF-8 cannot hold.
constexpr char32_t kDamaged = 0xFFFD;

struct Range {
  char32_t first, last;
};
// Both ends of a range belong to it. The plain ' ' is missing because typedLine() passes it
// through unchanged anyway.
constexpr Range kBlanks[] = {{'\t', '\t'},     {0xA0, 0xA0},     {0x1680, 0x1680},
                             {0x2000, 0x200A}, {0x202F, 0x202F}, {0x205F, 0x205F},
                             {0x2800, 0x2800}, {0x3000, 0x3000}};
// Among them those that the game keeps for its own pictures, and those that only change the little
// picture before them.
constexpr Range kUnseen[] = {
    {0, 0x1F},        {0x7F, 0x9F},       {0xAD, 0xAD},       {0x34F, 0x34F},
    {0x61C, 0x61C},   {0x115F, 0x1160},   {0x17B4, 0x17B5},   {0x180B, 0x180F},
    {0x200B, 0x200F}, {0x2028, 0x202E},   {0x2060, 0x206F},   {0x3164, 0x3164},
    {0xE000, 0xF8FF}, {0xFE00, 0xFE0F},   {0xFEFF, 0xFEFF},   {0xFFA0, 0xFFA0},
    {0xFFF0, 0xFFFB}, {0x1F3FB, 0x1F3FF}, {0xE0000, 0xE0FFF}, {0xF0000, 0x10FFFF}};

// Looks at the ranges one after another, so they need no order and may overlap with those of
// another table.
bool isIn(std::span<const Range> ranges, char32_t character) {
  return std::ranges::any_of(ranges, [=](const Range& range) {
    return character >= range.first && character <= range.last;
  });
}

}  // namespace

// Empty text gives 0 and stays empty, but a real zero character reads as 0 too, so callers loop on
// empty(), not on the result. Otherwise at least one byte goes with each call, which is what ends
// those loops.
char32_t takeCharacter(std::string_view& text) {
  if (text.empty()) return 0;
  const char* at = text.data();
  char32_t character = kDamaged;
  try {
    character = utf8::next(at, text.data() + text.size());
  } catch (const utf8::exception&) {
    // Drops just one byte, so that reading starts again at the very next one and a good character
    // after a damaged one is not lost.
    at = text.data() + 1;
  }
  text.remove_prefix(at - text.data());
  return character;
}

void appendCharacter(std::string& text, char32_t character) {
  try {
    utf8::append(character, std::back_inserter(text));
  } catch (const utf8::exception&) {
    // Goes no deeper than one step, since U+FFFD itself can be written.
    appendCharacter(text, kDamaged);
  }
}

std::size_t characterCount(std::string_view text) {
  std::size_t count = 0;
  for (; !text.empty(); ++count) takeCharacter(text);
  return count;
}

// With "aé" (1 + 2 bytes) and room for 2, the first round sets fits to 1, the second ends at 3 and
// stops, so "a" is left. The result points into the caller's text.
std::string_view cutToBytes(std::string_view text, std::size_t bytes) {
  if (text.size() <= bytes) return text;
  std::string_view rest = text;
  std::size_t fits = 0;
  while (!rest.empty()) {
    takeCharacter(rest);
    const std::size_t end = text.size() - rest.size();
    if (end > bytes) break;
    fits = end;
  }
  return text.substr(0, fits);
}

std::string_view cutToCharacters(std::string_view text, std::size_t characters) {
  std::string_view rest = text;
  while (characters-- > 0 && !rest.empty()) takeCharacter(rest);
  return text.substr(0, text.size() - rest.size());
}

std::string typedLine(std::string_view text) {
  std::string line;
  while (!text.empty()) {
    const char32_t character = takeCharacter(text);
    // Blanks are asked for first because the tab is in both tables: it becomes ' ', while a line
    // break is only in kUnseen and vanishes, so "a\nb" gives "ab".
    if (isIn(kBlanks, character))
      line += ' ';
    else if (!isIn(kUnseen, character))
      appendCharacter(line, character);
  }
  return line;
}

}  // namespace engine
