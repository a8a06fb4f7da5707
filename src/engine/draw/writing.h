// In which characters the Chinese texts of the game are shown.
#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

namespace engine {

// Texts are written in simplified characters. For players who read traditional ones they are
// changed when they are drawn, words and not only characters: 信息 becomes 資訊.
class Writing {
 public:
  Writing();
  ~Writing();

  bool traditional() const { return converter_ != nullptr; }
  void traditional(bool on);  // labels that are there already keep what they show
  // What players have written stays as it is, see asWritten().
  std::string shown(std::string_view text) const;
  // As far as this knows a text that only looks like theirs, it is changed like all others.
  void knowsOurs(std::function<bool(std::string_view text)> isOurs) { isOurs_ = std::move(isOurs); }

 private:
  struct Converter;
  std::unique_ptr<Converter> converter_;
  std::function<bool(std::string_view text)> isOurs_;
};

// What has been typed in either kind of characters.
std::string simplified(std::string_view text);

// That of the running application.
Writing& writing();

}  // namespace engine
