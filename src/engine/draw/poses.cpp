/*
 * Spares repeated painting: a look that returns after a gap is painted once, kept under its key,
 * and dropped when long unseen.
 */
#include "engine/draw/poses.h"

namespace engine {

namespace {

constexpr std::size_t kMostBytes = 96 << 20;
constexpr int kRemembered = 256;  // frames; those who stand begin anew after a quarter of them

std::size_t bytesOf(const Bitmap& picture) {
  return picture ? static_cast<std::size_t>(picture->pitch) * picture->h : 0;
}

}  // namespace

Bitmap Poses::picture(uint64_t look, const std::function<Bitmap()>& paint) {
  Pose& pose = poses_[look];
  // Drawn in frame 5 and again in 7, a look is back, since 5 < 6; drawn in 6 it is not, so what
  // shows without a gap is never painted here.
  const bool isBack = pose.lastFrame > 0 && pose.lastFrame < frame_ - 1;
  pose.lastFrame = frame_;
  if (isBack && !pose.picture && bytes_ < kMostBytes) {
    pose.picture = paint();
    bytes_ += bytesOf(pose.picture);
  }
  return pose.picture;
}

void Poses::nextFrame() {
  if (++frame_ % kRemembered != 0) return;
  std::erase_if(poses_, [&](const auto& entry) {
    const Pose& pose = entry.second;
    if (frame_ - pose.lastFrame < kRemembered) return false;
    bytes_ -= bytesOf(pose.picture);
    return true;
  });
}

}  // namespace engine
