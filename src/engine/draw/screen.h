// The window, or the picture in memory, that recordings are played on.
#pragma once

#include <atomic>
#include <filesystem>
#include <memory>

#include "engine/core/vec.h"
#include "engine/draw/canvas.h"
#include "engine/draw/painter.h"

struct SDL_Window;
union SDL_Event;

namespace engine {

class Glyphs;
class Pictures;
class Recording;
class Renderer;
struct GlowStep;
struct ShapeStep;
struct SpriteStep;
struct TextStep;

class Screen {
 public:
  explicit Screen(const Canvas::Options& options);
  ~Screen();
  Screen(const Screen&) = delete;
  Screen& operator=(const Screen&) = delete;

  bool isWindow() const { return window_ != nullptr; }
  bool draws() const { return renderer_ != nullptr; }
  Pictures& pictures() { return *pictures_; }

  // --- Size, and design coordinates on it ---
  Vec2 size() const { return size_; }
  void resize(int width, int height);
  Rect visibleArea() const;
  Vec2 fromPixel(Vec2 pixel) const;
  // True when the window has to be painted again though nothing on it changed.
  bool exposed();

  // --- One frame: begin, then clip and play, then present or save ---
  void begin(bool toSave);
  void clip(Rect area);  // in design coordinates
  void groundEnds();     // from here on things move
  void play(Recording& recording, const Matrix& place, float alpha);
  void present();
  bool save(const std::filesystem::path& pngFile);

 private:
  void openWindow(const Canvas::Options& options);
  static int watch(void* screen, SDL_Event* event);
  void fit(int width, int height);
  void tidy();
  float shownScale(const Matrix& toPixels) const;
  bool coversDesign(const Matrix& toPixels, Rect where) const;
  void play(const SpriteStep& step, const Matrix& toPixels, float alpha);
  void play(const TextStep& step, const Matrix& toPixels, float alpha);
  void play(const ShapeStep& step, const Matrix& toPixels, float alpha);
  void play(const GlowStep& step, const Matrix& toPixels, float alpha);
  void write(const TextStep& step, const Matrix& toPixels, Color color, bool outline);

  SDL_Window* window_ = nullptr;
  std::unique_ptr<Renderer> renderer_;
  std::unique_ptr<Pictures> pictures_;
  std::unique_ptr<Glyphs> glyphs_;
  Vec2 size_;
  Matrix toPixels_;
  Rect clip_;
  bool nothingShows_ = false;  // the clip region is empty
  bool isStill_ = false;       // what is played neither grows nor shrinks
  std::atomic<bool> exposed_ = false;
};

}  // namespace engine
