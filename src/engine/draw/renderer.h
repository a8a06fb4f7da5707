// Brings shapes and pictures to the screen, in pixels from its top left corner: with the graphics
// card, or with the processor alone where there is none.
#pragma once

#include <SDL.h>

#include <memory>
#include <span>

#include "engine/core/vec.h"
#include "engine/draw/painter.h"

namespace engine {

// Pixels as 0xAARRGGBB. Null where they could not be made.
using Bitmap = std::shared_ptr<SDL_Surface>;
Bitmap newBitmap(int width, int height);
Bitmap asBitmap(SDL_Surface* any);  // converts and frees it
inline uint32_t* rowOf(const SDL_Surface& bitmap, int y) {
  return reinterpret_cast<uint32_t*>(static_cast<uint8_t*>(bitmap.pixels) +
                                     static_cast<std::ptrdiff_t>(y) * bitmap.pitch);
}

// A picture as its renderer needs it.
class Image {
 public:
  virtual ~Image() = default;
  Vec2 size() const { return size_; }
  // Its bitmap has got new pixels there, which nothing has shown before.
  virtual void changed(const SDL_Surface& bitmap, const SDL_Rect& part) = 0;

 protected:
  explicit Image(const SDL_Surface& picture);

 private:
  Vec2 size_;
};

// Neither turned nor slanted.
inline bool isUpright(const Matrix& matrix) {
  constexpr float kStraight = 1e-4F;
  return std::abs(matrix.xy) < kStraight && std::abs(matrix.yx) < kStraight;
}

inline constexpr float kGlowHalfWay = 0.35F;  // a glow's brightness half-way to its edge

class Renderer {
 public:
  virtual ~Renderer() = default;
  // The picture keeps its pixels from then on, but for new ones that it is told of.
  virtual std::unique_ptr<Image> image(Bitmap picture) = 0;

  // --- One frame: begin, then draw, then show or save ---
  virtual void begin(int width, int height, Color ground, bool toSave) = 0;
  virtual void clip(const SDL_Rect& area) = 0;
  // What was drawn until now hardly moves, what follows does: the first may be kept.
  virtual void groundEnds() {}
  // What was drawn since the last call belongs together, and may be seen again.
  virtual void together() {}
  // Convex, or with the triangles that fill it.
  virtual void shape(std::span<const Vec2> corners, std::span<const uint16_t> triangles,
                     Color color) = 0;
  // Fades out from the middle to the ellipse with these two half axes.
  virtual void glow(Vec2 middle, Vec2 right, Vec2 up, Color color) = 0;
  // What lies between these points of a picture, convex, in its own pixels from the top left. The
  // place says where they go.
  virtual void picture(const Image& image, const Matrix& place, std::span<const Vec2> corners,
                       Color tint) = 0;
  virtual void show() = 0;
  virtual void forget() {}  // the window shows nothing of the last frame any more
  virtual Bitmap save() = 0;
};

// Null when there is no card, or only the processor in its place.
std::unique_ptr<Renderer> cardRenderer(SDL_Window* window);
// Without a window it draws pictures to save.
std::unique_ptr<Renderer> softRenderer(SDL_Window* window);

}  // namespace engine
