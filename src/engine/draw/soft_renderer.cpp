// Draws with the processor. A frame is a list of steps. When it is complete, a few threads paint
// parts of it side by side, in a window only where it looks other than before.
#include <atomic>

#include "engine/draw/changed_tiles.h"
#include "engine/draw/helpers.h"
#include "engine/draw/outline.h"
#include "engine/draw/pixels.h"
#include "engine/draw/poses.h"
#include "engine/draw/renderer.h"

namespace engine {

using namespace pixels;

namespace {

constexpr int kBandRows = 64;
constexpr int kMostThreads = 4;
constexpr int kMuch = 400'000;  // pixels that are worth another thread
constexpr int kChunk = 256;     // pixels that are worked out at once
constexpr int kFetched = 16;    // pixels that come from memory at once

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

// A row of a picture that begins at this point, with each pixel mixed from the four next to it.
void stretch(const SDL_Surface& from, Vec2 at, Vec2 step, int first, int count, uint32_t* to) {
  constexpr int kBits = 16;
  const auto whole = [](float value) {
    return static_cast<int>(std::lround(value * (1 << kBits)));
  };
  const int stepX = whole(step.x), stepY = whole(step.y);
  int x = whole(at.x - 0.5F) + first * stepX, y = whole(at.y - 0.5F) + first * stepY;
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

constexpr int kShades = 4096;

// White as it fades, by the square of how far away from the middle it is.
std::array<uint32_t, kShades + 1> shadesOfGlow() {
  std::array<uint32_t, kShades + 1> shades{};
  for (std::size_t i = 0; i < shades.size(); ++i) {
    const float away = std::sqrt(static_cast<float>(i) / kShades);
    const float share = away < 0.5F ? 1 - 2 * away * (1 - kGlowHalfWay)
                                    : std::max(0.0F, 2 * (1 - away) * kGlowHalfWay);
    shades[i] = static_cast<uint32_t>(share * 255 + 0.5F) << 24 | 0xffffff;
  }
  return shades;
}

// White that fades from the middle of a circle with a radius of 1 to its edge.
void shine(Vec2 from, Vec2 step, int first, int count, uint32_t* to) {
  static const auto shades = shadesOfGlow();
  for (int i = 0; i < count; ++i) {
    const Vec2 at = from + step * static_cast<float>(first + i);
    const float away = at.x * at.x + at.y * at.y;
    to[i] = shades[static_cast<std::size_t>(std::min(away, 1.0F) * kShades)];
  }
}

struct SoftImage final : Image {
  explicit SoftImage(Bitmap picture) : Image(*picture), bitmap(std::move(picture)) {
    for (int y = 0; y < bitmap->h && opaque; ++y)
      opaque = std::all_of(rowOf(*bitmap, y), rowOf(*bitmap, y) + bitmap->w,
                           [](uint32_t pixel) { return pixel >> 24 == 255; });
  }
  void changed(const SDL_Surface& /*bitmap*/, const SDL_Rect& /*part*/) override {}  // it is ours
  Bitmap bitmap;
  bool opaque = true;
  const uint64_t number = ++made;  // what lies at an address may change

 private:
  static inline std::atomic<uint64_t> made = 0;
};

// Something that covers pixels with a colour, a glow or a picture.
struct Step {
  enum class Kind { Plain, Glow, Stretched, Copied, Pose } kind = Kind::Plain;
  bool solid = false;  // nothing below shows through
  SDL_Rect area{};     // that it can touch
  Words tint{};        // the colour, or what those of the picture are multiplied by
  uint16_t alpha = 0;  // a share
  Matrix source = {};  // from the screen to the picture, or to the circle of the glow
  const SDL_Surface* picture = nullptr;
  uint32_t firstCorner = 0, corners = 0;  // of its outline; none = it covers the whole area
  // Two steps that look alike paint the same. Until it is added this is its picture's number.
  uint64_t look = 0;

  // What of it lies there; empty when it does not touch the area.
  SDL_Rect within(const SDL_Rect& other) const {
    const int left = std::max(area.x, other.x), top = std::max(area.y, other.y);
    return {left, top, std::min(area.x + area.w, other.x + other.w) - left,
            std::min(area.y + area.h, other.y + other.h) - top};
  }
  bool hides(const SDL_Rect& below) const {
    const SDL_Rect both = within(below);
    return solid && corners == 0 && SDL_RectEquals(&both, &below);
  }
  // Covers such a share of some pixels side by side. It does not matter with which of them it
  // begins.
  void paint(uint32_t* to, int x, int y, int count, uint16_t cover) const {
    const auto share = static_cast<uint16_t>(alpha * cover >> 8);
    if (kind == Kind::Plain) return fill(to, count, tint, share);
    if (kind == Kind::Pose)
      return layMultiplied(to, rowOf(*picture, y - area.y) + x - area.x, count);
    Words shares = tint;
    shares[kAlpha] = shares[kSecondAlpha] = share;
    paintPicture(to, x, y, count, shares);
  }
  void paintPicture(uint32_t* to, int x, int y, int count, Words shares) const;
};

void Step::paintPicture(uint32_t* to, int x, int y, int count, Words shares) const {
  const auto sourceOf = [&](int pixel) {
    return source.apply({static_cast<float>(pixel) + 0.5F, static_cast<float>(y) + 0.5F});
  };
  if (kind == Kind::Copied) {
    const Vec2 at = sourceOf(x);
    const int row = static_cast<int>(at.y), column = static_cast<int>(at.x);
    const uint32_t* from = rowOf(*picture, row) + column;
    // Large pictures lie in slow memory: the row after the next one sets out already.
    const uint32_t* soon = rowOf(*picture, std::min(row + 2, picture->h - 1));
    for (int i = 0; i < count; i += kFetched) __builtin_prefetch(soon + column + i);
    if (solid)
      std::copy_n(from, count, to);
    else
      lay(to, from, count, shares);
    return;
  }
  const Vec2 step{source.xx, source.yx};
  uint32_t colors[kChunk];
  while (count > 0) {
    const int first = (x - area.x) % kChunk;
    const int some = std::min(kChunk - first, count);
    if (kind == Kind::Glow)
      shine(sourceOf(x - first), step, first, some, colors);
    else
      stretch(*picture, sourceOf(x - first), step, first, some, colors);
    lay(to, colors, some, shares);
    to += some, x += some, count -= some;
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

  void begin(int width, int height, Color ground, bool toSave) override {
    clip_ = {0, 0, width, height};
    isToSave_ = toSave;
    groundSteps_ = apart_ = 0;
    poses_.nextFrame();
    steps_.clear();
    corners_.clear();
    add({.solid = true}, ground, {0, 0, static_cast<float>(width), static_cast<float>(height)});
  }
  void clip(const SDL_Rect& area) override { clip_ = area; }
  void groundEnds() override {
    if (groundSteps_ == 0 && !isToSave_) groundSteps_ = steps_.size();
  }
  void together() override;

  void shape(std::span<const Vec2> corners, std::span<const uint16_t>, Color color) override {
    add({}, color, Rect::enclosing(corners), corners);
  }
  void glow(Vec2 middle, Vec2 right, Vec2 up, Color color) override;
  void picture(const Image& image, const Matrix& place, std::span<const Vec2> corners,
               Color tint) override;

  void show() override;
  void forget() override { tiles_.forget(); }
  Bitmap save() override;

 private:
  using Areas = std::span<const SDL_Rect>;
  using Steps = std::span<const Step>;
  void add(Step step, Color color, Rect bounds, std::span<const Vec2> outline = {});
  uint64_t lookOf(const Step& step) const;
  Steps onGround(const SDL_Surface& window);
  void paint(const SDL_Surface& frame, Areas areas, Steps steps);
  void paint(const SDL_Surface& frame, const SDL_Rect& area, Steps steps) const;
  void paint(const SDL_Surface& picture, SDL_Point from, const SDL_Rect& area, Steps steps) const;

  SDL_Window* window_;
  // Without a window there are only pictures to save, which are not worth further threads.
  Helpers helpers_{window_ ? std::min(processors(), kMostThreads) - 1 : 0};
  ChangedTiles tiles_;
  SDL_Rect clip_{};
  std::vector<Step> steps_;
  std::vector<Corner> corners_;  // of the outlines of all steps
  bool isToSave_ = false;

  Poses poses_;
  std::size_t apart_ = 0;  // steps that do not belong to what is drawn now

  // What lies below the first figure, as it looked in the last frame that had one.
  Bitmap ground_;
  ChangedTiles groundTiles_;
  std::size_t groundSteps_ = 0;  // that paint it; 0 = this frame has none
};

void SoftRenderer::glow(Vec2 middle, Vec2 right, Vec2 up, Color color) {
  if (right.x * up.y == right.y * up.x) return;  // flat
  const Vec2 half{std::hypot(right.x, up.x), std::hypot(right.y, up.y)};
  add({.kind = Step::Kind::Glow,
       .source = inverse({right.x, up.x, right.y, up.y, middle.x, middle.y})},
      color, Rect::around(middle, half * 2));
}

void SoftRenderer::picture(const Image& image, const Matrix& place, std::span<const Vec2> corners,
                           Color tint) {
  if (place.xx * place.yy == place.xy * place.yx) return;  // flat
  const auto& picture = static_cast<const SoftImage&>(image);
  Step step{.kind = Step::Kind::Stretched,
            .source = inverse(place),
            .picture = picture.bitmap.get(),
            .look = picture.number};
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
  add(step, tint, bounds, outline);
}

// Without an outline it covers all pixels within the bounds.
void SoftRenderer::add(Step step, Color color, Rect bounds, std::span<const Vec2> outline) {
  const auto within = [](float value, int from, int size) {
    return static_cast<int>(
        std::clamp(value, static_cast<float>(from), static_cast<float>(from + size)));
  };
  const int left = within(std::floor(bounds.left), clip_.x, clip_.w);
  const int top = within(std::floor(bounds.bottom), clip_.y, clip_.h);
  step.area = {left, top, within(std::ceil(bounds.right), clip_.x, clip_.w) - left,
               within(std::ceil(bounds.top), clip_.y, clip_.h) - top};
  step.tint = sharesOf(color);
  step.alpha = step.tint[kAlpha];
  if (step.kind == Step::Kind::Plain) step.tint = (step.tint * 255) >> 8 | kOpaque;
  if (step.alpha == 0 || SDL_RectEmpty(&step.area)) return;
  step.firstCorner = static_cast<uint32_t>(corners_.size());
  step.corners = static_cast<uint32_t>(outline.size());
  std::ranges::transform(outline, std::back_inserter(corners_), cornerAt);
  step.look = lookOf(step);
  steps_.push_back(step);
}

uint64_t SoftRenderer::lookOf(const Step& step) const {
  Sum sum;
  const auto add = [&](auto... values) { (sum.add(std::bit_cast<uint64_t>(values)), ...); };
  const SDL_Rect& area = step.area;
  const Matrix& source = step.source;
  add(step.look << 8 | static_cast<uint64_t>(step.kind) << 1 | static_cast<uint64_t>(step.solid));
  add(std::array{area.x, area.y}, std::array{area.w, area.h});
  add(std::array{source.xx, source.xy}, std::array{source.yx, source.yy});
  add(std::array{source.x, source.y},
      std::array{step.tint[0], step.tint[1], step.tint[2], step.alpha});
  for (const Corner& corner : std::span(corners_).subspan(step.firstCorner, step.corners))
    add(corner);
  return sum.value();
}

// What has many corners for its size, and was seen before, comes as a picture.
void SoftRenderer::together() {
  constexpr std::size_t kCornerWorth = 150;  // pixels
  const std::size_t first = std::exchange(apart_, steps_.size());
  const Steps steps = Steps(steps_).subspan(first);
  if (isToSave_ || steps.empty()) return;
  Sum look;
  SDL_Rect area = steps.front().area;
  for (const Step& step : steps) {
    look.add(step.look);
    SDL_UnionRect(&area, &step.area, &area);
  }
  const std::size_t corners = corners_.size() - steps.front().firstCorner;
  if (corners * kCornerWorth < static_cast<std::size_t>(area.w) * area.h) return;
  const Bitmap picture = poses_.picture(look.value(), [&] {
    Bitmap painted = newBitmap(area.w, area.h);
    if (painted) paint(*painted, {area.x, area.y}, area, steps);
    return painted;
  });
  if (!picture) return;
  corners_.resize(steps.front().firstCorner);
  steps_.resize(first);
  steps_.push_back({.kind = Step::Kind::Pose,
                    .area = area,
                    .alpha = kAll,
                    .picture = picture.get(),
                    .look = look.value()});
  apart_ = steps_.size();
}

void SoftRenderer::show() {
  SDL_Surface* window = SDL_GetWindowSurface(window_);
  if (!window) return;
  if (window->format->BytesPerPixel != 4 || window->format->Rmask != 0xff0000) {
    SDL_BlitSurface(save().get(), nullptr, window, nullptr);
    SDL_UpdateWindowSurface(window_);
    return;
  }
  tiles_.begin(window->w, window->h);
  if (groundSteps_ > 0) groundTiles_.begin(window->w, window->h);
  for (std::size_t i = 0; i < steps_.size(); ++i) {
    tiles_.add(steps_[i].area, steps_[i].look);
    if (i < groundSteps_) groundTiles_.add(steps_[i].area, steps_[i].look);
  }
  const std::vector<SDL_Rect> changed = tiles_.areas();
  if (changed.empty()) return;
  paint(*window, changed, groundSteps_ > 0 ? onGround(*window) : steps_);
  SDL_UpdateWindowSurfaceRects(window_, changed.data(), static_cast<int>(changed.size()));
}

// Brings the picture of the ground up to date, which takes the place of the steps below.
SoftRenderer::Steps SoftRenderer::onGround(const SDL_Surface& window) {
  if (!ground_ || ground_->w != window.w || ground_->h != window.h)
    ground_ = newBitmap(window.w, window.h);
  if (!ground_) return steps_;
  paint(*ground_, groundTiles_.areas(), Steps(steps_).first(groundSteps_));
  const std::size_t last = groundSteps_ - 1;
  steps_[last] = {.kind = Step::Kind::Copied,
                  .solid = true,
                  .area = {0, 0, window.w, window.h},
                  .picture = ground_.get()};
  return Steps(steps_).subspan(last);
}

Bitmap SoftRenderer::save() {
  const SDL_Rect& all = steps_.front().area;
  Bitmap frame = newBitmap(all.w, all.h);
  std::vector<SDL_Rect> bands;
  for (int y = 0; y < all.h; y += kBandRows)
    bands.push_back({0, y, all.w, std::min(kBandRows, all.h - y)});
  if (frame) paint(*frame, bands, steps_);
  return frame;
}

void SoftRenderer::paint(const SDL_Surface& frame, Areas areas, Steps steps) {
  int pixels = 0;
  for (const SDL_Rect& area : areas) pixels += area.w * area.h;
  const auto paintOne = [&](int area) {
    paint(frame, areas[static_cast<std::size_t>(area)], steps);
  };
  helpers_.share(static_cast<int>(areas.size()), paintOne, pixels / kMuch);
}

void SoftRenderer::paint(const SDL_Surface& frame, const SDL_Rect& area, Steps steps) const {
  // What lies below something that covers all of it needs no work.
  std::size_t first = steps.size() - 1;
  while (first > 0 && !steps[first].hides(area)) --first;
  paint(frame, {}, area, steps.subspan(first));
}

// The picture shows the screen from this point on.
void SoftRenderer::paint(const SDL_Surface& picture, SDL_Point from, const SDL_Rect& area,
                         Steps steps) const {
  for (const Step& step : steps) {
    const SDL_Rect touched = step.within(area);
    if (touched.w <= 0 || touched.h <= 0) continue;
    const auto paintRun = [&](int x, int y, int count, uint8_t cover) {
      step.paint(rowOf(picture, y - from.y) + x - from.x, x, y, count, shareOf(cover));
    };
    if (step.corners > 0)
      eachRun(std::span(corners_).subspan(step.firstCorner, step.corners), touched, paintRun);
    else
      for (int y = touched.y; y < touched.y + touched.h; ++y)
        paintRun(touched.x, y, touched.w, 255);
  }
}

}  // namespace

std::unique_ptr<Renderer> softRenderer(SDL_Window* window) {
  return std::make_unique<SoftRenderer>(window);
}

}  // namespace engine
