#include "engine/draw/glyphs.h"

#include <SDL.h>
#include <SDL_ttf.h>

#include "engine/draw/fonts.h"
#include "engine/draw/renderer.h"

namespace engine {

namespace {

constexpr int kSheetSize = 1024;
constexpr int kGap = 1;  // between characters, so that none shines into the next
constexpr std::size_t kMostSheets = 16;

uint32_t pixelAt(const SDL_Surface& surface, int x, int y) {
  const auto* row = static_cast<const uint8_t*>(surface.pixels) + y * surface.pitch;
  return reinterpret_cast<const uint32_t*>(row)[x];
}

}  // namespace

GlyphPicture drawGlyph(char32_t character, int pixels, bool bold, int outline) {
  const auto lock = lockFonts();
  TTF_Font* font = fontFor(character, pixels, bold, outline);
  if (!font) return {};
  int leftmost = 0;
  if (TTF_GlyphMetrics32(font, character, &leftmost, nullptr, nullptr, nullptr, nullptr) != 0)
    return {};
  SDL_Surface* surface = TTF_RenderGlyph32_Blended(font, character, {255, 255, 255, 255});
  if (!surface) return {};
  int left = surface->w, right = 0, top = surface->h, bottom = 0;
  for (int y = 0; y < surface->h; ++y)
    for (int x = 0; x < surface->w; ++x)
      if (pixelAt(*surface, x, y) >> 24) {
        left = std::min(left, x);
        right = std::max(right, x + 1);
        top = std::min(top, y);
        bottom = std::max(bottom, y + 1);
      }
  if (right == 0) {
    SDL_FreeSurface(surface);
    return {};
  }
  const int pen = std::max(0, -leftmost) + outline;
  // An outlined font tells its ascent with the outline twice; the base line lies below it once.
  const int baseLine = TTF_FontAscent(font) - outline;
  return {surface, left, top, right - left, bottom - top, left - pen, baseLine - top};
}

Glyphs::Glyphs(Renderer& renderer) : renderer_(renderer) {}

Glyphs::~Glyphs() = default;

const Glyphs::Glyph& Glyphs::get(char32_t character, int pixels, bool bold, int outline) {
  const uint64_t key = static_cast<uint64_t>(character) << 32 |
                       static_cast<uint64_t>(pixels) << 16 | static_cast<uint64_t>(outline) << 1 |
                       static_cast<uint64_t>(bold);
  const auto [found, added] = glyphs_.try_emplace(key);
  Glyph& glyph = found->second;
  if (!added) return glyph;
  const GlyphPicture picture = drawGlyph(character, pixels, bold, outline);
  if (!picture.surface) return glyph;
  if (picture.width <= kSheetSize && picture.height <= kSheetSize) {
    makeRoom(picture.width, picture.height);
    const SDL_Surface& drawn = *picture.surface;
    const int pitch = drawn.pitch / 4;
    sheets_.back()->put({x_, y_, picture.width, picture.height},
                        static_cast<uint32_t*>(drawn.pixels) + picture.y * pitch + picture.x,
                        pitch);
    const Vec2 at{static_cast<float>(x_), static_cast<float>(y_)};
    glyph = {
        .image = sheets_.back().get(),
        .part = {at.x, at.y, at.x + static_cast<float>(picture.width),
                 at.y + static_cast<float>(picture.height)},
        .pen = {at.x - static_cast<float>(picture.left), at.y + static_cast<float>(picture.top)}};
    x_ += picture.width + kGap;
  }
  SDL_FreeSurface(picture.surface);
  return glyph;
}

void Glyphs::makeRoom(int width, int height) {
  if (x_ + width > kSheetSize) {
    x_ = 0;
    y_ += rowHeight_ + kGap;
    rowHeight_ = 0;
  }
  if (sheets_.empty() || y_ + height > kSheetSize) {
    Bitmap sheet = newBitmap(kSheetSize, kSheetSize);
    SDL_FillRect(sheet.get(), nullptr, 0x00ffffff);
    sheets_.push_back(renderer_.image(std::move(sheet)));
    x_ = y_ = rowHeight_ = 0;
  }
  rowHeight_ = std::max(rowHeight_, height);
}

void Glyphs::tidy() {
  if (sheets_.size() < kMostSheets) return;
  sheets_.clear();
  glyphs_.clear();
}

}  // namespace engine
