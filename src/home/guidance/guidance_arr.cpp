#include "home/guidance/guidance_arr.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <limits>

#include "engine/app/in_sight.h"
#include "engine/draw/canvas.h"
#include "engine/scene/world.h"

namespace {

constexpr float kArrowLength = 140;  // with the way that it moves
constexpr Vec2 kGirl{170, 280};
constexpr float kFrameEdge = 16;  // around the thing
constexpr float kHalfTurn = 180;
constexpr Vec2 kPaper{88, 70};  // around the words
constexpr float kPushed = 10;   // what it costs for each unit that lacks to the edge of the screen

}  // namespace

// Of a small text, such as a price, as much is lost as of a third of a figure.
float f_Hidden(Rect below, std::span<const Rect> seen) {
  constexpr float kSmallness = 0.75F;
  float hidden = 0;
  for (const Rect thing : seen) {
    const Vec2 common = below.common(thing).size();
    if (common.x > 0 && common.y > 0)
      hidden += common.x * common.y / std::pow(thing.width() * thing.height(), kSmallness);
  }
  return hidden;
}

// Towards the middle of the screen there is most room, and the words come from the side first. Only
// along the upper and the lower edge buttons stand in rows: there the arrow would lie on the next.
GuidancePlace f_PlaceBeside(Rect thing, Rect screen, Vec2 wordsSize, std::span<const Rect> seen) {
  const Vec2 middle = thing.centre();
  const Vec2 inwards{middle.x > screen.centre().x ? -1.0F : 1.0F,
                     middle.y > screen.centre().y ? -1.0F : 1.0F};
  constexpr float kRows = 0.3F;  // of the height, from the middle on
  std::array sides = {Vec2{inwards.x, 0}, Vec2{0, inwards.y}, Vec2{-inwards.x, 0},
                      Vec2{0, -inwards.y}};
  if (std::abs(middle.y - screen.centre().y) > kRows * screen.height())
    std::swap(sides[0], sides[1]);
  const Vec2 box = wordsSize.x > 0 ? Vec2{wordsSize.x + kGirl.x, kGirl.y} : Vec2{};
  const Vec2 least = Vec2{screen.left, screen.bottom} + box * 0.5F;
  const Vec2 most = Vec2{screen.right, screen.top} - box * 0.5F;
  GuidancePlace best;
  float bestCost = std::numeric_limits<float>::max();
  const auto tryPlace = [&](int rank, float further, float shift) {
    const Vec2 side = sides[rank];
    const auto beyond = [&](Vec2 size) { return Vec2{side.x * size.x, side.y * size.y}; };
    const Vec2 along{std::abs(side.y) * shift * box.x, std::abs(side.x) * shift * box.y};
    const Vec2 tip = middle + beyond(thing.size() * 0.5F);
    const Vec2 wanted = tip + side * (kArrowLength + further) + beyond(box * 0.5F) + along;
    const Vec2 at{std::clamp(wanted.x, least.x, most.x), std::clamp(wanted.y, least.y, most.y)};
    const float pushed = std::abs(side.x != 0 ? at.x - wanted.x : at.y - wanted.y);
    // She stands at the far end and looks at it.
    const float away = at.x < middle.x ? -1.0F : 1.0F;
    const GuidancePlace place{side, tip, Rect::around(at - Vec2{away * kGirl.x / 2, 0}, wordsSize),
                              Rect::around(at + Vec2{away * wordsSize.x / 2, 0}, kGirl)};
    const Rect arrow = Rect::around(tip + side * (kArrowLength / 2), {kArrowLength, kArrowLength});
    float cost = pushed * kPushed + 1.5F * static_cast<float>(rank) + 2 * std::abs(shift) +
                 further / 100 + f_Hidden(arrow, seen);
    if (wordsSize.x > 0) cost += f_Hidden(place.words, seen) + f_Hidden(place.girl, seen);
    if (cost < bestCost) best = place;
    bestCost = std::min(cost, bestCost);
  };
  for (int rank = 0; rank < static_cast<int>(sides.size()); ++rank)
    for (const float further : {0.0F, 100.0F, 200.0F})
      for (const float shift : {0.0F, -0.25F, 0.25F, -0.5F, 0.5F, -0.75F, 0.75F})
        tryPlace(rank, further, shift);
  return best;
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
  if (!place_ || !place_->activeInScene()) return false;
  if (place_->worldPosition() != lastSeen_) stand();
  return true;
}

void GuidanceArr::stand() {
  lastSeen_ = place_->worldPosition();
  const Rect thing = shownRect(*place_);
  const GuidancePlace place =
      f_PlaceBeside(thing, world().canvas().visibleArea(),
                    mText->active() ? mWords->size() : Vec2{}, thingsInSight(*node().parent()));
  const auto at = [](Vec2 point) { return Vec3{point.x, point.y, 0}; };
  mFrame->node().position(at(thing.centre()));
  mFrame->size(thing.size() + Vec2{kFrameEdge, kFrameEdge});
  mArr->position(at(place.tip));
  mArr->rotation(
      {0, 0, std::atan2(-place.side.y, -place.side.x) * kHalfTurn / std::numbers::pi_v<float>});
  mWords->node().position(at(place.words.centre()));
  constexpr float kFeet = -124;
  mGirl->position(at(place.girl.centre() + Vec2{0, kFeet}));
  mGirl->rotation({0, place.girl.centre().x < thing.centre().x ? kHalfTurn : 0, 0});
}
