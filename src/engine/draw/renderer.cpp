/*
 * Makes bitmaps of one pixel format, owned by shared pointers that free them.
 */
#include "engine/draw/renderer.h"

namespace engine {

Bitmap newBitmap(int width, int height) {
  return {SDL_CreateRGBSurfaceWithFormat(0, width, height, 32, SDL_PIXELFORMAT_ARGB8888),
          SDL_FreeSurface};
}

// The source is freed even when converting fails, so callers must not touch it afterwards.
Bitmap asBitmap(SDL_Surface* any) {
  if (!any) return nullptr;
  SDL_Surface* converted = SDL_ConvertSurfaceFormat(any, SDL_PIXELFORMAT_ARGB8888, 0);
  SDL_FreeSurface(any);
  return {converted, SDL_FreeSurface};
}

Image::Image(const SDL_Surface& picture)
    : size_{static_cast<float>(picture.w), static_cast<float>(picture.h)} {}

}  // namespace engine
