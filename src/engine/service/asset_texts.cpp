/*
 * Finds an asset's text by kind and name through two caches: the first request for a kind lists
 * its folders, and the first request for a name reads that file.
 */
#include "engine/service/asset_texts.h"

#include "engine/service/files.h"

namespace engine {

std::optional<std::string> AssetTexts::read(const std::string& kind, std::string_view name) {
  auto files = kinds_.find(kind);
  if (files == kinds_.end()) files = kinds_.emplace(kind, list(kind)).first;
  const auto found = files->second.find(name);
  if (found == files->second.end()) return std::nullopt;
  File& file = found->second;
  // A failed read leaves the text unset, so the next request tries again.
  if (!file.text) file.text = files::readText(file.path);
  return file.text;
}

AssetTexts::Files AssetTexts::list(const std::string& kind) const {
  Files files;
  for (const std::string& folder : folders_) {
    std::error_code isMissing;
    // With the error code a missing folder is passed over instead of raising an exception.
    std::filesystem::recursive_directory_iterator entry(std::filesystem::path(folder) / kind,
                                                        isMissing);
    for (const auto end = decltype(entry)(); !isMissing && entry != end; ++entry) {
      const std::filesystem::path& path = entry->path();
      // The starting folder itself is not tested, so the kind "Sprites/Parts" can still be listed.
      if (entry->is_directory() && path.filename() == "Parts") entry.disable_recursion_pending();
      // emplace leaves an existing name alone, which lets the earlier folder win.
      if (path.extension() == ".txt") files.emplace(path.stem().string(), File{path});
    }
  }
  return files;
}

}  // namespace engine
