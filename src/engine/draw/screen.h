// The window, or the picture in memory, that recordings are played on.
#pragma once

#include <algorithm>
#include <atomic>
#include <chrono>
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

  SDL_Window* window() const { return window_; }  // null = pictures are only saved
  void icon(std::string_view look);
  bool draws() const { return renderer_ != nullptr; }
  Pictures& pictures() { return *pictures_; }

  // --- Size, and design coordinates on it ---
  Vec2 size() const { return size_; }
  void resize(int width, int height);
  Rect visibleArea() const;
  Vec2 fromPixel(Vec2 pixel) const;
  // True when the window has to be painted again though nothing on it changed.
  bool exposed();
  // See Canvas.
  void comesWhole(int mostFrames) {
    if (!window_) return;
    mayWait_ = std::max(mayWait_, mostFrames);
    isNew_ = true;
  }
  bool showsLastFrame() const { return mayWait_ > 0 && isNew_; }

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
  bool adapt();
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
  // The size that pictures and texts are made for. It stays as it was while somebody drags the
  // window's corner, and they are stretched.
  Vec2 madeFor_;
  std::chrono::steady_clock::time_point resizedAt_;
  int mayWait_ = 0;       // so many frames more need not be shown when something is missing
  bool isNew_ = false;    // what it shows, and not only the size
  bool isShown_ = false;  // at least one has been
  Rect clip_;
  bool nothingShows_ = false;  // the clip region is empty
  bool isSaving_ = false;      // then nothing is rough
  bool isStill_ = false;       // what is played neither grows nor shrinks
  std::atomic<bool> exposed_ = false;
};

}  // namespace engine
