// Draws with the processor. A frame is a list of steps; when it is complete, a few threads paint
// its bands side by side.
#include "engine/draw/bands.h"
#include "engine/draw/outline.h"
#include "engine/draw/pixels.h"
#include "engine/draw/renderer.h"

namespace engine {

using namespace pixels;

namespace {

constexpr int kBandRows = 64;
constexpr int kMostThreads = 4;
constexpr int kChunk = 256;  // pixels that are worked out at once

Matrix inverse(const Matrix& m) {
  const float area = m.xx * m.yy - m.xy * m.yx;
  const Matrix turned{m.yy / area, -m.xy / area, -m.yx / area, m.xx / area};
  const Vec2 origin = turned.apply({m.x, m.y});
  return {turned.xx, turned.xy, turned.yx, turned.yy, -origin.x, -origin.y};
}

// Each pixel of the picture becomes one of the screen.
bool isExact(const Matrix& place) {
  constexpr float kExact = 1e-3F;
  const auto same = [](float a, float b) { return std::abs(a - b) < kExact; };
  return same(place.xx, 1) && same(place.yy, 1) && same(place.x, std::round(place.x)) &&
         same(place.y, std::round(place.y));
}

// A row of a picture from this point on, with each pixel mixed from the four next to it.
void stretch(const SDL_Surface& from, Vec2 at, Vec2 step, int count, uint32_t* to) {
  constexpr int kBits = 16;
  const auto whole = [](float value) {
    return static_cast<int>(std::lround(value * (1 << kBits)));
  };
  int x = whole(at.x - 0.5F), y = whole(at.y - 0.5F);
  const int stepX = whole(step.x), stepY = whole(step.y);
  const auto near = [](int place, int size) { return std::clamp(place, 0, size - 1); };
  const auto share = [](int place) { return static_cast<uint16_t>(place >> (kBits - 8) & 255); };
  for (int i = 0; i < count; ++i, x += stepX, y += stepY) {
    const uint32_t* above = rowOf(from, near(y >> kBits, from.h));
    const uint32_t* below = rowOf(from, near((y >> kBits) + 1, from.h));
    const int left = near(x >> kBits, from.w), right = near((x >> kBits) + 1, from.w);
    const uint32_t upper[] = {above[left], above[right]}, lower[] = {below[left], below[right]};
    const Words both = mixed(load(upper), load(lower), Words{} + share(y));
    const Words other = __builtin_shufflevector(both, both, 4, 5, 6, 7, 0, 1, 2, 3);
    uint32_t pixel[2];
    store(pixel, mixed(both, other, Words{} + share(x)));
    to[i] = pixel[0];
  }
}

// White that fades from the middle of a circle with a radius of 1 to its edge.
void shine(Vec2 at, Vec2 step, int count, uint32_t* to) {
  for (int i = 0; i < count; ++i, at = at + step) {
    const float away = std::sqrt(at.x * at.x + at.y * at.y);
    const float share = away < 0.5F ? 1 - 2 * away * (1 - kGlowHalfWay)
                                    : std::max(0.0F, 2 * (1 - away) * kGlowHalfWay);
    to[i] = static_cast<uint32_t>(share * 255 + 0.5F) << 24 | 0xffffff;
  }
}

struct SoftImage final : Image {
  explicit SoftImage(Bitmap picture) : Image(*picture), bitmap(std::move(picture)) {
    for (int y = 0; y < bitmap->h && opaque; ++y)
      opaque = std::all_of(rowOf(*bitmap, y), rowOf(*bitmap, y) + bitmap->w,
                           [](uint32_t pixel) { return pixel >> 24 == 255; });
  }
  void put(const SDL_Rect& to, const uint32_t* from, int pitch) override {
    for (int y = 0; y < to.h; ++y)
      std::copy_n(from + static_cast<std::ptrdiff_t>(y) * pitch, to.w,
                  rowOf(*bitmap, to.y + y) + to.x);
  }
  Bitmap bitmap;
  bool opaque = true;
};

// Something that covers pixels with a colour, a glow or a picture.
struct Step {
  enum class Kind { Plain, Glow, Stretched, Copied } kind = Kind::Plain;
  SDL_Rect area{};  // that it can touch
  Words tint{};
  bool solid = false;  // nothing below shows through
  Matrix source = {};  // from the screen to the picture, or to the circle of the glow
  const SDL_Surface* picture = nullptr;
  uint32_t firstCorner = 0, corners = 0;  // of its outline; none = it covers the whole area

  bool hides(const SDL_Rect& below) const {
    SDL_Rect both;
    return solid && corners == 0 && SDL_IntersectRect(&area, &below, &both) &&
           SDL_RectEquals(&both, &below);
  }
  // Covers such a share of some pixels side by side.
  void paint(uint32_t* to, int x, int y, int count, uint16_t cover) const;
};

void Step::paint(uint32_t* to, int x, int y, int count, uint16_t cover) const {
  Words shares = tint;
  shares[kAlpha] = shares[kSecondAlpha] = tint[kAlpha] * cover >> 8;
  if (kind == Kind::Plain) return fill(to, count, (shares * 255) >> 8, shares[kAlpha]);

  const Vec2 at = source.apply({static_cast<float>(x) + 0.5F, static_cast<float>(y) + 0.5F});
  if (kind == Kind::Copied) {
    const uint32_t* from = rowOf(*picture, static_cast<int>(at.y)) + static_cast<int>(at.x);
    if (solid)
      std::copy_n(from, count, to);
    else
      lay(to, from, count, shares);
    return;
  }
  const Vec2 step{source.xx, source.yx};
  uint32_t colors[kChunk];
  for (int done = 0; done < count; done += kChunk) {
    const int some = std::min(kChunk, count - done);
    const Vec2 from = at + step * static_cast<float>(done);
    if (kind == Kind::Glow)
      shine(from, step, some, colors);
    else
      stretch(*picture, from, step, some, colors);
    lay(to + done, colors, some, shares);
  }
}

class SoftRenderer final : public Renderer {
 public:
  explicit SoftRenderer(SDL_Window* window) : window_(window) {
    // SDL would hand the frames to OpenGL, also where that has no card either.
    if (window && SDL_GetCurrentVideoDriver() == std::string_view("x11"))
      SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
  }

  std::unique_ptr<Image> image(Bitmap picture) override {
    return std::make_unique<SoftImage>(std::move(picture));
  }

  void begin(int width, int height, Color ground, bool) override {
    clip_ = {0, 0, width, height};
    steps_.clear();
    corners_.clear();
    steps_.push_back({.area = clip_, .tint = sharesOf(ground), .solid = true});
  }
  void clip(const SDL_Rect& area) override { clip_ = area; }

  void shape(std::span<const Vec2> corners, std::span<const uint16_t>, Color color) override {
    add({.tint = sharesOf(color)}, Rect::enclosing(corners), corners);
  }
  void glow(Vec2 middle, Vec2 right, Vec2 up, Color color) override;
  void picture(const Image& image, const Matrix& place, std::span<const Vec2> corners,
               Color tint) override;

  void show() override;
  Bitmap save() override {
    Bitmap frame = newBitmap(steps_.front().area.w, steps_.front().area.h);
    if (frame) paint(*frame);
    return frame;
  }

 private:
  void add(Step step, Rect bounds, std::span<const Vec2> outline = {});
  void paint(const SDL_Surface& frame) const;
  void paintBand(const SDL_Surface& frame, const SDL_Rect& band) const;

  SDL_Window* window_;
  SDL_Rect clip_{};
  std::vector<Step> steps_;
  std::vector<Corner> corners_;  // of the outlines of all steps
};

void SoftRenderer::glow(Vec2 middle, Vec2 right, Vec2 up, Color color) {
  if (right.x * up.y == right.y * up.x) return;  // flat
  const Vec2 half{std::hypot(right.x, up.x), std::hypot(right.y, up.y)};
  add({.kind = Step::Kind::Glow,
       .tint = sharesOf(color),
       .source = inverse({right.x, up.x, right.y, up.y, middle.x, middle.y})},
      Rect::around(middle, half * 2));
}

void SoftRenderer::picture(const Image& image, const Matrix& place, std::span<const Vec2> corners,
                           Color tint) {
  if (place.xx * place.yy == place.xy * place.yx) return;  // flat
  const auto& picture = static_cast<const SoftImage&>(image);
  Step step{.kind = Step::Kind::Stretched,
            .tint = sharesOf(tint),
            .source = inverse(place),
            .picture = picture.bitmap.get()};
  std::vector<Vec2> outline;
  for (const Vec2 corner : corners) outline.push_back(place.apply(corner));
  Rect bounds = Rect::enclosing(outline);
  if (isUpright(place) && corners.size() == 4) {
    outline.clear();
    bounds = {std::round(bounds.left), std::round(bounds.bottom), std::round(bounds.right),
              std::round(bounds.top)};
    if (isExact(place)) {
      step.kind = Step::Kind::Copied;
      step.solid = picture.opaque && tint == Color{};
    }
  }
  add(step, bounds, outline);
}

// Without an outline it covers all pixels within the bounds.
void SoftRenderer::add(Step step, Rect bounds, std::span<const Vec2> outline) {
  const auto within = [](float value, int from, int size) {
    return static_cast<int>(
        std::clamp(value, static_cast<float>(from), static_cast<float>(from + size)));
  };
  const int left = within(std::floor(bounds.left), clip_.x, clip_.w);
  const int top = within(std::floor(bounds.bottom), clip_.y, clip_.h);
  step.area = {left, top, within(std::ceil(bounds.right), clip_.x, clip_.w) - left,
               within(std::ceil(bounds.top), clip_.y, clip_.h) - top};
  if (step.tint[kAlpha] == 0 || SDL_RectEmpty(&step.area)) return;
  step.firstCorner = static_cast<uint32_t>(corners_.size());
  step.corners = static_cast<uint32_t>(outline.size());
  std::ranges::transform(outline, std::back_inserter(corners_), cornerAt);
  steps_.push_back(step);
}

void SoftRenderer::show() {
  SDL_Surface* window = SDL_GetWindowSurface(window_);
  if (!window) return;
  if (window->format->BytesPerPixel == 4 && window->format->Rmask == 0xff0000)
    paint(*window);
  else
    SDL_BlitSurface(save().get(), nullptr, window, nullptr);
  SDL_UpdateWindowSurface(window_);
}

void SoftRenderer::paint(const SDL_Surface& frame) const {
  // Without a window there are only pictures to save, which are not worth further threads.
  const int threads = window_ ? std::min(processors(), kMostThreads) : 1;
  inBands(frame.h, kBandRows, threads, [&](int first, int rows) {
    paintBand(frame, {0, first, frame.w, rows});
  });
}

void SoftRenderer::paintBand(const SDL_Surface& frame, const SDL_Rect& band) const {
  // What lies below something that covers the whole band needs no work.
  std::size_t first = steps_.size() - 1;
  while (first > 0 && !steps_[first].hides(band)) --first;
  for (const Step& step : std::span(steps_).subspan(first)) {
    SDL_Rect area;
    if (!SDL_IntersectRect(&step.area, &band, &area)) continue;
    const auto paint = [&](int x, int y, int count, uint8_t cover) {
      step.paint(rowOf(frame, y) + x, x, y, count, shareOf(cover));
    };
    if (step.corners > 0)
      eachRun(std::span(corners_).subspan(step.firstCorner, step.corners), area, paint);
    else
      for (int y = area.y; y < area.y + area.h; ++y) paint(area.x, y, area.w, 255);
  }
}

}  // namespace

std::unique_ptr<Renderer> softRenderer(SDL_Window* window) {
  return std::make_unique<SoftRenderer>(window);
}

}  // namespace engine
