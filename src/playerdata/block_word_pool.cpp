#include "playerdata/block_word_pool.h"

#include <algorithm>

#include "engine/app/app.h"
#include "engine/service/files.h"
#include "framework/util/math.h"

namespace {

constexpr const char* kList = "Texts/Pingbici.txt";
constexpr std::string_view kMask = "****";

bool replaceAll(std::string& text, std::string_view word) {
  bool found = false;
  for (std::size_t at = 0; (at = text.find(word, at)) != text.npos; at += kMask.size()) {
    text.replace(at, word.size(), kMask);
    found = true;
  }
  return found;
}

}  // namespace

void BlockWordPool::f_Init() {
  for (const std::string& folder : App::get().options().assetFolders) {
    std::string words = files::readText(files::Path(folder) / kList).value_or("");
    std::erase_if(words, [](char c) { return c == '\r' || c == '\n'; });
    for (std::string& word : ccMath::f_String2ArrayString(words, ","))
      words_.push_back(std::move(word));
  }
  // Nothing, or what the mask itself consists of, would be found for ever.
  std::erase_if(words_,
                [](const std::string& word) { return word.find_first_not_of('*') == word.npos; });
}

bool BlockWordPool::f_CheckValidity(std::string& text) const {
  const auto mask = [&](const std::string& word) { return replaceAll(text, word); };
  bool isClean = true;
  // One word after another, each time from the top: a mask may have made way for an earlier one.
  while (std::ranges::any_of(words_, mask)) isClean = false;
  return isClean;
}
