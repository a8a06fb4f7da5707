/*
 * Splits a frame into tiles and sums up the looks of what touches each, to find the tiles that
 * differ from the last frame. For each frame begin() puts the last sums aside, add() mixes in each
 * look, and areas() compares. After a new size or forget(), the next begin() has nothing to
 * compare with, so the whole frame counts as changed.
 */
#include "engine/draw/changed_tiles.h"

#include <algorithm>

namespace engine {

namespace {

constexpr int kWidth = 32, kHeight = 64;  // of a tile

// Rounds up, so a tile cut off by the border counts: 100 pixels make 4 tiles of 32.
int tilesIn(int length, int size) {
  return (length + size - 1) / size;
}

}  // namespace

void ChangedTiles::begin(int width, int height) {
  if (width != width_ || height != height_) forget();
  width_ = width, height_ = height;
  columns_ = tilesIn(width, kWidth);
  now_.swap(before_);
  now_.assign(static_cast<std::size_t>(columns_) * tilesIn(height, kHeight), {});
}

void ChangedTiles::add(const SDL_Rect& anywhere, uint64_t look) {
  const SDL_Rect frame{0, 0, width_, height_};
  SDL_Rect area;
  if (!SDL_IntersectRect(&anywhere, &frame, &area)) return;
  const int right = tilesIn(area.x + area.w, kWidth), bottom = tilesIn(area.y + area.h, kHeight);
  for (int row = area.y / kHeight; row < bottom; ++row)
    for (int column = area.x / kWidth; column < right; ++column)
      now_[static_cast<std::size_t>(row * columns_ + column)].add(look);
}

std::vector<SDL_Rect> ChangedTiles::areas() const {
  std::vector<SDL_Rect> areas;
  for (std::size_t tile = 0; tile < now_.size(); ++tile) {
    if (tile < before_.size() && before_[tile] == now_[tile]) continue;
    const int x = static_cast<int>(tile) % columns_ * kWidth;
    const int y = static_cast<int>(tile) / columns_ * kHeight;
    const int width = std::min(kWidth, width_ - x);
    if (!areas.empty() && areas.back().y == y && areas.back().x + areas.back().w == x)
      areas.back().w += width;
    else
      areas.push_back({x, y, width, std::min(kHeight, height_ - y)});
  }
  return areas;
}

}  // namespace engine
