// Keeps pictures of what is drawn from many shapes and looks the same again and again, as somebody
// does who stands and breathes.
#pragma once

#include <cstdint>
#include <functional>
#include <unordered_map>

#include "engine/draw/renderer.h"

namespace engine {

class Poses {
 public:
  // Null until something that looks like this was seen in an earlier frame, and went in between.
  // The picture's colours are multiplied by their alpha.
  Bitmap picture(uint64_t look, const std::function<Bitmap()>& paint);
  void nextFrame();

 private:
  struct Pose {
    int lastFrame = 0;
    Bitmap picture;
  };
  std::unordered_map<uint64_t, Pose> poses_;
  std::size_t bytes_ = 0;
  int frame_ = 0;
};

}  // namespace engine
