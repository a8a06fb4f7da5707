// The places where fights are fought: a camp, a river, a palace, a pass, and the night. Those who
// fight stand on the lower half; what rises behind them stays calm, so that they can be told from
// it.
#include "looks/looks.h"
#include "looks/parts.h"
#include "looks/scenery.h"

namespace looks {

using namespace theme;

namespace {

// All lengths are shares of the picture's height, around its middle.
constexpr float kHorizon = 0.15F;

// Each mood is shared by the sky, hills and mist of one picture, so that their colours agree.
// kMorning serves two, the river and the drill ground; a change to it shows in both.
constexpr Mood kDusk{0x8a6a58, 0xf0c896, 0xf39a58, 0xb3947c, 0x7a5a48, 0xeacda4, 0.27F, 0.7F};
constexpr Mood kMorning{0x8fb4bd, 0xeef0d8, 0xfdf0b8, 0xa3bab5, 0x4f7566, 0xe9f0e0, 0.33F, 0.8F};
constexpr Mood kNoon{0x9dbcc4, 0xf3e9cc, 0xfbe6a2, 0xb0bdb4, 0x7c8f80, 0xf0ead4, 0.4F, 0.7F};
constexpr Mood kStorm{0x667280, 0xd9cdb8, 0xd3d2c8, 0x8d959a, 0x454d55, 0xc9c6ba, 0.42F, 1.2F};
constexpr Mood kMoonlight{0x10192e, 0x3d5272, 0xe8ecd8, 0x3c4f6d, 0x16223a, 0x4a6080, 0.4F, 0.9F};

// Paints in the picture's own measure.
struct Field {
  // Held by reference, so a Field must not outlive the brush it was made from. The members below
  // are worked out in the order they are declared: right needs unit, and unit needs brush, so they
  // cannot be reordered.
  Brush& brush;
  float horizon = kHorizon;
  float unit = unitOf(brush);
  // Half the picture's width in the same measure: a picture twice as wide as high reaches from -1
  // to 1, while its height runs from -0.5 to 0.5.
  float right = brush.area().right / unit;

  // Left, bottom, right, top, with y growing upwards. The result is in the brush's own units, so
  // it must not be handed to box() or shaded(), which would scale it a second time.
  Rect rect(float left, float bottom, float toRight, float top) const {
    return {left * unit, bottom * unit, toRight * unit, top * unit};
  }
  // The paint may be a colour, a gradient or a function of the point. Such a function is given
  // points in the brush's units and has to divide by unit itself, as the wall of the pass does.
  template <class Paint>
  void box(float left, float bottom, float toRight, float top, const Paint& paint) const {
    brush.fill(Box{rect(left, bottom, toRight, top)}, paint);
  }
  // The gradient spans just the box it fills, so high lies at the upper edge and low at the lower
  // one, however tall the box is.
  void shaded(float left, float bottom, float toRight, float top, Color high, Color low) const {
    box(left, bottom, toRight, top, Gradient::down(rect(left, bottom, toRight, top), high, low));
  }
  template <class Paint>
  void polygon(std::vector<Vec2> corners, const Paint& paint, float blur = 0) const {
    // The corners were taken by value, so they can be scaled in place and then moved into the
    // shape without touching the caller's.
    for (Vec2& corner : corners) corner = corner * unit;
    brush.fill(Polygon{std::move(corners)}, paint, blur * unit);
  }
  void stroke(Vec2 from, Vec2 to, float width, Color color) const {
    brush.fill(Stroke{from * unit, to * unit, width * unit}, color);
  }
  void glow(Vec2 middle, float radius, Color color) const {
    // The disc is only 0.3 of the radius, and the blur is as wide as the whole radius, so the
    // light fades outwards without a visible rim.
    brush.fill(Disc{middle * unit, radius * 0.3F * unit}, color, radius * unit);
  }
};

// Far is the colour at the horizon and near the one at the picture's foot. Furrow is mixed into
// both by noise, at most by the share that rough gives.
struct Soil {
  Color far, near, furrow;
  float rough = 0.42F;
};

// Trodden ground, whose furrows are wider the nearer they are.
void paintGround(const Field& field, const Soil& soil, float seed) {
  const Rect ground = field.rect(-field.right, -0.5F, field.right, field.horizon);
  const Gradient earth = Gradient::down(ground, soil.far, soil.near);
  const auto trodden = [&](Vec2 p) {
    // Stands for nearness, and never reaches zero within the ground, since both terms of the noise
    // divide by it. With the horizon at 0.15 it grows from 0.06 there to 1.165 at the foot, which
    // makes the furrows about 19 times wider at the foot.
    const float away = (field.horizon - p.y / field.unit) * 1.7F + 0.06F;
    const float furrows = roughNoise({p.x / field.unit * 3 / away + seed, 5 / away});
    // The last factor holds the furrows back near the horizon, where they would be too fine to
    // read: 0.15 of their strength at the horizon itself, and all of it from 0.2 below.
    return mix(earth.at(p), soil.furrow, soil.rough * furrows * std::min(1.0F, away * 2.5F));
  };
  field.brush.fill(Box{ground}, trodden);
}

// Grass and stones here and there, larger the nearer they are.
void paintTufts(const Field& field, Color grass, Color stone, float seed) {
  constexpr int kCount = 120;
  for (int i = 0; i < kCount; ++i) {
    // The places come from noise over the index and the seed, not from a random generator, so
    // another seed strews the marks differently.
    const auto n = static_cast<float>(i) + seed;
    // The product of two noises is mostly small, so more marks lie far off than close by. At near
    // = 0 a mark is 0.005 large and 0.07 below the horizon; at near = 1 it is 0.025 large and 0.62
    // below.
    const float near = noise({n * 3.7F, 1}) * noise({n * 2.9F, 6}) * 1.6F;
    const float size = 0.005F + 0.02F * near;
    const Vec2 at{(noise({n * 7.1F, 4}) * 2.4F - 1.2F) * field.right,
                  field.horizon - 0.07F - 0.55F * near};
    // Every third mark is a stone, 40 of the 120, and the rest are grass. The blurred shadow goes
    // first, so that the stone covers its middle.
    if (i % 3 == 0) {
      const Vec2 top = at + Vec2{0, size * 0.12F};
      field.brush.fill(Disc{at * field.unit, size * 0.5F * field.unit}, kInk.withAlpha(0.16F),
                       size * 0.3F * field.unit);
      field.polygon({at + Vec2{-size * 0.5F, 0}, at + Vec2{-size * 0.3F, size * 0.36F},
                     top + Vec2{size * 0.12F, size * 0.36F}, at + Vec2{size * 0.5F, size * 0.06F},
                     at + Vec2{size * 0.3F, -size * 0.08F}},
                    mix(stone, kPaper, 0.25F * noise({n, 9})));
      continue;
    }
    // Four blades rise from nearly one root and fan out, as their tips spread wider than their
    // feet. The more a blade leans, the shorter it is: 0.95 of the size at a lean of -0.15, but
    // 0.55 at 0.55.
    for (const float lean : {-0.5F, -0.15F, 0.2F, 0.55F})
      field.stroke(at + Vec2{lean * size * 0.4F, 0},
                   at + Vec2{lean * size * 1.3F, size * (1.1F - std::abs(lean))}, size * 0.11F,
                   mix(grass, darker(grass, 0.4F), noise({n + lean, 2})));
  }
}

void paintHills(const Field& field, const Mood& mood, float seed, float height = 0.3F) {
  // The far range must come first, as the nearer one overlaps it. With a height of 0.3 the far one
  // has all of it, and the near one 0.21 and a colour 0.6 of the way to mood.near. Both start 0.04
  // below the horizon, so that the ground or water painted later hides their feet.
  for (const float near : {0.0F, 0.6F})
    paintRange(field.brush,
               {.foot = field.horizon - 0.04F,
                .height = height * (1 - 0.5F * near),
                .width = 0.4F,
                .seed = seed + near,
                .rough = mood.rough},
               mix(mood.far, mood.near, near), mood.mist);
}

// A banner on its pole, blown to the right.
void paintBanner(const Field& field, Vec2 foot, float height, Color cloth, Color pole) {
  const Vec2 top = foot + Vec2{0, height};
  field.stroke(foot, top, height * 0.045F, pole);
  const float wide = height * 0.42F;
  // The cloth hangs from just below the tip to about half the pole's height, and is laid over the
  // pole. All its corners are shares of height, so a banner keeps its form at any size.
  field.polygon({top + Vec2{0, -height * 0.03F}, top + Vec2{wide * 0.6F, -height * 0.08F},
                 top + Vec2{wide, -height * 0.04F}, top + Vec2{wide * 0.8F, -height * 0.27F},
                 top + Vec2{wide, -height * 0.5F}, top + Vec2{wide * 0.55F, -height * 0.46F},
                 top + Vec2{0, -height * 0.52F}},
                cloth);
  field.polygon(
      {top + Vec2{wide * 0.1F, -height * 0.05F}, top + Vec2{wide * 0.24F, -height * 0.07F},
       top + Vec2{wide * 0.24F, -height * 0.48F}, top + Vec2{wide * 0.1F, -height * 0.5F}},
      darker(cloth, 0.3F));
}

// Foot is the middle of the lower edge and size is half the width: at 0.15 the tent is 0.3 wide.
// The whole cloth is laid down first, then the shaded right side, the opening, the seam and the
// pole, each over the one before.
void paintTent(const Field& field, Vec2 foot, float size, Color cloth) {
  const auto at = [&](float x, float y) { return foot + Vec2{x * size, y * size}; };
  field.polygon({at(-1, 0), at(-0.72F, 0.42F), at(0, 0.95F), at(0.72F, 0.42F), at(1, 0)}, cloth);
  field.polygon({at(0, 0.95F), at(0.72F, 0.42F), at(1, 0), at(0.36F, 0)}, darker(cloth, 0.22F));
  field.polygon({at(-0.16F, 0), at(0, 0.6F), at(0.2F, 0)}, darker(cloth, 0.62F));
  field.stroke(at(-0.72F, 0.42F), at(0.72F, 0.42F), size * 0.03F, lighter(cloth, 0.25F));
  field.stroke(at(0, 0.92F), at(0, 1.15F), size * 0.035F, kWoodDark);
}

// Pointed stakes in a row.
void paintPalisade(const Field& field, float from, float to, float foot, Color wood) {
  constexpr float kPitch = 0.019F;
  // Runs only upwards, so from must be the smaller end; otherwise only the rail is drawn. Stakes
  // are 0.017 wide at a pitch of 0.019, which leaves a thin gap between them.
  for (float x = from; x < to; x += kPitch) {
    const float top = foot + 0.042F + 0.012F * noise({x * 90, 3});
    const Color stake = mix(wood, darker(wood, 0.35F), noise({x * 70, 9}));
    field.polygon({{x - 0.0085F, foot},
                   {x - 0.0085F, top},
                   {x, top + 0.016F},
                   {x + 0.0085F, top},
                   {x + 0.0085F, foot}},
                  stake);
  }
  // The rail comes after the stakes so that it crosses them all. At 0.026 it lies below even the
  // shortest, whose shoulders are at 0.042.
  field.stroke({from, foot + 0.026F}, {to, foot + 0.026F}, 0.006F, darker(wood, 0.45F));
}

// A tower of beams with a roof, from which the land is watched.
void paintWatchtower(const Field& field, Vec2 foot, float height, Color wood) {
  const auto at = [&](float x, float y) { return foot + Vec2{x * height, y * height}; };
  // Each turn draws one leg, leaning inwards, and one brace that climbs to the other side, so the
  // two braces cross. The platform is painted afterwards and hides their upper ends.
  for (const float side : {-1.0F, 1.0F}) {
    field.stroke(at(side * 0.2F, 0), at(side * 0.13F, 0.66F), height * 0.035F, wood);
    field.stroke(at(side * 0.19F, 0.06F), at(-side * 0.15F, 0.6F), height * 0.018F,
                 darker(wood, 0.3F));
  }
  field.polygon({at(-0.2F, 0.58F), at(0.2F, 0.58F), at(0.2F, 0.7F), at(-0.2F, 0.7F)},
                darker(wood, 0.2F));
  for (const float x : {-0.16F, 0.16F})
    field.stroke(at(x, 0.68F), at(x, 0.86F), height * 0.024F, wood);
  field.polygon({at(-0.29F, 0.84F), at(0, 1.04F), at(0.29F, 0.84F)}, darker(wood, 0.45F));
}

// The roof of a hall: swung eaves and a ridge; middle of its lower edge, half its width.
void paintRoof(const Field& field, Vec2 eaves, float half, float height, Color tiles) {
  // Across, 1 is half the hall's width; upwards, 1 is the roof's height. The eaves reach to 1.12,
  // so a roof is wider than the half it was given.
  const auto at = [&](float x, float y) { return eaves + Vec2{x * half, y * height}; };
  // polygon() scales the corners itself, but the gradient goes to the brush as it is, so its two
  // ends have to be multiplied by unit here.
  field.polygon({at(-1.12F, 0.2F), at(-0.98F, 0.02F), at(0.98F, 0.02F), at(1.12F, 0.2F),
                 at(0.86F, 0.3F), at(0.7F, 0.96F), at(-0.7F, 0.96F), at(-0.86F, 0.3F)},
                Gradient{at(0, 1) * field.unit, at(0, 0) * field.unit, lighter(tiles, 0.16F),
                         darker(tiles, 0.28F)});
  // The lines of tiles keep about the same spacing on large and small roofs: a half of 0.33 gives
  // 20 to each side, 41 in all, and 0.165 gives 21. Half must be at least 0.016, since the loop
  // divides by rows.
  const int rows = static_cast<int>(half / 0.016F);
  for (int i = -rows; i <= rows; ++i) {
    const float x = static_cast<float>(i) / static_cast<float>(rows);
    field.stroke(at(x * 0.95F, 0.06F), at(x * 0.68F, 0.92F), 0.0018F, darker(tiles, 0.35F));
  }
  field.stroke(at(-0.74F, 0.98F), at(0.74F, 0.98F), height * 0.1F, kGoldDark);
  field.stroke(at(-1.12F, 0.2F), at(-0.96F, 0.03F), height * 0.06F, kGoldDark);
  field.stroke(at(1.12F, 0.2F), at(0.96F, 0.03F), height * 0.06F, kGoldDark);
  for (const float side : {-0.74F, 0.74F})
    field.polygon({at(side - 0.03F, 0.96F), at(side, 1.22F), at(side + 0.03F, 0.96F)}, kGoldDark);
}

// --- The five places, and where soldiers drill ---

void paintCamp(const Field& field) {
  // From here on the order is back to front, as later paint covers earlier: sky, hills, ground,
  // mist, then the camp. The last number is where the light stands from left to right.
  paintSky(field.brush, kDusk, 0.42F);
  paintHills(field, kDusk, 21);
  paintGround(field, {Color::hex(0xdfb684), Color::hex(0x91694a), Color::hex(0x74503a)}, 21);
  paintMist(field.brush, kHorizon + 0.01F, 21, kDusk.mist);
  const Color wood = mix(kWood, kDusk.far, 0.3F);
  for (const float side : {-1.0F, 1.0F}) {
    const Color cloth = side < 0 ? Color::hex(0xa9503f) : Color::hex(0x56788f);
    // Mist is mixed into the cloth to set it back. The smallest tent, nearest to the horizon, gets
    // a second share of it, while the largest is mixed with paper instead.
    const Color faded = mix(cloth, kDusk.mist, 0.3F);
    paintTent(field, {side * 0.36F, kHorizon - 0.004F}, 0.06F, mix(faded, kDusk.mist, 0.35F));
    paintTent(field, {side * 0.51F, kHorizon - 0.01F}, 0.095F, faded);
    paintWatchtower(field, {side * 0.66F, kHorizon - 0.02F}, 0.23F, wood);
    paintTent(field, {side * 0.82F, kHorizon - 0.03F}, 0.15F, mix(faded, kPaperDark, 0.45F));
    paintBanner(field, {side * 0.43F, kHorizon - 0.01F}, 0.16F, faded, wood);
    paintBanner(field, {side * 0.73F - 0.02F, kHorizon - 0.03F}, 0.22F, faded, wood);
    // The fence runs from 0.47 to the picture's edge on each side and leaves the middle open. On
    // the left the edge is the smaller number, so the two are sorted before paintPalisade, which
    // only counts upwards.
    const float far = side * 0.47F, near = side * field.right;
    paintPalisade(field, std::min(far, near), std::max(far, near), kHorizon - 0.055F, wood);
  }
  paintTufts(field, Color::hex(0x8f7a4a), Color::hex(0x9a7a5c), 3);
}

void paintBoat(const Field& field, Vec2 at, float size, Color ink) {
  // Size is half the boat's length, measured from the middle of the hull, and the mast rises to
  // 1.5 of it. The ink also tints sail and battens, so a paler ink sets the whole boat farther
  // off.
  const auto point = [&](float x, float y) { return at + Vec2{x * size, y * size}; };
  field.polygon({point(-1, 0.16F), point(-0.72F, -0.08F), point(0.7F, -0.08F), point(1, 0.2F),
                 point(0.6F, 0.1F), point(-0.6F, 0.1F)},
                ink);
  field.stroke(point(0.05F, 0.1F), point(0.05F, 1.5F), size * 0.04F, ink);
  field.polygon({point(-0.5F, 0.3F), point(-0.42F, 1.35F), point(0.5F, 1.42F), point(0.62F, 0.36F)},
                mix(kPaperDark, ink, 0.22F));
  for (const float y : {0.55F, 0.8F, 1.05F})
    field.stroke(point(-0.47F, y), point(0.58F, y + 0.05F), size * 0.025F, mix(kWood, ink, 0.5F));
}

void paintRiver(const Field& field) {
  constexpr float kBank = 0.085F;
  paintSky(field.brush, kMorning, -0.3F);
  paintHills(field, kMorning, 5, 0.36F);
  // The water reaches 0.02 below the bank's line, so that it shows wherever the bank's uneven edge
  // dips; without this overlap the hills behind would show through.
  const Rect water = field.rect(-field.right, kBank - 0.02F, field.right, kHorizon + 0.01F);
  const Gradient depth = Gradient::down(water, Color::hex(0xd6e4da), Color::hex(0x7fa9a8));
  field.brush.fill(Box{water}, [&](Vec2 p) {
    // The noise changes about 16 times faster upwards than across, which draws it out into flat
    // ripples. Only values above 0.5 lighten the water, so calm stretches remain between them.
    const float waves = noise({p.x / field.unit * 16, p.y / field.unit * 260});
    return mix(depth.at(p), Color::hex(0xf8fbf0), 0.5F * std::max(0.0F, waves - 0.5F));
  });
  paintMist(field.brush, kHorizon + 0.03F, 5, kMorning.mist);
  // The lower a boat lies on the water, the nearer it is, and so the larger and darker: sizes
  // 0.026, 0.042 and 0.066 lie 0.008, 0.018 and 0.034 below the horizon.
  paintBoat(field, {-0.42F, kHorizon - 0.018F}, 0.042F, Color::hex(0x6f7f78));
  paintBoat(field, {0.5F, kHorizon - 0.034F}, 0.066F, Color::hex(0x566761));
  paintBoat(field, {0.22F, kHorizon - 0.008F}, 0.026F, Color::hex(0x8d9c94));

  // The bank, with an uneven edge.
  const Rect ground = field.rect(-field.right, -0.5F, field.right, kBank + 0.02F);
  const Gradient grass = Gradient::down(ground, Color::hex(0xc6c893), Color::hex(0x6f8558));
  field.brush.fill(Box{ground}, [&](Vec2 p) {
    const float x = p.x / field.unit, y = p.y / field.unit;
    // With noise between 0 and 1 the edge wanders by 0.007 to either side of kBank, which stays
    // inside the box, whose top is 0.02 above it.
    const float edge = kBank + 0.014F * (noise({x * 5, 2}) - 0.5F);
    // Even at the top of the box this is 0.086, so the divisions in the next line stay finite.
    const float away = (kBank + 0.04F - y) * 1.8F + 0.05F;
    const float tufts = roughNoise({x * 7 / away, 8 / away});
    const Color sand =
        mix(Color::hex(0xe6d8ac), grass.at(p), std::clamp((edge - y) * 22, 0.0F, 1.0F));
    // The alpha is the distance below the edge in the brush's units, held between 0 and 1. The
    // bank thus starts with a soft rim one unit wide, and above it the water stays visible.
    return mix(sand, Color::hex(0x5a7148), 0.45F * tufts * std::min(1.0F, away * 2))
        .withAlpha(std::clamp((edge - y) * field.unit, 0.0F, 1.0F));
  });
  paintTufts(field, Color::hex(0x5f7d46), Color::hex(0xa9a58c), 11);

  // Reeds at both ends of it.
  for (int i = 0; i < 90; ++i) {
    const auto n = static_cast<float>(i);
    const float side = i % 2 == 0 ? -1 : 1;
    // Even reeds go left and odd ones right. The product of two noises is mostly small, so they
    // crowd at the picture's edges and thin out towards the middle.
    const float x =
        side * (field.right - 0.34F * noise({n * 3.1F, 1}) * noise({n * 1.7F, 4}) * 1.6F);
    const float high = 0.05F + 0.07F * noise({n * 2.3F, 7});
    const Vec2 foot{x, kBank - 0.012F}, top = foot + Vec2{0.02F * noise({n, 5}), high};
    field.stroke(foot, top, 0.0028F,
                 mix(Color::hex(0x5d7a4c), Color::hex(0xa9a667), noise({n, 2})));
    // Every third reed bears a brown head. As three is odd, these fall on both sides in turn.
    if (i % 3 == 0) field.stroke(top, top + Vec2{0.002F, 0.018F}, 0.006F, Color::hex(0x8a6a42));
  }
}

void paintPalace(const Field& field) {
  paintSky(field.brush, kNoon, -0.55F);
  paintHills(field, kNoon, 33, 0.34F);
  paintMist(field.brush, kHorizon + 0.1F, 33, kNoon.mist);
  const Color red = Color::hex(0xa8503c), tiles = Color::hex(0xc79a4a);

  // Middle and half give the place and width, floor the foot of the walls, high their height, and
  // roof the height of the roof, which starts where the walls end.
  const auto hall = [&](float middle, float half, float floor, float high, float roof) {
    field.shaded(middle - half, floor, middle + half, floor + high, darker(red, 0.5F),
                 darker(red, 0.3F));
    // A half of 0.3 gives 6 columns to each side and one in the middle, 13 in all; 0.2 gives 9.
    // Half must be at least 0.045, because the places are divided by this number.
    const int columns = static_cast<int>(half / 0.045F);
    for (int i = -columns; i <= columns; ++i) {
      const float x = middle + half * 0.96F * static_cast<float>(i) / static_cast<float>(columns);
      field.shaded(x - 0.007F, floor, x + 0.007F, floor + high, red, lighter(red, 0.12F));
    }
    // Painted after the columns, so that this beam covers their heads along the upper 0.18 of the
    // wall.
    field.shaded(middle - half * 1.02F, floor + high * 0.82F, middle + half * 1.02F, floor + high,
                 Color::hex(0x4f7f78), Color::hex(0x2f5a58));
    paintRoof(field, {middle, floor + high}, half * 1.1F, roof, tiles);
  };
  constexpr float kFloor = kHorizon + 0.03F;
  field.shaded(-field.right, kHorizon - 0.03F, field.right, kFloor, red, darker(red, 0.2F));
  field.shaded(-field.right, kFloor - 0.004F, field.right, kFloor + 0.01F, tiles,
               darker(tiles, 0.35F));
  for (const float side : {-1.0F, 1.0F}) hall(side * 0.66F, 0.2F, kFloor - 0.03F, 0.06F, 0.055F);
  hall(0, 0.3F, kFloor, 0.085F, 0.07F);
  // The upper storey must follow the main hall: its floor is at 0.135 above kFloor, a little below
  // the ridge of the lower roof at about 0.152, and so hides the middle of that ridge.
  hall(0, 0.17F, kFloor + 0.135F, 0.036F, 0.062F);

  // Steps of white stone lead down to the court.
  for (int step = 0; step < 5; ++step) {
    // Each step is 0.012 high and wider than the one above. Five of them lead down by 0.06 to
    // kHorizon - 0.03, the very height given to paintSlabs below; a change to their number or
    // height needs one there too.
    const float low = kFloor - 0.012F * static_cast<float>(step + 1);
    const float half = 0.36F + 0.016F * static_cast<float>(step);
    field.shaded(-half, low, half, low + 0.012F, Color::hex(0xf4eedd), Color::hex(0xb9ad95));
  }
  paintSlabs(field.brush, kHorizon - 0.03F);
}

void paintPass(const Field& field) {
  paintSky(field.brush, kStorm, -0.42F);
  paintRange(field.brush, {kHorizon - 0.05F, 0.5F, 0.35F, 14, 1.2F}, kStorm.far, kStorm.mist);
  paintMist(field.brush, kHorizon + 0.16F, 14, kStorm.mist);
  paintGround(field, {Color::hex(0xb7ab98), Color::hex(0x6f675d), Color::hex(0x514a43), 0.55F}, 14);

  paintTufts(field, Color::hex(0x7b7a58), Color::hex(0x8b857b), 23);

  // The wall from cliff to cliff, and its gate.
  constexpr float kTop = kHorizon + 0.13F;
  const Color stone = Color::hex(0x9b9384);
  // Works out the stone for each point from its place in the picture, not in the box. Wall,
  // battlements and gatehouse use the same function, so their rows of bricks run on from one to
  // the next.
  const auto wall = [&](Vec2 p) {
    const float x = p.x / field.unit, y = (p.y / field.unit - kHorizon) / 0.0175F;
    // Rows are 0.0175 high and bricks 0.045 wide, with each odd row shifted by half a brick: row 2
    // starts at a seam where row 3 has the middle of a brick. The absolute value treats rows below
    // the horizon, whose numbers are negative, alike.
    const float row = std::floor(y),
                brick = std::floor(x / 0.045F + 0.5F * std::fmod(std::abs(row), 2.0F));
    // The noise is read at the numbers of brick and row, not at the point, so each brick has one
    // shade throughout.
    const Color shade = mix(darker(stone, 0.25F), lighter(stone, 0.14F),
                            noise({brick * 3.3F + 0.5F, row * 5.1F + 0.5F}));
    // The seams are 0.12 of a row and 0.05 of a brick, which comes to about 0.002 in both
    // directions, so they look equally thick.
    const bool isSeam =
        y - row < 0.12F || x / 0.045F + 0.5F * std::fmod(std::abs(row), 2.0F) - brick < 0.05F;
    return isSeam ? darker(stone, 0.38F) : mix(shade, kStorm.mist, 0.12F);
  };
  field.box(-0.7F, kHorizon - 0.035F, 0.7F, kTop, wall);
  for (float x = -0.7F; x < 0.7F; x += 0.048F) field.box(x, kTop, x + 0.03F, kTop + 0.022F, wall);
  // Rises 0.035 above the wall, more than the 0.022 of the battlements, and is painted after them,
  // so none stick out in front of the gatehouse.
  field.box(-0.19F, kHorizon - 0.035F, 0.19F, kTop + 0.035F, wall);
  field.stroke({-0.19F, kTop + 0.035F}, {0.19F, kTop + 0.035F}, 0.008F, darker(stone, 0.4F));

  const Vec2 gate{0, kHorizon + 0.03F};
  // An arch is a disc with a box of the same width reaching up to its middle. The dark one is 0.01
  // wider than the door laid over it, and that rim remains as the frame.
  field.brush.fill(Disc{gate * field.unit, 0.062F * field.unit}, darker(stone, 0.5F));
  field.box(-0.062F, kHorizon - 0.035F, 0.062F, gate.y, darker(stone, 0.5F));
  field.brush.fill(Disc{gate * field.unit, 0.052F * field.unit}, Color::hex(0x5d3324));
  field.box(-0.052F, kHorizon - 0.035F, 0.052F, gate.y, Color::hex(0x5d3324));
  field.stroke({0, kHorizon - 0.035F}, {0, gate.y + 0.05F}, 0.003F, kWoodDark);
  // Nine studs on each leaf, in three columns and three rows: i % 3 counts outwards from the
  // middle and i / 3 upwards. Stud 5 is in column 2 and row 1, at 0.04 from the middle and 0.006
  // above the horizon.
  for (const float side : {-1.0F, 1.0F})
    for (int i = 0; i < 9; ++i)
      field.brush.fill(Disc{Vec2{side * (0.014F + 0.013F * static_cast<float>(i % 3)),
                                 kHorizon - 0.014F + 0.02F * static_cast<float>(i / 3)} *
                                field.unit,
                            0.0028F * field.unit},
                       kGold);

  // The tower over it.
  field.shaded(-0.14F, kTop + 0.035F, 0.14F, kTop + 0.09F, Color::hex(0x6b3228),
               Color::hex(0x8a4436));
  // Seven columns, from -0.13 to 0.1298. The limit lies a little beyond the last one, so that
  // rounding in the repeated sum cannot drop it.
  for (float x = -0.13F; x <= 0.131F; x += 0.0433F)
    field.shaded(x - 0.005F, kTop + 0.035F, x + 0.005F, kTop + 0.09F, Color::hex(0xa8503c),
                 Color::hex(0x8a3c2c));
  paintRoof(field, {0, kTop + 0.09F}, 0.165F, 0.055F, Color::hex(0x5c6a6a));
  for (const float x : {-0.6F, -0.42F, 0.36F, 0.54F})
    paintBanner(field, {x, kTop}, 0.11F, mix(kRed, kStorm.mist, 0.15F), kWoodDark);

  // Cliffs to both sides, darker the nearer.
  for (const float side : {-1.0F, 1.0F})
    for (const float near : {0.0F, 1.0F}) {
      // The farther cliff begins at 0.58 and the nearer, painted over it, at 0.71. Both come after
      // the wall, whose ends at 0.7 vanish behind the rock.
      const float edge = 0.58F + 0.13F * near;
      const Color rock = mix(Color::hex(0x77736c), Color::hex(0x4c4a48), near);
      field.brush.fill(
          Box{side < 0 ? field.rect(-field.right, kHorizon - 0.1F, -edge + 0.1F, 0.5F)
                       : field.rect(edge - 0.1F, kHorizon - 0.1F, field.right, 0.5F)},
          [&](Vec2 p) {
            const float x = std::abs(p.x) / field.unit, y = p.y / field.unit;
            // The face wanders by up to 0.05 to either side of edge, which is why the box starts
            // 0.1 further in. Above 0.2 it draws back, by 0.03 at the picture's top. Side goes
            // into the noise, so left and right differ although x is taken without its sign.
            const float face = edge + 0.1F * (roughNoise({y * 9 + side, near * 5}) - 0.5F) +
                               0.1F * std::max(0.0F, y - 0.2F);
            const float foot = kHorizon - 0.05F - 0.03F * near + 0.02F * noise({x * 20, side});
            const float cracks = roughNoise({x * 22 + y * 5, y * 6});
            // The smaller distance decides, so a point counts as rock only if it is both beyond
            // the face and above the foot. As alpha, held between 0 and 1, it leaves the rest of
            // the box clear and softens the outline.
            const float inside = std::min((x - face) * field.unit, (y - foot) * field.unit);
            return mix(darker(rock, 0.25F), lighter(rock, 0.3F), cracks)
                .withAlpha(std::clamp(inside, 0.0F, 1.0F));
          });
    }
}

void paintNight(const Field& field) {
  // Takes its height from the mood and hands its x to paintSky, so that the gap left among the
  // stars lies where the sky has its moon.
  constexpr Vec2 kMoon{-0.3F, kMoonlight.sunHeight};
  paintSky(field.brush, kMoonlight, kMoon.x);
  for (int i = 0; i < 110; ++i) {
    const auto n = static_cast<float>(i);
    const Vec2 star{(noise({n * 7.3F, 1}) * 2 - 1) * 1.25F * field.right,
                    0.2F + 0.34F * noise({n * 5.1F, 8})};
    const float size = 0.0008F + 0.0014F * noise({n * 3.7F, 3});
    // Stars closer than 0.1 to the moon are left out. The others are painted before the hills,
    // which then cover those that are too low.
    if ((star - kMoon).length() > 0.1F)
      field.brush.fill(Disc{star * field.unit, size * field.unit}, Color::hex(0xf2f0dc, 0.8F),
                       size * field.unit);
  }
  paintHills(field, kMoonlight, 47, 0.32F);
  paintGround(field, {Color::hex(0x5a6a84), Color::hex(0x343c52), Color::hex(0x20283c), 0.5F}, 47);
  paintMist(field.brush, kHorizon, 47, kMoonlight.mist);
  paintTufts(field, Color::hex(0x3c4a5a), Color::hex(0x566078), 31);
  const Color wood = Color::hex(0x262a3a);
  for (const float side : {-1.0F, 1.0F}) {
    paintTent(field, {side * 0.52F, kHorizon - 0.01F}, 0.07F, Color::hex(0x3f4a66));
    paintTent(field, {side * 0.74F, kHorizon - 0.026F}, 0.105F, Color::hex(0x4a5472));
    paintBanner(field, {side * 0.62F - 0.02F, kHorizon - 0.02F}, 0.18F, Color::hex(0x6d3a46), wood);
  }
  // Fires, and their light on the ground.
  for (const Vec2 fire : {Vec2{-0.64F, kHorizon - 0.05F}, Vec2{-0.3F, kHorizon - 0.02F},
                          Vec2{0.33F, kHorizon - 0.02F}, Vec2{0.66F, kHorizon - 0.05F}}) {
    // The lower a fire lies, the nearer and larger it is: 0.2 at a height of 0.1, and 0.17 at
    // 0.13. All its parts are shares of this.
    const float size = 0.3F - fire.y;
    field.glow(fire + Vec2{0, size * 0.1F}, size * 0.62F, Color::hex(0xff9a3c, 0.42F));
    for (const float leg : {-1.0F, 1.0F})
      field.stroke(fire + Vec2{leg * size * 0.09F, -size * 0.1F}, fire + Vec2{0, size * 0.04F},
                   size * 0.022F, wood);
    const auto flame = [&](float wide, float high, Color color) {
      field.polygon({fire + Vec2{-wide, size * 0.03F}, fire + Vec2{-wide * 0.8F, high * 0.5F},
                     fire + Vec2{wide * 0.1F, high}, fire + Vec2{wide * 0.9F, high * 0.45F},
                     fire + Vec2{wide, size * 0.03F}},
                    color, 0.002F);
    };
    // The orange flame comes first and the smaller yellow one over it as its core. For a fire of
    // size 0.2 they are 0.06 and 0.04 high.
    flame(size * 0.085F, size * 0.3F, Color::hex(0xf07a28));
    flame(size * 0.05F, size * 0.2F, Color::hex(0xffd873));
  }
}

}  // namespace

// Seen from above, so that all who drill have room.
void paintDrillGround(Brush& brush, const LookStyle&) {
  // The horizon is raised from 0.15 to 0.3, so the ground takes up 0.8 of the picture's height
  // instead of 0.65. What follows has to use field.horizon, not kHorizon.
  const Field field{.brush = brush, .horizon = 0.3F};
  const float horizon = field.horizon;
  const Color wood = mix(kWood, kMorning.far, 0.15F);
  paintSky(brush, kMorning, -0.3F);
  paintHills(field, kMorning, 47, 0.24F);
  paintMist(brush, horizon + 0.03F, 47, kMorning.mist);
  for (const float side : {-1.0F, 1.0F}) {
    const Color cloth = mix(side < 0 ? kRed : kBlue, kMorning.mist, 0.25F);
    paintTent(field, {side * 0.3F, horizon - 0.005F}, 0.055F, mix(cloth, kMorning.mist, 0.3F));
    paintTent(field, {side * 0.46F, horizon - 0.005F}, 0.075F, cloth);
    paintTent(field, {side * 0.72F, horizon - 0.005F}, 0.085F, mix(cloth, kPaperDark, 0.5F));
    paintWatchtower(field, {side * 0.59F, horizon - 0.005F}, 0.13F, wood);
  }
  // Unlike in the camp, the ground comes after tents and towers and covers their lowest 0.005, so
  // that they seem to stand behind its rim. Fence and banners stand on it and have to follow.
  paintGround(field, {Color::hex(0xe0c193), Color::hex(0xb98d62), Color::hex(0x9a7049), 0.3F}, 47);
  paintPalisade(field, -field.right, field.right, horizon - 0.02F, wood);
  for (const float x : {-0.84F, -0.4F, 0.0F, 0.4F, 0.84F})
    paintBanner(field, {x, horizon - 0.024F}, 0.13F, kRed, kWoodDark);
  paintTufts(field, Color::hex(0x93884e), Color::hex(0xa88a68), 5);
}

void paintBattlefield(Brush& brush, const LookStyle& style) {
  const Field field{brush};
  constexpr void (*kPlaces[])(const Field&) = {paintCamp, paintRiver, paintPalace, paintPass,
                                               paintNight};
  // The last character of the sign, or of the name if there is no sign, picks the place, so one of
  // the two must not be empty.
  const std::string_view number = style.sign.empty() ? style.name : style.sign;
  const auto place = static_cast<std::size_t>(number.back() - '1');
  // A '1' gives the camp and a '5' the night, so the order of the table matters. Anything else
  // ends at the night as well: a letter lies beyond the table, and a '0' wraps around to a huge
  // number, which std::min cuts down to the last entry.
  kPlaces[std::min(place, std::size(kPlaces) - 1)](field);
  // Its foot lies in the dark, so that those who fight stand out.
  field.shaded(-field.right, -0.5F, field.right, -0.08F, kInk.withAlpha(0), kInk.withAlpha(0.5F));
}

// Light behind somebody who leaps out of the dark. Sprites tint it.
void paintFlare(Brush& brush, const LookStyle&) {
  const float half = brush.area().height() / 2;
  brush.fill(Box{brush.area()}, [&](Vec2 p) {
    // Is 1 at middle height and 0 at the upper and lower edge, whatever the x, so the light is a
    // level band. The curve below flattens both ends: 0.25 becomes about 0.16, and 0.5 stays 0.5.
    const float near = 1 - std::abs(p.y) / half;
    return mix(Color::hex(0x0c0a12), Color::hex(0xffffff), near * near * (3 - 2 * near));
  });
}

// A line of light that runs dry at both ends.
void paintStreak(Brush& brush, const LookStyle& style) {
  const Vec2 half = brush.area().size() * 0.5F;
  brush.fill(Box{brush.area()}, [&](Vec2 p) {
    const float along = 1 - std::abs(p.x) / half.x, across = 1 - std::abs(p.y) / half.y;
    // Fades evenly along the line but by the square across it, which keeps it thin: halfway to an
    // end the alpha is 0.5, halfway to the upper edge 0.25.
    return style.color.withAlpha(along * across * across);
  });
}

}  // namespace looks
