#include "engine/draw/pictures.h"

#include <SDL.h>
#include <SDL_image.h>

#include <filesystem>

#include "engine/core/log.h"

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

Vec2 Pictures::size(std::string_view name) {
  const SDL_Surface* picture = find(name).surface;
  if (!picture) return {};
  return {static_cast<float>(picture->w), static_cast<float>(picture->h)};
}

Rect Pictures::partShapedLike(std::string_view name, Vec2 shape) {
  const SDL_Surface* picture = find(name).surface;
  if (!picture) return {0, 0, 1, 1};
  const float wider =
      static_cast<float>(picture->w) / static_cast<float>(picture->h) * shape.y / shape.x;
  return Rect::around({0.5F, 0.5F}, {std::min(1.0F, 1 / wider), std::min(1.0F, wider)});
}

SDL_Texture* Pictures::texture(std::string_view name, bool grey) {
  Picture& picture = find(name);
  if (!picture.surface) return nullptr;
  for (Variant& variant : picture.variants)
    if (variant.grey == grey) {
      variant.lastFrame = frame_;
      return variant.texture;
    }
  SDL_Surface* drawn = SDL_DuplicateSurface(picture.surface);
  if (grey) takeColorsAway(*drawn);
  Variant added{.grey = grey,
                .texture = SDL_CreateTextureFromSurface(renderer_, drawn),
                .bytes = static_cast<std::size_t>(drawn->pitch) * drawn->h,
                .lastFrame = frame_};
  SDL_FreeSurface(drawn);
  SDL_SetTextureBlendMode(added.texture, SDL_BLENDMODE_BLEND);
  SDL_SetTextureScaleMode(added.texture, SDL_ScaleModeLinear);
  bytes_ += added.bytes;
  picture.variants.push_back(added);
  return added.texture;
}

void Pictures::drop(Picture& picture, int unusedFrames) {
  std::erase_if(picture.variants, [&](const Variant& variant) {
    if (frame_ - variant.lastFrame < unusedFrames) return false;
    SDL_DestroyTexture(variant.texture);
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
