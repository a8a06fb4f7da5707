/*
 * Indexes a loaded set of sprites once by full name for single lookups, and scans the set in its
 * own order to collect a group.
 */
#include "tables/util/mul_sprite.h"

#include <stdexcept>

#include "framework/util/message_box.h"

MulSprite::MulSprite(std::vector<Sprite> aSprite) : all_(std::move(aSprite)) {
  for (const Sprite& sprite : all_) {
    // The map points at elements of all_, so that vector must not change after this loop.
    if (!byName_.emplace(sprite.name, &sprite).second) {
      throw std::runtime_error("two sprites are named " + sprite.name);
    }
  }
}

const MulSprite::Sprite* MulSprite::f_Read(std::string_view strName) const {
  if (const auto found = byName_.find(strName); found != byName_.end()) return found->second;
  MessageBox::DEBUG("f_CreateShowLogo 无此资源 {0}", strName);
  return nullptr;
}

MulSprite::Sprites MulSprite::f_ReadRoleSprite(std::string_view strGroup) const {
  Sprites group;
  for (const Sprite& sprite : all_) {
    if (GetRoleSpriteName(sprite.name) == strGroup) group.push_back(&sprite);
  }
  return group;
}
