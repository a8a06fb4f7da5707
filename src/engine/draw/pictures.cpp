#include "engine/draw/pictures.h"

#include <SDL.h>
#include <SDL_image.h>

#include <filesystem>
#include <thread>

#include "engine/core/log.h"
#include "engine/draw/brush.h"
#include "engine/draw/drawing.h"
#include "engine/draw/foreign_picture.h"
#include "engine/draw/looks.h"

namespace engine {

namespace {

constexpr std::size_t kMostBytes = 256 << 20;  // of images, before unused ones are dropped
constexpr int kUnusedFrames = 30;

constexpr int kLarge = 100'000;     // pixels; painting them takes many milliseconds
constexpr float kRough = 1.0F / 8;  // of their size

// Everybody's own shade of grey, as the eye weighs the colours.
Bitmap withoutColors(const SDL_Surface& picture) {
  Bitmap grey = newBitmap(picture.w, picture.h);
  for (int y = 0; grey && y < picture.h; ++y)
    std::transform(rowOf(picture, y), rowOf(picture, y) + picture.w, rowOf(*grey, y),
                   [](uint32_t p) {
                     const uint32_t shade =
                         ((p >> 16 & 255) * 77 + (p >> 8 & 255) * 150 + (p & 255) * 29) >> 8;
                     return (p & 0xff000000) | shade * 0x010101;
                   });
  return grey;
}

int pixelsOf(float length, float scale) {
  return static_cast<int>(std::lround(length * scale));
}

// A look, or a drawing when there is one. A background is worth several threads, a button is not.
Bitmap paint(Bitmap bitmap, std::string_view name, const Recording* drawing, Vec2 size,
             float scale) {
  const int width = bitmap->w, height = bitmap->h;
  const auto paintRows = [&](int first, int rows) {
    Brush brush(size, scale, first, rows);
    if (drawing)
      paintDrawing(brush, *drawing);
    else
      paintLook(brush, name);
    brush.copyTo(rowOf(*bitmap, first));
  };
  const int threads =
      std::clamp(width * height / kLarge, 1, static_cast<int>(std::thread::hardware_concurrency()));
  const int rows = (height + threads - 1) / threads;
  std::vector<std::jthread> others;
  for (int first = rows; first < height; first += rows)
    others.emplace_back(paintRows, first, std::min(rows, height - first));
  paintRows(0, std::min(rows, height));
  others.clear();
  return bitmap;
}

}  // namespace

Pictures::Pictures(Renderer* renderer, std::vector<std::string> folders)
    : renderer_(renderer), folders_(std::move(folders)) {}

bool Pictures::add(std::string name, std::span<const uint8_t> content) {
  Bitmap bitmap = asBitmap(readForeignPicture(content));
  if (!bitmap) {
    logError("图片无法读取：" + name);
    return false;
  }
  Picture& picture = pictures_[std::move(name)];
  drop(picture, 0);
  picture.bitmap = std::move(bitmap);
  return true;
}

Pictures::Picture& Pictures::find(std::string_view name) {
  const auto known = pictures_.find(name);
  if (known != pictures_.end()) return known->second;
  Picture& added = pictures_[std::string(name)];
  added.bitmap = load(name);
  if (!added.bitmap) added.drawing = readDrawing(folders_, name);
  return added;
}

// Single pictures have paths; the sprites of an atlas come with their bundle.
Bitmap Pictures::load(std::string_view name) const {
  if (name.find('/') == std::string_view::npos) return nullptr;
  for (const std::string& folder : folders_)
    for (const char* kind : {".png", ".jpg"}) {
      const std::filesystem::path file = std::filesystem::path(folder) / (std::string(name) + kind);
      if (std::filesystem::exists(file)) return asBitmap(IMG_Load(file.string().c_str()));
    }
  return nullptr;
}

Vec2 Pictures::size(std::string_view name) {
  const Picture& picture = find(name);
  if (picture.drawing) return kDrawingSize;
  if (!picture.bitmap) return lookSize(name);
  return {static_cast<float>(picture.bitmap->w), static_cast<float>(picture.bitmap->h)};
}

Rect Pictures::partShapedLike(std::string_view name, Vec2 shape) {
  const Bitmap& picture = find(name).bitmap;
  if (!picture) return {0, 0, 1, 1};
  const float wider =
      static_cast<float>(picture->w) / static_cast<float>(picture->h) * shape.y / shape.x;
  return Rect::around({0.5F, 0.5F}, {std::min(1.0F, 1 / wider), std::min(1.0F, wider)});
}

const Image* Pictures::image(std::string_view name, Vec2 size, float scale, bool grey) {
  Picture& picture = find(name);
  const int width = picture.bitmap ? 0 : pixelsOf(size.x, scale);
  const int height = picture.bitmap ? 0 : pixelsOf(size.y, scale);
  auto variant = std::ranges::find_if(picture.variants, [&](const Variant& made) {
    return made.width == width && made.height == height && made.grey == grey;
  });
  if (variant == picture.variants.end()) {
    variant = picture.variants.emplace(variant);
    variant->width = width;
    variant->height = height;
    variant->grey = grey;
    make(*variant, name, picture, size, scale);
  }
  if (variant->coming.valid() && !mayBeRough_) take(*variant);
  variant->lastFrame = frame_;
  return variant->image.get();
}

void Pictures::make(Variant& variant, std::string_view name, const Picture& picture, Vec2 size,
                    float scale) {
  if (picture.bitmap) return show(variant, picture.bitmap);
  const Recording* drawing = picture.drawing ? &*picture.drawing : nullptr;
  const bool isKnown = drawing || lookSize(name) != Vec2{};
  if (!isKnown || variant.width <= 0 || variant.height <= 0) return;
  Bitmap bitmap = newBitmap(variant.width, variant.height);
  if (!bitmap) return;
  if (!mayBeRough_ || variant.width * variant.height < kLarge)
    return show(variant, paint(std::move(bitmap), name, drawing, size, scale));

  const float rough = scale * kRough;
  show(variant, paint(newBitmap(pixelsOf(size.x, rough), pixelsOf(size.y, rough)), name, drawing,
                      size, rough));
  ++coming_;
  variant.coming = std::async(std::launch::async, paint, std::move(bitmap), std::string(name),
                              drawing, size, scale);
}

void Pictures::show(Variant& variant, Bitmap bitmap) {
  if (!bitmap) return;
  if (variant.grey) bitmap = withoutColors(*bitmap);
  bytes_ -= variant.bytes;
  variant.bytes = static_cast<std::size_t>(bitmap->pitch) * bitmap->h;
  bytes_ += variant.bytes;
  variant.image = renderer_->image(std::move(bitmap));
}

void Pictures::take(Variant& variant) {
  show(variant, variant.coming.get());
  --coming_;
}

bool Pictures::arrived() {
  const int before = coming_;
  for (auto picture = pictures_.begin(); coming_ > 0 && picture != pictures_.end(); ++picture)
    for (Variant& variant : picture->second.variants)
      if (variant.coming.valid() &&
          variant.coming.wait_for(std::chrono::seconds(0)) == std::future_status::ready)
        take(variant);
  return coming_ < before;
}

void Pictures::drop(Picture& picture, int unusedFrames) {
  std::erase_if(picture.variants, [&](const Variant& variant) {
    if (frame_ - variant.lastFrame < unusedFrames) return false;
    if (variant.coming.valid()) --coming_;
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
