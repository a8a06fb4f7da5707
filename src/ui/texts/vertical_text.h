// Names that are written from the top down, as on a scroll.
#pragma once

#include <string>
#include <string_view>

namespace UITool {

// Each character has its own line.
std::string f_GetVertical(std::string_view text);

}  // namespace UITool
