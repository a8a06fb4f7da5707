// The terrace of the home page, and the ring of stone that heroes stand on.
#include <numbers>

#include "looks/looks.h"
#include "looks/parts.h"

namespace looks {

using namespace theme;

namespace {

// Paints stone scenery in layers from back to front, with the origin in the middle of the picture
// and y growing upwards. The court lays its paving first and then sets the balustrade on the far
// edge, both in shares of the height, so a wider picture just shows more slabs and posts. The dais
// measures by its own half width and turns each point into a radius and an angle on a flattened
// circle. Most colours come from small functions that the brush calls with a position.
constexpr float kPi = std::numbers::pi_v<float>;

// All lengths are shares of the picture's height, around its middle.
constexpr float kBack = 0.085F;     // where the terrace ends
// paintSlabs divides by the distance up to this height, so the top it is given must stay below
// 0.3.
constexpr float kVanishing = 0.3F;  // where its seams would meet

constexpr Color kStone = Color::hex(0xd8cbb0);
constexpr Color kStoneNear = Color::hex(0xb3a184);
constexpr Color kSeam = Color::hex(0x7d6b54);
constexpr Color kMarble = Color::hex(0xf0ead9);

// 1 on a seam at whole numbers, running out over "soft" to both sides.
float seam(float value, float soft) {
  // The distance to the nearest whole number. For 3.02 and a soft of 0.04 it is 0.02, which gives
  // 0.5; soft must be above zero.
  const float off = std::abs(value - std::round(value));
  return std::clamp(1 - off / soft, 0.0F, 1.0F);
}

void paintBalustrade(Brush& brush) {
  const Rect area = brush.area();
  const float unit = area.height(), right = area.right / unit;
  const auto stone = [&](float left, float bottom, float toRight, float top, Color color) {
    const Rect rect{left * unit, bottom * unit, toRight * unit, top * unit};
    brush.fill(Box{rect}, Gradient::down(rect, lighter(color, 0.3F), darker(color, 0.14F)));
  };
  constexpr float kHigh = 0.052F, kPitch = 0.148F;
  const Color shade = darker(kMarble, 0.22F);
  brush.fill(Box{{area.left, (kBack - 0.03F) * unit, area.right, kBack * unit}},
             Color::hex(0x5a4a3a, 0.35F), 0.016F * unit);
  stone(-right, kBack, right, kBack + kHigh * 0.62F, shade);
  stone(-right, kBack + kHigh * 0.72F, right, kBack + kHigh * 0.9F, kMarble);
  stone(-right, kBack - 0.006F, right, kBack + 0.004F, kMarble);
  // Posts stand at 0.074, 0.222 and so on to both sides. The loop runs a pitch past the edge
  // because each post brings the holes of the bay to its right, and a post left of the picture can
  // still have its bay inside.
  for (float x = kPitch / 2; x < right + kPitch; x += kPitch)
    for (const float side : {-x, x}) {
      for (const float off : {-0.25F, 0.25F}) {  // cut through the slab between two posts
        const Rect hole = Rect::around(
            Vec2{side + kPitch / 2 + off * kPitch * 0.62F, kBack + kHigh * 0.33F} * unit,
            Vec2{0.03F, 0.014F} * unit);
        brush.fill(Box{hole, 0.006F * unit}, Color::hex(0x8d8a78));
      }
      stone(side - 0.0085F, kBack - 0.008F, side + 0.0085F, kBack + kHigh, kMarble);
      brush.fill(Disc{Vec2{side, kBack + kHigh + 0.006F} * unit, 0.0105F * unit}, kMarble);
      // The cap comes after the ball and hides where it meets the post.
      brush.fill(
          Box{Rect::around(Vec2{side, kBack + kHigh - 0.003F} * unit, Vec2{0.024F, 0.005F} * unit)},
          shade);
    }
}

}  // namespace

void paintSlabs(Brush& brush, float top) {
  const Rect area = brush.area();
  const float unit = area.height();
  constexpr float kAcross = 2.6F, kAlong = 2.2F;  // slabs to a unit
  const auto paved = [&](Vec2 p) {
    // At the foot, y = -0.5, this is 1 / 0.8 = 1.25; at the court's far edge it is 1 / 0.215 =
    // 4.65. The rows so run from 2.75 to 10.2 and crowd together far off.
    const float away = 1 / (kVanishing - p.y / unit);  // grows with the distance
    const float along = away * kAlong;
    const float row = std::floor(along);
    // Odd rows move by half a slab, so that the joints of neighbouring rows do not line up.
    const float across = p.x / unit * away * kAcross + 0.5F * std::fmod(std::abs(row), 2.0F);
    // Sampled by the slab's whole numbers, which gives one tone to the entire slab.
    const float slab = noise({std::floor(across) * 3.7F + 0.5F, row * 5.3F + 0.5F});
    const float grain = roughNoise({p.x / unit * 30 * away * 0.3F, along * 9});
    const float near = std::clamp((top - p.y / unit) / (top + 0.5F), 0.0F, 1.0F);
    const Color stone = mix(kStone, kStoneNear, near);
    const Color grained =
        mix(darker(stone, 0.16F), lighter(stone, 0.14F), 0.6F * slab + 0.4F * grain);
    // Each width is multiplied by how fast its coordinate changes across the picture, which keeps
    // seams equally thin near and far.
    const float line = std::max(seam(across, 0.0035F * away * kAcross),
                                seam(along, 0.003F * away * away * kAlong));
    return mix(grained, kSeam, 0.45F * line);
  };
  brush.fill(Box{{area.left, area.bottom, area.right, top * unit}}, paved);
}

void paintCourt(Brush& brush) {
  paintSlabs(brush, kBack);
  paintBalustrade(brush);
}

// A round platform as it is seen from a little above: the eight signs between gilded lines.
void paintDais(Brush& brush, const LookStyle&) {
  const float half = brush.area().width() * 0.485F;
  constexpr float kFlat = 0.234F;  // its height in shares of its width
  // The soft edge is 1.5 units on the short axis, turned into a share of the radius.
  const float high = half * 0.026F, pixel = 1.5F / (half * kFlat);
  const Vec2 middle{0, high * 0.9F};
  const auto radiusAt = [&](Vec2 p, float below) {
    // Lowers the ellipse by "below"; its rim is at 1.
    const Vec2 q = p - middle + Vec2{0, below};
    return Vec2{q.x / half, q.y / (half * kFlat)}.length();
  };
  brush.fill(Box{brush.area()}, [&](Vec2 p) {  // its shadow
    const float out = (radiusAt(p, high * 1.6F) - 0.96F) / 0.07F;
    return Color::hex(0x3a2a1c, 0.55F * std::clamp(1 - out, 0.0F, 1.0F));
  });
  brush.fill(Box{brush.area()}, [&](Vec2 p) {  // its side
    const float grain = roughNoise({p.x * 0.05F, p.y * 0.05F});
    const float light = 0.35F + 0.3F * std::abs(p.x) / half;
    const Color stone = mix(Color::hex(0xa79677), kWoodDark, light * (0.7F + 0.6F * grain));
    const bool isBelowTop = p.y < middle.y && std::abs(p.x) < half;
    return stone.withAlpha(isBelowTop ? std::clamp((1 - radiusAt(p, high)) / pixel, 0.0F, 1.0F)
                                      : 0);
  });
  const auto inlaid = [&](Vec2 p) {
    const float radius = radiusAt(p, 0);
    // Undoing the flattening first gives the eight signs equal angles.
    const float turn = std::atan2((p.y - middle.y) / kFlat, p.x) / (2 * kPi);
    const auto ringAt = [&](float at, float width) {
      return std::clamp((width - std::abs(radius - at)) / pixel + 0.5F, 0.0F, 1.0F);
    };
    const float grain = roughNoise({p.x * 0.03F, p.y * 0.11F});
    Color color = mix(Color::hex(0xcfc3a8), Color::hex(0xece3cd), grain);
    if (radius > 0.73F && radius < 0.93F)
      color = mix(Color::hex(0x7d918a), Color::hex(0x9fb1a5), grain);
    if (radius < 0.4F) color = mix(Color::hex(0xbfb192), Color::hex(0xd8ccb0), grain);
    // The signs: three strokes one above the other, some of them broken.
    const float place = turn * 8 + 0.5F, sign = std::floor(place);
    const float along = std::abs(place - sign - 0.5F);
    for (int stroke = 0; stroke < 3; ++stroke) {
      // sign runs from -4 to 4, so sign + 8 runs from 4 to 12, and its low three bits choose the
      // broken strokes. The ends -4 and 4 are two halves of one sign at the left; 4 and 12 share
      // the bits 100, so the halves match.
      const bool isBroken = (static_cast<int>(sign + 8) >> stroke & 1) != 0;
      if (along < 0.2F && !(isBroken && along < 0.035F))
        color = mix(color, kPaperLight,
                    0.75F * ringAt(0.785F + 0.045F * static_cast<float>(stroke), 0.011F));
    }
    // These lines lie on the borders between the kinds of stone and cover their hard edges.
    for (const float ring : {0.4F, 0.73F, 0.93F})
      color = mix(color, kGold, 0.85F * ringAt(ring, 0.007F));
    color = mix(color, kPaperLight, 0.8F * ringAt(0.99F, 0.01F));
    return color.withAlpha(std::clamp((1 - radius) / pixel, 0.0F, 1.0F));
  };
  brush.fill(Box{brush.area()}, inlaid);
}

void paintShadow(Brush& brush, const LookStyle& style) {
  const Vec2 half = brush.area().size() * 0.5F;
  brush.fill(Box{brush.area()}, [&](Vec2 p) {
    // 1 in the middle and 0 on the ellipse that touches the area's sides. Halfway out the alpha is
    // 0.5 * 0.5 * 1.5 = 0.375.
    const float near = 1 - std::min(1.0F, Vec2{p.x / half.x, p.y / half.y}.length());
    return style.color.withAlpha(0.5F * near * (2 - near));
  });
}

}  // namespace looks
