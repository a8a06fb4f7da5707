#include "engine/ui/puppets.h"

#include <sstream>

#include "engine/app/app.h"
#include "engine/core/words.h"
#include "engine/service/files.h"
#include "engine/ui/puppet_text.h"

namespace engine {

namespace {

std::optional<std::string> assetText(const std::string& path) {
  for (const std::string& folder : App::get().options().assetFolders)
    if (auto text = files::readText(folder + "/" + path + ".txt")) return text;
  return std::nullopt;
}

std::map<std::string, std::string, std::less<>> readNames(const std::string& folder) {
  std::map<std::string, std::string, std::less<>> names;
  std::istringstream text(assetText(folder + "names").value_or(""));
  for (std::string line; std::getline(text, line);) {
    const std::vector<std::string> all = words(line);
    if (all.empty() || all[0].starts_with('#')) continue;
    for (std::size_t i = 1; i < all.size(); ++i) names[all[i]] = all[0];
  }
  return names;
}

std::string_view withoutPath(std::string_view name) {
  return name.substr(name.rfind('/') + 1);
}

Puppet readWithParts(std::string_view name, std::string_view text, const std::string& folder) {
  return readPuppet(name, text, [&folder](const std::string& part) {
    return assetText(folder + "Parts/" + part);
  });
}

}  // namespace

Puppets& Puppets::get() {
  return App::get().single<Puppets>();
}

void Puppets::addFigure(const std::string& name, std::string_view text) {
  if (!added_.contains(name)) added_.emplace(name, readWithParts(name, text, figures_.path));
}

const Puppet* Puppets::figure(std::string_view name) {
  if (const auto added = added_.find(withoutPath(name)); added != added_.end())
    return &added->second;
  const Puppet* found = find(figures_, name);
  return found ? found : find(effects_, name);
}

const Puppet* Puppets::effect(std::string_view name) {
  return find(effects_, name);
}

const Puppet* Puppets::find(Folder& folder, std::string_view path) {
  std::string name(withoutPath(path));
  if (!folder.names) folder.names = readNames(folder.path);
  if (const auto other = folder.names->find(name); other != folder.names->end())
    name = other->second;
  if (const auto found = folder.read.find(name); found != folder.read.end())
    return found->second.get();

  std::unique_ptr<Puppet>& puppet = folder.read[name];
  if (const auto text = assetText(folder.path + name)) {
    puppet = std::make_unique<Puppet>(readWithParts(name, *text, folder.path));
    puppet->centred = &folder == &effects_;
  }
  return puppet.get();
}

}  // namespace engine
