// Texts that people write by hand, word by word.
#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// Takes the next word off the front; empty at the end.
inline std::string_view takeWord(std::string_view& text) {
  constexpr std::string_view kBlanks = " \t\r";
  text.remove_prefix(std::min(text.find_first_not_of(kBlanks), text.size()));
  const std::string_view word = text.substr(0, text.find_first_of(kBlanks));
  text.remove_prefix(word.size());
  return word;
}

inline std::vector<std::string> words(std::string_view text) {
  std::vector<std::string> all;
  for (std::string_view word = takeWord(text); !word.empty(); word = takeWord(text))
    all.emplace_back(word);
  return all;
}

}  // namespace engine
