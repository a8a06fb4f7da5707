// All figures and effects that were asked for, by their names.
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

#include "engine/service/asset_texts.h"
#include "engine/ui/puppet.h"

namespace engine {

// Read from below the folders Figures and Effects of the assets on first use. The file names.txt of
// a folder gives them further names, as game data uses them. A path before a name does not matter.
class Puppets {
 public:
  Puppets();
  static Puppets& get();  // those of the running application

  // One from a downloaded bundle, in the place of a figure of that name; it may use the same parts.
  // The first that is added stays.
  void addFigure(const std::string& name, std::string_view text);

  // Null when unknown. An effect can be asked for as a figure too.
  const Puppet* figure(std::string_view name);
  const Puppet* effect(std::string_view name);

 private:
  using Names = std::map<std::string, std::string, std::less<>>;
  struct Folder {
    std::string kind;
    std::map<std::string, std::unique_ptr<Puppet>, std::less<>> read = {};
    std::optional<Names> names = {};
  };
  Names readNames(const std::string& kind);
  Puppet readWithParts(std::string_view name, std::string_view text, const std::string& kind);
  const Puppet* find(Folder& folder, std::string_view name);

  AssetTexts texts_;
  std::map<std::string, Puppet, std::less<>> added_;
  Folder figures_{"Figures"};
  Folder effects_{"Effects"};
};

}  // namespace engine
