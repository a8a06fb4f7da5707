/*
 * Finds puppets by name, reading each one at its first request and keeping it. A name loses its
 * path first; a figure is then sought among the added ones, in the Figures folder and at last in
 * the Effects folder, an effect only in the last. Either folder has its own table of further names
 * and its own cache, both filled on demand. The pointers handed out lead to entries of these maps
 * that are not replaced or removed later.
 */
#include "engine/ui/puppets.h"

#include <sstream>

#include "engine/app/app.h"
#include "engine/core/words.h"
#include "engine/ui/puppet_text.h"

namespace engine {

namespace {

std::string_view withoutPath(std::string_view name) {
  // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole name stays.
  return name.substr(name.rfind('/') + 1);
}

}  // namespace

Puppets::Puppets() : texts_(App::get().options().assetFolders) {}

Puppets::Names Puppets::readNames(const std::string& kind) {
  Names names;
  std::istringstream text(texts_.read(kind, "names").value_or(""));
  for (std::string line; std::getline(text, line);) {
    const std::vector<std::string> all = words(line);
    if (all.empty() || all[0].starts_with('#')) continue;
    // The line "a b c" makes b and c further names of a.
    for (std::size_t i = 1; i < all.size(); ++i) names[all[i]] = all[0];
  }
  return names;
}

Puppet Puppets::readWithParts(std::string_view name, std::string_view text,
                              const std::string& kind) {
  return readPuppet(name, text,
                    [&](const std::string& part) { return texts_.read(kind + "/Parts", part); });
}

Puppets& Puppets::get() {
  return App::get().single<Puppets>();
}

void Puppets::addFigure(const std::string& name, std::string_view text) {
  if (!added_.contains(name)) added_.emplace(name, readWithParts(name, text, figures_.kind));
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
  if (!folder.names) folder.names = readNames(folder.kind);
  // Followed once only: a further name of a further name is not resolved.
  if (const auto other = folder.names->find(name); other != folder.names->end())
    name = other->second;
  if (const auto found = folder.read.find(name); found != folder.read.end())
    return found->second.get();

  // The entry is made before the text is sought, so an unknown name leaves a null here and is not
  // read again.
  std::unique_ptr<Puppet>& puppet = folder.read[name];
  if (const auto text = texts_.read(folder.kind, name)) {
    puppet = std::make_unique<Puppet>(readWithParts(name, *text, folder.kind));
    puppet->centred = &folder == &effects_;
  }
  return puppet.get();
}

}  // namespace engine
