#include "ui/screen_adaptive.h"

#include <algorithm>

#include "engine/draw/canvas.h"
#include "engine/ui/panel.h"

void FollowsScreen::onCreate() {
  seen_ = world().canvas().visibleArea();
  f_RunScript();
}

void FollowsScreen::onFrame() {
  const Rect visible = world().canvas().visibleArea();
  if (visible == seen_) return;
  seen_ = visible;
  f_RunScript();
}

void ScreenAdaptive::onCreate() {
  awakeScale_ = node().scale();
  if (const auto scroll = node().getBelow<ScrollView>())
    scrollSize_ = scroll->node().get<Panel>()->clipSize();
  FollowsScreen::onCreate();
}

// The canvas shows all of the design area on every screen; what is left over lies above and below
// it, or at its sides.
void ScreenAdaptive::f_RunScript() {
  const Vec2 visible = world().canvas().visibleArea().size();
  const float wider = visible.x / Canvas::kDesignWidth, higher = visible.y / Canvas::kDesignHeight;
  if (m_type == ScreenAdaptiveType::Background) {
    const float cover = std::max(wider, higher);
    node().scale({awakeScale_.x * cover, awakeScale_.y * cover, awakeScale_.z});
  }
  if (m_type == ScreenAdaptiveType::DragScrollVertical)
    if (const auto scroll = node().getBelow<ScrollView>())
      scroll->node().get<Panel>()->clipSize({scrollSize_.x, scrollSize_.y * higher});
}

void ScreenEdge::onCreate() {
  place_ = node().position();
  FollowsScreen::onCreate();
}

void ScreenEdge::f_RunScript() {
  const Vec2 beyond =
      (world().canvas().visibleArea().size() - Vec2{Canvas::kDesignWidth, Canvas::kDesignHeight}) *
      0.5F;
  const Vec2 way = pivotShare(edge) * 2 - Vec2{1, 1};
  node().position(place_ + Vec3(beyond.x * way.x, beyond.y * way.y));
}
