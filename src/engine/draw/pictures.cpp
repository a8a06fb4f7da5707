/*
 * Finds or paints the picture for a name and keeps it as images, one for each size and for grey.
 * Files are used as they are, while drawings and looks are painted for the size asked: at once,
 * roughly at first, or by the studio when they are large. image() decides this for each request,
 * arrived() collects what the studio has finished, and tidy() closes the frame. They share the
 * frame number, the time spent painting and bytes_, which has to match the bytes of the variants
 * that exist.
 */
#include "engine/draw/pictures.h"

#include <SDL.h>
#include <SDL_image.h>

#include <filesystem>

#include "engine/app/app.h"
#include "engine/core/log.h"
#include "engine/draw/brush.h"
#include "engine/draw/drawing.h"
#include "engine/draw/foreign_picture.h"
#include "engine/draw/helpers.h"
#include "engine/draw/looks.h"
#include "engine/draw/writing.h"

namespace engine {

namespace {

constexpr std::size_t kMostBytes = 256 << 20;  // of images, before unused ones are dropped
constexpr int kUnusedFrames = 30;

constexpr int kLarge = 50'000;         // pixels that are worth a thread of their own
constexpr float kRoughPixels = 4'000;  // of what is shown of small ones until they are painted,
constexpr float kRoughWidth = 0.25F;   // and at most this share of their width
constexpr float kGroundPixels = 250;   // that tell the colour in whose place a large one comes
constexpr auto kMostPainting = std::chrono::milliseconds(4);  // in one frame

// Everybody's own shade of grey, as the eye weighs the colours.
Bitmap withoutColors(const SDL_Surface& picture) {
  Bitmap grey = newBitmap(picture.w, picture.h);
  for (int y = 0; grey && y < picture.h; ++y)
    std::transform(rowOf(picture, y), rowOf(picture, y) + picture.w, rowOf(*grey, y),
                   [](uint32_t p) {
                     // The weights add up to 256, so white stays 255 after the shift. The product
                     // below puts the shade into all three colours.
                     const uint32_t shade =
                         ((p >> 16 & 255) * 77 + (p >> 8 & 255) * 150 + (p & 255) * 29) >> 8;
                     return (p & 0xff000000) | shade * 0x010101;
                   });
  return grey;
}

// One pixel in the colour that all of them have together. What stands on nothing, as large writing
// does, has no ground, and shows nothing.
Bitmap groundOf(const SDL_Surface& picture) {
  constexpr uint64_t kMostNothing = 25;  // percent of it, which round corners do not reach
  std::array<uint64_t, 4> sums{};
  uint64_t nothing = 0;
  for (int y = 0; y < picture.h; ++y)
    for (int x = 0; x < picture.w; ++x) {
      if (rowOf(picture, y)[x] >> 24 == 0) ++nothing;
      for (std::size_t part = 0; part < sums.size(); ++part)
        sums[part] += rowOf(picture, y)[x] >> (part * 8) & 255;
    }
  const auto pixels = static_cast<uint64_t>(picture.w) * static_cast<uint64_t>(picture.h);
  Bitmap ground = newBitmap(1, 1);
  // Multiplied out to stay in whole numbers: of 1000 pixels 250 may be empty, 251 may not.
  if (!ground || nothing * 100 > pixels * kMostNothing) return ground;
  uint32_t& colour = *rowOf(*ground, 0);
  for (std::size_t part = 0; part < sums.size(); ++part)
    colour |= static_cast<uint32_t>(sums[part] / pixels) << (part * 8);
  return ground;
}

// What a brush, a seal or a tile bears is read like every other text.
std::string textOn(std::string_view name) {
  const std::string text(Looks::get().text(name));
  return App::running() ? writing().shown(text) : text;
}

int pixelsOf(float length, float scale) {
  return static_cast<int>(std::lround(length * scale));
}

}  // namespace

// What is painted for a name: its drawing, or its look.
struct Pictures::Motif {
  std::string name, text;
  const Recording* drawing;
  Vec2 size;
  float scale;

  // A background is worth several threads, a button is not.
  Bitmap painted() const {
    Bitmap canvas = newBitmap(pixelsOf(size.x, scale), pixelsOf(size.y, scale));
    if (!canvas) return nullptr;
    // 1920 by 1080 pixels would be worth 41 threads, but 8 processors allow 4. A button of 100 by
    // 40 comes to 0, which is raised to 1, the caller alone.
    const int threads =
        std::clamp(canvas->w * canvas->h / kLarge, 1, std::max(1, processors() / 2));
    // One thread less, as the caller paints too. This object lasts only for the statement, and its
    // end joins the threads, so none outlives the canvas.
    Helpers(threads - 1).share(threads, [&](int part) {
      // Multiplying first makes the strips meet without gaps: 10 rows for 3 threads are 0 to 3, 3
      // to 6 and 6 to 10. Each part writes its own rows, so the canvas needs no lock.
      const int first = canvas->h * part / threads;
      Brush brush(size, scale, first, canvas->h * (part + 1) / threads - first);
      if (drawing)
        paintDrawing(brush, *drawing);
      else
        Looks::get().paint(brush, name, text);
      brush.copyTo(rowOf(*canvas, first));
    });
    return canvas;
  }
};

Pictures::Pictures(Renderer* renderer, std::vector<std::string> folders)
    : renderer_(renderer), folders_(std::move(folders)), texts_(folders_) {}

bool Pictures::add(std::string name, std::span<const uint8_t> content) {
  Bitmap bitmap = asBitmap(readForeignPicture(content));
  if (!bitmap) {
    logError("图片无法读取：" + name);
    return false;
  }
  Picture& picture = pictures_[std::move(name)];
  // With 0 frames every variant goes; otherwise images of the former picture would still be found.
  drop(picture, 0);
  picture.bitmap = std::move(bitmap);
  return true;
}

Pictures::Picture& Pictures::find(std::string_view name) {
  const auto known = pictures_.find(name);
  if (known != pictures_.end()) return known->second;
  // A name without a picture is kept too, so the folders are searched once for it.
  Picture& added = pictures_[std::string(name)];
  added.bitmap = load(name);
  added.isDrawing = !added.bitmap && hasDrawing(texts_, name);
  return added;
}

// Single pictures have paths; the sprites of an atlas come with their bundle.
Bitmap Pictures::load(std::string_view name) const {
  if (name.find('/') == std::string_view::npos) return nullptr;
  for (const std::string& folder : folders_)
    for (const char* kind : {".png", ".jpg"}) {
      const std::filesystem::path file = std::filesystem::path(folder) / (std::string(name) + kind);
      // The first folder that has the file wins, and .png comes before .jpg. A file that cannot be
      // read ends the search as well.
      if (std::filesystem::exists(file)) return asBitmap(IMG_Load(file.string().c_str()));
    }
  return nullptr;
}

Vec2 Pictures::size(std::string_view name) {
  const Picture& picture = find(name);
  if (picture.isDrawing) return kDrawingSize;
  if (!picture.bitmap) return Looks::get().size(name);
  return {static_cast<float>(picture.bitmap->w), static_cast<float>(picture.bitmap->h)};
}

Rect Pictures::partShapedLike(std::string_view name, Vec2 shape) {
  const Bitmap& picture = find(name).bitmap;
  if (!picture) return {0, 0, 1, 1};
  // How many times wider the picture is than the shape. 200 by 100 for a square gives 2, so the
  // middle half of its width is taken at full height; below 1 the height is cut instead.
  const float wider =
      static_cast<float>(picture->w) / static_cast<float>(picture->h) * shape.y / shape.x;
  return Rect::around({0.5F, 0.5F}, {std::min(1.0F, 1 / wider), std::min(1.0F, wider)});
}

// Null when there is nothing to show, or nothing yet; nextFrame_ then tells in arrived() that
// another frame is needed.
const Image* Pictures::image(std::string_view name, Vec2 size, float scale, bool grey) {
  const auto start = std::chrono::steady_clock::now();
  Picture& picture = find(name);
  if (picture.isDrawing && !picture.drawing) {
    if (isLate()) {
      nextFrame_ = true;
      areComplete_ = false;
      return nullptr;
    }
    picture.drawing = readDrawing(texts_, name);
  }
  // A file has the size 0 by 0 here, so that all sizes asked for share one variant.
  const int width = picture.bitmap ? 0 : pixelsOf(size.x, scale);
  const int height = picture.bitmap ? 0 : pixelsOf(size.y, scale);
  auto variant = std::ranges::find_if(picture.variants, [&](const Variant& made) {
    return made.width == width && made.height == height && made.grey == grey;
  });
  const Recording* drawing = picture.drawing ? &*picture.drawing : nullptr;
  if (variant == picture.variants.end()) {
    variant = picture.variants.emplace(variant);
    variant->width = width;
    variant->height = height;
    variant->grey = grey;
    const bool isPainted = drawing || (!picture.bitmap && Looks::get().size(name) != Vec2{});
    // Files, unknown names and empty areas have nothing to paint. They count as complete, so later
    // calls skip paint().
    variant->complete = !isPainted || width <= 0 || height <= 0;
    if (picture.bitmap) show(*variant, picture.bitmap);
  }
  variant->lastFrame = frame_;
  if (!variant->complete) {
    paint(picture, *variant, {std::string(name), textOn(name), drawing, size, scale});
    painting_ += std::chrono::steady_clock::now() - start;
    areComplete_ = areComplete_ && variant->complete;
  }
  return variant->image.get();
}

Bitmap Pictures::painted(std::string_view look, int pixels) {
  const Vec2 size = Looks::get().size(look);
  if (size == Vec2{}) return nullptr;
  // The longer side gets the pixels asked for: 200 by 100 at 50 pixels has a scale of 0.25 and
  // becomes 50 by 25.
  const float scale = static_cast<float>(pixels) / std::max(size.x, size.y);
  return Motif{std::string(look), textOn(look), nullptr, size, scale}.painted();
}

bool Pictures::isLate() const {
  return mayBeRough_ && painting_ >= kMostPainting;
}

void Pictures::paint(const Picture& picture, Variant& variant, const Motif& motif) {
  const int pixels = variant.width * variant.height;
  const bool isLarge = pixels >= kLarge;
  // Painted in full here when nothing may be rough, even if large, or when it is small and there
  // is still time. Everything else gets a substitute below.
  if (!mayBeRough_ || (!isLarge && !isLate())) {
    show(variant, motif.painted());
    nextFrame_ = nextFrame_ || variant.coming;  // the window still shows it roughly
    variant.coming = nullptr;
    variant.complete = true;
    return;
  }
  if (isLarge && !variant.coming) {
    // The job has its own copy of the name and text, but drawing still points into the Picture,
    // which has to outlast the job.
    variant.coming = studio_.order([motif] { return motif.painted(); });
    areComing_ = true;
  }
  if (!variant.image) variant.image = atAnotherSize(picture, variant);
  if (!variant.image && !isLate()) {
    Motif rough = motif;
    const float most = isLarge ? kGroundPixels : kRoughPixels;
    // A small one of 200 by 200 could keep 0.32 of its width by its pixels, but is held to 0.25
    // and painted as 50 by 50. A large one of 1000 by 1000 shrinks to about 16 by 16, enough for
    // the mean colour.
    rough.scale *= std::min(kRoughWidth, std::sqrt(most / static_cast<float>(pixels)));
    Bitmap picture = rough.painted();
    show(variant, isLarge && picture ? groundOf(*picture) : std::move(picture));
  }
  // Small ones are painted by a later call of image(), which takes another frame. Large ones with
  // a substitute can wait for arrived().
  nextFrame_ = nextFrame_ || !isLarge || !variant.image;
}

// One of its shape. A large one may be of another, as backgrounds are in a window that has changed.
std::shared_ptr<Image> Pictures::atAnotherSize(const Picture& picture, const Variant& wanted) {
  constexpr float kSame = 1.02F, kAlike = 1.6F;  // times as wide or high
  std::shared_ptr<Image> found;
  float least = wanted.width * wanted.height >= kLarge ? kAlike : kSame;
  for (const Variant& other : picture.variants) {
    if (!other.complete || !other.image || other.grey != wanted.grey) continue;
    // 800 by 600 for 1600 by 900 gives 0.75, a stretch of 1.33: close enough for a large one, too
    // far for a small one.
    const float ratio = static_cast<float>(other.width) * static_cast<float>(wanted.height) /
                        (static_cast<float>(wanted.width) * static_cast<float>(other.height));
    const float stretched = std::max(ratio, 1 / ratio);
    if (stretched > least) continue;
    // Tightens the limit, so that the nearest shape wins.
    least = stretched;
    found = other.image;
  }
  return found;
}

void Pictures::show(Variant& variant, Bitmap bitmap) {
  // When painting failed, the image shown so far stays.
  if (!bitmap) return;
  if (variant.grey) bitmap = withoutColors(*bitmap);
  // The rough image's bytes are taken off before the new ones are added. An image borrowed from
  // another size was never counted for this variant, so it is not taken off twice.
  bytes_ -= variant.bytes;
  variant.bytes = static_cast<std::size_t>(bitmap->pitch) * bitmap->h;
  bytes_ += variant.bytes;
  variant.image = renderer_->image(std::move(bitmap));
}

// Gives up what the last frame did not show.
bool Pictures::arrived() {
  bool showsMore = std::exchange(nextFrame_, false);
  // Spares the walk through all pictures while nothing is ordered. The flag is set again below for
  // each order still open.
  if (!std::exchange(areComing_, false)) return showsMore;
  for (auto& [name, picture] : pictures_)
    for (Variant& variant : picture.variants) {
      if (!variant.coming) continue;
      if (variant.coming->isDone()) {
        show(variant, variant.coming->picture());
        variant.complete = showsMore = true;
      }
      // A variant given up stays incomplete, so paint() orders it anew when it is shown again.
      if (variant.complete || variant.lastFrame < frame_ - 1)
        variant.coming = nullptr;
      else
        areComing_ = true;
    }
  return showsMore;
}

void Pictures::drop(Picture& picture, int unusedFrames) {
  std::erase_if(picture.variants, [&](const Variant& variant) {
    // At frame 100 with a limit of 30, one last shown in frame 70 goes and one from 71 stays.
    if (frame_ - variant.lastFrame < unusedFrames) return false;
    bytes_ -= variant.bytes;
    return true;
  });
}

void Pictures::tidy() {
  // Ages are counted in these calls, so it has to run once for each frame. Pointers from image()
  // may end here, as unused variants are dropped once bytes_ reaches the limit.
  ++frame_;
  painting_ = {};
  areComplete_ = true;
  if (bytes_ < kMostBytes) return;
  for (auto& [name, picture] : pictures_) drop(picture, kUnusedFrames);
}

}  // namespace engine
