// Settings that survive the program: plain ones, and secrets that only this user can read.
#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <variant>

namespace engine {

// Text keys holding an integer, a float or a text. What has changed is saved at the end of each
// frame, and when they go.
class Settings {
 public:
  explicit Settings(std::filesystem::path file);
  ~Settings() { save(); }
  Settings(const Settings&) = delete;
  Settings& operator=(const Settings&) = delete;
  bool has(std::string_view key) const;
  int getInt(std::string_view key, int none = 0) const;
  float getFloat(std::string_view key, float none = 0) const;
  std::string getText(std::string_view key, std::string_view none = {}) const;
  void set(std::string_view key, int value);
  void set(std::string_view key, float value);
  void set(std::string_view key, std::string_view value);
  void remove(std::string_view key);
  void removeAll();
  void save();  // if anything has changed

 private:
  using Value = std::variant<int, float, std::string>;
  void store(std::string_view key, Value value);
  std::filesystem::path file_;
  std::map<std::string, Value, std::less<>> values_;
  bool hasChanged_ = false;
};

// For passwords and tokens: encrypted, with a key file that only the user can read.
class Secrets {
 public:
  explicit Secrets(std::filesystem::path folder);
  ~Secrets();
  std::optional<std::string> get(std::string_view key) const;
  bool set(std::string_view key, std::string_view secret);  // false when it could not be stored
  void remove(std::string_view key);

 private:
  struct Store;
  std::unique_ptr<Store> store_;
};

}  // namespace engine
