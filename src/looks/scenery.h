// What landscapes are made of: a sky with its light, mountains of ink, and mist.
#pragma once

#include "engine/draw/brush.h"

namespace looks {

using namespace engine;

// All lengths are shares of the picture's height, around its middle.

// A time of day, and what the land looks like then.
struct Mood {
  constexpr Mood(uint32_t skyTop, uint32_t skyLow, uint32_t sun, uint32_t far, uint32_t near,
                 uint32_t mist, float sunHeight, float rough)
      : skyTop(Color::hex(skyTop)),
        skyLow(Color::hex(skyLow)),
        sun(Color::hex(sun)),
        far(Color::hex(far)),
        near(Color::hex(near)),
        mist(Color::hex(mist)),
        sunHeight(sunHeight),
        rough(rough) {}
  Color skyTop, skyLow, sun, far, near, mist;  // far and near: the ink of the mountains there
  float sunHeight;
  float rough;  // how steep the mountains are
};
// A mountain range that fades into the mist towards its foot.
struct Range {
  float foot, height, width, seed, rough;
  float aside = 0;  // moves all of it to the left
  float ridgeAt(float x) const {
    x += aside;
    const float slow = noise({x / width + seed, seed});
    const float fine = roughNoise({x / width * 5 + seed, seed * 3});
    return foot +
           height * (0.08F + slow * slow * 1.2F + rough * 0.35F * std::max(0.0F, fine - 0.25F));
  }
};

inline float unitOf(const Brush& brush) {
  return brush.area().height();
}

void paintSky(Brush& brush, const Mood& mood, float sunX);
// It reaches so far to both sides.
void paintRange(Brush& brush, const Range& range, Color ink, Color mist, float halfWidth = 9);
void paintMist(Brush& brush, float height, float seed, Color mist);

}  // namespace looks
