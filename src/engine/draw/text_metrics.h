// How wide texts are, without drawing them.
#pragma once

#include <string_view>

namespace engine {

// Widths in pixels at a font size. Kept per character, so measuring costs next to nothing.
class TextMetrics {
 public:
  static TextMetrics& get();
  float advance(char32_t character, int font, bool bold = false);
  float width(std::string_view text, int font, bool bold = false);
  float lineHeight(int font) const;
};

}  // namespace engine
