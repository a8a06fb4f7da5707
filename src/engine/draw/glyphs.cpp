/*
 * Draws characters with the font library, cuts them to the pixels they cover, adds a border when
 * asked and packs them into sheets that the renderer holds as images. Glyphs::get() looks a
 * character up by its key and draws it at the first request. Its pixels go into last_ and their
 * area into new_, until bring() passes both to the newest sheet. tidy() starts a new count of the
 * time spent and may empty the sheets and the map together, which ends the references that get()
 * gave out.
 */
#include "engine/draw/glyphs.h"

#include <SDL_ttf.h>

#include <algorithm>
#include <cstring>

#include "engine/draw/fonts.h"

namespace engine {

namespace {

constexpr int kSheetSize = 1024;
constexpr int kGap = 1;  // between characters, so that none shines into the next
constexpr std::size_t kMostSheets = 16;

constexpr uint32_t kClear = 0x00ffffff;

constexpr auto kMostDrawing = std::chrono::milliseconds(4);  // in one frame

// How much of each pixel is covered. Rows have room behind them, so that many pixels can be worked
// out at once.
class Covers {
 public:
  // Leaves at least 17 bytes behind each row: a width of 20 gives (20 / 16 + 2) * 16 = 48. So the
  // last block of 16 in cover() may run over the width, even when moved to the right, and stays in
  // its own row.
  Covers(int width, int height)
      : width_(width),
        height_(height),
        pitch_((width / kAtOnce + 2) * kAtOnce),
        covers_(static_cast<std::size_t>(pitch_) * height) {}
  uint8_t* row(int y) { return covers_.data() + static_cast<std::ptrdiff_t>(y) * pitch_; }

  // Covers at least a share, of 256, of what others do, which are moved to the right and down.
  void cover(Covers& others, int right, int down, uint16_t share) {
    for (int y = 0; y < others.height_; ++y) {
      const uint8_t* from = others.row(y);
      uint8_t* to = row(y + down) + right;
      for (int x = 0; x < others.width_; x += kAtOnce) {
        Bytes some, now;
        std::memcpy(&some, from + x, sizeof some);
        std::memcpy(&now, to + x, sizeof now);
        // Bytes are widened first, since a product such as 200 * 128 needs 16 bits; the shift
        // brings it back to 100. A share of 256 would change nothing.
        if (share < 256)
          some = __builtin_convertvector(__builtin_convertvector(some, Words) * share >> 8, Bytes);
        // The larger cover stays, so overlapping discs do not add up.
        now = some > now ? some : now;
        std::memcpy(to + x, &now, sizeof now);
      }
    }
  }

 private:
  static constexpr int kAtOnce = 16;
  using Bytes = uint8_t __attribute__((vector_size(kAtOnce)));
  using Words = uint16_t __attribute__((vector_size(2 * kAtOnce)));

  int width_, height_, pitch_;
  std::vector<uint8_t> covers_;
};

// As high as the characters beside it. Halves bring all pixels in, which one step would not.
GlyphPicture drawPicture(TTF_Font* font, char32_t character, int pixels) {
  Bitmap drawn = asBitmap(TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}));
  if (!drawn) return {};
  const int width = std::max(1, drawn->w * pixels / drawn->h);
  while (drawn->h != pixels) {
    // From a height of 128 to 32 pixels it goes by a half to 64 and then, as 64 is not more than
    // twice 32, straight to 32. That last step ends the loop.
    const bool isLarge = drawn->h > 2 * pixels;
    Bitmap next = newBitmap(isLarge ? drawn->w / 2 : width, isLarge ? drawn->h / 2 : pixels);
    if (!next || SDL_SoftStretchLinear(drawn.get(), nullptr, next.get(), nullptr) != 0) return {};
    drawn = std::move(next);
  }
  // The picture's middle lies at the middle of the text: at 100 pixels its top is 37 + 50 = 87
  // above the base line. Sideways it is centred in a square of that size.
  const auto middle = static_cast<int>(kMiddleOfText * static_cast<float>(pixels));
  return {
      .bitmap = drawn, .left = (pixels - width) / 2, .top = middle + pixels / 2, .isPicture = true};
}

}  // namespace

GlyphPicture drawGlyph(char32_t character, int pixels, bool bold) {
  // Held to the end, as the font is still asked for its ascent in the last line.
  const auto lock = lockFonts();
  TTF_Font* font = fontFor(character, pixels, bold);
  if (!font) return {};
  if (hasPictures(font)) return drawPicture(font, character, pixels);
  const Bitmap drawn(TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}),
                     SDL_FreeSurface);
  int leftmost = 0;
  if (!drawn ||
      TTF_GlyphMetrics32(font, character, &leftmost, nullptr, nullptr, nullptr, nullptr) != 0)
    return {};
  // The box starts inside out and each covered pixel widens it; right and bottom lie one past the
  // last. If right is still 0, as for a space, there was none.
  int left = drawn->w, right = 0, top = drawn->h, bottom = 0;
  for (int y = 0; y < drawn->h; ++y)
    for (int x = 0; x < drawn->w; ++x)
      if (rowOf(*drawn, y)[x] >> 24) {
        left = std::min(left, x);
        right = std::max(right, x + 1);
        top = std::min(top, y);
        bottom = std::max(bottom, y + 1);
      }
  if (right == 0) return {};
  const Bitmap covered = newBitmap(right - left, bottom - top);
  for (int y = top; covered && y < bottom; ++y)
    std::copy_n(rowOf(*drawn, y) + left, right - left, rowOf(*covered, y - top));
  // A character that reaches left of the pen has its surface begin there: with leftmost at -3,
  // column 5 lies 2 right of the pen. Row 0 lies at the ascent, so the top is counted down from
  // that.
  return {covered, left - std::max(0, -leftmost), TTF_FontAscent(font) - top};
}

// Needs a glyph with a bitmap. The result grows by the border on all four sides.
GlyphPicture outlined(const GlyphPicture& glyph, int border) {
  const SDL_Surface& inner = *glyph.bitmap;
  const Bitmap wide = newBitmap(inner.w + 2 * border, inner.h + 2 * border);
  if (!wide) return {};
  // Thin strokes that cover but half of a pixel have a full border too.
  Covers strokes(inner.w, inner.h), borders(wide->w, wide->h);
  for (int y = 0; y < inner.h; ++y)
    std::transform(rowOf(inner, y), rowOf(inner, y) + inner.w, strokes.row(y),
                   [](uint32_t pixel) { return std::min(255U, 2 * (pixel >> 24)); });
  // Each pixel covers a disc around itself.
  for (int downwards = -border; downwards <= border; ++downwards)
    for (int sidewards = -border; sidewards <= border; ++sidewards) {
      const float away = std::hypot(static_cast<float>(downwards), static_cast<float>(sidewards));
      // Full up to the border's width, then fading within one pixel. With a border of 2, a pixel 2
      // away gets 1, and one 2 aside and 1 down is 2.24 away and gets 0.76, a share of 195.
      const float within = std::min(1.0F, static_cast<float>(border) + 1 - away);
      if (within > 0)
        borders.cover(strokes, border + sidewards, border + downwards,
                      static_cast<uint16_t>(within * 256));
    }
  for (int y = 0; y < wide->h; ++y)
    std::transform(borders.row(y), borders.row(y) + wide->w, rowOf(*wide, y),
                   [](uint8_t alpha) { return static_cast<uint32_t>(alpha) << 24 | kClear; });
  // The origin moves out by the border too, so the character inside stays in place.
  return {wide, glyph.left - border, glyph.top + border};
}

const Glyphs::Glyph& Glyphs::get(char32_t character, int pixels, bool bold, int outline) {
  // Outline and size have 15 and 16 bits here. An outline from 32768 or a size from 65536 would
  // run into its neighbour, and two requests would share a key.
  const uint64_t key = static_cast<uint64_t>(character) << 32 |
                       static_cast<uint64_t>(pixels) << 16 | static_cast<uint64_t>(outline) << 1 |
                       static_cast<uint64_t>(bold);
  if (const auto found = glyphs_.find(key); found != glyphs_.end()) return found->second;
  // Checked before drawing, so one slow character may overrun the limit. The blank given instead
  // is not stored, and the next request tries again.
  if (mayBeLate_ && drawing_ > kMostDrawing) {
    static const Glyph comesLater;
    late_ = true;
    return comesLater;
  }
  const auto start = std::chrono::steady_clock::now();
  // Blanks are stored as well, so they are not drawn twice. References to other glyphs survive
  // this, since the map does not move its elements.
  const Glyph& drawn = glyphs_[key] = draw(character, pixels, bold, outline);
  drawing_ += std::chrono::steady_clock::now() - start;
  return drawn;
}

Glyphs::Glyph Glyphs::draw(char32_t character, int pixels, bool bold, int outline) {
  GlyphPicture picture = drawGlyph(character, pixels, bold);
  if (picture.isPicture && outline > 0) return {};
  if (picture.bitmap && outline > 0) picture = outlined(picture, outline);
  if (!picture.bitmap) return {};
  const SDL_Surface& drawn = *picture.bitmap;
  if (drawn.w > kSheetSize || drawn.h > kSheetSize) return {};
  // Has to come before last_, x_ and y_ are used, as it may start a new row or sheet.
  makeRoom(drawn.w, drawn.h);
  for (int y = 0; y < drawn.h; ++y)
    std::copy_n(rowOf(drawn, y), drawn.w, rowOf(*last_, y_ + y) + x_);
  const SDL_Rect area{x_, y_, drawn.w, drawn.h};
  SDL_UnionRect(&new_, &area, &new_);
  const Vec2 at{static_cast<float>(x_), static_cast<float>(y_)};
  const Vec2 size{static_cast<float>(drawn.w), static_cast<float>(drawn.h)};
  x_ += drawn.w + kGap;
  return {.image = sheets_.back().get(),
          .part = {at.x, at.y, at.x + size.x, at.y + size.y},
          .pen = {at.x - static_cast<float>(picture.left), at.y + static_cast<float>(picture.top)},
          .isPicture = picture.isPicture};
}

void Glyphs::makeRoom(int width, int height) {
  if (x_ + width > kSheetSize) {
    x_ = 0;
    y_ += rowHeight_ + kGap;
    rowHeight_ = 0;
  }
  if (sheets_.empty() || y_ + height > kSheetSize) {
    // Pixels not yet brought belong to the old sheet, so they go out before last_ is replaced.
    bring();
    last_ = newBitmap(kSheetSize, kSheetSize);
    SDL_FillRect(last_.get(), nullptr, kClear);
    sheets_.push_back(renderer_.image(last_));
    x_ = y_ = rowHeight_ = 0;
  }
  rowHeight_ = std::max(rowHeight_, height);
}

void Glyphs::bring() {
  if (!SDL_RectEmpty(&new_)) sheets_.back()->changed(*last_, new_);
  new_ = {};
}

void Glyphs::tidy() {
  drawing_ = {};
  if (sheets_.size() < kMostSheets) return;
  // Glyphs point at the images of the sheets, so both go together. new_ must be empty by then,
  // which bring() sees to: otherwise the next makeRoom() would look for a last sheet where there
  // is none. The place in the sheet needs no reset, since makeRoom() starts afresh without sheets.
  sheets_.clear();
  glyphs_.clear();
}

}  // namespace engine
