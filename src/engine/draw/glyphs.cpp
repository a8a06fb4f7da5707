#include "engine/draw/glyphs.h"

#include <SDL.h>
#include <SDL_ttf.h>

#include "engine/draw/fonts.h"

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

Glyphs::~Glyphs() {
  for (SDL_Texture* sheet : sheets_) SDL_DestroyTexture(sheet);
}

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
    const SDL_Rect to{x_, y_, picture.width, picture.height};
    const auto* pixels = static_cast<const uint8_t*>(picture.surface->pixels) +
                         picture.y * picture.surface->pitch + picture.x * 4;
    SDL_UpdateTexture(sheets_.back(), &to, pixels, picture.surface->pitch);
    const auto share = [](int value) { return static_cast<float>(value) / kSheetSize; };
    glyph = {.texture = sheets_.back(),
             .part = {share(to.x), share(to.y + to.h), share(to.x + to.w), share(to.y)},
             .onPen = {static_cast<float>(picture.left),
                       static_cast<float>(picture.top - picture.height),
                       static_cast<float>(picture.left + picture.width),
                       static_cast<float>(picture.top)}};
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
    SDL_Texture* sheet = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888,
                                           SDL_TEXTUREACCESS_STATIC, kSheetSize, kSheetSize);
    const std::vector<uint32_t> clear(kSheetSize * kSheetSize, 0x00ffffff);
    SDL_UpdateTexture(sheet, nullptr, clear.data(), kSheetSize * 4);
    SDL_SetTextureBlendMode(sheet, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(sheet, SDL_ScaleModeLinear);
    sheets_.push_back(sheet);
    x_ = y_ = rowHeight_ = 0;
  }
  rowHeight_ = std::max(rowHeight_, height);
}

void Glyphs::tidy() {
  if (sheets_.size() < kMostSheets) return;
  for (SDL_Texture* sheet : sheets_) SDL_DestroyTexture(sheet);
  sheets_.clear();
  glyphs_.clear();
}

}  // namespace engine
