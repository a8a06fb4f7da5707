// Little faces for chat lines.
#include <charconv>

#include "looks/parts.h"

namespace looks {

namespace {

// Paints a round face whose eyes, mouth and extra mark are picked from a table by the number at
// the start of the sprite's name. paintEmoji lays down the head and hands the three choices to
// paintMouth, paintEye and paintMark, which draw over it in that order. They all work through one
// FaceBrush, which scales a face of radius 1 to the picture, so the positions here do not depend
// on its size.
enum class Eyes { Dots, Glad, Wide, Shut, Wink, Hearts, Crosses, Stern };
enum class Mouth { Smile, Laugh, Sad, Flat, Round, Tongue, Wavy };
enum class Mark { None, Blush, Tear, Sweat, Sleep };

struct Face {
  Eyes eyes;
  Mouth mouth;
  Mark mark;
};
// By the number in the sprite's name, from 1.
constexpr Face kFaces[] = {
    {Eyes::Dots, Mouth::Smile, Mark::None},   {Eyes::Glad, Mouth::Laugh, Mark::None},
    {Eyes::Glad, Mouth::Smile, Mark::Blush},  {Eyes::Wink, Mouth::Tongue, Mark::None},
    {Eyes::Hearts, Mouth::Laugh, Mark::None}, {Eyes::Wide, Mouth::Round, Mark::None},
    {Eyes::Dots, Mouth::Flat, Mark::Sweat},   {Eyes::Dots, Mouth::Sad, Mark::None},
    {Eyes::Shut, Mouth::Sad, Mark::Tear},     {Eyes::Stern, Mouth::Sad, Mark::None},
    {Eyes::Stern, Mouth::Laugh, Mark::None},  {Eyes::Crosses, Mouth::Wavy, Mark::None},
    {Eyes::Shut, Mouth::Round, Mark::Sleep},  {Eyes::Wide, Mouth::Flat, Mark::Blush},
    {Eyes::Wink, Mouth::Smile, Mark::Blush},  {Eyes::Glad, Mouth::Laugh, Mark::Tear},
};

constexpr Color kInk = Color::hex(0x5a3418);
constexpr Color kRed = Color::hex(0xd94f3d);
constexpr Color kWater = Color::hex(0x58a7d8);

// Draws in a face of radius 1.
class FaceBrush {
 public:
  // The radius is 0.46 of the shorter side, which leaves 0.04 free at each edge of a square. The
  // brush is kept by reference and must outlive this object.
  explicit FaceBrush(Brush& brush)
      : brush_(brush), size_(std::min(brush.area().width(), brush.area().height()) * 0.46F) {}

  void disc(Vec2 centre, float radius, Color color) {
    brush_.fill(Disc{centre * size_, radius * size_}, color);
  }
  // Strokes have one thickness, 0.11 of the face's radius.
  void line(Vec2 from, Vec2 to, Color color = kInk) {
    brush_.fill(Stroke{from * size_, to * size_, 0.11F * size_}, color);
  }
  // Bends up (or down) by so much between two points of one height.
  void bow(Vec2 middle, float half, float bend) {
    // Eight straight pieces follow a parabola. The ends stay at the height of "middle" and its
    // centre moves by the full bend; halfway to an end, x = 0.5, it is 0.75 of the bend.
    constexpr int kParts = 8;
    const auto at = [&](int i) {
      const float x = 2 * static_cast<float>(i) / kParts - 1;
      return middle + Vec2{x * half, bend * (1 - x * x)};
    };
    for (int i = 0; i < kParts; ++i) line(at(i), at(i + 1));
  }
  // Two discs make the lobes and a triangle the point, which reaches 0.95 of the size below the
  // centre.
  void heart(Vec2 centre, float size) {
    disc(centre + Vec2{-0.45F, 0.25F} * size, 0.5F * size, kRed);
    disc(centre + Vec2{0.45F, 0.25F} * size, 0.5F * size, kRed);
    Polygon tip;
    for (const Vec2 p : {Vec2{-0.9F, 0.1F}, Vec2{0.9F, 0.1F}, Vec2{0, -0.95F}})
      tip.corners.push_back((centre + p * size) * size_);
    brush_.fill(tip, kRed);
  }
  // A disc with a triangle on top, whose tip is two sizes above the centre.
  void drop(Vec2 centre, float size) {
    disc(centre, size, kWater);
    Polygon tip;
    for (const Vec2 p : {Vec2{-0.9F, 0.3F}, Vec2{0.9F, 0.3F}, Vec2{0, 2}})
      tip.corners.push_back((centre + p * size) * size_);
    brush_.fill(tip, kWater);
  }
  void halfDisc(Vec2 middle, float radius, Color color) {
    // Reaches two face radii to the sides and down, so that only its upper edge cuts the disc.
    const Rect below{-2 * size_, -2 * size_, 2 * size_, middle.y * size_};
    brush_.fill(Common<Disc, Box>{{middle * size_, radius * size_}, {below}}, color);
  }

 private:
  Brush& brush_;
  float size_;
};

void paintEye(FaceBrush& face, Eyes eyes, float side) {
  // side is -1 for the left eye and 1 for the right one; it also mirrors what is not symmetrical.
  const Vec2 at{0.38F * side, 0.2F};
  switch (eyes) {
    case Eyes::Dots:
      return face.disc(at, 0.13F, kInk);
    case Eyes::Glad:
      return face.bow(at, 0.17F, 0.2F);
    case Eyes::Wide:
      face.disc(at, 0.22F, Color());
      return face.disc(at, 0.12F, kInk);
    case Eyes::Shut:
      return face.bow(at, 0.17F, -0.12F);
    case Eyes::Wink:
      // Goes round once more with a kind that ends there: an open left eye and a closed right one.
      return paintEye(face, side < 0 ? Eyes::Dots : Eyes::Glad, side);
    case Eyes::Hearts:
      return face.heart(at, 0.24F);
    case Eyes::Crosses:
      face.line(at + Vec2{-0.13F, -0.13F}, at + Vec2{0.13F, 0.13F});
      return face.line(at + Vec2{-0.13F, 0.13F}, at + Vec2{0.13F, -0.13F});
    case Eyes::Stern:
      face.disc(at + Vec2{0, -0.06F}, 0.12F, kInk);
      // The brow rises from its inner end at 0.3 to its outer end at 0.46, on both sides.
      return face.line(at + Vec2{-0.2F * side, 0.1F}, at + Vec2{0.2F * side, 0.26F});
  }
}

void paintMouth(FaceBrush& face, Mouth mouth) {
  const Vec2 at{0, -0.36F};
  switch (mouth) {
    case Mouth::Smile:
      return face.bow(at, 0.36F, -0.2F);
    case Mouth::Laugh:
      // The flat edge lies at -0.22 and the lowest point at -0.64.
      return face.halfDisc(at + Vec2{0, 0.14F}, 0.42F, Color::hex(0x8c2f22));
    case Mouth::Sad:
      return face.bow(at + Vec2{0, -0.16F}, 0.32F, 0.2F);
    case Mouth::Flat:
      return face.line(at + Vec2{-0.28F, 0}, at + Vec2{0.28F, 0});
    case Mouth::Round:
      return face.disc(at, 0.17F, Color::hex(0x8c2f22));
    case Mouth::Tongue:
      // The tongue goes first, so that the line of the mouth covers its flat edge.
      face.halfDisc(at + Vec2{0.08F, -0.02F}, 0.22F, kRed);
      return face.bow(at, 0.36F, -0.06F);
    case Mouth::Wavy:
      // A bow up and a bow down that meet at the middle make one wave.
      face.bow(at + Vec2{-0.18F, 0}, 0.18F, 0.12F);
      return face.bow(at + Vec2{0.18F, 0}, 0.18F, -0.12F);
  }
}

void paintMark(FaceBrush& face, Mark mark) {
  switch (mark) {
    case Mark::None:
      return;
    case Mark::Blush:
      face.disc({-0.62F, -0.12F}, 0.16F, kRed.withAlpha(0.45F));
      return face.disc({0.62F, -0.12F}, 0.16F, kRed.withAlpha(0.45F));
    case Mark::Tear:
      return face.drop({0.55F, -0.2F}, 0.15F);
    case Mark::Sweat:
      return face.drop({0.66F, 0.42F}, 0.13F);
    case Mark::Sleep:
      // Three strokes form a Z at the upper right, partly outside the face but within the picture.
      for (const auto& [from, to] : {std::pair{Vec2{0.5F, 0.85F}, Vec2{0.85F, 0.85F}},
                                     {Vec2{0.85F, 0.85F}, Vec2{0.5F, 0.5F}},
                                     {Vec2{0.5F, 0.5F}, Vec2{0.85F, 0.5F}}})
        face.line(from, to, kWater);
  }
}

}  // namespace

void paintEmoji(Brush& brush, const LookStyle& style) {
  // Stays 1 if the name does not start with a number, because from_chars then leaves it alone.
  int number = 1;
  std::from_chars(style.name.data(), style.name.data() + style.name.size(), number);
  // Numbers past the table start over: 17 shows the first face again. 0 wraps round as an unsigned
  // value and shows the last of the 16.
  const Face& shown = kFaces[static_cast<std::size_t>(number - 1) % std::size(kFaces)];
  FaceBrush face(brush);
  face.disc({}, 1, darker(style.color, 0.35F));
  // Smaller and a little raised, so the dark rim is 0.04 wide at the top and 0.1 at the bottom.
  face.disc({0, 0.03F}, 0.93F, style.color);
  paintMouth(face, shown.mouth);
  for (const float side : {-1.0F, 1.0F}) paintEye(face, shown.eyes, side);
  paintMark(face, shown.mark);
}

}  // namespace looks
