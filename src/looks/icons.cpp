// Icons, signs and portraits.
#include <numbers>

#include "engine/core/utf8.h"
#include "looks/looks.h"
#include "looks/parts.h"

namespace looks {

using namespace theme;

namespace {

// Paints icons, signs, heroes and goods as layers of simple shapes around the middle of the
// picture, with sizes taken mostly from its shorter side. A sign is either built from the strokes
// in a table or written as text, and paintSign makes that choice for the buttons as well. For a
// hero the name is turned into a Person first, and the figure is then built up from behind to the
// front on a coloured tile. Heroes and goods finish with a rim over the tile's edge. Nothing is
// stored between calls, so order matters just within each painter.
constexpr Color kBlack{0, 0, 0, 1};
constexpr Color kWhite{1, 1, 1, 1};
constexpr Color kHair = Color::hex(0x2b211d);
constexpr float kPi = std::numbers::pi_v<float>;

// Keeps an icon square and inside the area when the area is not square itself.
float side(const Brush& brush) {
  return std::min(brush.area().width(), brush.area().height());
}

// One line of a sign. A sign has as many entries as strokes, found by comparing the name, so
// another stroke or sign needs just another entry.
struct SignStroke {
  std::string_view sign;
  Vec2 from, to;
};
// From -1 to 1 in both directions.
constexpr SignStroke kSigns[] = {
    {"cross", {-0.6F, -0.6F}, {0.6F, 0.6F}},  {"cross", {-0.6F, 0.6F}, {0.6F, -0.6F}},
    {"plus", {-0.7F, 0}, {0.7F, 0}},          {"plus", {0, -0.7F}, {0, 0.7F}},
    {"minus", {-0.7F, 0}, {0.7F, 0}},         {"left", {0.35F, 0.7F}, {-0.4F, 0}},
    {"left", {-0.4F, 0}, {0.35F, -0.7F}},     {"right", {-0.35F, 0.7F}, {0.4F, 0}},
    {"right", {0.4F, 0}, {-0.35F, -0.7F}},    {"up", {-0.7F, -0.35F}, {0, 0.4F}},
    {"up", {0, 0.4F}, {0.7F, -0.35F}},        {"down", {-0.7F, 0.35F}, {0, -0.4F}},
    {"down", {0, -0.4F}, {0.7F, 0.35F}},      {"check", {-0.7F, 0.05F}, {-0.2F, -0.5F}},
    {"check", {-0.2F, -0.5F}, {0.75F, 0.6F}}, {"back", {-0.65F, 0}, {0.7F, 0}},
    {"back", {-0.65F, 0}, {-0.1F, 0.55F}},    {"back", {-0.65F, 0}, {-0.1F, -0.55F}},
};

Polygon star(Vec2 centre, float radius) {
  constexpr float kInner = 0.5F;
  Polygon shape;
  for (int i = 0; i < 10; ++i) {
    // Steps of 36 degrees from straight up, with outer and inner corners in turn, so the first
    // point is on top.
    const float angle = kPi / 2 + kPi / 5 * static_cast<float>(i);
    const float out = i % 2 == 0 ? radius : radius * kInner;
    shape.corners.push_back(centre + Vec2{std::cos(angle), std::sin(angle)} * out);
  }
  // Rounds the corners in proportion to the star.
  shape.radius = radius * 0.08F;
  return shape;
}

// Corners and radius are shares of the size, which lets a shape be written down once for pictures
// of different sizes.
Polygon scaled(std::initializer_list<Vec2> corners, float size, float radius = 0) {
  Polygon shape;
  for (const Vec2 corner : corners) shape.corners.push_back(corner * size);
  shape.radius = radius * size;
  return shape;
}

// The ground of a portrait or an item: full to the rim, so that a quality frame closes it.
Box tile(Brush& brush, Color color) {
  const float size = side(brush);
  const Box box{Rect::around({}, {size, size}), size * 0.1F};
  brush.fill(box,
             Glow{{0, size * 0.12F}, size * 0.72F, lighter(color, 0.3F), darker(color, 0.45F)});
  // Handed back so that callers can cut a figure to it and draw its rim last.
  return box;
}

// The order counts: personOf picks one of the first three by number, so Buns has to stay behind
// them.
enum class Head { Knot, Helmet, Hat, Buns };  // Buns: a lady's
// personOf turns 0 to 2 into these, so a new order would change the beards of heroes who are not
// in the table.
enum class Beard { None, Short, Long };

// The name is a view. In a Person made from a caller's name it is valid just as long as that text.
struct Person {
  std::string_view name;
  Color robe;
  Head head;
  Beard beard;
  Color skin = Color::hex(0xeac9a2);
};
// Those whom every player would recognise.
constexpr Person kKnown[] = {
    {"关羽", Color::hex(0x4c8a52), Head::Knot, Beard::Long, Color::hex(0xcf7f5e)},
    {"张飞", Color::hex(0x54586c), Head::Helmet, Beard::Short, Color::hex(0xc99b73)},
    {"刘备", Color::hex(0xb98a3a), Head::Hat, Beard::Short},
    {"诸葛亮", Color::hex(0x7f9aa8), Head::Hat, Beard::Short},
    {"赵云", Color::hex(0x5f92bd), Head::Helmet, Beard::None},
    {"曹操", Color::hex(0x6a4a78), Head::Hat, Beard::Long},
    {"吕布", Color::hex(0xa8403a), Head::Helmet, Beard::None},
    {"周瑜", Color::hex(0xb8563e), Head::Knot, Beard::None},
    {"孙权", Color::hex(0xb0702e), Head::Hat, Beard::Long},
    {"少主", Color::hex(0x3f7fb5), Head::Knot, Beard::None},
};

// Characters that only ladies' names have.
bool isLady(std::string_view name) {
  constexpr std::string_view kLadies = "蝉乔香姬氏妃英娘姝嬛琰禄屏环女";
  while (!name.empty()) {
    // Goes by whole characters, because one of these takes several bytes.
    const std::string_view character = cutToCharacters(name, 1);
    // Single bytes are plain ASCII and are passed over. One match anywhere in the name is enough.
    if (character.size() > 1 && kLadies.find(character) != std::string_view::npos) return true;
    name.remove_prefix(character.size());
  }
  return false;
}

Person personOf(std::string_view name, Color robe) {
  // The table comes first, so its robe wins over the colour passed in. Comparing the beginning
  // lets a name with something added still find its entry.
  for (const Person& known : kKnown)
    if (name.starts_with(known.name)) return known;
  if (isLady(name)) return {name, robe, Head::Buns, Beard::None};
  const uint32_t number = numberOfName(name);
  // Dividing by 7 before the second remainder keeps the beard from following the head. The number
  // 23 gives 23 % 3 = 2, a hat, and 23 / 7 % 3 = 0, no beard.
  return {name, robe, static_cast<Head>(number % 3), static_cast<Beard>(number / 7 % 3)};
}

void paintFace(Brush& brush, float size, const Person& person) {
  const auto at = [size](float x, float y) { return Vec2{x * size, y * size}; };
  const bool lady = person.head == Head::Buns;
  brush.fill(Box{{-0.135F * size, -0.1F * size, 0.135F * size, 0.2F * size}, 0.13F * size},
             person.skin);
  for (const float side : {-1.0F, 1.0F}) {
    // A lady's brows are thin and almost level; the others are thicker and rise outwards.
    brush.fill(Stroke{at(side * 0.035F, lady ? 0.08F : 0.075F),
                      at(side * 0.09F, lady ? 0.085F : 0.1F), size * (lady ? 0.01F : 0.018F)},
               kHair);
    brush.fill(Stroke{at(side * 0.045F, 0.04F), at(side * 0.078F, 0.042F), size * 0.017F}, kHair);
  }
  if (lady) {
    brush.fill(Stroke{at(-0.014F, -0.045F), at(0.014F, -0.045F), size * 0.018F}, kRed);
    // Leaves before the broader mouth and the beard.
    return;
  }
  brush.fill(Stroke{at(-0.05F, -0.03F), at(0.05F, -0.03F), size * 0.016F}, kHair);
  if (person.beard == Beard::None) return;
  // The chin is at -0.1, so a short beard hangs 0.07 below it and a long one 0.23.
  const float end = person.beard == Beard::Short ? -0.17F : -0.33F;
  const float width = person.beard == Beard::Short ? 0.09F : 0.075F;
  // The fourth corner pulls the upper edge down in the middle, so that the beard begins under the
  // line of the mouth.
  brush.fill(scaled({{-width, -0.035F}, {0, end}, {width, -0.035F}, {0, -0.05F}}, size, 0.018F),
             kHair);
}

void paintHead(Brush& brush, float size, const Person& person) {
  const auto at = [size](float x, float y) { return Vec2{x * size, y * size}; };
  // What covers the skull, down to a line across the forehead.
  const auto cap = [size](float half, float top, float line) {
    // What two boxes share: a rounded one around the skull and a plain one that starts at the
    // line. The radius is a little less than half the width, which gives a round top.
    return Common<Box, Box>{
        {{-half * size, -0.1F * size, half * size, top * size}, (half - 0.01F) * size},
        {{-size, line * size, size, size}, 0}};
  };
  // Goes over the face, so paintFace has to come first. Each kind of head then adds its own parts
  // to this hair.
  brush.fill(cap(0.15F, 0.23F, 0.115F), kHair);
  switch (person.head) {
    case Head::Knot:
      brush.fill(Disc{at(0, 0.28F), 0.06F * size}, kHair);
      brush.fill(Stroke{at(-0.14F, 0.13F), at(0.14F, 0.13F), size * 0.035F}, person.robe);
      brush.fill(Stroke{at(-0.05F, 0.235F), at(0.05F, 0.235F), size * 0.028F}, kGold);
      break;
    case Head::Helmet:
      // The plume is painted before the helmet, which covers its foot.
      brush.fill(Stroke{at(0, 0.28F), at(0.14F, 0.4F), size * 0.07F}, kRed);
      brush.fill(Stroke{at(0.14F, 0.4F), at(0.24F, 0.3F), size * 0.05F}, kRed);
      // Wider, higher and lower down than the hair, so that no hair shows around the metal.
      brush.fill(cap(0.165F, 0.26F, 0.1F), Gradient{at(-0.15F, 0.25F), at(0.15F, 0.1F),
                                                    Color::hex(0xd8d2c4), Color::hex(0x77736c)});
      brush.fill(Stroke{at(-0.165F, 0.11F), at(0.165F, 0.11F), size * 0.035F}, kGold);
      brush.fill(Disc{at(0, 0.17F), 0.028F * size}, kRed);
      break;
    case Head::Hat:
      brush.fill(
          scaled({{-0.15F, 0.14F}, {-0.11F, 0.33F}, {0.11F, 0.33F}, {0.15F, 0.14F}}, size, 0.015F),
          kHair);
      // The band covers the seam between hat and hair.
      brush.fill(Stroke{at(-0.16F, 0.15F), at(0.16F, 0.15F), size * 0.04F},
                 darker(person.robe, 0.3F));
      brush.fill(Disc{at(0, 0.24F), 0.025F * size}, kGold);
      break;
    case Head::Buns:
      for (const float side : {-1.0F, 1.0F}) {
        brush.fill(Disc{at(side * 0.1F, 0.26F), 0.07F * size}, kHair);
        brush.fill(Disc{at(side * 0.1F, 0.2F), 0.02F * size}, kGold);
        // A strand beside each cheek, over the edge of the face.
        brush.fill(Stroke{at(side * 0.15F, 0.08F), at(side * 0.155F, -0.1F), size * 0.03F}, kHair);
      }
      break;
  }
}

void paintPerson(Brush& brush, float size, const Box& ground, const Person& person) {
  const auto at = [size](float x, float y) { return Vec2{x * size, y * size}; };
  // The first of the layers, because shoulders, neck and face have to cover it.
  if (person.head == Head::Buns)  // long hair behind the shoulders
    brush.fill(
        scaled({{-0.17F, -0.3F}, {-0.16F, 0.1F}, {0.16F, 0.1F}, {0.17F, -0.3F}}, size, 0.05F),
        kHair);
  const Polygon shoulders = scaled({{-0.46F, -0.6F},
                                    {-0.36F, -0.27F},
                                    {-0.13F, -0.17F},
                                    {0.13F, -0.17F},
                                    {0.36F, -0.27F},
                                    {0.46F, -0.6F}},
                                   size, 0.03F);
  // The shoulders reach down to -0.6 but the tile ends at -0.5, so they are cut to the tile and
  // its rounded corners.
  brush.fill(Common<Polygon, Box>{shoulders, ground}, darker(person.robe, 0.35F));
  brush.fill(
      scaled({{-0.06F, -0.2F}, {0.06F, -0.2F}, {0.05F, -0.05F}, {-0.05F, -0.05F}}, size, 0.01F),
      darker(person.skin, 0.12F));
  brush.fill(Stroke{at(-0.11F, -0.15F), at(0.03F, -0.4F), size * 0.035F}, kGold);
  // Shorter than the other edge of the collar: it stops about where it meets that one, which looks
  // as if one side of the robe lay over the other.
  brush.fill(Stroke{at(0.11F, -0.15F), at(-0.02F, -0.32F), size * 0.035F}, kGold);
  paintFace(brush, size, person);
  paintHead(brush, size, person);
}

// Goods that are known by a number only get a sign that stays theirs.
std::string_view signOfItem(std::string_view name) {
  // Hides the table of strokes of the same name inside this function. Each character must take
  // three bytes in UTF-8, since count and position are worked out from that.
  constexpr std::string_view kSigns = "丹符印玉书剑甲石旗弓冠靴";
  constexpr uint32_t kCount = kSigns.size() / 3;
  // A name that does not start with a digit, or is empty, goes by its own first character.
  if (name.empty() || name[0] < '0' || name[0] > '9') return cutToCharacters(name, 1);
  // There are 12 characters. The number 17 leaves 5, which starts at byte 15 and is the sixth of
  // them.
  return kSigns.substr(numberOfName(name) % kCount * 3, 3);
}

}  // namespace

// size is the full extent, so the table's range from -1 to 1 is multiplied by half of it. What has
// no strokes in the table is written as text, which lets callers pass either kind.
void paintSign(Brush& brush, std::string_view sign, Vec2 centre, float size, Color color) {
  bool drawn = false;
  for (const SignStroke& stroke : kSigns) {
    if (stroke.sign != sign) continue;
    drawn = true;
    brush.fill(
        Stroke{centre + stroke.from * (size / 2), centre + stroke.to * (size / 2), size * 0.17F},
        color);
  }
  if (!drawn) brush.write(sign, centre, size, color);
}

void paintBareSign(Brush& brush, const LookStyle& style) {
  const float size = side(brush) * 0.9F;
  // The dark strokes are wider by 0.04 of the size on each side and form an outline. They have to
  // be complete before the light ones start, or a later dark stroke would cut across an earlier
  // light one. A written sign gets no outline.
  for (const SignStroke& stroke : kSigns)
    if (stroke.sign == style.sign)
      brush.fill(Stroke{stroke.from * (size / 2), stroke.to * (size / 2), size * 0.25F},
                 darker(style.color, 0.6F));
  paintSign(brush, style.sign, {}, size, style.color);
}

void paintStar(Brush& brush, const LookStyle&) {
  const float radius = side(brush) * 0.44F;
  // Larger and lower than the star that follows, so more of it shows at the bottom, like a thick
  // edge.
  brush.fill(star({0, -radius * 0.08F}, radius), Color::hex(0x6e3d0c));
  brush.fill(star({0, -radius * 0.05F}, radius * 0.86F),
             Gradient{{0, radius}, {0, -radius}, Color::hex(0xffe98f), Color::hex(0xee9a1f)});
  brush.fill(star({-radius * 0.05F, radius * 0.08F}, radius * 0.45F), kWhite.withAlpha(0.35F),
             radius * 0.15F);
}

void paintStarOff(Brush& brush, const LookStyle&) {
  const float radius = side(brush) * 0.44F;
  // Place and size are those of paintStar, so a row of won and missing stars lines up.
  brush.fill(star({0, -radius * 0.08F}, radius), Color::hex(0x4a372a, 0.85F));
  brush.fill(star({0, -radius * 0.05F}, radius * 0.84F),
             Gradient{{0, radius}, {0, -radius}, Color::hex(0x75614f), Color::hex(0x998472)});
}

// A ring of dots that fade one after the other; it turns while somebody waits.
void paintWait(Brush& brush, const LookStyle& style) {
  constexpr int kDots = 10;
  const float size = side(brush);
  for (int i = 0; i < kDots; ++i) {
    const float share = static_cast<float>(i) / kDots;
    const float angle = share * 2 * kPi;
    // Sine for x and cosine for y start at the top and go round clockwise.
    const Vec2 at = Vec2{std::sin(angle), std::cos(angle)} * (size * 0.4F);
    // The dots grow and become denser along the way, from an alpha of 0.15 for the first to 0.915
    // for the last, which then stands next to the faintest.
    brush.fill(Disc{at, size * (0.035F + 0.055F * share)},
               lighter(style.color, 0.3F).withAlpha(0.15F + 0.85F * share));
  }
}

void paintDot(Brush& brush, const LookStyle& style) {
  const float radius = side(brush) * 0.44F;
  brush.fill(Disc{{0, -radius * 0.08F}, radius}, kBlack.withAlpha(0.4F), radius * 0.15F);
  brush.fill(Disc{{}, radius * 0.95F}, kPaperLight);
  // The light's centre is up and to the left, which makes the flat disc look round.
  brush.fill(Disc{{}, radius * 0.8F}, Glow{{-radius * 0.25F, radius * 0.3F},
                                           radius * 1.3F,
                                           lighter(style.color, 0.35F),
                                           style.color});
}

void paintDice(Brush& brush, const LookStyle& style) {
  const float size = side(brush), pip = size * 0.085F;
  const Box box{Rect::around({}, {size * 0.86F, size * 0.86F}), size * 0.18F};
  brush.fill(box, kBlack.withAlpha(0.5F), size * 0.05F);
  brush.fill(box, Gradient::down(box.rect, kPaperLight, kPaperDark));
  brush.fill(Rim<Box>{box, size * 0.03F}, kGoldDark);
  for (const float x : {-0.22F, 0.22F})
    for (const float y : {-0.22F, 0.22F}) brush.fill(Disc{Vec2{x, y} * size, pip}, kHair);
  // The fifth pip is larger and takes the style's colour.
  brush.fill(Disc{{}, pip * 1.3F}, style.color);
}

void paintIngot(Brush& brush, const LookStyle&) {
  const float size = side(brush);
  const Color edge = Color::hex(0x8a4f10);
  // A boat with raised ends: a disc, less the one above it.
  const auto boat = [size](float grow) {
    // Growing enlarges the first disc and shrinks the one taken away, so the edge gets wider above
    // and below. In the middle the plain boat reaches from -0.27 to -0.03, the dark one from -0.3
    // to 0.
    return Without<Disc, Disc>{{{0, 0.2F * size}, (0.47F + grow) * size},
                               {{0, 0.47F * size}, (0.5F - grow) * size}};
  };
  const Vec2 dome{0, 0.03F * size};
  // The dome goes first, so that the boat hides its lower part.
  brush.fill(Disc{dome, 0.235F * size}, edge);
  brush.fill(
      Disc{dome, 0.205F * size},
      Glow{
          {-0.06F * size, 0.13F * size}, 0.28F * size, Color::hex(0xfff3b0), Color::hex(0xf0a72c)});
  brush.fill(boat(0.03F), edge);
  brush.fill(
      boat(0),
      Gradient{{0, 0.1F * size}, {0, -0.27F * size}, Color::hex(0xffe386), Color::hex(0xd98a1c)});
  brush.fill(Stroke{{-0.2F * size, -0.13F * size}, {0.02F * size, -0.18F * size}, 0.03F * size},
             kWhite.withAlpha(0.6F));
}

void paintCoin(Brush& brush, const LookStyle& style) {
  const float size = side(brush), radius = size * 0.44F;
  const Box hole{Rect::around({}, {size * 0.2F, size * 0.2F}), 0};
  // The square is really left out, so the background shows through the coin. Growing the hole of
  // the bright layer uncovers the dark one around it: for a size of 100 the holes are 20 and 25
  // wide, which leaves 2.5 of dark on each side.
  const auto ring = [&](float r, float grow) {
    return Without<Disc, Box>{{{}, r}, {Rect::around({}, hole.rect.size() * grow), 0}};
  };
  brush.fill(ring(radius, 1), darker(style.color, 0.6F));
  brush.fill(ring(radius * 0.93F, 1.25F), Gradient{{-radius, radius},
                                                   {radius, -radius},
                                                   lighter(style.color, 0.55F),
                                                   darker(style.color, 0.2F)});
  brush.fill(Rim<Disc>{{{}, radius * 0.8F}, radius * 0.07F}, darker(style.color, 0.35F));
  for (const Vec2 way : {Vec2{0, 1}, Vec2{0, -1}, Vec2{1, 0}, Vec2{-1, 0}}) {
    // Swapping x and y turns the direction by a right angle, so each mark lies across the line to
    // the middle.
    const Vec2 across{way.y, way.x};
    const Vec2 centre = way * (radius * 0.5F);
    brush.fill(Stroke{centre - across * (radius * 0.12F), centre + across * (radius * 0.12F),
                      radius * 0.09F},
               darker(style.color, 0.45F));
  }
}

void paintMedal(Brush& brush, float radius, const LookStyle& style) {
  // Each disc leaves a ring of the one before: dark to 0.95, gold to 0.86, dark again to 0.82, and
  // the dome inside. The radius comes from the caller, who may want room for a shadow.
  brush.fill(Disc{{}, radius}, darker(style.color, 0.65F));
  brush.fill(Disc{{}, radius * 0.95F}, Gradient{{0, radius}, {0, -radius}, kGoldLight, kGoldDark});
  brush.fill(Disc{{}, radius * 0.86F}, darker(style.color, 0.55F));
  const Glow dome{
      {0, radius * 0.38F}, radius * 1.5F, lighter(style.color, 0.22F), darker(style.color, 0.38F)};
  brush.fill(Disc{{}, radius * 0.82F}, dome);
}

void paintRaisedSign(Brush& brush, const LookStyle& style, float size) {
  // A dark copy slightly lower comes first and makes the light sign stand out from the ground.
  paintSign(brush, style.sign, {0, -size * 0.045F}, size, darker(style.color, 0.62F));
  paintSign(brush, style.sign, {}, size, kPaperLight);
}

void paintLock(Brush& brush, const LookStyle& style) {
  const float size = side(brush);
  const auto box = [size](float width, float bottom, float top, float radius) {
    return Box{{-width * size, bottom * size, width * size, top * size}, radius * size};
  };
  const Color edge = darker(style.color, 0.65F);
  // The shackle is a closed ring. Its lower part disappears behind the body, which therefore has
  // to come later.
  brush.fill(Rim<Box>{box(0.26F, -0.2F, 0.46F, 0.24F), 0.13F * size}, edge);
  // 0.03 smaller outside and a rim thinner by 0.06, so the dark edge shows equally along both
  // sides of the metal.
  brush.fill(Rim<Box>{box(0.23F, -0.2F, 0.43F, 0.22F), 0.07F * size}, Color::hex(0xd9d5cc));
  brush.fill(box(0.38F, -0.46F, 0.1F, 0.08F), edge);
  brush.fill(box(0.345F, -0.425F, 0.065F, 0.06F),
             Gradient{{0, 0.1F * size}, {0, -0.45F * size}, kGoldLight, style.color});
  brush.fill(Disc{{0, -0.13F * size}, 0.07F * size}, edge);
  brush.fill(Stroke{{0, -0.13F * size}, {0, -0.28F * size}, 0.06F * size}, edge);
}

void paintVip(Brush& brush, const LookStyle& style) {
  const Rect area = brush.area();
  const Box box{Rect::around({}, area.size() * 0.94F), area.height() * 0.3F};
  brush.fill(box, Gradient::down(area, kGoldLight, kGoldDark));
  brush.fill(Box{Rect::around({}, box.rect.size() - Vec2{1, 1} * (area.height() * 0.12F)),
                 area.height() * 0.24F},
             Gradient::down(area, lighter(style.color, 0.1F), darker(style.color, 0.35F)));
  // The level is what stands after the first two bytes and before the first bracket: "xx12)" gives
  // 12. With no bracket the rest of the name is taken. There must be at least two bytes before the
  // bracket, or substr throws.
  const std::string level(style.name.substr(0, style.name.find(')')).substr(2));
  brush.write("V" + level, {}, area.height() * 0.66F, kGoldLight);
}

void paintSeal(Brush& brush, const LookStyle& style) {
  const Vec2 size = brush.area().size() * 0.92F;
  const float high = std::min(size.x, size.y);
  const auto worn = [&](Vec2 p) {  // as a stamp leaves it on paper
    // Dividing by the height keeps the wear equally coarse on small and large seals.
    return mix(style.color, darker(style.color, 0.3F), roughNoise(p * (12 / high)));
  };
  brush.fill(Box{Rect::around({}, size), high * 0.14F}, worn);
  const Vec2 border = size - Vec2{high, high} * 0.12F;
  brush.fill(Rim<Box>{{Rect::around({}, border), high * 0.1F}, high * 0.035F},
             kPaperLight.withAlpha(0.85F));
  // At least 1, because the width is divided by it and the sign may be empty.
  const auto count = static_cast<float>(std::max<std::size_t>(1, characterCount(style.sign)));
  // Height or width limits the letters, whichever is tighter. On a square of 100, one character is
  // 68 high, while two get 84 / 2 = 42.
  brush.write(style.sign, {}, std::min(high * 0.68F, size.x * 0.84F / count), kPaperLight);
}

void paintChest(Brush& brush, const LookStyle& style) {
  const float size = side(brush);
  // Ready adds a glow behind a closed chest and open lifts the lid; other signs show it closed and
  // plain.
  const bool ready = style.sign == "ready";
  const bool open = style.sign == "open";
  const Color wood = style.color, edge = darker(wood, 0.65F);
  const auto box = [&](float left, float bottom, float right, float top, float radius) {
    return Box{{left * size, bottom * size, right * size, top * size}, radius * size};
  };
  if (ready) brush.fill(Disc{{}, 0.34F * size}, Color::hex(0xffdf80, 0.95F), 0.16F * size);
  // Every part of the lid starts from this height, so that its edge, wood and straps rise
  // together. Closed, the lid begins at 0 and the body overlaps it by 0.04; open, a gap of 0.1 is
  // left between them.
  const float lid = open ? 0.14F : 0;
  brush.fill(box(-0.42F, lid, 0.42F, lid + 0.3F, 0.12F), edge);
  brush.fill(box(-0.39F, lid + 0.03F, 0.39F, lid + 0.27F, 0.1F),
             Gradient{{0, 0.4F * size}, {0, 0}, lighter(wood, 0.25F), wood});
  brush.fill(box(-0.42F, -0.36F, 0.42F, 0.04F, 0.04F), edge);
  brush.fill(box(-0.39F, -0.33F, 0.39F, 0.01F, 0.03F),
             Gradient{{0, 0}, {0, -0.35F * size}, wood, darker(wood, 0.25F)});
  for (const float x : {-0.28F, 0.28F}) {
    brush.fill(box(x - 0.035F, -0.33F, x + 0.035F, 0.01F, 0), kGold);
    brush.fill(box(x - 0.035F, lid + 0.03F, x + 0.035F, lid + 0.27F, 0), kGoldLight);
  }
  // Fixed to the body, so it stays in place when the lid goes up.
  brush.fill(box(-0.08F, -0.12F, 0.08F, 0.07F, 0.03F), kGoldDark);
  brush.fill(box(-0.06F, -0.1F, 0.06F, 0.05F, 0.02F), kGoldLight);
  brush.fill(Disc{{0, -0.02F * size}, 0.022F * size}, edge);
}

void paintHero(Brush& brush, const LookStyle& style) {
  const float size = side(brush);
  const Person person = personOf(style.name, style.color);
  // Uses the person's robe, which for a hero from the table is not the style's colour.
  const Box ground = tile(brush, person.robe);
  brush.fill(Rim<Disc>{{{0, 0.05F * size}, 0.4F * size}, 0.012F * size},
             lighter(person.robe, 0.5F).withAlpha(0.5F));
  paintPerson(brush, size, ground, person);
  // The seal covers -0.46 to -0.12 in both directions, so it stays inside the tile at the lower
  // left. It comes after the figure and lies over the shoulder.
  const Vec2 corner{-0.29F * size, -0.29F * size};
  const Rect seal = Rect::around(corner, {0.34F * size, 0.34F * size});
  brush.fill(Box{seal, 0.05F * size}, kPaperLight);
  brush.fill(Box{Rect::around(corner, seal.size() * 0.92F), 0.04F * size}, kRed);
  brush.write(cutToCharacters(style.name, 1), corner, 0.28F * size, kPaperLight);
  // Last, so that the rim also covers the cut edge of the shoulders.
  brush.fill(Rim<Box>{ground, 0.02F * size}, darker(person.robe, 0.6F));
}

void paintItem(Brush& brush, const LookStyle& style) {
  const float size = side(brush);
  const Box ground = tile(brush, style.color);
  brush.fill(Rim<Disc>{{{}, 0.4F * size}, 0.015F * size},
             lighter(style.color, 0.5F).withAlpha(0.6F));
  brush.fill(Disc{{}, 0.37F * size}, Glow{{0, 0.1F * size}, 0.5F * size, kPaperLight, kPaperDark});
  // The style's sign goes before the name, and signOfItem shortens either to one character, which
  // fits the pale disc.
  brush.write(signOfItem(style.sign.empty() ? style.name : style.sign), {}, 0.52F * size,
              darker(style.color, 0.5F));
  brush.fill(Rim<Box>{ground, 0.02F * size}, darker(style.color, 0.6F));
}

}  // namespace looks
