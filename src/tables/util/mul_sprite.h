// The sprites of one loaded set, by name and by the group that their names start with.
#pragma once

#include <map>
#include <string_view>
#include <vector>

#include "engine/service/bundle.h"

class MulSprite {
 public:
  using Sprite = engine::BundleAsset;
  using Sprites = std::vector<const Sprite*>;

  // Raises when two sprites have one name.
  explicit MulSprite(std::vector<Sprite> aSprite);

  const std::vector<Sprite>& f_GetAll() const { return all_; }
  // The sprite of this name, or null with a debug line.
  const Sprite* f_Read(std::string_view strName) const;
  // "Guan_1" and "Guan_2" are of the group "Guan"; a name without "_" is a group of its own.
  static std::string_view GetRoleSpriteName(std::string_view strName) {
    return strName.substr(0, strName.rfind('_'));
  }
  Sprites f_ReadRoleSprite(std::string_view strGroup) const;

 private:
  std::vector<Sprite> all_;
  std::map<std::string_view, const Sprite*> byName_;
};
