// Draws with the graphics card, as triangles. What is drawn with one picture goes to it at once.
#include <SDL.h>
#include <SDL_opengl.h>

#include <numbers>

#include "engine/draw/renderer.h"

namespace engine {

namespace {

constexpr int kGlowParts = 32;  // straight pieces of its edge

struct CardImage final : Image {
  CardImage(SDL_Renderer* renderer, SDL_Surface& picture)
      : Image(picture), texture(SDL_CreateTextureFromSurface(renderer, &picture)) {
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  }
  ~CardImage() override { SDL_DestroyTexture(texture); }
  void put(const SDL_Rect& to, const uint32_t* from, int pitch) override {
    SDL_UpdateTexture(texture, &to, from, pitch * 4);
  }
  SDL_Texture* texture;
};

SDL_Color sdlColor(Color color) {
  const auto byte = [](float value) {
    return static_cast<uint8_t>(std::lround(std::clamp(value, 0.0F, 1.0F) * 255));
  };
  return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

// Without a card, OpenGL is often there all the same, worked out by the processor and much slower
// than what we do with it.
bool isProcessor(SDL_Renderer* renderer) {
  SDL_RendererInfo info;
  if (SDL_GetRendererInfo(renderer, &info) != 0 || info.flags & SDL_RENDERER_SOFTWARE) return true;
  if (!std::string_view(info.name).starts_with("opengl")) return false;
  const auto getString =
      reinterpret_cast<decltype(&glGetString)>(SDL_GL_GetProcAddress("glGetString"));
  const GLubyte* words = getString ? getString(GL_RENDERER) : nullptr;
  std::string name = words ? reinterpret_cast<const char*>(words) : "";
  std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
  return std::ranges::any_of(
      std::array{"llvmpipe", "softpipe", "software rasterizer", "swiftshader"},
      [&](const char* known) { return name.find(known) != name.npos; });
}

// From each corner of a convex shape outwards, half a pixel off its edges.
std::vector<Vec2> towardsOutside(std::span<const Vec2> corners) {
  const std::size_t count = corners.size();
  float area = 0;
  for (std::size_t i = 0; i < count; ++i) {
    const Vec2 a = corners[i], b = corners[(i + 1) % count];
    area += a.x * b.y - b.x * a.y;
  }
  const float side = area > 0 ? 0.5F : -0.5F;
  const auto normal = [&](std::size_t i) {
    const Vec2 edge = corners[(i + 1) % count] - corners[i];
    const float length = std::max(edge.length(), 1e-6F);
    return Vec2{edge.y, -edge.x} * (side / length);
  };
  std::vector<Vec2> result(count);
  for (std::size_t i = 0; i < count; ++i) {
    const Vec2 sum = normal((i + count - 1) % count) + normal(i);
    const float length = std::max(sum.x * sum.x + sum.y * sum.y, 0.25F);  // no long spikes
    result[i] = sum * (0.5F / length);
  }
  return result;
}

class CardRenderer final : public Renderer {
 public:
  explicit CardRenderer(SDL_Renderer* renderer) : renderer_(renderer) {}
  ~CardRenderer() override { SDL_DestroyRenderer(renderer_); }

  std::unique_ptr<Image> image(Bitmap picture) override {
    return std::make_unique<CardImage>(renderer_, *picture);
  }

  void begin(int width, int height, Color ground, bool toSave) override;
  void clip(const SDL_Rect& area) override {
    flush();
    SDL_RenderSetClipRect(renderer_, &area);
  }
  void shape(std::span<const Vec2> corners, std::span<const uint16_t> triangles,
             Color color) override;
  void glow(Vec2 middle, Vec2 right, Vec2 up, Color color) override;
  void picture(const Image& image, const Matrix& place, std::span<const Vec2> corners,
               Color tint) override;

  void show() override {
    flush();
    SDL_RenderPresent(renderer_);
  }
  Bitmap save() override;

 private:
  void use(SDL_Texture* texture);
  void corner(Vec2 pixel, Vec2 onTexture, Color color) {
    corners_.push_back({{pixel.x, pixel.y}, sdlColor(color), {onTexture.x, onTexture.y}});
  }
  void fan(int corners);  // joins the last ones
  void flush();

  SDL_Renderer* renderer_;
  SDL_Texture* saved_ = nullptr;  // drawn on while a picture is to be saved
  int width_ = 0, height_ = 0;
  SDL_Texture* texture_ = nullptr;
  std::vector<SDL_Vertex> corners_;
  std::vector<int> triangles_;
};

void CardRenderer::begin(int width, int height, Color color, bool toSave) {
  width_ = width;
  height_ = height;
  if (toSave) {
    saved_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width,
                               height);
    SDL_SetRenderTarget(renderer_, saved_);
  }
  const SDL_Color ground = sdlColor(color);
  SDL_RenderSetClipRect(renderer_, nullptr);
  SDL_SetRenderDrawColor(renderer_, ground.r, ground.g, ground.b, 255);
  SDL_RenderClear(renderer_);
  SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
}

Bitmap CardRenderer::save() {
  flush();
  Bitmap picture = newBitmap(width_, height_);
  if (picture && SDL_RenderReadPixels(renderer_, nullptr, picture->format->format, picture->pixels,
                                      picture->pitch) != 0)
    picture = nullptr;
  SDL_SetRenderTarget(renderer_, nullptr);
  SDL_DestroyTexture(saved_);
  saved_ = nullptr;
  return picture;
}

void CardRenderer::picture(const Image& image, const Matrix& place, std::span<const Vec2> corners,
                           Color tint) {
  SDL_Texture* texture = static_cast<const CardImage&>(image).texture;
  if (!texture) return;  // larger than the card can keep
  use(texture);
  const Vec2 size = image.size();
  for (const Vec2 point : corners)
    corner(place.apply(point), {point.x / size.x, point.y / size.y}, tint);
  fan(static_cast<int>(corners.size()));
}

void CardRenderer::shape(std::span<const Vec2> points, std::span<const uint16_t> triangles,
                         Color color) {
  use(nullptr);
  const std::vector<Vec2> borders = towardsOutside(points);

  // The inside, and around it a rim that fades out.
  const int count = static_cast<int>(points.size());
  const int inside = static_cast<int>(corners_.size());
  for (int i = 0; i < count; ++i) corner(points[i] - borders[i], {}, color);
  if (triangles.empty()) fan(count);
  for (const int index : triangles) triangles_.push_back(inside + index);
  const int outside = static_cast<int>(corners_.size());
  for (int i = 0; i < count; ++i) corner(points[i] + borders[i], {}, color.withAlpha(0));
  for (int i = 0; i < count; ++i) {
    const int next = (i + 1) % count;
    triangles_.insert(triangles_.end(), {inside + i, inside + next, outside + next, inside + i,
                                         outside + next, outside + i});
  }
}

void CardRenderer::glow(Vec2 middle, Vec2 right, Vec2 up, Color color) {
  use(nullptr);
  const int first = static_cast<int>(corners_.size());
  corner(middle, {}, color);
  for (int i = 0; i < kGlowParts; ++i) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kGlowParts;
    const Vec2 way = right * std::cos(angle) + up * std::sin(angle);
    corner(middle + way * 0.5F, {}, color.withAlpha(color.a * kGlowHalfWay));
    corner(middle + way, {}, color.withAlpha(0));
  }
  for (int i = 0; i < kGlowParts; ++i) {
    const int half = first + 1 + 2 * i, next = first + 1 + 2 * ((i + 1) % kGlowParts);
    triangles_.insert(triangles_.end(),
                      {first, half, next, half, half + 1, next + 1, half, next + 1, next});
  }
}

void CardRenderer::use(SDL_Texture* texture) {
  if (texture == texture_) return;
  flush();
  texture_ = texture;
}

void CardRenderer::fan(int corners) {
  const int first = static_cast<int>(corners_.size()) - corners;
  for (int i = 2; i < corners; ++i)
    triangles_.insert(triangles_.end(), {first, first + i - 1, first + i});
}

void CardRenderer::flush() {
  if (!triangles_.empty())
    SDL_RenderGeometry(renderer_, texture_, corners_.data(), static_cast<int>(corners_.size()),
                       triangles_.data(), static_cast<int>(triangles_.size()));
  corners_.clear();
  triangles_.clear();
}

}  // namespace

std::unique_ptr<Renderer> cardRenderer(SDL_Window* window) {
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, 0);
  if (!renderer) return nullptr;
  if (!isProcessor(renderer)) return std::make_unique<CardRenderer>(renderer);
  SDL_DestroyRenderer(renderer);
  return nullptr;
}

}  // namespace engine
