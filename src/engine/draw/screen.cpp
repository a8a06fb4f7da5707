/*
 * Plays recordings into a window or a picture to save, turning design units, with the origin in
 * the middle and y upwards, into pixels from the top left. A frame runs from begin() through
 * clip() and play() to present() or save(), which both tidy the caches. size_ is the window as it
 * is now, madeFor_ the size that pictures and glyphs are made for; while somebody drags the corner
 * they differ, and what exists is stretched. After such a change present() holds incomplete frames
 * back for a short while.
 */
#include "engine/draw/screen.h"

#include <SDL.h>
#include <SDL_image.h>

#include "engine/core/log.h"
#include "engine/core/utf8.h"
#include "engine/draw/glyphs.h"
#include "engine/draw/looks.h"
#include "engine/draw/pictures.h"
#include "engine/draw/recording.h"
#include "engine/draw/renderer.h"
#include "engine/draw/text_metrics.h"

namespace engine {

namespace {

constexpr Vec2 kDesign{Canvas::kDesignWidth, Canvas::kDesignHeight};
constexpr float kOutlineShare = 0.06F;  // of the font size
constexpr float kSame = 1e-3F;          // that two scales may differ by

constexpr auto kResized = std::chrono::milliseconds(150);  // the corner is let go
constexpr int kMostWaiting = 8;                            // frames until it is shown as it fits

Vec2 rounded(Vec2 p) {
  return {std::round(p.x), std::round(p.y)};
}

// What grows or shrinks is drawn at few sizes only and stretched between them, so that not every
// frame of it makes a picture of its own.
float fewScales(float shown) {
  // Rounds up, so that pictures are shrunk rather than enlarged: 1.1 becomes 2^(1/4), about 1.19,
  // while 1 stays 1. The lower bound keeps the logarithm finite at a scale of 0.
  constexpr float kSizes = 4;  // from one doubling to the next
  return std::exp2(std::ceil(std::log2(std::max(shown, 0.01F)) * kSizes) / kSizes);
}

// What is larger than at rest is so for a moment, such as a name that falls from above: a picture
// of that size would come too late.
float passingScale(float shown) {
  // 0.45 is made at 0.5, but 1.5 at 1 and not at 1.68.
  return std::min(fewScales(shown), 1.0F);
}

// From design units to pixels.
float scaleOn(Vec2 screen) {
  // The smaller ratio lets the whole design fit; the other direction then shows more than the
  // design.
  return std::min(screen.x / kDesign.x, screen.y / kDesign.y);
}

}  // namespace

// The order matters: a renderer needs the window, and pictures and glyphs need the renderer. The
// processor steps in when there is no card, also without a window. If nothing is to be drawn,
// renderer_ and glyphs_ stay null, and begin(), play() and present() must not be called.
Screen::Screen(const Canvas::Options& options) {
  if (options.draws && options.window) openWindow(options);
  if (window_) renderer_ = cardRenderer(window_);
  if (options.draws && !renderer_) renderer_ = softRenderer(window_);
  pictures_ = std::make_unique<Pictures>(renderer_.get(), options.assetFolders);
  if (renderer_) glyphs_ = std::make_unique<Glyphs>(*renderer_);
  TextMetrics::get();  // reads the fonts now and not while the first page opens
  fit(options.width, options.height);
}

void Screen::openWindow(const Canvas::Options& options) {
  if (SDL_InitSubSystem(SDL_INIT_VIDEO) == 0)
    window_ =
        SDL_CreateWindow(options.title.c_str(), SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED,
                         options.width, options.height, SDL_WINDOW_RESIZABLE);
  if (window_)
    SDL_AddEventWatch(watch, this);
  else
    logError(std::string("无法打开窗口：") + SDL_GetError());
}

Screen::~Screen() {
  // The watch goes first, as it holds a pointer to this object. Glyphs and pictures own images of
  // the renderer, and the renderer draws to the window, so they go in that order.
  SDL_DelEventWatch(watch, this);
  glyphs_ = nullptr;
  pictures_ = nullptr;
  renderer_ = nullptr;
  if (!window_) return;
  SDL_DestroyWindow(window_);
  SDL_FlushEvent(SDL_WINDOWEVENT);  // nobody takes its last ones for those of the next window
}

void Screen::icon(std::string_view look) {
  constexpr int kPixels = 128;
  if (!window_) return;
  if (const Bitmap picture = Pictures::painted(look, kPixels))
    SDL_SetWindowIcon(window_, picture.get());
}

// SDL calls this while an event is being queued, perhaps on another thread, so it does no more
// than set a flag for exposed() to take.
int Screen::watch(void* screen, SDL_Event* event) {
  constexpr std::array kLosesContent{SDL_WINDOWEVENT_SHOWN, SDL_WINDOWEVENT_EXPOSED,
                                     SDL_WINDOWEVENT_SIZE_CHANGED, SDL_WINDOWEVENT_RESTORED};
  if (event->type == SDL_WINDOWEVENT &&
      std::ranges::find(kLosesContent, event->window.event) != kLosesContent.end())
    static_cast<Screen*>(screen)->exposed_ = true;
  return 0;
}

// How much larger than at rest something is shown.
float Screen::shownScale(const Matrix& toPixels) const {
  const Vec2 stretch = toPixels.stretch();
  const float scale = std::max(stretch.x, stretch.y) / toPixels_.xx;
  // Without this, rounding noise such as 1.0005 would count as growth, and fewScales() would jump
  // to 1.19.
  return std::abs(scale - 1) < kSame ? 1 : scale;
}

// A background and a mask leave no bars on a screen of another shape.
bool Screen::coversDesign(const Matrix& toPixels, Rect where) const {
  if (!isUpright(toPixels)) return false;
  // Pixels run downwards, so the corners swap their order; enclosing() sorts them again. One pixel
  // of tolerance on each side makes up for rounding.
  const std::array corners{toPixels.apply({where.left, where.bottom}),
                           toPixels.apply({where.right, where.top})};
  const Rect covered = Rect::enclosing(corners);
  const Rect design = Rect::around({toPixels_.x, toPixels_.y}, kDesign * toPixels_.xx);
  return covered.left < design.left + 1 && covered.right > design.right - 1 &&
         covered.bottom < design.bottom + 1 && covered.top > design.top - 1;
}

// True when another frame should be drawn. The single | asks every operand, so late() runs even
// when arrived() has already said yes.
bool Screen::exposed() {
  const bool showsMore = pictures_->arrived() | (glyphs_ && glyphs_->late()) | (mayWait_ > 0);
  // Reading and clearing are one step, so an event that comes in between is not lost.
  if (!exposed_.exchange(false)) return adapt() || showsMore;
  if (renderer_) renderer_->forget();
  if (isShown_) mayWait_ = 0;  // what has waited is better than nothing
  int width = 0, height = 0;
  SDL_GetWindowSize(window_, &width, &height);
  fit(width, height);
  return true;
}

void Screen::fit(int width, int height) {
  const Vec2 size{static_cast<float>(width), static_cast<float>(height)};
  if (size == size_) return;
  size_ = size;
  resizedAt_ = std::chrono::steady_clock::now();
  const float scale = scaleOn(size_);
  // The negative scale turns y over. In a window of 800 by 600 with scale 0.5, the point (100,
  // 100) lands on pixel (450, 250).
  toPixels_ = {scale, 0, 0, -scale, size_.x / 2, size_.y / 2};
  // Until the first frame is shown there is nothing worth stretching, so the new size counts at
  // once.
  if (!isShown_) madeFor_ = size_;
}

// Makes everything for the new size when nobody drags the window's corner any more.
bool Screen::adapt() {
  // Stays true while the sizes differ, which keeps frames coming until the pause is over. Each new
  // size restarts that pause in fit().
  if (madeFor_ == size_) return false;
  if (std::chrono::steady_clock::now() - resizedAt_ > kResized) {
    madeFor_ = size_;
    mayWait_ = kMostWaiting;
  }
  return true;
}

void Screen::resize(int width, int height) {
  if (window_) SDL_SetWindowSize(window_, width, height);
  fit(width, height);
  madeFor_ = size_;
}

Rect Screen::visibleArea() const {
  return Rect::around({}, size_ * (1 / toPixels_.xx));
}

Vec2 Screen::fromPixel(Vec2 pixel) const {
  return {(pixel.x - toPixels_.x) / toPixels_.xx, (pixel.y - toPixels_.y) / toPixels_.yy};
}

// A saved frame has no later one to improve it, so it takes the final size at once and accepts
// neither rough pictures nor late glyphs.
void Screen::begin(bool toSave) {
  if (toSave) madeFor_ = size_;
  isSaving_ = toSave;
  pictures_->mayBeRough(!toSave);
  glyphs_->mayBeLate(!toSave);
  renderer_->begin(static_cast<int>(size_.x), static_cast<int>(size_.y), Looks::get().ground,
                   toSave);
  clip_ = visibleArea();
  nothingShows_ = false;
}

void Screen::clip(Rect area) {
  area = area.common(visibleArea());
  if (area == clip_) return;
  clip_ = area;
  // The edges are rounded, not the width, so areas that share an edge meet without a gap or an
  // overlap.
  const Vec2 from = rounded(toPixels_.apply({area.left, area.top}));
  const Vec2 to = rounded(toPixels_.apply({area.right, area.bottom}));
  const SDL_Rect pixels{static_cast<int>(from.x), static_cast<int>(from.y),
                        static_cast<int>(to.x - from.x), static_cast<int>(to.y - from.y)};
  // An empty area is not passed on to the renderer; play() skips its recordings until another
  // clip() shows something.
  nothingShows_ = pixels.w <= 0 || pixels.h <= 0;
  if (!nothingShows_) renderer_->clip(pixels);
}

void Screen::groundEnds() {
  renderer_->groundEnds();
}

void Screen::play(Recording& recording, const Matrix& place, float alpha) {
  if (nothingShows_) return;
  const Matrix toPixels = toPixels_ * place;
  const float scale = shownScale(toPixels);
  // Compares with the scale of this recording's last play and stores the new one. What keeps its
  // scale gets pictures of exactly that size, what changes gets one of the few sizes.
  isStill_ = std::exchange(recording.shownScale, scale) == scale || isSaving_;
  for (const Recording::Step& step : recording.steps())
    std::visit([&](const auto& one) { play(one, toPixels, alpha); }, step);
  renderer_->together();
}

void Screen::tidy() {
  pictures_->tidy();
  glyphs_->tidy();
}

void Screen::present() {
  const bool isWhole = pictures_->areComplete() && glyphs_->areComplete();
  // Starting from 8, seven incomplete frames are held back and the eighth is shown anyway. A
  // complete one is shown at once.
  mayWait_ = isWhole ? 0 : std::max(mayWait_ - 1, 0);
  glyphs_->bring();
  if (mayWait_ == 0) {
    renderer_->show();
    isShown_ = true;
    isNew_ = false;
  }
  tidy();
}

bool Screen::save(const std::filesystem::path& pngFile) {
  glyphs_->bring();
  const Bitmap frame = renderer_->save();
  tidy();
  // RGB24 drops the alpha. A missing frame leaves picture null and so is logged as a failure too.
  SDL_Surface* picture =
      frame ? SDL_ConvertSurfaceFormat(frame.get(), SDL_PIXELFORMAT_RGB24, 0) : nullptr;
  const bool saved = picture && IMG_SavePNG(picture, pngFile.string().c_str()) == 0;
  if (!saved) logError("无法保存画面 " + pngFile.string() + "：" + SDL_GetError());
  SDL_FreeSurface(picture);
  return saved;
}

void Screen::play(const SpriteStep& step, const Matrix& toPixels, float alpha) {
  Matrix matrix = toPixels * step.place;
  Rect where = step.where;
  Rect part = step.part;
  const float madeScale = scaleOn(madeFor_);
  Vec2 made = where.size();
  // A sprite that fills the design is spread over the whole visible area, cropped to its shape
  // instead of distorted. Its picture is sized by madeFor_, so not by a window in the middle of a
  // drag.
  if (coversDesign(matrix, where)) {
    matrix = toPixels_;
    where = visibleArea();
    part = pictures_->partShapedLike(step.name, where.size());
    made = madeFor_ * (1 / madeScale);
  }
  // Pictures are made whole: if a part of half the width covers 100 units, the whole picture is
  // 200 wide.
  const Vec2 whole{made.x / part.width(), made.y / part.height()};
  const float shown = shownScale(matrix);
  const Image* image = pictures_->image(
      step.name, whole, madeScale * (isStill_ ? shown : passingScale(shown)), step.grey);
  if (!image) return;

  Vec2 origin = matrix.apply({where.left, where.bottom});
  Vec2 right = matrix.apply({where.right, where.bottom}) - origin;
  Vec2 up = matrix.apply({where.left, where.top}) - origin;
  // Size and place are rounded separately, so a sprite keeps its size in pixels while it moves:
  // 30.4 wide is 30 wherever it starts.
  if (isUpright(matrix)) {  // keeps the picture's pixels whole
    origin = rounded(origin);
    right = rounded(right);
    up = rounded(up);
  }
  // The part, in the picture's own pixels from its top left.
  const Vec2 size = image->size();
  // first is the part's lower left corner. toPart takes picture pixels to a unit square with y
  // upwards: for all of a picture of 100 by 50, (0, 50) becomes (0, 0) and (100, 0) becomes (1,
  // 1). The matrix of right and up then stretches that square over the screen.
  const Vec2 first{part.left * size.x, (1 - part.bottom) * size.y};
  const Vec2 partSize{part.width() * size.x, part.height() * size.y};
  const Matrix toPart{1 / partSize.x,      0, 0, -1 / partSize.y, -first.x / partSize.x,
                      first.y / partSize.y};
  const Vec2 last = first + Vec2{partSize.x, -partSize.y};
  const Vec2 corners[] = {first, {last.x, first.y}, last, {first.x, last.y}};
  renderer_->picture(*image, Matrix{right.x, up.x, right.y, up.y, origin.x, origin.y} * toPart,
                     corners, step.tint.withAlpha(step.tint.a * alpha));
}

void Screen::play(const TextStep& step, const Matrix& toPixels, float alpha) {
  const Matrix matrix = toPixels * step.place;
  const TextStyle& style = step.style;
  // The outline goes first, so that the letters lie over it, and it fades along with their alpha.
  if (style.outline.a > 0)
    write(step, matrix, style.outline.withAlpha(style.outline.a * style.color.a * alpha), true);
  write(step, matrix, style.color.withAlpha(style.color.a * alpha), false);
}

void Screen::write(const TextStep& step, const Matrix& matrix, Color color, bool outline) {
  const TextStyle& style = step.style;
  const auto font = static_cast<float>(style.font);
  // At rest with a scale of 1.5, a font of 20 gives glyphs of 30 pixels and an outline of 2.
  const float drawn = scaleOn(madeFor_) * fewScales(shownScale(matrix));  // pixels of a unit
  const int pixels = std::max(1, static_cast<int>(std::lround(font * drawn)));
  const int border =
      outline ? std::max(1, static_cast<int>(std::lround(pixels * kOutlineShare))) : 0;
  const Vec2 stretch = matrix.stretch();
  const auto isDrawn = [&](float scale) { return std::abs(scale / drawn - 1) < kSame; };
  // Glyphs made at just the size shown are set pixel for pixel at whole positions, which keeps
  // them sharp. Otherwise shrink takes their pixels back to units, and the matrix scales and turns
  // them.
  const bool exact = isUpright(matrix) && isDrawn(stretch.x) && isDrawn(stretch.y);
  const float shrink = 1 / drawn;

  Vec2 pen{step.leftMiddle.x, step.leftMiddle.y - kMiddleOfText * font};
  std::string_view rest = step.text;
  while (!rest.empty()) {
    const char32_t character = takeCharacter(rest);
    const Glyphs::Glyph& glyph = glyphs_->get(character, pixels, style.bold, border);
    if (glyph.image) {
      const Vec2 at = exact ? rounded(matrix.apply(pen)) : matrix.apply(pen);
      const Vec2 right =
          exact ? Vec2{std::copysign(1.0F, matrix.xx), 0} : Vec2{matrix.xx, matrix.yx} * shrink;
      // yy is negative unless the text is mirrored, so the glyph's rows run down the screen.
      const Vec2 down =
          exact ? Vec2{0, -std::copysign(1.0F, matrix.yy)} : Vec2{matrix.xy, matrix.yy} * -shrink;
      // Moves the image back so that the glyph's own pen point falls on the pen.
      const Vec2 origin = at - right * glyph.pen.x - down * glyph.pen.y;
      renderer_->picture(*glyph.image, {right.x, down.x, right.y, down.y, origin.x, origin.y},
                         glyph.part.corners(),
                         glyph.isPicture ? Color().withAlpha(color.a) : color);
    }
    // Characters without an image move the pen too. The advance is in design units, so a line
    // keeps its width whatever size the glyphs are made at.
    pen.x += TextMetrics::get().advance(character, style.font, style.bold) + style.letterSpacing;
  }
}

void Screen::play(const ShapeStep& step, const Matrix& toPixels, float alpha) {
  std::vector<Vec2> corners;
  corners.reserve(step.corners.size());
  // The recorded corners already include their placement, so only the recording's own place and
  // the screen's scale are left to apply.
  for (const Vec2 corner : step.corners) corners.push_back(toPixels.apply(corner));
  renderer_->shape(corners, step.triangles, step.color.withAlpha(step.color.a * alpha));
}

void Screen::play(const GlowStep& step, const Matrix& toPixels, float alpha) {
  // Taking the middle away from the two edge points leaves the half axes that the renderer
  // expects.
  const Vec2 middle = toPixels.apply(step.middle);
  renderer_->glow(middle, toPixels.apply(step.right) - middle, toPixels.apply(step.top) - middle,
                  step.color.withAlpha(step.color.a * alpha));
}

}  // namespace engine
