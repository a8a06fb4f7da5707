// Settings as lines of text, and secrets as one encrypted file of the same lines.
#include "engine/service/settings.h"

#include <sodium.h>

#include <algorithm>
#include <charconv>
#include <stdexcept>
#include <utility>

#include "engine/core/log.h"
#include "engine/service/files.h"

namespace engine {

namespace {

using Value = std::variant<int, float, std::string>;
using Values = std::map<std::string, Value, std::less<>>;

// A line holds the key, a tab, the kind of the value and the value. Kinds are in Value's order.
constexpr std::string_view kKinds = "ift";
// Tab and newline divide keys, values and lines, so they must not stand in a text. The backslash
// is escaped too, or a text holding a backslash and a t would come back as a tab.
constexpr std::pair<char, char> kEscapes[] = {{'\\', '\\'}, {'\t', 't'}, {'\n', 'n'}};

std::string escaped(std::string_view text) {
  std::string result;
  for (const char c : text) {
    const auto* escape = std::ranges::find(kEscapes, c, &std::pair<char, char>::first);
    if (escape == std::end(kEscapes)) {
      result += c;
    } else {
      result.append({'\\', escape->second});
    }
  }
  return result;
}

// Reads from left to right and takes both characters of an escape at once. An escaped backslash
// followed by t thus gives a backslash and a t, not a tab. A backslash at the end, or before a
// character that is no escape, stays as it is.
std::string unescaped(std::string_view text) {
  std::string result;
  for (std::size_t i = 0; i < text.size(); ++i) {
    const auto* escape = std::end(kEscapes);
    if (text[i] == '\\' && i + 1 < text.size()) {
      escape = std::ranges::find(kEscapes, text[i + 1], &std::pair<char, char>::second);
    }
    if (escape == std::end(kEscapes)) {
      result += text[i];
    } else {
      result += escape->first;
      ++i;
    }
  }
  return result;
}

template <class Number>
std::string numberText(Number value) {
  char text[32];
  return {text, std::to_chars(std::begin(text), std::end(text), value).ptr};
}

// The index of the variant picks the letter, so Value and kKinds must keep the same order. A float
// 0.5 under the key volume becomes volume, a tab and f0.5.
std::string toLines(const Values& values) {
  std::string lines;
  for (const auto& [key, value] : values) {
    lines.append(escaped(key)).append({'\t', kKinds[value.index()]});
    if (const auto* text = std::get_if<std::string>(&value)) lines += escaped(*text);
    if (const auto* number = std::get_if<int>(&value)) lines += numberText(*number);
    if (const auto* number = std::get_if<float>(&value)) lines += numberText(*number);
    lines += '\n';
  }
  return lines;
}

// The whole text must be a number: 12x fails, as does no text. The value is overwritten even then,
// so it counts only when the answer is true.
template <class Number>
bool readNumber(std::string_view text, Value& value) {
  Number number{};
  const char* const end = text.data() + text.size();
  const auto [rest, error] = std::from_chars(text.data(), end, number);
  value = number;
  return error == std::errc() && rest == end;
}

bool readValue(char kind, std::string_view text, Value& value) {
  if (kind == 'i') return readNumber<int>(text, value);
  if (kind == 'f') return readNumber<float>(text, value);
  value = unescaped(text);
  return kind == 't';
}

// Damaged lines are left out.
Values fromLines(std::string_view lines) {
  Values values;
  while (!lines.empty()) {
    const std::string_view line = lines.substr(0, lines.find('\n'));
    lines.remove_prefix(std::min(line.size() + 1, lines.size()));
    const std::size_t tab = line.find('\t');
    Value value;
    // Without a tab, tab + 1 wraps round to 0, which is why npos is tested as well. An empty text
    // is fine: after a key, a tab and t, substr starts exactly at the end.
    if (tab + 1 < line.size() && tab != std::string_view::npos &&
        readValue(line[tab + 1], line.substr(tab + 2), value)) {
      values.insert_or_assign(unescaped(line.substr(0, tab)), std::move(value));
    } else {
      logWarning("设置文件中有一行已损坏，已跳过");
    }
  }
  return values;
}

// Null both for a missing key and for a value of another kind, so getInt on a stored float gives
// its fallback.
template <class T>
const T* findAs(const Values& values, std::string_view key) {
  const auto found = values.find(key);
  return found == values.end() ? nullptr : std::get_if<T>(&found->second);
}

}  // namespace

Settings::Settings(std::filesystem::path file) : file_(std::move(file)) {
  if (const auto lines = files::readText(file_)) values_ = fromLines(*lines);
}

bool Settings::has(std::string_view key) const {
  return values_.contains(key);
}

int Settings::getInt(std::string_view key, int none) const {
  const int* value = findAs<int>(values_, key);
  return value ? *value : none;
}

float Settings::getFloat(std::string_view key, float none) const {
  const float* value = findAs<float>(values_, key);
  return value ? *value : none;
}

std::string Settings::getText(std::string_view key, std::string_view none) const {
  const std::string* value = findAs<std::string>(values_, key);
  return value ? *value : std::string(none);
}

void Settings::set(std::string_view key, int value) {
  store(key, value);
}
void Settings::set(std::string_view key, float value) {
  store(key, value);
}
void Settings::set(std::string_view key, std::string_view value) {
  store(key, std::string(value));
}

void Settings::store(std::string_view key, Value value) {
  const auto found = values_.find(key);
  // The same value again changes nothing, so setting it in each frame does not write the file each
  // time. The kind counts too: a float 1 in place of an int 1 is a change.
  if (found != values_.end() && found->second == value) return;
  values_.insert_or_assign(std::string(key), std::move(value));
  hasChanged_ = true;
}

void Settings::remove(std::string_view key) {
  const auto found = values_.find(key);
  if (found == values_.end()) return;
  values_.erase(found);
  hasChanged_ = true;
}

void Settings::removeAll() {
  values_.clear();
  hasChanged_ = true;
}

void Settings::save() {
  if (std::exchange(hasChanged_, false)) files::writeText(file_, toLines(values_));
}

// Holds no secret itself: every call reads the file, so none stays in memory.
struct Secrets::Store {
  files::Path keyFile;
  files::Path secretFile;

  // A key file of the wrong length counts as none; a shorter one would make libsodium read past
  // its end.
  std::optional<files::Bytes> key() const {
    auto key = files::read(keyFile);
    return key && key->size() == crypto_secretbox_KEYBYTES ? key : std::nullopt;
  }

  std::optional<files::Bytes> keyOrNew() const {
    if (auto there = key()) return there;
    files::Bytes fresh(crypto_secretbox_KEYBYTES);
    crypto_secretbox_keygen(fresh.data());
    // The key must be on disk before anything is sealed with it, or the secrets could not be
    // opened again.
    if (!files::write(keyFile, fresh, files::Access::OwnerOnly)) return std::nullopt;
    return fresh;
  }

  // Nothing when there is no file, or one that this key does not open.
  Values load() const {
    const auto key = this->key();
    const auto sealed = files::read(secretFile);
    // The secrets file is the nonce, then the authentication tag and the encrypted lines. Ten
    // bytes of lines make 24 + 16 + 10 = 50 bytes, and a file below 40 cannot be one.
    constexpr std::size_t kAround = crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES;
    if (!key || !sealed || sealed->size() < kAround) return {};
    std::string lines(sealed->size() - kAround, '\0');
    const uint8_t* const box = sealed->data() + crypto_secretbox_NONCEBYTES;
    if (crypto_secretbox_open_easy(reinterpret_cast<uint8_t*>(lines.data()), box,
                                   sealed->size() - crypto_secretbox_NONCEBYTES, sealed->data(),
                                   key->data()) != 0) {
      logWarning("保存的密码无法解密，需要重新输入");
      return {};
    }
    return fromLines(lines);
  }

  bool save(const Values& values) const {
    const auto key = keyOrNew();
    if (!key) return false;
    const std::string lines = toLines(values);
    files::Bytes sealed(crypto_secretbox_NONCEBYTES + crypto_secretbox_MACBYTES + lines.size());
    // A fresh nonce for each save: two contents sealed with the same key and nonce would give away
    // how they differ.
    randombytes_buf(sealed.data(), crypto_secretbox_NONCEBYTES);
    crypto_secretbox_easy(sealed.data() + crypto_secretbox_NONCEBYTES,
                          reinterpret_cast<const uint8_t*>(lines.data()), lines.size(),
                          sealed.data(), key->data());
    return files::write(secretFile, sealed, files::Access::OwnerOnly);
  }
};

Secrets::Secrets(std::filesystem::path folder)
    : store_(std::make_unique<Store>(Store{folder / "key", folder / "secrets"})) {
  // Has to come before the other libsodium calls. It gives 1, not an error, when the library is
  // set up already.
  if (sodium_init() < 0) throw std::runtime_error("无法初始化加密");
}

Secrets::~Secrets() = default;

std::optional<std::string> Secrets::get(std::string_view key) const {
  const Values values = store_->load();
  const std::string* secret = findAs<std::string>(values, key);
  return secret ? std::optional(*secret) : std::nullopt;
}

// The file is one sealed box, so changing one secret means opening, changing and sealing all of
// them.
bool Secrets::set(std::string_view key, std::string_view secret) {
  Values values = store_->load();
  values.insert_or_assign(std::string(key), std::string(secret));
  return store_->save(values);
}

void Secrets::remove(std::string_view key) {
  Values values = store_->load();
  // Nothing is written when the key was not there, which is also the case when the file could not
  // be opened.
  if (values.erase(std::string(key)) > 0) store_->save(values);
}

}  // namespace engine
