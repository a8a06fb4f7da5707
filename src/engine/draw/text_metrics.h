// How wide texts are, without drawing them.
#pragma once

#include <string_view>
#include <unordered_map>

namespace engine {

// Characters that are pictures: kFirstPicture + 12 is the sprite "Emoji_12", as large as the font.
inline constexpr char32_t kFirstPicture = 0xE000;
constexpr bool isPicture(char32_t character) {
  return character >= kFirstPicture && character < kFirstPicture + 0x100;
}

// Little pictures that no font has take no room.
//
// Widths in pixels at a font size, whatever the size of the window. Kept per character, so
// measuring costs next to nothing.
class TextMetrics {
 public:
  static TextMetrics& get();
  float advance(char32_t character, int font, bool bold = false);
  float width(std::string_view text, int font, bool bold = false);
  // From one line to the next.
  float lineHeight(int font) const;

 private:
  TextMetrics();
  float share(char32_t character, bool bold);  // of the font size

  static constexpr char32_t kCommon = 128;  // characters below it are known from the start
  float common_[2][kCommon] = {};
  std::unordered_map<char32_t, float> others_[2];
};

}  // namespace engine
