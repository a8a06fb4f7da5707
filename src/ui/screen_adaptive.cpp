/*
 * Compares the screen with the design size and lets objects adapt to the difference. FollowsScreen
 * runs f_RunScript once on creation and again when the visible area changes. The derived classes
 * record their original scale, size or place before they call its onCreate, since that runs the
 * script at once; each run starts from those values, so repeated changes do not add up.
 */
#include "ui/screen_adaptive.h"

#include <algorithm>

#include "engine/app/app.h"
#include "engine/ui/panel.h"
#include "framework/util/message_box.h"

ScreenControl& ScreenControl::Instance() {
  return App::get().single<ScreenControl>();
}

void ScreenControl::f_InitScreenDesign(float DesignScreenWidth, float DesignScreenHeight) {
  design_ = {DesignScreenWidth, DesignScreenHeight};
  const Vec2 screen = App::get().canvas().screenSize();
  MessageBox::DEBUG("设置屏幕尺寸：{0}:{1}", static_cast<int>(screen.x),
                    static_cast<int>(screen.y));
  MessageBox::DEBUG("设置functionRatio：{0}", mFunctionRatio());
}

// Above 1 the screen is wider in shape than the design, below 1 narrower. For a design of 1000 by
// 500, a screen of 800 by 500 gives 0.8, and so does one of 1600 by 1000.
float ScreenControl::shapeRatio() const {
  return mWidthRatio() / mHeghtRatio();
}

float ScreenControl::mScaleRatio() const {
  return std::max(shapeRatio(), 1.0F);
}

float ScreenControl::mFunctionRatio() const {
  return std::min(shapeRatio(), 1.0F);
}

float ScreenControl::mWidthRatio() const {
  return App::get().canvas().screenSize().x / design_.x;
}

float ScreenControl::mHeghtRatio() const {
  return App::get().canvas().screenSize().y / design_.y;
}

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

void ScreenAdaptive::f_RunScript() {
  const ScreenControl& screen = ScreenControl::Instance();
  // The canvas has made everything smaller by the function ratio already.
  if (m_type == ScreenAdaptiveType::Background) {
    // One of the two ratios is 1 in any case: a shape ratio of 1.2 gives 1.2 / 1, one of 0.8 gives
    // 1 / 0.8 = 1.25.
    const float cover = screen.mScaleRatio() / screen.mFunctionRatio();
    node().scale({awakeScale_.x * cover, awakeScale_.y * cover, awakeScale_.z});
  }
  if (m_type == ScreenAdaptiveType::DragScrollVertical)
    if (const auto scroll = node().getBelow<ScrollView>())
      scroll->node().get<Panel>()->clipSize(
          {scrollSize_.x, scrollSize_.y / screen.mFunctionRatio()});
}

void ScreenEdge::onCreate() {
  place_ = node().position();
  FollowsScreen::onCreate();
}

void ScreenEdge::f_RunScript() {
  // Half of the surplus lies on each side: a visible width 200 above the design gives 100.
  const Vec2 beyond =
      (world().canvas().visibleArea().size() - Vec2{Canvas::kDesignWidth, Canvas::kDesignHeight}) *
      0.5F;
  // Turns shares of 0, 0.5 and 1 into -1, 0 and 1, so a middle pivot does not move on that axis.
  const Vec2 way = pivotShare(edge) * 2 - Vec2{1, 1};
  node().position(place_ + Vec3(beyond.x * way.x, beyond.y * way.y));
}
