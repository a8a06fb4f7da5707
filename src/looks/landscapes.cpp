// Backgrounds: ink-wash mountains in the mist, and a hall.
#include "looks/looks.h"
#include "looks/parts.h"
#include "looks/scenery.h"

namespace looks {

using namespace theme;

// Paints whole backgrounds from the back to the front, each fill covering part of what came
// before: sky and sun, then mountain ranges from far to near with mist between them, then what
// stands in front. Places and sizes are given in units of unitOf(brush), with zero in the middle
// and y growing upwards, and are multiplied by the unit only when a shape is filled. The outdoor
// scenes share the same sky and mountain painters and differ by Mood, seed and shift. The hall
// uses paintRange too, for the landscape on its folding screen.
void paintRange(Brush& brush, const Range& range, Color ink, Color mist, float halfWidth) {
  const Rect area = brush.area();
  const float unit = unitOf(brush);
  const float step = area.width() / static_cast<float>(brush.columns());
  std::vector<float> ridges;  // of each column, as all its points ask for the same
  for (int x = 0; x < brush.columns(); ++x)
    ridges.push_back(range.ridgeAt((area.left + step * (static_cast<float>(x) + 0.5F)) / unit));
  const auto wash = [&](Vec2 p) {
    // A point right on the area's right edge gives an index equal to columns(), one past the end,
    // so the next line holds it to the last column. The brush must have at least one column, as
    // size() - 1 and max_element below rely on it.
    const auto column = static_cast<std::size_t>((p.x - area.left) / step);
    const float ridge = ridges[std::min(column, ridges.size() - 1)];
    const float below = ridge - p.y / unit;
    // Softens the ridge over one pixel: a point on the ridge gets 0.5, half a pixel above it 0,
    // half a pixel below it 1.
    const float edge = std::clamp(below * unit + 0.5F, 0.0F, 1.0F);
    if (edge <= 0) return ink.withAlpha(0);
    const float depth = std::clamp(below / (ridge - range.foot), 0.0F, 1.0F);
    // The noise changes faster along x than along y, which makes upright strokes, and the share of
    // x in the second coordinate slants them.
    const float strokes = roughNoise({p.x / unit * 26, p.y / unit * 9 + p.x / unit * 8});
    const float dense = std::clamp((1 - depth) * (0.72F + 0.5F * strokes), 0.0F, 1.0F);
    // Opaque for the upper third, then fading to nothing at the foot: a depth of 2/3 gives 1.5 - 1
    // = 0.5. So no hard lower edge shows where the box ends.
    return mix(mist, ink, dense).withAlpha(edge * std::min(1.0F, 1.5F - 1.5F * depth));
  };
  const float highest = *std::ranges::max_element(ridges);
  const float side = halfWidth * unit;
  brush.fill(Box{{-side, range.foot * unit, side, highest * unit + 1}}, wash);
}

void paintMist(Brush& brush, float height, float seed, Color mist) {
  constexpr float kHalf = 0.14F;
  const float unit = unitOf(brush);
  const auto drifting = [&](Vec2 p) {
    // 1 at the given height, falling evenly to 0 at kHalf above and below: 0.07 away gives 0.5.
    // The box filled below ends just where this reaches 0, so no edge is cut.
    const float band = 1 - std::abs(p.y / unit - height) / kHalf;
    // Four times as fine along y as along x, so the clouds lie as long flat drifts.
    const float cloud = roughNoise({p.x / unit * 1.7F + seed, p.y / unit * 7 + seed});
    return mist.withAlpha(std::max(0.0F, band) * cloud * 0.8F);
  };
  const Rect area = brush.area();
  brush.fill(Box{{area.left, (height - kHalf) * unit, area.right, (height + kHalf) * unit}},
             drifting);
}

void paintSky(Brush& brush, const Mood& mood, float sunX) {
  const Rect area = brush.area();
  const float unit = unitOf(brush);
  brush.fill(Box{area}, Gradient::down(area, mood.skyTop, mood.skyLow));
  const Vec2 sun{sunX * unit, unit * mood.sunHeight};
  // The faint, larger disc must come first, as a halo under the stronger one.
  brush.fill(Disc{sun, unit * 0.075F}, mood.sun.withAlpha(0.35F), unit * 0.09F);
  brush.fill(Disc{sun, unit * 0.07F}, mood.sun.withAlpha(0.85F), unit * 0.003F);
}

namespace {

constexpr Mood kDawn{0xc9b48f, 0xf6e3bd, 0xd2553a, 0xa99a86, 0x3f3a38, 0xf3e4c6, 0.2F, 1};
constexpr Mood kDay{0xa8bdb8, 0xf1e6c8, 0xf7d98c, 0x9fb0a5, 0x3d5148, 0xeee8d0, 0.28F, 0.8F};
constexpr Mood kAutumn{0xb6b09a, 0xf2e5c9, 0xe7b25c, 0xb0a088, 0x5a4634, 0xefe5cd, 0.24F, 0.9F};
constexpr Mood kEvening{0x6f7d92, 0xe9cfae, 0xf0a870, 0x98a0a8, 0x38424f, 0xe4d6c2, 0.14F, 0.9F};

// The flock starts at the given point and spreads to its right by up to 0.135, so this is the
// place of its first bird and not its centre. Each wing is two strokes, the outer one thinner,
// mirrored by side.
void paintBirds(Brush& brush, Vec2 middle, Color ink) {
  constexpr Vec2 kFlock[] = {{0, 0}, {0.055F, 0.018F}, {0.1F, -0.012F}, {0.135F, 0.03F}};
  const float unit = unitOf(brush);
  for (const Vec2 bird : kFlock) {
    const Vec2 at = (middle + bird) * unit;
    for (const float side : {-1.0F, 1.0F}) {
      const Vec2 bend = at + Vec2{side * 0.008F, 0.007F} * unit;
      brush.fill(Stroke{at, bend, 0.0022F * unit}, ink);
      brush.fill(Stroke{bend, at + Vec2{side * 0.017F, 0.004F} * unit, 0.0016F * unit}, ink);
    }
  }
}

void paintPagoda(Brush& brush, Vec2 foot, float height, Color ink) {
  constexpr int kFloors = 4;
  const float unit = unitOf(brush);
  // One share more than there are floors, left for the spire: a height of 0.17 gives floors of
  // 0.034.
  const float floor = height / (kFloors + 1);
  for (int i = 0; i < kFloors; ++i) {
    // Each floor is narrower than the one below: 0.75, 0.64, 0.53 and 0.42 of a floor's height to
    // either side.
    const float half = floor * (0.75F - 0.11F * static_cast<float>(i));
    const Vec2 base = foot + Vec2{0, floor * static_cast<float>(i)};
    // Takes x in half widths and y in floors. Walls start at -0.1, inside the roof below, and end
    // at 0.7, above the eaves' 0.66, so no gap shows between the parts.
    const auto at = [&](float x, float y) { return (base + Vec2{x * half, y * floor}) * unit; };
    brush.fill(Polygon{{at(-0.7F, -0.1F), at(-0.7F, 0.7F), at(0.7F, 0.7F), at(0.7F, -0.1F)}}, ink);
    brush.fill(Polygon{{at(-1.5F, 0.72F), at(-1.1F, 0.66F), at(1.1F, 0.66F), at(1.5F, 0.72F),
                        at(0.75F, 1), at(-0.75F, 1)}},
               ink);
  }
  const Vec2 top = foot + Vec2{0, floor * kFloors};
  brush.fill(Stroke{top * unit, (top + Vec2{0, floor * 0.9F}) * unit, 0.003F * unit}, ink);
}

// Lifted up, more of them is seen behind what lies in front.
void paintMountains(Brush& brush, const Mood& mood, float seed, bool pagoda, float lift = 0,
                    float aside = 0) {
  constexpr int kRanges = 4;
  for (int i = 0; i < kRanges; ++i) {
    const float near = static_cast<float>(i) / (kRanges - 1);
    // With no lift the feet go from -0.12 for the farthest range to -0.5, the lower edge, for the
    // nearest. A lift of 0.2 gives 0.08 to -0.22, so near ranges rise by more than far ones.
    const Range range{.foot = lift - 0.12F - (0.38F - lift * 0.4F) * near,
                      .height = 0.42F - 0.08F * near,
                      .width = 0.30F + 0.22F * near,
                      .seed = seed + 7.7F * static_cast<float>(i),
                      .rough = mood.rough,
                      .aside = aside};
    // Squared, so that the middle ranges stay pale: 0, 1/9, 4/9 and 1 of the near colour.
    const Color ink = mix(mood.far, mood.near, near * near);
    // Painted before the range it stands on, with its foot 0.01 below the ridge, so that the slope
    // covers its base. The place moves by aside just as the sun and the birds do in paintLogin.
    if (pagoda && i == kRanges - 2) {
      const float place = -0.62F - aside;
      paintPagoda(brush, {place, range.ridgeAt(place) - 0.01F}, 0.17F, mix(ink, mood.near, 0.3F));
    }
    paintRange(brush, range, ink, mood.mist);
    // Lies over the fading foot of this range and under the next, nearer one, which is painted in
    // the following round.
    paintMist(brush, range.foot + 0.06F, seed, mood.mist);
  }
}

}  // namespace

void paintLogin(Brush& brush, const LookStyle&) {
  // The hill stays below those who stand on it, at the right edge.
  constexpr float kDesign = 8.0F / 9, kFollows = 0.63F;
  // Zero when the right edge is at 8/9, half the width of a 16:9 picture of height 1. If it is at
  // 0.667, aside is 0.222 * 0.63 = 0.14 and the sun moves from 0.39 to 0.25; on a wider area aside
  // is negative and all moves outwards.
  const float aside = (kDesign - brush.area().right / unitOf(brush)) * kFollows;
  paintSky(brush, kDawn, 0.39F - aside);
  paintBirds(brush, {0.12F - aside, 0.29F}, kDawn.near);
  paintMountains(brush, kDawn, 61, true, 0, aside);
}

void paintHome(Brush& brush, const LookStyle&) {
  paintSky(brush, kDay, 0);
  paintMountains(brush, kDay, 62, true, 0.2F);
  paintCourt(brush);
}

void paintLandscape(Brush& brush, const LookStyle& style) {
  constexpr const Mood* kMoods[] = {&kDay, &kAutumn, &kEvening, &kDawn};
  // One number from the name makes every choice, through different remainders. 13 gives 13 % 4 =
  // 1, autumn, 13 / 8 % 2 = 1, the sun at the right, and 13 as the seed.
  const uint32_t number = numberOfName(style.name);
  const Mood& mood = *kMoods[number % std::size(kMoods)];
  const float side = number / 8 % 2 ? 1 : -1;
  paintSky(brush, mood, side * brush.area().width() / unitOf(brush) * 0.22F);
  paintMountains(brush, mood, static_cast<float>(number % 97), false);
}

void paintHall(Brush& brush, const LookStyle& style) {
  const Rect area = brush.area();
  const float unit = unitOf(brush), right = area.right / unit;
  const auto box = [&](float left, float bottom, float toRight, float top) {
    return Box{{left * unit, bottom * unit, toRight * unit, top * unit}};
  };
  brush.fill(Box{area}, Gradient::down(area, Color::hex(0x74543b), Color::hex(0x8f6c4c)));

  // A folding screen with a faint landscape.
  const float wide = right - 0.2F;
  const Box screen = box(-wide, -0.3F, wide, 0.34F);
  // A little larger than the screen and filled before it, so only a rim of 0.012 stays visible.
  brush.fill(box(-wide - 0.012F, -0.312F, wide + 0.012F, 0.352F), kWoodDark);
  brush.fill(screen, Gradient::down(screen.rect, Color::hex(0xdcc697), Color::hex(0xcdb17d)));
  const auto seed = static_cast<float>(numberOfName(style.name) % 97);
  // Both ranges stand on the screen's lower edge, and the width passed last keeps them from
  // running out over its sides.
  for (const float near : {0.0F, 1.0F})
    paintRange(brush,
               {.foot = -0.3F,
                .height = 0.42F - 0.14F * near,
                .width = 0.42F,
                .seed = seed + near * 9,
                .rough = 0.8F},
               mix(Color::hex(0xb79b6b), Color::hex(0x937649), near), Color::hex(0xd2b885), wide);
  constexpr int kPanels = 6;
  for (int i = 1; i < kPanels; ++i) {
    // Five folds part six panels evenly: i = 1 gives -2/3 of wide, 3 the middle, 5 gives 2/3.
    const float x = wide * (2 * static_cast<float>(i) / kPanels - 1);
    const Box shade = box(x - 0.05F, -0.3F, x, 0.34F);  // a fold, which texts can lie on
    brush.fill(shade, Gradient{{shade.rect.left, 0},
                               {shade.rect.right, 0},
                               kWoodDark.withAlpha(0),
                               kWoodDark.withAlpha(0.16F)});
    brush.fill(box(x, -0.3F, x + 0.0015F, 0.34F), kPaperLight.withAlpha(0.4F));
  }

  // The floor's planks run towards the middle.
  const Box floor = box(-right, -0.5F, right, -0.36F);
  brush.fill(floor, Gradient::down(floor.rect, Color::hex(0x4a301f), Color::hex(0x6d4930)));
  // Each line is drawn in to 0.6 of its x at the floor's far edge, so all of them aim at one point
  // in the middle. Common keeps the strokes inside the floor. At that far edge the lines reach 1.8
  // to either side.
  for (float x = -3; x <= 3; x += 0.25F)
    brush.fill(
        Common<Stroke, Box>{{Vec2{x * 0.6F, -0.36F} * unit, Vec2{x, -0.5F} * unit, 0.002F * unit},
                            floor},
        kWoodDark);

  // Columns, and the beam with its lattice.
  for (const float side : {-1.0F, 1.0F}) {
    const float x = side * (right - 0.1F);
    const Box column = box(x - 0.045F, -0.44F, x + 0.045F, 0.5F);
    const auto round = [&](Vec2 p) {
      // From -1 to 1 across the column. The colour is lightest at -0.25 and darkest from 0.75 on,
      // so both columns are lit from the left.
      const float off = (p.x / unit - x) / 0.045F;
      return mix(Color::hex(0x9c3b2a), Color::hex(0x4a1711),
                 std::clamp(std::abs(off + 0.25F), 0.0F, 1.0F));
    };
    brush.fill(column, round);
    for (const float y : {-0.45F, -0.41F, 0.33F})
      brush.fill(box(x - 0.052F, y, x + 0.052F, y + 0.016F),
                 Gradient::down(area, kGold, kGoldDark));
  }
  // Comes after the columns, whose tops reach 0.5 and have to vanish behind it.
  const Box beam = box(-right, 0.39F, right, 0.5F);
  brush.fill(beam, Gradient::down(beam.rect, Color::hex(0x2f1c11), Color::hex(0x56351f)));
  for (float x = -right; x < right; x += 0.11F)
    for (const float way : {-1.0F, 1.0F})
      brush.fill(Stroke{Vec2{x, 0.445F - way * 0.035F} * unit,
                        Vec2{x + 0.11F, 0.445F + way * 0.035F} * unit, 0.003F * unit},
                 kGoldDark);
  for (const float y : {0.39F, 0.4925F}) brush.fill(box(-right, y, right, y + 0.0045F), kGold);

  for (const float side : {-1.0F, 1.0F}) {
    const Vec2 lantern = Vec2{side * (right - 0.24F), 0.3F} * unit;
    const float size = 0.045F * unit;
    brush.fill(Disc{lantern, size}, Color::hex(0xffb45c, 0.45F), size * 1.4F);
    // Runs from the lantern's centre up to the beam's lower edge; the body filled next hides its
    // lower end.
    brush.fill(Stroke{lantern, {lantern.x, 0.39F * unit}, 0.003F * unit}, kWoodDark);
    brush.fill(Box{Rect::around(lantern, {size * 2.1F, size * 1.7F}), size * 0.8F},
               Glow{lantern, size * 1.3F, Color::hex(0xffb25e), Color::hex(0xa82c1d)});
    for (const float y : {-0.85F, 0.85F})
      brush.fill(Box{Rect::around(lantern + Vec2{0, y * size}, {size, size * 0.22F})}, kGold);
    brush.fill(Stroke{lantern + Vec2{0, -size}, lantern + Vec2{0, -size * 1.7F}, size * 0.08F},
               kRed);
  }
}

}  // namespace looks
