// Colours made from others, and from names.
#pragma once

#include <string_view>

#include "engine/core/vec.h"

namespace engine {

Color darker(Color color, float share);
Color lighter(Color color, float share);
// Each name has one of a few calm colours.
Color colorOfName(std::string_view name);
uint32_t numberOfName(std::string_view name);

}  // namespace engine
