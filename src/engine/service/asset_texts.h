// Texts of the assets that are asked for by name: "Sprites" has a sprite's, in whichever subfolder
// it lies.
#pragma once

#include <filesystem>
#include <map>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The files are listed once, when the first one is asked for. Of two with one name the first assets
// folder has the right one. What other texts are made of lies in a subfolder "Parts", and is a kind
// of its own: "Sprites/Parts".
class AssetTexts {
 public:
  explicit AssetTexts(std::vector<std::string> folders) : folders_(std::move(folders)) {}

  std::optional<std::string> read(const std::string& kind, std::string_view name);

 private:
  struct File {
    std::filesystem::path path;
    std::optional<std::string> text = {};  // many are asked for again and again
  };
  using Files = std::map<std::string, File, std::less<>>;
  Files list(const std::string& kind) const;

  std::vector<std::string> folders_;
  std::map<std::string, Files> kinds_;
};

}  // namespace engine
