// UTF-8 texts by character.
#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace engine {

// Takes the next character off the front; a damaged byte reads as U+FFFD.
char32_t takeCharacter(std::string_view& text);
void appendCharacter(std::string& text, char32_t character);
std::size_t characterCount(std::string_view text);
// The longest run of whole characters from the front that fits into this many bytes.
std::string_view cutToBytes(std::string_view text, std::size_t bytes);
std::string_view cutToCharacters(std::string_view text, std::size_t characters);
// As it should be kept when somebody has typed or pasted it: on one line, every kind of blank as
// ' ', and without characters that nobody sees. Two names must not differ by those.
std::string typedLine(std::string_view text);

}  // namespace engine
