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

}  // namespace

// Towards the middle of the screen there is most room, and the words come from the side first. Only
// along the upper and the lower edge buttons stand in rows: there the arrow would lie on the next.
GuidancePlace f_PlaceBeside(Rect thing, Rect screen, Vec2 boxSize) {
  const Vec2 middle = thing.centre();
  const Vec2 inwards{middle.x > screen.centre().x ? -1.0F : 1.0F,
                     middle.y > screen.centre().y ? -1.0F : 1.0F};
  constexpr float kRows = 0.3F;  // of the height, from the middle on
  std::array sides = {Vec2{inwards.x, 0}, Vec2{0, inwards.y}, Vec2{-inwards.x, 0},
                      Vec2{0, -inwards.y}};
  if (std::abs(middle.y - screen.centre().y) > kRows * screen.height())
    std::swap(sides[0], sides[1]);
  const Vec2 least = Vec2{screen.left, screen.bottom} + boxSize * 0.5F;
  const Vec2 most = Vec2{screen.right, screen.top} - boxSize * 0.5F;
  GuidancePlace best;
  float leastPushed = std::numeric_limits<float>::max();
  for (const Vec2 side : sides) {
    const auto beyond = [&](Vec2 size) { return Vec2{side.x * size.x, side.y * size.y}; };
    const Vec2 tip = middle + beyond(thing.size() * 0.5F);
    const Vec2 wanted = tip + side * kArrowLength + beyond(boxSize * 0.5F);
    const Vec2 box{std::clamp(wanted.x, least.x, most.x), std::clamp(wanted.y, least.y, most.y)};
    const float pushed = std::abs(side.x != 0 ? box.x - wanted.x : box.y - wanted.y);
    if (pushed < leastPushed) best = {side, tip, box};
    leastPushed = std::min(pushed, leastPushed);
  }
  return best;
}

void GuidanceArr::f_Show(Handle<Node> place, const std::string& text, bool hasArrow) {
  place_ = std::move(place);
  node().active(true);
  mArr->active(hasArrow);
  mFrame->node().active(hasArrow);
  mText->active(!text.empty());
  mLabel->text(text);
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
  const Vec2 words = mWords->size();
  const Vec2 all = mText->active() ? Vec2{words.x + kGirl.x, kGirl.y} : Vec2{};
  const GuidancePlace place = f_PlaceBeside(thing, world().canvas().visibleArea(), all);
  const auto at = [](Vec2 point) { return Vec3{point.x, point.y, 0}; };
  mFrame->node().position(at(thing.centre()));
  mFrame->size(thing.size() + Vec2{kFrameEdge, kFrameEdge});
  mArr->position(at(place.tip));
  mArr->rotation(
      {0, 0, std::atan2(-place.side.y, -place.side.x) * kHalfTurn / std::numbers::pi_v<float>});
  mText->position(at(place.box));
  // She stands at the far end and looks at it.
  const float away = place.box.x < thing.centre().x ? -1.0F : 1.0F;
  mWords->node().position({-away * kGirl.x / 2, 0, 0});
  mGirl->position({away * words.x / 2, mGirl->position().y, 0});
  mGirl->rotation({0, away < 0 ? kHalfTurn : 0, 0});
}
