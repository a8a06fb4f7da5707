// How the colours that texts name are drawn: bright ones cannot be read on paper, pure ones tire
// the eye on dark grounds.
#pragma once

#include <vector>

#include "engine/core/vec.h"

namespace engine {

struct TextColor {
  Color written, onDark, onPaper;
};

// The game's own. Any other colour is darkened or lightened until it can be read.
void textColors(std::vector<TextColor> colors);

}  // namespace engine
