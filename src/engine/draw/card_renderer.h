// Draws with the graphics card, as triangles. What is drawn with one texture goes to it at once.
#pragma once

#include <vector>

#include "engine/draw/renderer.h"

struct SDL_Renderer;
struct SDL_Texture;
struct SDL_Vertex;

namespace engine {

class CardRenderer final : public Renderer {
 public:
  // Null when there is no card, or none that is more than the processor in disguise.
  static std::unique_ptr<CardRenderer> open(SDL_Window* window);
  ~CardRenderer() override;

  std::unique_ptr<Image> image(Bitmap picture) override;
  void begin(int width, int height, Color ground, bool toSave) override;
  void clip(const SDL_Rect& area) override;
  void shape(std::span<const Vec2> corners, std::span<const uint16_t> triangles,
             Color color) override;
  void glow(Vec2 middle, Vec2 right, Vec2 up, Color color) override;
  void picture(const Image& picture, const Matrix& place, std::span<const Vec2> corners,
               Color tint) override;
  void show() override;
  Bitmap save() override;

 private:
  explicit CardRenderer(SDL_Renderer* renderer) : renderer_(renderer) {}
  void use(SDL_Texture* texture);
  void corner(Vec2 pixel, Vec2 onTexture, Color color);
  void fan(int corners);  // joins the last ones
  void flush();

  SDL_Renderer* renderer_;
  SDL_Texture* saved_ = nullptr;  // drawn on while a picture is to be saved
  int width_ = 0, height_ = 0;
  SDL_Texture* texture_ = nullptr;
  std::vector<SDL_Vertex> corners_;
  std::vector<int> triangles_;
};

}  // namespace engine
