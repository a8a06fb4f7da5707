// Draws with the graphics card, as triangles. They go to it when the frame is complete, and new
// pixels of pictures before: in the middle of a frame the card would have to end what it has begun.
#include <SDL.h>
#include <SDL_opengl.h>

#include <numbers>

#include "engine/draw/renderer.h"

namespace engine {

namespace {

// A glow is drawn as 32 wedges around its middle, which glow() gives 1 + 2 × 32 = 65 corners.
constexpr int kGlowParts = 32;  // straight pieces of its edge

// Owns the texture, which is null when SDL cannot make one; picture() then draws nothing.
struct CardImage final : Image {
  CardImage(SDL_Renderer* renderer, SDL_Surface& picture)
      : Image(picture), texture(SDL_CreateTextureFromSurface(renderer, &picture)) {
    SDL_SetTextureBlendMode(texture, SDL_BLENDMODE_BLEND);
    SDL_SetTextureScaleMode(texture, SDL_ScaleModeLinear);
  }
  ~CardImage() override { SDL_DestroyTexture(texture); }
  void changed(const SDL_Surface& bitmap, const SDL_Rect& part) override {
    // The pitch stays that of the whole bitmap, so that SDL steps over what lies beside the part
    // in each row.
    SDL_UpdateTexture(texture, &part, rowOf(bitmap, part.y) + part.x, bitmap.pitch);
  }
  SDL_Texture* texture;
};

// Clamping comes before rounding: 1.2 would otherwise become 306 and wrap round to 50 in a byte.
// 0.5 gives 128.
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
  // Only an OpenGL driver can be asked for GL_RENDERER below; other drivers without the software
  // flag count as a card.
  if (!std::string_view(info.name).starts_with("opengl")) return false;
  const auto getString =
      reinterpret_cast<decltype(&glGetString)>(SDL_GL_GetProcAddress("glGetString"));
  // With no answer the name stays empty, matches none of the known ones, and the renderer passes
  // for a card.
  const GLubyte* words = getString ? getString(GL_RENDERER) : nullptr;
  std::string name = words ? reinterpret_cast<const char*>(words) : "";
  std::ranges::transform(name, name.begin(), [](unsigned char c) { return std::tolower(c); });
  return std::ranges::any_of(
      std::array{"llvmpipe", "softpipe", "software rasterizer", "swiftshader"},
      [&](const char* known) { return name.find(known) != name.npos; });
}

// Where the soft edge of a shape lies at one of its corners: half a pixel inside, and half a pixel
// outside of both edges that meet there. A sharp corner is cut off outside, or it would end in a
// spike.
struct SoftCorner {
  Vec2 inside, before, behind;
};

// Expects the corners in order around the shape, either way round. For the square 0,0 10,0 10,10
// 0,10 the corner 10,0 has the outward directions 0,-1 and 1,0, so its tip is 0.5,-0.5: inside
// becomes 9.5,0.5 and both outer points 10.5,-0.5.
std::vector<SoftCorner> softCorners(std::span<const Vec2> corners) {
  constexpr float kHalf = 0.5F, kLongestTip = 6;  // pixels
  const std::size_t count = corners.size();
  float area = 0;
  for (std::size_t i = 0; i < count; ++i) {
    const Vec2 a = corners[i], b = corners[(i + 1) % count];
    area += a.x * b.y - b.x * a.y;
  }
  // The sign of the area tells which way round the corners go, and turns the directions outwards
  // in both cases.
  const float side = area > 0 ? 1.0F : -1.0F;
  const auto outwards = [&](std::size_t i) {  // from the edge behind this corner
    const Vec2 edge = corners[(i + 1) % count] - corners[i];
    // The lower limit keeps two equal corners from dividing by zero; their edge gets the direction
    // 0,0.
    return Vec2{edge.y, -edge.x} * (side / std::max(edge.length(), 1e-6F));
  };
  std::vector<SoftCorner> result(count);
  for (std::size_t i = 0; i < count; ++i) {
    const Vec2 at = corners[i];
    const Vec2 before = outwards((i + count - 1) % count), behind = outwards(i);
    const Vec2 sum = before + behind;
    const float square = sum.x * sum.x + sum.y * sum.y;  // 4 on a straight line, 0 for a needle
    // Dividing the sum of two unit vectors by its squared length gives the point that is half a
    // pixel away from both edges. It moves off as the corner gets narrower, hence the limits here
    // and in the next line.
    Vec2 tip = sum * (1 / std::max(square, 1e-4F));
    if (const float length = tip.length(); length > kLongestTip) tip = tip * (kLongestTip / length);
    // Below 1 the corner is narrower than 60 degrees. The second condition holds only where the
    // outline bulges outwards; at a notch both outer points stay at the tip.
    const bool isSharp = square < 1 && (before.x * behind.y - before.y * behind.x) * side > 0;
    result[i] = {at - tip, at + (isSharp ? before * kHalf : tip),
                 at + (isSharp ? behind * kHalf : tip)};
  }
  return result;
}

// Gathers corners and indices in batches and sends them to SDL in draw(), which show() and save()
// call. It owns the SDL renderer, and images must be gone before it, since SDL frees a renderer's
// textures along with it.
class CardRenderer final : public Renderer {
 public:
  explicit CardRenderer(SDL_Renderer* renderer) : renderer_(renderer) {}
  ~CardRenderer() override { SDL_DestroyRenderer(renderer_); }

  std::unique_ptr<Image> image(Bitmap picture) override {
    return std::make_unique<CardImage>(renderer_, *picture);
  }

  void begin(int width, int height, Color ground, bool toSave) override;
  // Takes effect with the next thing drawn, when use() compares it with the clip of the last
  // batch.
  void clip(const SDL_Rect& area) override { clip_ = area; }
  void shape(std::span<const Vec2> corners, std::span<const uint16_t> triangles,
             Color color) override;
  void glow(Vec2 middle, Vec2 right, Vec2 up, Color color) override;
  void picture(const Image& image, const Matrix& place, std::span<const Vec2> corners,
               Color tint) override;

  void show() override {
    draw();
    SDL_RenderPresent(renderer_);
  }
  Bitmap save() override;

 private:
  // What follows each other with the same picture and clip.
  struct Batch {
    SDL_Texture* texture;
    SDL_Rect clip;
    // Where the batch begins in corners_ and indices_; it ends where the next one begins.
    std::size_t firstCorner, firstIndex;
  };
  void use(SDL_Texture* texture);
  void corner(Vec2 pixel, Vec2 onTexture, Color color) {
    corners_.push_back({{pixel.x, pixel.y}, sdlColor(color), {onTexture.x, onTexture.y}});
  }
  // use() has to come first, as there must be a batch to count from.
  int nextIndex() const {  // each batch counts its own corners
    return static_cast<int>(corners_.size() - batches_.back().firstCorner);
  }
  void fan(int corners);  // joins the last ones
  void draw();

  SDL_Renderer* renderer_;
  SDL_Texture* saved_ = nullptr;  // drawn on while a picture is to be saved
  int width_ = 0, height_ = 0;
  SDL_Color ground_{};
  SDL_Rect clip_{};
  std::vector<Batch> batches_;
  std::vector<SDL_Vertex> corners_;
  std::vector<int> indices_;  // of the corners of triangles
};

void CardRenderer::begin(int width, int height, Color ground, bool toSave) {
  width_ = width;
  height_ = height;
  ground_ = sdlColor(ground);
  clip_ = {0, 0, width, height};
  batches_.clear();
  corners_.clear();
  indices_.clear();
  if (!toSave) return;
  // From here until save() the texture is the render target, so the window does not get this
  // frame.
  saved_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET, width,
                             height);
  SDL_SetRenderTarget(renderer_, saved_);
}

Bitmap CardRenderer::save() {
  draw();
  Bitmap picture = newBitmap(width_, height_);
  // The pixels are read while the texture is still the target, because SDL reads from the current
  // one. A failure gives null, but the target is reset all the same.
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
  // The corners are in pixels of the picture, and SDL wants shares of the texture: x = 50 in a
  // picture 200 wide becomes 0.25.
  for (const Vec2 point : corners)
    corner(place.apply(point), {point.x / size.x, point.y / size.y}, tint);
  fan(static_cast<int>(corners.size()));
}

void CardRenderer::shape(std::span<const Vec2> points, std::span<const uint16_t> triangles,
                         Color color) {
  use(nullptr);
  const std::vector<SoftCorner> edge = softCorners(points);
  const int count = static_cast<int>(points.size());
  const int inside = nextIndex();
  for (const SoftCorner& one : edge) corner(one.inside, {}, color);
  // fan() joins the corners added last, so this must happen before those of the outside follow. It
  // fills only outlines that one corner can see as a whole; others need their triangles given.
  if (triangles.empty()) fan(count);
  for (const int index : triangles) indices_.push_back(inside + index);

  // Around the inside it fades out.
  const int outside = nextIndex();
  for (const SoftCorner& one : edge) {
    corner(one.before, {}, color.withAlpha(0));
    corner(one.behind, {}, color.withAlpha(0));
  }
  for (int i = 0; i < count; ++i) {
    const int next = (i + 1) % count;
    const int before = outside + 2 * i, behind = before + 1, beforeNext = outside + 2 * next;
    // The first triangle closes the gap at a cut corner and is empty where both outer points are
    // the same; the other two form the strip along the edge. With four corners in a new batch,
    // inside is 0 to 3 and outside 4 to 11, so the last round gives 3 10 11, 3 11 4 and 3 4 0.
    indices_.insert(indices_.end(), {inside + i, before, behind, inside + i, behind, beforeNext,
                                     inside + i, beforeNext, inside + next});
  }
}

// The card blends colours evenly between corners, so a ring half way out with its own alpha bends
// the fading. Right and up reach from the middle to the edge; with different lengths they make an
// ellipse.
void CardRenderer::glow(Vec2 middle, Vec2 right, Vec2 up, Color color) {
  use(nullptr);
  const int first = nextIndex();
  corner(middle, {}, color);
  for (int i = 0; i < kGlowParts; ++i) {
    const float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(i) / kGlowParts;
    const Vec2 way = right * std::cos(angle) + up * std::sin(angle);
    corner(middle + way * 0.5F, {}, color.withAlpha(color.a * kGlowHalfWay));
    corner(middle + way, {}, color.withAlpha(0));
  }
  for (int i = 0; i < kGlowParts; ++i) {
    // The remainder leads the last piece back to the first: with first = 0 and i = 31, half is 63
    // and next is 1.
    const int half = first + 1 + 2 * i, next = first + 1 + 2 * ((i + 1) % kGlowParts);
    indices_.insert(indices_.end(),
                    {first, half, next, half, half + 1, next + 1, half, next + 1, next});
  }
}

// Only the last batch is compared, never an earlier one, so that things stay above each other in
// the order they were drawn. Shapes and glows pass null as their texture.
void CardRenderer::use(SDL_Texture* texture) {
  if (batches_.empty() || batches_.back().texture != texture ||
      !SDL_RectEquals(&batches_.back().clip, &clip_))
    batches_.push_back({texture, clip_, corners_.size(), indices_.size()});
}

void CardRenderer::fan(int corners) {
  // Four corners from 0 on give 0 1 2 and 0 2 3; fewer than three give nothing.
  const int first = nextIndex() - corners;
  for (int i = 2; i < corners; ++i)
    indices_.insert(indices_.end(), {first, first + i - 1, first + i});
}

void CardRenderer::draw() {
  SDL_RenderSetClipRect(renderer_, nullptr);
  SDL_SetRenderDrawColor(renderer_, ground_.r, ground_.g, ground_.b, 255);
  SDL_RenderClear(renderer_);
  // Counts for batches without a texture, whose soft edges would not fade without it; textures
  // have their own mode.
  SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
  for (std::size_t i = 0; i < batches_.size(); ++i) {
    const Batch& batch = batches_[i];
    const bool isLast = i + 1 == batches_.size();
    const std::size_t endCorner = isLast ? corners_.size() : batches_[i + 1].firstCorner;
    const std::size_t endIndex = isLast ? indices_.size() : batches_[i + 1].firstIndex;
    SDL_RenderSetClipRect(renderer_, &batch.clip);
    SDL_RenderGeometry(renderer_, batch.texture, corners_.data() + batch.firstCorner,
                       static_cast<int>(endCorner - batch.firstCorner),
                       indices_.data() + batch.firstIndex,
                       static_cast<int>(endIndex - batch.firstIndex));
  }
}

}  // namespace

// Null tells the caller that there is no renderer, or only one that works on the processor. A
// driver chosen by SDL's hint is kept without that check.
std::unique_ptr<Renderer> cardRenderer(SDL_Window* window) {
  SDL_Renderer* renderer = SDL_CreateRenderer(window, -1, SDL_RENDERER_PRESENTVSYNC);
  if (!renderer) return nullptr;
  const bool isAskedFor = SDL_GetHint(SDL_HINT_RENDER_DRIVER);
  if (isAskedFor || !isProcessor(renderer)) return std::make_unique<CardRenderer>(renderer);
  SDL_DestroyRenderer(renderer);
  return nullptr;
}

}  // namespace engine
