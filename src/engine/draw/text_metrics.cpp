/*
 * Measures characters as shares of the font size, which are then multiplied by the size asked for.
 * Shares come from a table for characters below 128, are 1 for square ones, and are otherwise
 * measured once and kept. The font lock is held around each measurement and also guards the kept
 * shares.
 */
#include "engine/draw/text_metrics.h"

#include <SDL_ttf.h>

#include "engine/core/utf8.h"
#include "engine/draw/fonts.h"

namespace engine {

namespace {

constexpr int kMeasuredAt = 200;  // large enough for exact shares
constexpr float kLineHeight = 1.2F;

// Ideographs, kana and full-width forms: as wide as they are high in every Chinese font.
bool isSquare(char32_t c) {
  return (c >= 0x3001 && c <= 0x30ff) || (c >= 0x3400 && c <= 0x9fff) ||
         (c >= 0xf900 && c <= 0xfaff) || (c >= 0xff01 && c <= 0xff60) ||
         (c >= 0x20000 && c <= 0x3ffff);
}

float measure(char32_t character, bool bold) {
  if (isPicture(character)) return 1;
  int advance = 0;
  TTF_Font* font = fontFor(character, kMeasuredAt, bold);
  // Without a font for it, a character takes no room; if even a space has none, it counts as
  // square.
  if (!font) return fontFor(' ', kMeasuredAt, bold) ? 0 : 1;
  if (hasPictures(font) ||
      TTF_GlyphMetrics32(font, character, nullptr, nullptr, nullptr, nullptr, &advance))
    return 1;
  // An advance of 110 becomes 0.55, which is 11 pixels at font size 20.
  return static_cast<float>(advance) / kMeasuredAt;
}

}  // namespace

TextMetrics& TextMetrics::get() {
  static TextMetrics metrics;
  return metrics;
}

TextMetrics::TextMetrics() {
  const auto lock = lockFonts();
  // Control characters are left out and stay 0, so a line break adds no width.
  for (const bool bold : {false, true})
    for (char32_t c = ' '; c < kCommon; ++c) common_[bold][c] = measure(c, bold);
}

float TextMetrics::share(char32_t character, bool bold) {
  if (character < kCommon) return common_[bold][character];
  if (isSquare(character)) return 1;
  const auto lock = lockFonts();
  const auto [found, added] = others_[bold].try_emplace(character);
  if (added) found->second = measure(character, bold);
  return found->second;
}

float TextMetrics::advance(char32_t character, int font, bool bold) {
  return share(character, bold) * static_cast<float>(font);
}

float TextMetrics::width(std::string_view text, int font, bool bold) {
  float width = 0;
  while (!text.empty()) width += share(takeCharacter(text), bold);
  return width * static_cast<float>(font);
}

float TextMetrics::lineHeight(int font) const {
  return kLineHeight * static_cast<float>(font);
}

}  // namespace engine
