// The brush's shapes with corners, its random grain, and its characters.
#include "engine/draw/brush.h"

#include "engine/core/utf8.h"
#include "engine/draw/glyphs.h"
#include "engine/draw/text_metrics.h"

namespace engine {

namespace {

float dot(Vec2 a, Vec2 b) {
  return a.x * b.x + a.y * b.y;
}

// From a point to the line between two others.
float distanceToLine(Vec2 p, Vec2 from, Vec2 to) {
  const Vec2 along = to - from, off = p - from;
  // The clamp keeps the nearest point between the two ends, so what is built on it gets round
  // ends. The lower limit avoids 0 / 0 when both ends are the same; the distance is then the one
  // to that point.
  const float share = std::clamp(dot(off, along) / std::max(dot(along, along), 1e-6F), 0.0F, 1.0F);
  return (off - along * share).length();
}

// Must stay a power of two, because randomAt() wraps with a bit mask.
constexpr int kGrain = 256;  // random numbers to a side, then they repeat

std::vector<float> randomGrain() {
  std::vector<float> grain(kGrain * kGrain);
  // A fixed start gives the same grain in each run, and unsigned overflow wraps by definition.
  // Other numbers here would change everything painted with noise.
  uint32_t state = 1;
  for (float& value : grain) {
    state = state * 1664525U + 1013904223U;
    // Uses the upper 16 bits, as the lower ones of such a generator repeat after short periods.
    value = static_cast<float>(state >> 16) / 65535;
  }
  return grain;
}

// A random number between 0 and 1 for a point with whole coordinates.
float randomAt(int x, int y) {
  // Filled once at the first call, which the language guards between threads, and only read
  // afterwards, so brushes in several threads can share it.
  static const std::vector<float> grain = randomGrain();
  // The mask also wraps numbers below 0: -1 becomes 255.
  return grain[(y & (kGrain - 1)) * kGrain + (x & (kGrain - 1))];
}

// Spreads the rounding of colours, so that weak gradients show no steps.
constexpr int kRaster[4][4] = {{0, 8, 2, 10}, {12, 4, 14, 6}, {3, 11, 1, 9}, {15, 7, 13, 5}};

// The cast cuts towards 0, so -0.5 becomes 0 and needs one less, while -2.0 is right already. The
// value must fit into an int.
int wholeBelow(float value) {
  const int whole = static_cast<int>(value);
  return whole - (value < static_cast<float>(whole) ? 1 : 0);
}

}  // namespace

float Stroke::distance(Vec2 p) const {
  return distanceToLine(p, from, to) - width / 2;
}

float Polygon::distance(Vec2 p) const {
  float nearest = 1e9F;
  bool inside = false;
  // Begins with the side from the last corner to the first, which closes the outline. Without
  // corners the loop never runs and the point counts as far outside.
  for (std::size_t i = 0, before = corners.size() - 1; i < corners.size(); before = i++) {
    const Vec2 a = corners[i], b = corners[before];
    nearest = std::min(nearest, distanceToLine(p, a, b));
    // Counts the sides to the right of the point; an odd number means inside. The first test also
    // makes sure that a.y and b.y differ before the division.
    if ((a.y > p.y) != (b.y > p.y) && p.x < (b.x - a.x) * (p.y - a.y) / (b.y - a.y) + a.x)
      inside = !inside;
  }
  return (inside ? -nearest : nearest) - radius;
}

float noise(Vec2 p) {
  const int x = wholeBelow(p.x), y = wholeBelow(p.y);
  // Flat at 0 and 1, so that no creases show where one square of the grid meets the next.
  const auto smooth = [](float t) { return t * t * (3 - 2 * t); };
  const float u = smooth(p.x - static_cast<float>(x)), v = smooth(p.y - static_cast<float>(y));
  const float below = randomAt(x, y) * (1 - u) + randomAt(x + 1, y) * u;
  const float above = randomAt(x, y + 1) * (1 - u) + randomAt(x + 1, y + 1) * u;
  return below * (1 - v) + above * v;
}

float roughNoise(Vec2 p) {
  constexpr int kLayers = 4;
  float sum = 0, strength = 0.5F, all = 0;
  for (int i = 0; i < kLayers; ++i, strength /= 2) {
    sum += noise(p) * strength;
    all += strength;
    // The shift keeps the origin from being a grid point in all layers, and the uneven factor
    // keeps their grids from falling together.
    p = p * 2.03F + Vec2{17.3F, 31.7F};
  }
  // The strengths 0.5, 0.25, 0.125 and 0.0625 add up to 0.9375; dividing by that brings the sum
  // back to 0 to 1.
  return sum / all;
}

Brush::Brush(Vec2 size, float scale, int firstRow, int rows)
    : size_(size),
      scale_(scale),
      width_(static_cast<int>(std::lround(size.x * scale))),
      firstRow_(firstRow),
      endRow_(firstRow + rows),
      pixels_(static_cast<std::size_t>(width_) * rows, Color{0, 0, 0, 0}) {}

// Positions count in pixels of the whole picture, not of this brush's rows. The cover may stick
// out; fill() trims it.
Brush::Cover Brush::coverOf(std::string_view text, Vec2 centre, float size, bool bold) const {
  const int font = std::max(1, static_cast<int>(std::lround(size * scale_)));
  const float width = TextMetrics::get().width(text, font, bold);
  Cover letters;
  letters.width = static_cast<int>(std::ceil(width)) + font;  // with room for long strokes
  letters.height = 2 * font;
  letters.left =
      static_cast<int>(std::lround((centre.x + size_.x / 2) * scale_ - width / 2)) - font / 2;
  letters.top = static_cast<int>(std::lround((size_.y / 2 - centre.y) * scale_)) - font;
  letters.shares.resize(static_cast<std::size_t>(letters.width) * letters.height);

  const int baseLine =
      font + static_cast<int>(std::lround(kMiddleOfText * static_cast<float>(font)));
  // Matches the half font size by which left was moved outwards, so the text itself stays centred.
  float pen = static_cast<float>(font) / 2;
  while (!text.empty()) {
    const char32_t character = takeCharacter(text);
    const GlyphPicture glyph = drawGlyph(character, font, bold);
    for (int y = 0; glyph.bitmap && y < glyph.bitmap->h; ++y) {
      const int toY = baseLine - glyph.top + y;
      if (toY < 0 || toY >= letters.height) continue;
      for (int x = 0; x < glyph.bitmap->w; ++x) {
        const int toX = static_cast<int>(std::lround(pen)) + glyph.left + x;
        if (toX < 0 || toX >= letters.width) continue;
        float& cover = letters.at(toX, toY);
        // The larger share wins where neighbouring characters overlap; a sum could exceed 1.
        cover = std::max(cover, static_cast<float>(rowOf(*glyph.bitmap, y)[x] >> 24) / 255);
      }
    }
    // The pen keeps its fraction and is rounded only for placing, so errors do not add up along
    // the line. Characters without a bitmap still move it.
    pen += TextMetrics::get().advance(character, font, bold);
  }
  return letters;
}

void Brush::copyTo(uint32_t* pixels) const {
  for (std::size_t i = 0; i < pixels_.size(); ++i) {
    const Color& p = pixels_[i];
    // Counts rows from the top of the whole picture, so the raster runs on without a seam between
    // brushes.
    const std::size_t x = i % width_, y = i / width_ + firstRow_;
    // Lies between 0.03 and 0.97 and is added before the cast cuts off: 100.25 becomes 101 in 4 of
    // 16 pixels and 100 in the others, while a whole 100 stays 100.
    const float grain = (0.5F + static_cast<float>(kRaster[y % 4][x % 4])) / 16;
    // Takes the alpha out of the stored colours again: red 0.25 at alpha 0.5 gives 0.25 * 510 =
    // 127.5. Untouched pixels would divide by 0.
    const float full = p.a > 0 ? 255 / p.a : 0;
    const auto byte = [&](float value) {
      return static_cast<uint32_t>(std::clamp(value * full + grain, 0.0F, 255.0F));
    };
    pixels[i] = static_cast<uint32_t>(std::clamp(p.a * 255 + 0.5F, 0.0F, 255.0F)) << 24 |
                byte(p.r) << 16 | byte(p.g) << 8 | byte(p.b);
  }
}

}  // namespace engine
