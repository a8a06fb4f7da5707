#include "engine/draw/pictures.h"

#include <SDL.h>
#include <SDL_image.h>

#include <filesystem>
#include <thread>

#include "engine/core/log.h"
#include "engine/draw/brush.h"
#include "engine/draw/drawing.h"
#include "engine/draw/looks.h"

namespace engine {

namespace {

constexpr std::size_t kMostBytes = 256 << 20;  // of textures, before unused ones are dropped
constexpr int kUnusedFrames = 30;

// Everybody's own shade of grey, as the eye weighs the colours.
void takeColorsAway(SDL_Surface& picture) {
  for (int y = 0; y < picture.h; ++y) {
    auto* row =
        reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(picture.pixels) + y * picture.pitch);
    for (int x = 0; x < picture.w; ++x) {
      const uint32_t p = row[x];
      const uint32_t grey = ((p >> 16 & 255) * 77 + (p >> 8 & 255) * 150 + (p & 255) * 29) >> 8;
      row[x] = (p & 0xff000000) | grey * 0x010101;
    }
  }
}

int pixelsOf(float length, float scale) {
  return static_cast<int>(std::lround(length * scale));
}

SDL_Surface* withOrderedPixels(SDL_Surface* picture) {
  if (!picture) return nullptr;
  SDL_Surface* converted = SDL_ConvertSurfaceFormat(picture, SDL_PIXELFORMAT_ARGB8888, 0);
  SDL_FreeSurface(picture);
  return converted;
}

}  // namespace

Pictures::Pictures(SDL_Renderer* renderer, std::vector<std::string> folders)
    : renderer_(renderer), folders_(std::move(folders)) {}

Pictures::~Pictures() {
  for (auto& [name, picture] : pictures_) {
    drop(picture, 0);
    SDL_FreeSurface(picture.surface);
  }
}

bool Pictures::add(std::string name, std::span<const uint8_t> content) {
  SDL_Surface* surface = withOrderedPixels(
      IMG_Load_RW(SDL_RWFromConstMem(content.data(), static_cast<int>(content.size())), 1));
  if (!surface) {
    logError("图片无法读取：" + name);
    return false;
  }
  Picture& picture = pictures_[std::move(name)];
  drop(picture, 0);
  SDL_FreeSurface(picture.surface);
  picture.surface = surface;
  return true;
}

Pictures::Picture& Pictures::find(std::string_view name) {
  const auto known = pictures_.find(name);
  if (known != pictures_.end()) return known->second;
  Picture& added = pictures_[std::string(name)];
  added.surface = load(name);
  if (!added.surface) added.drawing = readDrawing(folders_, name);
  return added;
}

// Single pictures have paths; the sprites of an atlas come with their bundle.
SDL_Surface* Pictures::load(std::string_view name) const {
  if (name.find('/') == std::string_view::npos) return nullptr;
  for (const std::string& folder : folders_)
    for (const char* kind : {".png", ".jpg"}) {
      const std::filesystem::path file = std::filesystem::path(folder) / (std::string(name) + kind);
      if (std::filesystem::exists(file)) return withOrderedPixels(IMG_Load(file.string().c_str()));
    }
  return nullptr;
}

// Null when the name means nothing.
SDL_Surface* Pictures::paint(std::string_view name, const Picture& picture, Vec2 size,
                             float scale) {
  const int width = pixelsOf(size.x, scale), height = pixelsOf(size.y, scale);
  const bool isKnown = picture.drawing || lookSize(name) != Vec2{};
  if (!isKnown || width <= 0 || height <= 0) return nullptr;
  SDL_Surface* surface =
      SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888);
  if (!surface) return nullptr;
  const auto paintRows = [&](int first, int rows) {
    Brush brush(size, scale, first, rows);
    if (picture.drawing)
      paintDrawing(brush, *picture.drawing);
    else
      paintLook(brush, name);
    brush.copyTo(static_cast<uint32_t*>(surface->pixels) + static_cast<std::size_t>(first) * width);
  };
  // A background is worth several threads, a button is not.
  constexpr int kPixelsPerThread = 100'000;
  const int threads = std::clamp(width * height / kPixelsPerThread, 1,
                                 static_cast<int>(std::thread::hardware_concurrency()));
  const int rows = (height + threads - 1) / threads;
  std::vector<std::jthread> others;
  for (int first = rows; first < height; first += rows)
    others.emplace_back(paintRows, first, std::min(rows, height - first));
  paintRows(0, std::min(rows, height));
  others.clear();
  return surface;
}

Vec2 Pictures::size(std::string_view name) {
  const Picture& picture = find(name);
  if (picture.drawing) return kDrawingSize;
  if (!picture.surface) return lookSize(name);
  return {static_cast<float>(picture.surface->w), static_cast<float>(picture.surface->h)};
}

Rect Pictures::partShapedLike(std::string_view name, Vec2 shape) {
  const SDL_Surface* picture = find(name).surface;
  if (!picture) return {0, 0, 1, 1};
  const float wider =
      static_cast<float>(picture->w) / static_cast<float>(picture->h) * shape.y / shape.x;
  return Rect::around({0.5F, 0.5F}, {std::min(1.0F, 1 / wider), std::min(1.0F, wider)});
}

SDL_Texture* Pictures::texture(std::string_view name, Vec2 size, float scale, bool grey) {
  Picture& picture = find(name);
  Variant wanted{.grey = grey, .lastFrame = frame_};
  if (!picture.surface) {
    wanted.width = pixelsOf(size.x, scale);
    wanted.height = pixelsOf(size.y, scale);
  }
  for (Variant& variant : picture.variants)
    if (variant.width == wanted.width && variant.height == wanted.height && variant.grey == grey) {
      variant.lastFrame = frame_;
      return variant.texture;
    }
  if (SDL_Surface* drawn = picture.surface ? SDL_DuplicateSurface(picture.surface)
                                           : paint(name, picture, size, scale)) {
    if (grey) takeColorsAway(*drawn);
    wanted.texture = SDL_CreateTextureFromSurface(renderer_, drawn);
    wanted.bytes = static_cast<std::size_t>(drawn->pitch) * drawn->h;
    bytes_ += wanted.bytes;
    SDL_FreeSurface(drawn);
    SDL_SetTextureBlendMode(wanted.texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(wanted.texture, SDL_ScaleModeLinear);
  }
  picture.variants.push_back(wanted);
  return wanted.texture;
}

void Pictures::drop(Picture& picture, int unusedFrames) {
  std::erase_if(picture.variants, [&](const Variant& variant) {
    if (frame_ - variant.lastFrame < unusedFrames) return false;
    if (variant.texture) SDL_DestroyTexture(variant.texture);
    bytes_ -= variant.bytes;
    return true;
  });
}

void Pictures::tidy() {
  ++frame_;
  if (bytes_ < kMostBytes) return;
  for (auto& [name, picture] : pictures_) drop(picture, kUnusedFrames);
}

}  // namespace engine
