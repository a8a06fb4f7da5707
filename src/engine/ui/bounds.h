// What the widgets of an object cover, for layouts, scroll views and touches.
#pragma once

#include <optional>

#include "engine/core/vec.h"

namespace engine {

class Node;

// The rectangle around the shown widgets on and below an object, in its own coordinates; none
// when there are no such widgets. Of a clipping panel only its window counts.
std::optional<Rect> coveredBy(const Node& node);
// The same without the object itself.
std::optional<Rect> coveredBelow(const Node& node);
// The same as coveredBy, in the coordinates of the object's parent.
std::optional<Rect> coveredInParent(const Node& node);

}  // namespace engine
