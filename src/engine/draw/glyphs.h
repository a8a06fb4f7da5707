// Characters as small pictures, side by side on a few larger ones.
#pragma once

#include <chrono>
#include <cstdint>
#include <memory>
#include <unordered_map>
#include <utility>
#include <vector>

#include "engine/core/vec.h"
#include "engine/draw/renderer.h"

namespace engine {

// The covered part of one character, white on nothing.
struct GlyphPicture {
  Bitmap bitmap;           // null for a blank
  int left = 0, top = 0;   // from the pen on the base line: to the right, and up
  bool isPicture = false;  // has colours of its own
};
GlyphPicture drawGlyph(char32_t character, int pixels, bool bold);
// The same with a border of so many pixels around it.
GlyphPicture outlined(const GlyphPicture& glyph, int border);

// How far the middle of the characters lies above the base line, as a share of the font size.
inline constexpr float kMiddleOfText = 0.37F;

class Glyphs {
 public:
  struct Glyph {
    const Image* image = nullptr;  // null for a blank
    Rect part;                     // of the image, in pixels from its top left
    Vec2 pen;                      // where on the image the pen stands, on the base line
    bool isPicture = false;        // to be shown in its own colours
  };
  explicit Glyphs(Renderer& renderer) : renderer_(renderer) {}

  const Glyph& get(char32_t character, int pixels, bool bold, int outline);
  // Whether characters may come a frame later when there are many new ones.
  void mayBeLate(bool may) { mayBeLate_ = may; }
  // True when some are to come in the next frame.
  bool late() { return std::exchange(late_, false); }
  bool areComplete() const { return !late_; }
  // Brings new characters to the screen, all at once: a graphics card may have to wait for that.
  // Call it before a frame is shown.
  void bring();
  // Drops everything when much has piled up; call it after each frame.
  void tidy();

 private:
  Glyph draw(char32_t character, int pixels, bool bold, int outline);
  void makeRoom(int width, int height);

  Renderer& renderer_;
  std::vector<std::unique_ptr<Image>> sheets_;
  Bitmap last_;                        // the pixels of the last sheet,
  SDL_Rect new_{};                     // and where it has new ones
  int x_ = 0, y_ = 0, rowHeight_ = 0;  // where it has room
  std::unordered_map<uint64_t, Glyph> glyphs_;
  bool mayBeLate_ = false, late_ = false;
  std::chrono::nanoseconds drawing_{};  // time that went into it in this frame
};

}  // namespace engine
