// Finds objects the way a person does: by what can be seen and touched.
#pragma once

#include <optional>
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

// Where texts, figures and small pictures are, down to what fills the screen: what a person looks
// at. Objects on and below "except" do not count.
std::vector<Rect> thingsInSight(const Node& except);

// Moves the list that it stands in just as far as it takes to see all of it.
void bringInSight(const Node& object);

}  // namespace engine
