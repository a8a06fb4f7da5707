#include "engine/draw/screen.h"

#include <SDL.h>
#include <SDL_image.h>

#include <numbers>

#include "engine/core/log.h"
#include "engine/core/utf8.h"
#include "engine/draw/glyphs.h"
#include "engine/draw/looks.h"
#include "engine/draw/pictures.h"
#include "engine/draw/recording.h"
#include "engine/draw/text_metrics.h"

namespace engine {

namespace {

constexpr Vec2 kDesign{Canvas::kDesignWidth, Canvas::kDesignHeight};
// From the top left: that way the renderer in memory knows a square that it can simply copy.
constexpr Vec2 kSquare[] = {{0, 1}, {0, 0}, {1, 0}, {1, 1}};
constexpr float kOutlineShare = 0.06F;  // of the font size
constexpr float kGlowHalfWay = 0.35F;   // a glow's brightness half-way to its edge

SDL_Color sdlColor(Color color) {
  const auto byte = [](float value) {
    return static_cast<uint8_t>(std::lround(std::clamp(value, 0.0F, 1.0F) * 255));
  };
  return {byte(color.r), byte(color.g), byte(color.b), byte(color.a)};
}

Vec2 rounded(Vec2 p) {
  return {std::round(p.x), std::round(p.y)};
}

bool isUpright(const Matrix& matrix) {
  constexpr float kStraight = 1e-4F;
  return std::abs(matrix.xy) < kStraight && std::abs(matrix.yx) < kStraight;
}

// What grows or shrinks is drawn at few sizes only and stretched between them, so that not every
// frame of it makes a picture of its own.
float drawnScale(float shown) {
  constexpr float kSizes = 4;  // from one doubling to the next
  return std::exp2(std::ceil(std::log2(std::max(shown, 0.01F)) * kSizes) / kSizes);
}

// The part of a square that a clock's hand has passed: a fan of corners.
std::vector<Vec2> passedByHand(float share) {
  if (share >= 1) return {std::begin(kSquare), std::end(kSquare)};
  std::vector<Vec2> corners{{0.5F, 0.5F}, {0.5F, 1}};
  for (const auto& [passed, corner] :
       {std::pair{0.125F, Vec2{1, 1}}, {0.375F, {1, 0}}, {0.625F, {0, 0}}, {0.875F, {0, 1}}})
    if (share > passed) corners.push_back(corner);
  const float angle = share * 2 * std::numbers::pi_v<float>;
  const Vec2 hand{std::sin(angle), std::cos(angle)};
  corners.push_back(Vec2{0.5F, 0.5F} +
                    hand * (0.5F / std::max(std::abs(hand.x), std::abs(hand.y))));
  return corners;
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

}  // namespace

Screen::Screen(const Canvas::Options& options) {
  if (options.draws && options.window) openWindow(options);
  if (options.draws && !renderer_) {  // also where there is no display
    surface_ = SDL_CreateRGBSurfaceWithFormat(0, 1, 1, 32, SDL_PIXELFORMAT_ARGB8888);
    renderer_ = SDL_CreateSoftwareRenderer(surface_);
  }
  pictures_ = std::make_unique<Pictures>(renderer_, options.assetFolders);
  glyphs_ = std::make_unique<Glyphs>(renderer_);
  TextMetrics::get();  // reads the fonts now and not while the first page opens
  fit(options.width, options.height);
}

void Screen::openWindow(const Canvas::Options& options) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0)
    window_ =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                         options.width, options.height, SDL_WINDOW_RESIZABLE);
  if (window_) renderer_ = SDL_CreateRenderer(window_, -1, 0);
  if (renderer_) {
    SDL_AddEventWatch(watch, this);
    return;
  }
  logError(std::string("无法打开窗口：") + SDL_GetError());
  if (window_) SDL_DestroyWindow(window_);
  window_ = nullptr;
}

Screen::~Screen() {
  SDL_DelEventWatch(watch, this);
  glyphs_ = nullptr;
  pictures_ = nullptr;
  if (renderer_) SDL_DestroyRenderer(renderer_);
  if (surface_) SDL_FreeSurface(surface_);
  if (window_) SDL_DestroyWindow(window_);
}

int Screen::watch(void* screen, SDL_Event* event) {
  if (event->type == SDL_WINDOWEVENT) static_cast<Screen*>(screen)->exposed_ = true;
  return 0;
}

// How much larger than at rest something is shown.
float Screen::shownScale(const Matrix& toPixels) const {
  const Vec2 stretch = toPixels.stretch();
  const float scale = std::max(stretch.x, stretch.y) / toPixels_.xx;
  return std::abs(scale - 1) < 1e-3F ? 1 : scale;
}

// A background and a mask leave no bars on a screen of another shape.
bool Screen::coversDesign(const Matrix& toPixels, Rect where) const {
  if (!isUpright(toPixels)) return false;
  const std::array corners{toPixels.apply({where.left, where.bottom}),
                           toPixels.apply({where.right, where.top})};
  const Rect covered = Rect::enclosing(corners);
  const Rect design = Rect::around({toPixels_.x, toPixels_.y}, kDesign * toPixels_.xx);
  return covered.left < design.left + 1 && covered.right > design.right - 1 &&
         covered.bottom < design.bottom + 1 && covered.top > design.top - 1;
}

bool Screen::exposed() {
  if (!exposed_.exchange(false)) return false;
  int width = 0, height = 0;
  if (SDL_GetRendererOutputSize(renderer_, &width, &height) == 0) fit(width, height);
  return true;
}

void Screen::fit(int width, int height) {
  size_ = {static_cast<float>(width), static_cast<float>(height)};
  const float scale = std::min(size_.x / kDesign.x, size_.y / kDesign.y);
  toPixels_ = {scale, 0, 0, -scale, size_.x / 2, size_.y / 2};
}

void Screen::resize(int width, int height) {
  if (window_) SDL_SetWindowSize(window_, width, height);
  fit(width, height);
}

Rect Screen::visibleArea() const {
  return Rect::around({}, size_ * (1 / toPixels_.xx));
}

Vec2 Screen::fromPixel(Vec2 pixel) const {
  return {(pixel.x - toPixels_.x) / toPixels_.xx, (pixel.y - toPixels_.y) / toPixels_.yy};
}

void Screen::begin(bool toSave) {
  if (toSave) {
    saved_ = SDL_CreateTexture(renderer_, SDL_PIXELFORMAT_ARGB8888, SDL_TEXTUREACCESS_TARGET,
                               static_cast<int>(size_.x), static_cast<int>(size_.y));
    SDL_SetRenderTarget(renderer_, saved_);
  }
  const SDL_Color ground = sdlColor(theme::kNight);
  SDL_RenderSetClipRect(renderer_, nullptr);
  clip_ = visibleArea();
  nothingShows_ = false;
  SDL_SetRenderDrawColor(renderer_, ground.r, ground.g, ground.b, 255);
  SDL_RenderClear(renderer_);
  SDL_SetRenderDrawBlendMode(renderer_, SDL_BLENDMODE_BLEND);
}

void Screen::clip(Rect area) {
  area = area.common(visibleArea());
  if (area == clip_) return;
  flush();
  clip_ = area;
  const Vec2 from = rounded(toPixels_.apply({area.left, area.top}));
  const Vec2 to = rounded(toPixels_.apply({area.right, area.bottom}));
  const SDL_Rect pixels{static_cast<int>(from.x), static_cast<int>(from.y),
                        static_cast<int>(to.x - from.x), static_cast<int>(to.y - from.y)};
  nothingShows_ = pixels.w <= 0 || pixels.h <= 0;
  if (!nothingShows_) SDL_RenderSetClipRect(renderer_, &pixels);
}

void Screen::play(const Recording& recording, const Matrix& place, float alpha) {
  if (nothingShows_) return;
  const Matrix toPixels = toPixels_ * place;
  for (const Recording::Step& step : recording.steps())
    std::visit([&](const auto& one) { play(one, toPixels, alpha); }, step);
}

void Screen::finish() {
  flush();
  pictures_->tidy();
  glyphs_->tidy();
}

void Screen::present() {
  finish();
  SDL_RenderPresent(renderer_);
}

bool Screen::save(const std::filesystem::path& pngFile) {
  finish();
  SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(
      0, static_cast<int>(size_.x), static_cast<int>(size_.y), 24, SDL_PIXELFORMAT_RGB24);
  const bool saved = picture &&
                     SDL_RenderReadPixels(renderer_, nullptr, picture->format->format,
                                          picture->pixels, picture->pitch) == 0 &&
                     IMG_SavePNG(picture, pngFile.string().c_str()) == 0;
  if (!saved) logError("无法保存画面 " + pngFile.string() + "：" + SDL_GetError());
  SDL_FreeSurface(picture);
  SDL_SetRenderTarget(renderer_, nullptr);
  SDL_DestroyTexture(saved_);
  saved_ = nullptr;
  return saved;
}

void Screen::play(const SpriteStep& step, const Matrix& toPixels, float alpha) {
  Matrix matrix = toPixels * step.place;
  Rect where = step.where;
  Rect part = step.part;
  if (coversDesign(matrix, where)) {
    matrix = toPixels_;
    where = visibleArea();
    part = pictures_->partShapedLike(step.name, where.size());
  }
  const Vec2 whole{where.width() / part.width(), where.height() / part.height()};
  SDL_Texture* texture = pictures_->texture(
      step.name, whole, toPixels_.xx * drawnScale(shownScale(matrix)), step.grey);
  if (!texture) return;
  use(texture);

  Vec2 origin = matrix.apply({where.left, where.bottom});
  Vec2 right = matrix.apply({where.right, where.bottom}) - origin;
  Vec2 up = matrix.apply({where.left, where.top}) - origin;
  if (isUpright(matrix)) {  // keeps the picture's pixels whole
    origin = rounded(origin);
    right = rounded(right);
    up = rounded(up);
  }
  const Color color = step.tint.withAlpha(step.tint.a * alpha);
  const std::vector<Vec2> corners = passedByHand(step.turn);
  for (const Vec2 share : corners)
    corner(origin + right * share.x + up * share.y,
           {part.left + share.x * part.width(), 1 - part.bottom - share.y * part.height()}, color);
  fan(static_cast<int>(corners.size()));
}

void Screen::play(const TextStep& step, const Matrix& toPixels, float alpha) {
  const Matrix matrix = toPixels * step.place;
  const TextStyle& style = step.style;
  if (style.outline.a > 0)
    write(step, matrix, style.outline.withAlpha(style.outline.a * style.color.a * alpha), true);
  write(step, matrix, style.color.withAlpha(style.color.a * alpha), false);
}

void Screen::write(const TextStep& step, const Matrix& matrix, Color color, bool outline) {
  const TextStyle& style = step.style;
  const auto font = static_cast<float>(style.font);
  const float shown = shownScale(matrix);
  const float drawn = drawnScale(shown);
  const int pixels = std::max(1, static_cast<int>(std::lround(font * toPixels_.xx * drawn)));
  const int border =
      outline ? std::max(1, static_cast<int>(std::lround(pixels * kOutlineShare))) : 0;
  const bool exact = isUpright(matrix) && shown == drawn;
  const float shrink = 1 / (toPixels_.xx * drawn);  // from a glyph's pixels to design units

  Vec2 pen{step.leftMiddle.x, step.leftMiddle.y - kMiddleOfText * font};
  std::string_view rest = step.text;
  while (!rest.empty()) {
    const char32_t character = takeCharacter(rest);
    const Glyphs::Glyph& glyph = glyphs_->get(character, pixels, style.bold, border);
    if (glyph.texture) {
      use(glyph.texture);
      const Vec2 at = exact ? rounded(matrix.apply(pen)) : matrix.apply(pen);
      const Vec2 right =
          exact ? Vec2{std::copysign(1.0F, matrix.xx), 0} : Vec2{matrix.xx, matrix.yx} * shrink;
      const Vec2 up =
          exact ? Vec2{0, std::copysign(1.0F, matrix.yy)} : Vec2{matrix.xy, matrix.yy} * shrink;
      const Rect on = glyph.onPen;
      for (const Vec2 share : kSquare)
        corner(at + right * (on.left + share.x * on.width()) +
                   up * (on.bottom + share.y * on.height()),
               {glyph.part.left + share.x * glyph.part.width(),
                glyph.part.bottom + share.y * glyph.part.height()},
               color);
      fan(std::size(kSquare));
    }
    pen.x += TextMetrics::get().advance(character, style.font, style.bold) + style.letterSpacing;
  }
}

void Screen::play(const ShapeStep& step, const Matrix& toPixels, float alpha) {
  use(nullptr);
  std::vector<Vec2> points;
  points.reserve(step.corners.size());
  for (const Vec2 point : step.corners) points.push_back(toPixels.apply(point));
  const Color color = step.color.withAlpha(step.color.a * alpha);
  const std::vector<Vec2> borders = towardsOutside(points);

  // The inside, and around it a rim that fades out.
  const int count = static_cast<int>(points.size());
  const int inside = static_cast<int>(corners_.size());
  for (int i = 0; i < count; ++i) corner(points[i] - borders[i], {}, color);
  if (step.triangles.empty()) fan(count);
  for (const int index : step.triangles) triangles_.push_back(inside + index);
  const int outside = static_cast<int>(corners_.size());
  for (int i = 0; i < count; ++i) corner(points[i] + borders[i], {}, color.withAlpha(0));
  for (int i = 0; i < count; ++i) {
    const int next = (i + 1) % count;
    triangles_.insert(triangles_.end(), {inside + i, inside + next, outside + next, inside + i,
                                         outside + next, outside + i});
  }
}

void Screen::play(const GlowStep& step, const Matrix& toPixels, float alpha) {
  use(nullptr);
  const Color color = step.color.withAlpha(step.color.a * alpha);
  const Vec2 middle = toPixels.apply(step.middle);
  // Brightest in the middle, faint from half-way on.
  const int first = static_cast<int>(corners_.size());
  const int count = static_cast<int>(step.edge.size());
  corner(middle, {}, color);
  for (const Vec2 point : step.edge) {
    const Vec2 edge = toPixels.apply(point);
    corner((middle + edge) * 0.5F, {}, color.withAlpha(color.a * kGlowHalfWay));
    corner(edge, {}, color.withAlpha(0));
  }
  for (int i = 0; i < count; ++i) {
    const int half = first + 1 + 2 * i, next = first + 1 + 2 * ((i + 1) % count);
    triangles_.insert(triangles_.end(),
                      {first, half, next, half, half + 1, next + 1, half, next + 1, next});
  }
}

void Screen::use(SDL_Texture* texture) {
  if (texture == texture_) return;
  flush();
  texture_ = texture;
}

void Screen::corner(Vec2 pixel, Vec2 onTexture, Color color) {
  corners_.push_back({{pixel.x, pixel.y}, sdlColor(color), {onTexture.x, onTexture.y}});
}

void Screen::fan(int corners) {
  const int first = static_cast<int>(corners_.size()) - corners;
  for (int i = 2; i < corners; ++i)
    triangles_.insert(triangles_.end(), {first, first + i - 1, first + i});
}

void Screen::flush() {
  if (!triangles_.empty())
    SDL_RenderGeometry(renderer_, texture_, corners_.data(), static_cast<int>(corners_.size()),
                       triangles_.data(), static_cast<int>(triangles_.size()));
  corners_.clear();
  triangles_.clear();
}

}  // namespace engine
