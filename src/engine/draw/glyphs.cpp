#include "engine/draw/glyphs.h"

#include <SDL_ttf.h>

#include "engine/draw/fonts.h"

namespace engine {

namespace {

constexpr int kSheetSize = 1024;
constexpr int kGap = 1;  // between characters, so that none shines into the next
constexpr std::size_t kMostSheets = 16;

constexpr uint32_t kClear = 0x00ffffff;

constexpr auto kMostDrawing = std::chrono::milliseconds(6);  // in one frame

}  // namespace

GlyphPicture drawGlyph(char32_t character, int pixels, bool bold) {
  const auto lock = lockFonts();
  TTF_Font* font = fontFor(character, pixels, bold);
  if (!font) return {};
  const Bitmap drawn(TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255}),
                     SDL_FreeSurface);
  int leftmost = 0;
  if (!drawn ||
      TTF_GlyphMetrics32(font, character, &leftmost, nullptr, nullptr, nullptr, nullptr) != 0)
    return {};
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
  return {covered, left - std::max(0, -leftmost), TTF_FontAscent(font) - top};
}

GlyphPicture outlined(const GlyphPicture& glyph, int border) {
  const SDL_Surface& inner = *glyph.bitmap;
  const Bitmap wide = newBitmap(inner.w + 2 * border, inner.h + 2 * border);
  if (!wide) return {};
  SDL_FillRect(wide.get(), nullptr, kClear);
  // Each pixel covers a disc around itself, also where a thin stroke covers but half of it.
  for (int downwards = -border; downwards <= border; ++downwards)
    for (int sidewards = -border; sidewards <= border; ++sidewards) {
      const float away = std::hypot(static_cast<float>(downwards), static_cast<float>(sidewards));
      const float within = std::min(1.0F, static_cast<float>(border) + 1 - away);
      if (within <= 0) continue;
      const auto share = static_cast<uint32_t>(within * 256);
      for (int y = 0; y < inner.h; ++y) {
        const uint32_t* from = rowOf(inner, y);
        uint32_t* to = rowOf(*wide, y + border + downwards) + border + sidewards;
        for (int x = 0; x < inner.w; ++x) {
          const uint32_t alpha = std::min(255U, 2 * (from[x] >> 24)) * share >> 8;
          to[x] = std::max(to[x], alpha << 24 | kClear);
        }
      }
    }
  return {wide, glyph.left - border, glyph.top + border};
}

const Glyphs::Glyph& Glyphs::get(char32_t character, int pixels, bool bold, int outline) {
  const uint64_t key = static_cast<uint64_t>(character) << 32 |
                       static_cast<uint64_t>(pixels) << 16 | static_cast<uint64_t>(outline) << 1 |
                       static_cast<uint64_t>(bold);
  if (const auto found = glyphs_.find(key); found != glyphs_.end()) return found->second;
  if (mayBeLate_ && drawing_ > kMostDrawing) {
    static const Glyph comesLater;
    late_ = true;
    return comesLater;
  }
  const auto start = std::chrono::steady_clock::now();
  const Glyph& drawn = glyphs_[key] = draw(character, pixels, bold, outline);
  drawing_ += std::chrono::steady_clock::now() - start;
  return drawn;
}

Glyphs::Glyph Glyphs::draw(char32_t character, int pixels, bool bold, int outline) {
  GlyphPicture picture = drawGlyph(character, pixels, bold);
  if (picture.bitmap && outline > 0) picture = outlined(picture, outline);
  if (!picture.bitmap) return {};
  const SDL_Surface& drawn = *picture.bitmap;
  if (drawn.w > kSheetSize || drawn.h > kSheetSize) return {};
  makeRoom(drawn.w, drawn.h);
  sheets_.back()->put({x_, y_, drawn.w, drawn.h}, rowOf(drawn, 0), drawn.pitch / 4);
  const Vec2 at{static_cast<float>(x_), static_cast<float>(y_)};
  const Vec2 size{static_cast<float>(drawn.w), static_cast<float>(drawn.h)};
  x_ += drawn.w + kGap;
  return {.image = sheets_.back().get(),
          .part = {at.x, at.y, at.x + size.x, at.y + size.y},
          .pen = {at.x - static_cast<float>(picture.left), at.y + static_cast<float>(picture.top)}};
}

void Glyphs::makeRoom(int width, int height) {
  if (x_ + width > kSheetSize) {
    x_ = 0;
    y_ += rowHeight_ + kGap;
    rowHeight_ = 0;
  }
  if (sheets_.empty() || y_ + height > kSheetSize) {
    Bitmap sheet = newBitmap(kSheetSize, kSheetSize);
    SDL_FillRect(sheet.get(), nullptr, kClear);
    sheets_.push_back(renderer_.image(std::move(sheet)));
    x_ = y_ = rowHeight_ = 0;
  }
  rowHeight_ = std::max(rowHeight_, height);
}

void Glyphs::tidy() {
  drawing_ = {};
  if (sheets_.size() < kMostSheets) return;
  sheets_.clear();
  glyphs_.clear();
}

}  // namespace engine
