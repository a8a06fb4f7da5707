// Frames, buttons and bars.
#include "looks/looks.h"
#include "looks/parts.h"

namespace looks {

using namespace theme;

namespace {

// Paints the surfaces of the user interface: windows, cards, rows, fields, buttons, tabs and bars.
// Each painter first insets the brush's area to leave room for a rim or a shadow, then covers it
// from the outside in: shadow, ground, hollow or shine, and lines. The helpers at the top supply
// what these have in common, with paper and wood as colour functions that are handed to a fill. No
// state is kept between calls, so the look depends on the brush's area, the style and the order of
// the fills. Fixed widths keep borders equally thick at different sizes, while small pieces such
// as cells scale with their shorter side.
constexpr Color kBlack{0, 0, 0, 1};
constexpr Color kWhite{1, 1, 1, 1};

// A negative value makes the rectangle larger. More than half of a side would swap its edges.
Rect inset(Rect rect, float by) {
  return {rect.left + by, rect.bottom + by, rect.right - by, rect.top - by};
}

Rect shifted(Rect rect, Vec2 by) {
  return {rect.left + by.x, rect.bottom + by.y, rect.right + by.x, rect.top + by.y};
}

float shortSide(Rect rect) {
  return std::min(rect.width(), rect.height());
}

// A light from above on a shape's upper rim, and a shade on its lower one.
void bevel(Brush& brush, const Box& box, float width, float strength) {
  // Both gradients span the whole box, not the rim: the light is gone at the bottom and the shade
  // at the top, and halfway down the sides each has half its strength.
  const Gradient light = Gradient::down(box.rect, kWhite.withAlpha(strength), kWhite.withAlpha(0));
  const Gradient shade = Gradient::down(box.rect, kBlack.withAlpha(0), kBlack.withAlpha(strength));
  brush.fill(Rim<Box>{box, width}, light);
  brush.fill(Rim<Box>{box, width}, shade);
}

// Paints a soft band along the rim of the lowered box and leaves its middle empty. Call it before
// filling the shape, which then hides the part of the band that lies under it.
void shadow(Brush& brush, const Box& box, float depth, float strength) {
  const Box fallen{shifted(box.rect, {0, -depth / 2}), box.radius};
  brush.fill(Rim<Box>{fallen, 2 * depth}, kBlack.withAlpha(strength), depth);
}

// A shade that falls from the rim into a hollow.
void hollow(Brush& brush, const Box& box, float depth, float strength) {
  const auto shade = [&](Vec2 p) {
    // The distance is negative inside, so this is 1 on the rim and 0 at the full depth. Measuring
    // from a point 0.4 depths higher makes the shade reach 1.4 depths below the upper rim but just
    // 0.6 above the lower one, as if light came from above.
    const float in = std::clamp(1 + box.distance(p + Vec2{0, depth * 0.4F}) / depth, 0.0F, 1.0F);
    return kBlack.withAlpha(strength * in * in);
  };
  // A band of 1.5 depths is enough for those 1.4 and spares the middle.
  brush.fill(Rim<Box>{box, 1.5F * depth}, shade);
}

// Paper has fibres and is a little uneven.
auto paper(Gradient ground) {
  // The gradient is copied into the function, because callers pass a temporary one.
  return [ground](Vec2 p) {
    // Noise that changes more slowly in y than in x gives fibres that run up and down. The second,
    // very slow noise makes broad clouds. Both go by the brush's own units, so the grain does not
    // stretch with the area.
    const float fibre = noise({p.x * 0.9F, p.y * 0.25F});
    const float cloud = noise(p * 0.008F);
    return mix(ground.at(p), Color::hex(0xb99a63), 0.05F * fibre + 0.10F * cloud);
  };
}

// The grain runs along the longer side.
auto wood(Gradient ground, bool upright) {
  return [ground, upright](Vec2 p) {
    // Slowing the noise to 0.03 in one direction draws it out into long streaks along that
    // direction.
    const Vec2 along = upright ? Vec2{p.x, p.y * 0.03F} : Vec2{p.x * 0.03F, p.y};
    return mix(ground.at(p), kWoodDark, 0.45F * roughNoise(along * 0.35F));
  };
}

// Golden fittings that hold a wooden frame together; they leave its paper free.
void fittings(Brush& brush, const Box& frame, float width, float size) {
  const Rect outer = frame.rect;
  for (const Vec2 corner : outer.corners()) {
    // The signs that lead from this corner towards the middle; with them the same steps serve the
    // four corners.
    const Vec2 inwards{corner.x < outer.centre().x ? 1.0F : -1.0F,
                       corner.y < outer.centre().y ? 1.0F : -1.0F};
    const auto fill = [&](float grow, const auto& paint) {
      // The piece of the frame's rim within this square is an angle that follows the rounded
      // corner. Growing it by 2 in length and width leaves a dark edge around the golden piece
      // that comes after.
      const Vec2 end = corner + inwards * (size + grow);
      const Box part{{std::min(corner.x, end.x), std::min(corner.y, end.y),
                      std::max(corner.x, end.x), std::max(corner.y, end.y)}};
      brush.fill(Common<Rim<Box>, Box>{{frame, width + grow}, part}, paint);
    };
    fill(2, kWoodDark);
    fill(0, Gradient{corner, corner + inwards * size, kGoldLight, kGoldDark});
    for (const Vec2 way : {Vec2{1, 0}, Vec2{0, 1}}) {
      // Puts the rivet on the middle line of the arm, half a width from its end. With a width of
      // 14 and a size of 64 the two sit at (57, 7) and (7, 57) from the corner.
      const Vec2 across{width / 2 * way.y, width / 2 * way.x};
      const Vec2 rivet = way * (size - width / 2) + across;
      brush.fill(Disc{corner + Vec2{rivet.x * inwards.x, rivet.y * inwards.y}, width * 0.17F},
                 darker(kGoldDark, 0.45F));
    }
  }
}

// A golden bracket for one corner of a frame; the signs turn it to the others.
void cornerPiece(Brush& brush, Vec2 corner, Vec2 inwards, float size) {
  // The outline of an angle with arms 0.62 long and 0.3 wide. The first point comes again at the
  // end to close it.
  constexpr Vec2 kWay[] = {{0.62F, 0.3F}, {0.3F, 0.3F}, {0.3F, 0.62F}, {0, 0.62F},
                           {0, 0},        {0.62F, 0},   {0.62F, 0.3F}};
  const auto at = [&](Vec2 p) {
    return corner + Vec2{p.x * inwards.x * size, p.y * inwards.y * size};
  };
  // The dark copy comes first and 1.5 lower. This offset is not mirrored, so the shadow falls
  // downwards at the upper and the lower corners alike.
  for (const auto& [offset, color] :
       {std::pair{Vec2{0, -1.5F}, kWoodDark}, std::pair{Vec2{}, kGold}})
    for (std::size_t i = 1; i < std::size(kWay); ++i)
      brush.fill(Stroke{at(kWay[i - 1]) + offset, at(kWay[i]) + offset, size * 0.085F}, color);
}

void cornerPieces(Brush& brush, Rect corners, float size) {
  // Each pair is the direction inwards and so also tells the corner: a positive x belongs to the
  // left edge, a positive y to the bottom.
  for (const Vec2 side : {Vec2{1, 1}, Vec2{-1, 1}, Vec2{1, -1}, Vec2{-1, -1}})
    cornerPiece(
        brush,
        {side.x > 0 ? corners.left : corners.right, side.y > 0 ? corners.bottom : corners.top},
        side, size);
}

}  // namespace

void paintWindow(Brush& brush, const LookStyle&) {
  constexpr float kFrame = 14, kMargin = 8;
  const Rect outer = inset(brush.area(), kMargin);
  const Box frame{outer, 16};
  shadow(brush, frame, kMargin, 0.55F);
  brush.fill(Rim<Box>{frame, kFrame},
             wood(Gradient::down(outer, Color::hex(0x7d4f2e), Color::hex(0x4c2e1b)), false));
  bevel(brush, frame, 2, 0.35F);
  const Box inner{inset(outer, kFrame), 6};
  // This strip covers 10 to 16 units from the outer edge, and the golden one after it 11.5 to
  // 15.5. The paper then hides what lies beyond 14, which leaves 1.5 of dark and 2.5 of gold along
  // the wood.
  brush.fill(Rim<Box>{{inset(outer, kFrame - 4), 9}, 6}, kWoodDark);
  brush.fill(Rim<Box>{{inset(outer, kFrame - 2.5F), 8}, 4},
             Gradient::down(outer, kGoldLight, kGoldDark));
  brush.fill(inner, paper(Gradient::down(outer, Color::hex(0xfaf0da), Color::hex(0xecdab4))));
  hollow(brush, inner, 16, 0.28F);
  // Last, so that the fittings lie over wood, bevel and golden line. They grow with the window up
  // to 64, which is reached at a shorter side of 400.
  fittings(brush, frame, kFrame, std::min(64.0F, shortSide(outer) * 0.16F));
}

void paintCardBack(Brush& brush, const LookStyle&) {
  constexpr float kMargin = 6, kRim = 16;
  const Box card{inset(brush.area(), kMargin), 20};
  shadow(brush, card, kMargin, 0.5F);
  brush.fill(card, Gradient::down(card.rect, Color::hex(0xb03a2c), Color::hex(0x641a15)));
  // Made once from the whole card, so that the outer and the inner line have the same tone at the
  // same height.
  const Gradient gold = Gradient::down(card.rect, kGoldLight, kGoldDark);
  brush.fill(Rim<Box>{card, 4}, gold);
  brush.fill(Rim<Box>{{inset(card.rect, kRim), 10}, 2}, gold);
  // Twice as far in as the inner line, which keeps the brackets clear of it.
  cornerPieces(brush, inset(card.rect, 2 * kRim), shortSide(card.rect) * 0.2F);
}

void paintPanel(Brush& brush, const LookStyle&) {
  const Box box{inset(brush.area(), 1), 12};
  brush.fill(box, paper(Gradient::down(box.rect, Color::hex(0xe4d0a6), Color::hex(0xeadab6))));
  hollow(brush, box, 10, 0.22F);
  // The line comes after the hollow, whose shade would otherwise darken it.
  brush.fill(Rim<Box>{box, 1.5F}, Color::hex(0xa9824f));
}

void paintPaper(Brush& brush, const LookStyle&) {
  const Rect area = brush.area();
  brush.fill(Box{area}, paper(Gradient::down(area, kPaperLight, kPaperDark)));
}

void paintTitle(Brush& brush, const LookStyle&) {
  const Rect area = inset(brush.area(), 5);
  const float notch = area.height() * 0.28F;
  const auto plaque = [&](float by) {
    // A flat hexagon with its points at the left and right. The notch keeps its width while the
    // rectangle shrinks, so smaller plaques nest inside the larger ones.
    const Rect r = inset(area, by);
    return Polygon{{{r.left, r.centre().y},
                    {r.left + notch, r.top},
                    {r.right - notch, r.top},
                    {r.right, r.centre().y},
                    {r.right - notch, r.bottom},
                    {r.left + notch, r.bottom}}};
  };
  brush.fill(plaque(0), kBlack.withAlpha(0.5F), 5);
  brush.fill(plaque(0), Gradient::down(area, kGoldLight, kGoldDark));
  brush.fill(plaque(3), Gradient::down(area, Color::hex(0xa53a2a), Color::hex(0x6d1f17)));
  brush.fill(Rim<Polygon>{plaque(8), 1.2F}, kGold.withAlpha(0.7F));
}

void paintTopBar(Brush& brush, const LookStyle&) {
  constexpr float kShadow = 10, kGoldLine = 3;
  const Rect area = brush.area();
  // The lowest 10 units of the area belong to the shadow, so the wood ends above the area's
  // bottom.
  const Rect board{area.left, area.bottom + kShadow, area.right, area.top};
  // Darkest right under the board and gone at the bottom. The gradient's rectangle has no width,
  // as just its height counts.
  brush.fill(Box{{area.left, area.bottom, area.right, board.bottom}},
             Gradient::down({0, area.bottom, 0, board.bottom}, kBlack.withAlpha(0.45F),
                            kBlack.withAlpha(0)));
  brush.fill(Box{board},
             wood(Gradient::down(board, Color::hex(0x4a2d1c), Color::hex(0x6f452a)), false));
  const Rect line{board.left, board.bottom, board.right, board.bottom + kGoldLine};
  brush.fill(Box{line}, Gradient::down(line, kGoldLight, kGoldDark));
  // A second line, 7 units higher than the first, with 4 units of wood between them.
  brush.fill(Box{shifted(line, {0, kGoldLine + 4})}, kGoldDark.withAlpha(0.5F));
}

// Lines that run out to both sides; the middle is free for the words.
void paintHeading(Brush& brush, const LookStyle&) {
  const Rect area = brush.area();
  // The lines start a fifth of the width from the middle. In an area of 300 by 20 they run from 60
  // to 150, and the gems, which reach 10 inwards, leave -50 to 50 for the words.
  const float from = area.width() * 0.2F, to = area.width() / 2, gem = area.height() / 2;
  for (const float side : {-1.0F, 1.0F}) {
    // The colour stays the same and just its alpha runs out, so the line does not change its tone
    // as it ends.
    const Gradient fade{{side * from, 0}, {side * to, 0}, kGoldDark, kGoldDark.withAlpha(0)};
    brush.fill(Stroke{{side * from, 0}, {side * to, 0}, 2}, fade);
    brush.fill(Polygon{{{side * from, gem},
                        {side * from + gem, 0},
                        {side * from, -gem},
                        {side * from - gem, 0}}},
               kGoldDark);
  }
}

void paintRow(Brush& brush, const LookStyle&) {
  const Box box{inset(brush.area(), 3), 10};
  shadow(brush, box, 3, 0.30F);
  brush.fill(box, paper(Gradient::down(box.rect, kPaperLight, Color::hex(0xf2e2c0))));
  brush.fill(Rim<Box>{box, 1.2F}, Color::hex(0xc6a46c));
  // A light line right inside the brown one, which makes the row look raised.
  brush.fill(Rim<Box>{{inset(box.rect, 1.2F), 9}, 1.2F}, kWhite.withAlpha(0.5F));
}

void paintCell(Brush& brush, const LookStyle&) {
  // Radius and hollow are shares of the shorter side, so that small and large cells look alike.
  const Box box{inset(brush.area(), 1), shortSide(brush.area()) * 0.1F};
  brush.fill(box, Gradient::down(box.rect, Color::hex(0x54382a), Color::hex(0x6d4c37)));
  hollow(brush, box, shortSide(box.rect) * 0.14F, 0.5F);
  brush.fill(Rim<Box>{box, 2}, Gradient::down(box.rect, kGoldDark, Color::hex(0xb98a45)));
}

void paintInput(Brush& brush, const LookStyle&) {
  const Box box{inset(brush.area(), 1), 8};
  brush.fill(box, Gradient::down(box.rect, Color::hex(0xf6ecd6), kPaperLight));
  hollow(brush, box, 7, 0.25F);
  brush.fill(Rim<Box>{box, 1.5F}, Color::hex(0x94703f));
}

void paintTip(Brush& brush, const LookStyle&) {
  const Rect area = brush.area();
  const auto fading = [&](Color color) {  // towards both ends
    // Takes colour and area by value, since the colour is gone once the outer function has
    // returned.
    return [=](Vec2 p) {
      const float out = std::abs(p.x) / (area.width() / 2);
      // Full strength up to about 0.62 of the way out, where 2.6 * (1 - out) falls below 1, then
      // down to nothing at the end. It multiplies the colour's own alpha, so the translucent
      // ground stays translucent.
      return color.withAlpha(color.a * std::clamp(2.6F * (1 - out), 0.0F, 1.0F));
    };
  };
  brush.fill(Box{area}, fading(Color::hex(0x241811, 0.9F)));
  for (const float y : {area.top - 2, area.bottom + 2})
    brush.fill(Box{{area.left, y - 1, area.right, y + 1}}, fading(kGold));
}

// A scroll that hangs on a wall: silk, paper, and a rod at both ends.
void paintScroll(Brush& brush, const LookStyle& style) {
  constexpr float kRod = 26, kSilk = 16;
  const Rect area = brush.area();
  // The silk ends at the middle of each rod, so that the rods, painted later, cover its upper and
  // lower edges.
  const Rect silk{area.left + 12, area.bottom + kRod / 2, area.right - 12, area.top - kRod / 2};
  brush.fill(Box{shifted(silk, {5, -5})}, kBlack.withAlpha(0.4F), 7);
  brush.fill(Box{silk},
             Gradient::down(silk, lighter(style.color, 0.08F), darker(style.color, 0.2F)));
  // Two lines, 3 units inside the outer and the inner edge of the silk border.
  for (const float edge : {3.0F, kSilk - 3})
    brush.fill(Rim<Box>{Box{inset(silk, edge)}, 1.5F}, kGold.withAlpha(0.8F));
  const Rect sheet = inset(silk, kSilk);
  brush.fill(Box{sheet}, paper(Gradient::down(sheet, kPaperLight, kPaper)));
  for (const float y : {area.top - kRod / 2, area.bottom + kRod / 2}) {
    // The rod is 14 shorter than the area is wide. The knobs are 14 wide and centred on its ends,
    // so they finish level with the area's sides.
    const Rect rod = Rect::around({0, y}, {area.width() - 14, kRod});
    brush.fill(Box{rod, 5}, Gradient::down(rod, lighter(kWood, 0.25F), kWoodDark));
    for (const float x : {rod.left, rod.right})
      brush.fill(Box{Rect::around({x, y}, {14, kRod + 4}), 5},
                 Gradient::down(rod, kGoldLight, kGoldDark));
  }
}

// Dark lacquer that lets the picture behind it through a little.
void paintLacquer(Brush& brush, const LookStyle&) {
  const Rect area = brush.area();
  // The 56 caps the radius at 16.8, and a low or narrow box gets a smaller one.
  const Box box{inset(area, 2), std::min({area.width(), area.height(), 56.0F}) * 0.3F};
  brush.fill(box, kBlack.withAlpha(0.35F), 2);
  brush.fill(box,
             Gradient::down(box.rect, Color::hex(0x3a2418, 0.86F), Color::hex(0x1f130d, 0.9F)));
  brush.fill(Rim<Box>{box, 2}, Gradient::down(box.rect, kGoldLight, kGoldDark));
}

void paintMask(Brush& brush, const LookStyle&) {
  brush.fill(Box{brush.area()}, Color::hex(0x0e0a08, 0.72F));
}

void paintQuality(Brush& brush, const LookStyle& style) {
  const Rect area = inset(brush.area(), 1);
  const float side = shortSide(area), width = side * 0.06F, radius = side * 0.1F;
  const Box box{area, radius};
  const Gradient metal{{area.left, area.top},
                       {area.right, area.bottom},
                       lighter(style.color, 0.45F),
                       darker(style.color, 0.35F)};
  // The opening inside the metal. The shine follows this shape, so it has to match the rim's
  // width.
  const Box inner{inset(area, width), radius - width / 2};
  const auto shine = [&](Vec2 p) {
    // Strongest at the metal and gone after 0.16 of the side. The middle stays transparent, so
    // whatever lies under the frame shows through.
    const float in = std::clamp(1 + inner.distance(p) / (side * 0.16F), 0.0F, 1.0F);
    return style.color.withAlpha(0.55F * in * in);
  };
  brush.fill(inner, shine);
  brush.fill(Rim<Box>{box, width}, metal);
  brush.fill(Rim<Box>{box, 1.2F}, darker(style.color, 0.6F));
  brush.fill(Rim<Box>{{inset(area, width - 1), radius - width / 2}, 1.2F},
             darker(style.color, 0.55F));
  for (const Vec2 corner : area.corners()) {
    // Pulls the corner towards the origin, which works because the area lies around it. In a
    // square with a side of 100 the width is 6, and the corner moves from 50 to 45.8.
    const Vec2 at = corner * (1 - width * 1.4F / side);
    const float size = width * 1.25F;
    const Polygon gem{
        {at + Vec2{0, size}, at + Vec2{size, 0}, at + Vec2{0, -size}, at + Vec2{-size, 0}}};
    brush.fill(gem, darker(style.color, 0.5F));
    brush.fill(Polygon{{at + Vec2{0, size * 0.6F}, at + Vec2{size * 0.6F, 0},
                        at + Vec2{0, -size * 0.6F}, at + Vec2{-size * 0.6F, 0}}},
               lighter(style.color, 0.6F));
  }
}

void paintButton(Brush& brush, const LookStyle& style) {
  const Rect area = inset(brush.area(), 4);
  // The radius stops growing at 18, from a side of about 69, so that large buttons keep straight
  // edges.
  const float side = shortSide(area), radius = std::min(side * 0.26F, 18.0F);
  const Box box{area, radius};
  shadow(brush, box, 4, 0.5F);
  brush.fill(box, Gradient::down(area, kGoldLight, kGoldDark));
  // Leaves 2.5 units of the gold as a border.
  const Box body{inset(area, 2.5F), radius - 2};
  brush.fill(body, Gradient::down(area, lighter(style.color, 0.16F), darker(style.color, 0.28F)));
  const Rect upper{body.rect.left, body.rect.centre().y, body.rect.right, body.rect.top};
  // The shine is cut with the body, so that it keeps to the rounded upper corners and ends at half
  // height.
  brush.fill(Common<Box, Box>{body, {upper, 0}},
             Gradient::down(upper, kWhite.withAlpha(0.22F), kWhite.withAlpha(0.04F)));
  // At least 2, because a small button's radius less 5 could fall below zero.
  brush.fill(Rim<Box>{{inset(area, 6), std::max(2.0F, radius - 5)}, 1},
             kGoldLight.withAlpha(0.35F));
  brush.fill(Rim<Box>{body, 1.2F}, darker(style.color, 0.55F));
}

void paintRoundButton(Brush& brush, const LookStyle& style) {
  // Leaves 4 units around the medal for its shadow, whose box becomes a circle because its radius
  // is half its side.
  const float radius = shortSide(brush.area()) / 2 - 4;
  shadow(brush, {Rect::around({}, {2 * radius, 2 * radius}), radius}, 4, 0.55F);
  paintMedal(brush, radius, style);
  paintRaisedSign(brush, style, radius * 0.86F);
}

void paintTabOn(Brush& brush, const LookStyle&) {
  const Rect area = inset(brush.area(), 2);
  const Box box{area, std::min(12.0F, shortSide(area) * 0.2F)};
  shadow(brush, box, 3, 0.4F);
  brush.fill(box, Gradient::down(area, kGoldLight, kGold));
  // The paper leaves 3 units of gold around it. The tab that is off has the same outline, so that
  // switching does not change its shape.
  brush.fill(Box{inset(area, 3), box.radius - 2},
             paper(Gradient::down(area, kPaperLight, Color::hex(0xf1dcae))));
}

void paintTabOff(Brush& brush, const LookStyle&) {
  const Rect area = inset(brush.area(), 2);
  const Box box{area, std::min(12.0F, shortSide(area) * 0.2F)};
  // A tab that is higher than wide gets its grain up and down.
  const bool upright = area.height() > area.width();
  brush.fill(box, wood(Gradient::down(area, Color::hex(0x7f5637), Color::hex(0x5a3822)), upright));
  bevel(brush, box, 1.5F, 0.35F);
}

void paintBar(Brush& brush, const LookStyle& style) {
  const Rect area = brush.area();
  // Half the shorter side as the radius makes the ends round. paintBarBack does the same, so bar
  // and ground fit together if they have equal areas.
  const Box box{area, shortSide(area) / 2};
  brush.fill(box, Gradient::down(area, lighter(style.color, 0.25F), darker(style.color, 0.25F)));
  // A narrow streak from 16% to 42% below the top, shortened at both ends to stay inside the round
  // caps.
  const Rect shine{area.left + box.radius * 0.6F, area.top - area.height() * 0.42F,
                   area.right - box.radius * 0.6F, area.top - area.height() * 0.16F};
  brush.fill(Box{shine, shine.height() / 2}, kWhite.withAlpha(0.3F));
  brush.fill(Rim<Box>{box, 1}, darker(style.color, 0.45F));
}

void paintBarBack(Brush& brush, const LookStyle&) {
  const Box box{brush.area(), shortSide(brush.area()) / 2};
  brush.fill(box, Gradient::down(box.rect, Color::hex(0x2c1c12), Color::hex(0x55392a)));
  hollow(brush, box, shortSide(box.rect) * 0.35F, 0.5F);
  brush.fill(Rim<Box>{box, 1.2F}, Color::hex(0x9a7440));
}

void paintThumb(Brush& brush, const LookStyle&) {
  // The radius is exactly half the shorter side of the inset box, so the ends are round whether
  // the thumb stands or lies.
  const Box box{inset(brush.area(), 1), shortSide(brush.area()) / 2 - 1};
  brush.fill(box, Gradient::down(box.rect, Color::hex(0xd9a552), Color::hex(0x9c6b2a)));
  bevel(brush, box, 1.5F, 0.4F);
}

}  // namespace looks
