#include "home/guidance/guidance_arr.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/app/in_sight.h"
#include "engine/draw/canvas.h"
#include "engine/scene/world.h"
#include "engine/ui/label.h"

namespace {

constexpr Vec2 kGirl{150, 260};
constexpr Vec2 kFrameEdge{16, 16};  // around the thing
constexpr Vec2 kNameEdge{44, 40};   // around its name, where the line has room
constexpr float kHalfTurn = 180;
constexpr Vec2 kPaper{88, 70};  // around the words
constexpr float kDiagonal = 0.7071F;

// What the arrow covers on its way to and fro: squares behind its tip.
struct ArrowPart {
  float behind, size;
};
constexpr ArrowPart kArrow[] = {{35, 50}, {75, 76}, {115, 64}};

std::array<Rect, std::size(kArrow)> arrowParts(const GuidancePlace& place) {
  std::array<Rect, std::size(kArrow)> parts;
  for (std::size_t i = 0; i < parts.size(); ++i)
    parts[i] = Rect::around(place.tip + place.side * (kArrow[i].behind * place.size),
                            Vec2{kArrow[i].size, kArrow[i].size} * place.size);
  return parts;
}

bool touch(Rect one, Rect other) {
  const Vec2 common = one.common(other).size();
  return common.x > 0 && common.y > 0;
}

// Also round its name, where that hangs below it. The frame's line lies on the thing, but not on
// that.
Rect frameAround(const Node& thing) {
  const Rect shown = shownRect(thing);
  Rect framed = Rect::around(shown.centre(), shown.size() + kFrameEdge);
  for (const Handle<Label>& label : thing.allBelow<Label>(false)) {
    const Rect text =
        label->writtenRect().in([&](Vec2 p) { return label->node().toWorld(p).xy(); });
    if (label->text().empty() || !touch(text, framed)) continue;
    const Rect name = Rect::around(text.centre(), text.size() + kNameEdge);
    framed = {std::min(framed.left, name.left), std::min(framed.bottom, name.bottom),
              std::max(framed.right, name.right), std::max(framed.top, name.top)};
  }
  return framed;
}

float distance(Vec2 point, Rect box) {
  return std::hypot(std::max({box.left - point.x, 0.0F, point.x - box.right}),
                    std::max({box.bottom - point.y, 0.0F, point.y - box.top}));
}

// From the side that looks to the middle of the screen, where there is most room. Only along the
// upper and the lower edge buttons stand in rows: there the arrow would lie on the next. In a
// corner full of things it is smaller, or comes across.
void placeArrow(GuidancePlace& place, Rect thing, Rect screen, std::span<const Seen> seen) {
  constexpr float kRows = 0.3F;  // of the height, from the middle on
  constexpr float kRank = 0.1F, kAcross = 0.2F, kSmaller = 0.45F, kShifted = 0.3F, kOutside = 100;
  const Vec2 middle = thing.centre();
  const Vec2 inwards{middle.x > screen.centre().x ? -1.0F : 1.0F,
                     middle.y > screen.centre().y ? -1.0F : 1.0F};
  std::array sides = {Vec2{inwards.x, 0},
                      Vec2{0, inwards.y},
                      Vec2{-inwards.x, 0},
                      Vec2{0, -inwards.y},
                      inwards * kDiagonal,
                      Vec2{-inwards.x, inwards.y} * kDiagonal,
                      Vec2{inwards.x, -inwards.y} * kDiagonal};
  if (std::abs(middle.y - screen.centre().y) > kRows * screen.height())
    std::swap(sides[0], sides[1]);
  float least = std::numeric_limits<float>::max();
  for (std::size_t rank = 0; rank < sides.size(); ++rank) {
    const Vec2 side = sides[rank];
    const bool isAcross = side.x != 0 && side.y != 0;
    for (const float size : {1.0F, 0.75F, 0.5F}) {
      for (const float shift : {0.0F, -0.25F, 0.25F, -0.4F, 0.4F}) {
        if (isAcross && shift != 0) continue;
        const auto edge = [](float way) { return way == 0 ? 0.0F : std::copysign(0.5F, way); };
        const Vec2 share = isAcross || shift == 0 ? Vec2{edge(side.x), edge(side.y)}
                           : side.x != 0          ? Vec2{edge(side.x), shift}
                                                  : Vec2{shift, edge(side.y)};
        GuidancePlace tried;
        tried.side = side;
        tried.tip = middle + Vec2{thing.width() * share.x, thing.height() * share.y};
        tried.size = size;
        float cost = (isAcross ? kAcross : kRank * static_cast<float>(rank)) +
                     kSmaller * (1 - size) + kShifted * std::abs(shift);
        for (const Rect part : arrowParts(tried))
          cost += hiddenBelow(part, seen) + (part.common(screen) == part ? 0 : kOutside);
        if (cost < least) place = tried;
        least = std::min(cost, least);
      }
    }
  }
}

// As near to the arrow as they hide nothing that matters. She stands at the far end, or stays away
// where there is no room for her.
void placeWords(GuidancePlace& place, Rect thing, Rect screen, Vec2 size,
                std::span<const Seen> seen) {
  constexpr float kStep = 36;
  constexpr float kFar = 0.0012F, kAside = 0.0003F;  // for each unit
  constexpr float kAlone = 0.7F;
  constexpr float kLongArrow = 148;
  const auto arrow = arrowParts(place);
  const Vec2 tail = place.tip + place.side * (kLongArrow * place.size);
  float least = std::numeric_limits<float>::max();
  const auto tryPlace = [&](Vec2 at, Vec2 girlSize) {
    const float away = at.x < tail.x ? -1.0F : 1.0F;
    const Rect words = Rect::around({at.x - away * girlSize.x / 2, at.y}, size);
    const Rect girl = Rect::around({at.x + away * size.x / 2, at.y}, girlSize);
    const auto isFree = [&](Rect other) { return !touch(words, other) && !touch(girl, other); };
    if (!isFree(thing) || !std::ranges::all_of(arrow, isFree)) return;
    float cost = kFar * distance(tail, words) + kAside * std::abs(at.y - tail.y) +
                 (girlSize.x > 0 ? 0 : kAlone);
    if (cost < least) cost += hiddenBelow(words, seen) + hiddenBelow(girl, seen);
    if (cost >= least) return;
    least = cost;
    place.words = words;
    place.girl = girl;
  };
  for (const Vec2 girlSize : {kGirl, Vec2{}}) {
    const Vec2 box{size.x + girlSize.x, std::max(size.y, girlSize.y)};
    const Rect room = Rect::around(screen.centre(), screen.size() - box);
    // One of the rows is level with the arrow.
    const float first = room.bottom + std::fmod(std::max(tail.y - room.bottom, 0.0F), kStep);
    for (float y = first; y <= room.top; y += kStep)
      for (float x = room.left; x <= room.right; x += kStep) tryPlace({x, y}, girlSize);
  }
}

}  // namespace

float GuidancePlace::hidden(std::span<const Seen> seen) const {
  float sum = hiddenBelow(words, seen) + hiddenBelow(girl, seen);
  for (const Rect part : arrowParts(*this)) sum += hiddenBelow(part, seen);
  return sum;
}

GuidancePlace f_PlaceBeside(Rect thing, Rect screen, Vec2 wordsSize, std::span<const Seen> seen) {
  GuidancePlace place;
  placeArrow(place, thing, screen, seen);
  if (wordsSize.x > 0) placeWords(place, thing, screen, wordsSize, seen);
  return place;
}

void GuidanceArr::f_Show(Handle<Node> place, const std::string& text, bool hasArrow) {
  place_ = std::move(place);
  node().active(true);
  mArr->active(hasArrow);
  mFrame->node().active(hasArrow);
  mText->active(!text.empty());
  mLabel->text(text);
  mWords->size(mLabel->textSize() + kPaper);
  stand();
}

bool GuidanceArr::f_Follow() {
  constexpr double kLookEvery = 0.15;  // seconds
  if (!place_ || !place_->activeInScene()) return false;
  const Vec3 at = place_->worldPosition();
  node().position(at - placedFor_);
  const double now = world().clock().realTime();
  if (now < nextLook_) return true;
  nextLook_ = now + kLookEvery;
  // Pages move when they open, and news run past. It counts what two looks have seen alike.
  const bool rests = at == std::exchange(lookedAt_, at);
  const float hidden = stands_.hidden(thingsInSight(*node().parent()));
  const bool isSame = hidden == std::exchange(lastHidden_, hidden);
  if (rests && (at != placedFor_ || (isSame && hidden > leastHidden_))) stand();
  return true;
}

void GuidanceArr::stand() {
  placedFor_ = lookedAt_ = place_->worldPosition();
  node().position({});
  const std::vector<Seen> seen = thingsInSight(*node().parent());
  const Rect framed = frameAround(*place_);
  stands_ = f_PlaceBeside(framed, world().canvas().visibleArea(),
                          mText->active() ? mWords->size() : Vec2{}, seen);
  leastHidden_ = lastHidden_ = stands_.hidden(seen);
  const auto place = [](Vec2 point) { return Vec3{point.x, point.y, 0}; };
  mFrame->node().position(place(framed.centre()));
  mFrame->size(framed.size());
  mArr->position(place(stands_.tip));
  mArr->scale({stands_.size, stands_.size, 1});
  mArr->rotation(
      {0, 0, std::atan2(-stands_.side.y, -stands_.side.x) * kHalfTurn / std::numbers::pi_v<float>});
  mWords->node().position(place(stands_.words.centre()));
  constexpr float kFeet = -124;
  mGirl->active(stands_.girl.width() > 0);
  mGirl->position(place(stands_.girl.centre() + Vec2{0, kFeet}));
  mGirl->rotation({0, stands_.girl.centre().x < framed.centre().x ? kHalfTurn : 0, 0});
}
