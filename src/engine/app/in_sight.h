// Finds objects the way a person does: by what can be seen and touched.
#pragma once

#include <optional>
#include <span>
#include <string_view>
#include <vector>

#include "engine/scene/node.h"

namespace engine {

// The object of this path, each name at any depth below the last one: "ShopPage/ShopItem:3/BtnBuy".
// The number tells the third of several; a page can be seen while its "Panel" is.
Handle<Node> findShown(std::vector<Handle<Node>> below, std::string_view path);

// What of an object can be touched, or seen where nothing can.
Rect shownRect(const Node& object);

// A place where a touch reaches the object or something on it; none when all of it is covered.
std::optional<Vec2> touchPoint(const Node& object);

// Something that a person looks at.
struct Seen {
  Rect place;
  float worth;            // 1 for a text or a face, less for pictures
  std::string_view text;  // what it reads, for as long as it is there
};
// Texts, figures and small pictures, down to what fills the screen. Objects on and below "except"
// do not count, nor does what is clipped, or lies below a window.
std::vector<Seen> thingsInSight(const Node& except);
// What would be lost if this lay on them: 1 for a text or a face that it touches, up to 2 for all
// of it.
float hiddenBelow(Rect cover, std::span<const Seen> things);

// Moves the list that it stands in just as far as it takes to see all of it.
void bringInSight(const Node& object);

}  // namespace engine
