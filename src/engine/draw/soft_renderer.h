// Draws with the processor. A frame is a list of steps; when it is complete, a few threads paint
// its bands side by side.
#pragma once

#include <SDL.h>

#include <vector>

#include "engine/draw/renderer.h"

struct FT_LibraryRec_;
struct FT_Vector_;

namespace engine {

class SoftRenderer final : public Renderer {
 public:
  // Without a window there are only pictures to save, which are not worth further threads.
  explicit SoftRenderer(SDL_Window* window);
  ~SoftRenderer() override;

  std::unique_ptr<Image> image(Bitmap picture) override;
  void begin(int width, int height, Color ground, bool toSave) override;
  void clip(const SDL_Rect& area) override { clip_ = area; }
  void shape(std::span<const Vec2> corners, std::span<const uint16_t> triangles,
             Color color) override;
  void glow(Vec2 middle, Vec2 right, Vec2 up, Color color) override;
  void picture(const Image& picture, const Matrix& place, std::span<const Vec2> corners,
               Color tint) override;
  void show() override;
  Bitmap save() override;

 private:
  struct Pixels;
  struct Step;
  void add(Step step, Rect bounds, std::span<const Vec2> outline = {});
  void paint(const SDL_Surface& frame);
  void paintBand(const SDL_Surface& frame, const SDL_Rect& band, FT_LibraryRec_* edges);
  void paintOutlined(const Step& step, const SDL_Surface& frame, const SDL_Rect& area,
                     FT_LibraryRec_* edges);

  SDL_Window* window_;
  std::vector<FT_LibraryRec_*> edges_;  // one a thread; it works out what shapes cover
  int width_ = 0, height_ = 0;
  SDL_Rect clip_{};
  std::vector<Step> steps_;
  std::vector<FT_Vector_> corners_;  // of the outlines of all steps
  std::vector<char> tags_;           // of the longest outline: none of its corners is rounded
};

}  // namespace engine
