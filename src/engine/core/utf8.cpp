// Reading, writing and cutting UTF-8.
#include "engine/core/utf8.h"

#include <utf8.h>

#include <iterator>

namespace engine {

constexpr char32_t kDamaged = 0xFFFD;

char32_t takeCharacter(std::string_view& text) {
  if (text.empty()) return 0;
  const char* at = text.data();
  char32_t character = kDamaged;
  try {
    character = utf8::next(at, text.data() + text.size());
  } catch (const utf8::exception&) {
    at = text.data() + 1;
  }
  text.remove_prefix(at - text.data());
  return character;
}

void appendCharacter(std::string& text, char32_t character) {
  try {
    utf8::append(character, std::back_inserter(text));
  } catch (const utf8::exception&) {
    appendCharacter(text, kDamaged);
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

}  // namespace engine
