// Reading, writing and cutting UTF-8.
#include "engine/core/utf8.h"

#include <algorithm>
#include <span>

namespace engine {

namespace {

constexpr char32_t kDamaged = 0xFFFD;
constexpr char32_t kLast = 0x10FFFF;

bool isSurrogate(char32_t character) {
  return character >= 0xD800 && character <= 0xDFFF;
}

// The smallest character that needs this many bytes; anything below is a forbidden long form.
constexpr char32_t kSmallest[] = {0, 0, 0x80, 0x800, 0x10000};

std::size_t lengthFromLead(unsigned char lead) {
  if (lead < 0x80) return 1;
  if (lead >> 5 == 0b110) return 2;
  if (lead >> 4 == 0b1110) return 3;
  if (lead >> 3 == 0b11110) return 4;
  return 0;
}

struct Range {
  char32_t first, last;
};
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

bool isIn(std::span<const Range> ranges, char32_t character) {
  return std::ranges::any_of(ranges, [=](const Range& range) {
    return character >= range.first && character <= range.last;
  });
}

}  // namespace

char32_t takeCharacter(std::string_view& text) {
  if (text.empty()) return 0;
  const auto lead = static_cast<unsigned char>(text.front());
  const std::size_t length = lengthFromLead(lead);
  const auto damaged = [&] {
    text.remove_prefix(1);
    return kDamaged;
  };
  if (length == 0 || length > text.size()) return damaged();
  char32_t character = length == 1 ? lead : lead & (0x7F >> length);
  for (std::size_t i = 1; i < length; ++i) {
    const auto next = static_cast<unsigned char>(text[i]);
    if (next >> 6 != 0b10) return damaged();
    character = character << 6 | (next & 0x3F);
  }
  if (character < kSmallest[length] || character > kLast || isSurrogate(character)) {
    return damaged();
  }
  text.remove_prefix(length);
  return character;
}

void appendCharacter(std::string& text, char32_t character) {
  if (character > kLast || isSurrogate(character)) character = kDamaged;
  const auto tail = [&](int shift) {
    text += static_cast<char>(0x80 | (character >> shift & 0x3F));
  };
  if (character < 0x80) {
    text += static_cast<char>(character);
  } else if (character < 0x800) {
    text += static_cast<char>(0xC0 | character >> 6);
    tail(0);
  } else if (character < 0x10000) {
    text += static_cast<char>(0xE0 | character >> 12);
    tail(6);
    tail(0);
  } else {
    text += static_cast<char>(0xF0 | character >> 18);
    tail(12);
    tail(6);
    tail(0);
  }
}

std::size_t characterCount(std::string_view text) {
  std::size_t count = 0;
  for (; !text.empty(); ++count) takeCharacter(text);
  return count;
}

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
    if (isIn(kBlanks, character))
      line += ' ';
    else if (!isIn(kUnseen, character))
      appendCharacter(line, character);
  }
  return line;
}

}  // namespace engine
