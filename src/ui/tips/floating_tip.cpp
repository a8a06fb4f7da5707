#include "ui/tips/floating_tip.h"

#include <limits>

#include "engine/app/in_sight.h"
#include "engine/scene/world.h"
#include "engine/ui/widget.h"
#include "services/moments.h"
#include "ui/tips/tip_animation.h"

namespace {

constexpr float kWorthAJump = 0.8F;  // nearly a text

}  // namespace

void FloatingTip::f_Float() {
  // Seconds. What is told often closes a page as well, and the player opens others meanwhile.
  constexpr double kPageChanged = 0.07, kLooksAgain[] = {0.3, 0.7, 1.2};
  showTime_ = world().clock().realTime();
  node().siblingIndex(node().parent()->childCount() - 1);
  node().active(true);
  findPlace(0);
  after(kPageChanged, {this, [this] { findPlace(0); }});
  const auto lookAgain = [this] {
    if (!moments().isBeingGuided()) findPlace(kWorthAJump);  // the guide keeps off by himself
  };
  for (const double when : kLooksAgain) after(when, {this, lookAgain});
  TipUIAniTemplate::AddAni(*node().child(0)).f_PlayAni(animation_, {this, [this] {
                                                                      node().active(false);
                                                                    }});
}

// The emptiest of several heights, from the greatest on, when it hides so much less than this one.
void FloatingTip::findPlace(float less) {
  constexpr float kStep = 36, kLowest = -700, kLower = 0.001F;  // for each unit
  constexpr float kSolid = 0.8F;                                // the ends of its strip fade
  constexpr float kOther = 5;                                   // texts are worth 1
  std::vector<Seen> seen = thingsInSight(node());
  for (const Handle<Node>& other : node().parent()->children())
    if (other->active() && &*other != &node()) seen.push_back({shownRect(*other), kOther, {}});
  const Widget& strip = *node().child(0)->get<Widget>();
  const Vec2 size{strip.width() * kSolid, strip.height()};
  const Vec2 top = node().parent()->worldPosition().xy();
  const auto hiddenAt = [&](float y) {
    return hiddenBelow(Rect::around(top + Vec2{0, y}, size), seen) - kLower * y;
  };
  float least = less > 0 ? hiddenAt(node().position().y) - less : std::numeric_limits<float>::max();
  for (float y = 0; y > kLowest; y -= kStep) {
    const float hidden = hiddenAt(y);
    if (hidden < least) node().position({0, y});
    least = std::min(hidden, least);
  }
}
