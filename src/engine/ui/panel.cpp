// Clip regions, and the movement of scroll views: drag, momentum and the way back inside.
#include "engine/ui/panel.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/canvas.h"
#include "engine/scene/world.h"
#include "engine/ui/bounds.h"

namespace engine {

namespace {

// Keeps the clip window and order of panels, telling the canvas of changes, and moves contents
// behind such a window. Each movement of a scroll view, by finger, wheel, momentum, bar or reset,
// ends in moveBy(), which shifts object and window against each other and then updates the bars. A
// touch runs through press(), drag() and release(); from then on onFrame() carries the contents
// until they are slow and inside. Bounds and clip rectangle are both in the panel's own
// coordinates, with y upwards.
constexpr float kWheelStep = 100;  // how far one notch of the wheel goes
constexpr float kFriction = 4;     // share of the speed that is lost in a second, at first
constexpr float kPullBack = 12;    // the same of the distance to the edge
constexpr float kStillSpeed = 4;   // pixels a second that nobody sees
constexpr float kStillDistance = 0.5F;
constexpr float kOutsideDrag = 0.4F;   // how far contents follow the finger outside their bounds
constexpr float kSpeedMemory = 0.05F;  // seconds of a drag that count for the momentum

// What to add to a span so that it lies inside another one, or covers it when it is longer.
float spanOffset(float low, float high, float windowLow, float windowHigh) {
  // For a window from 0 to 100, a span from -10 to 50 gives 10. One from -150 to 50 is longer by
  // 100, so its low end may lie down to -100: it gives 50 and then covers the window.
  const float longer = std::max(0.0F, (high - low) - (windowHigh - windowLow));
  if (low < windowLow - longer) return windowLow - longer - low;
  if (high > windowHigh + longer) return windowHigh + longer - high;
  return 0;
}

}  // namespace

void Panel::depth(int depth) {
  if (depth == depth_) return;
  depth_ = depth;
  world().canvas().reordered();
}

void Panel::sortingOrder(int order) {
  if (order == sortingOrder_) return;
  sortingOrder_ = order;
  world().canvas().reordered();
}

void Panel::alpha(float alpha) {
  if (alpha == alpha_) return;
  alpha_ = alpha;
  world().canvas().moved(node());
}

void Panel::clipSize(Vec2 size) {
  size_ = size;
  world().canvas().moved(node());
}

void Panel::clipOffset(Vec2 offset) {
  clipOffset_ = offset;
  world().canvas().moved(node());
  // Called last, so that the listener reads the new offset, and also when the offset is the same
  // as before.
  moved_();
}

std::array<Vec3, 4> Panel::worldCorners() const {
  const Rect clip = clipRect();
  return {node().toWorld({clip.left, clip.bottom}), node().toWorld({clip.left, clip.top}),
          node().toWorld({clip.right, clip.top}), node().toWorld({clip.right, clip.bottom})};
}

Vec2 Panel::offsetToFit(Rect bounds) const {
  const Rect clip = clipRect();
  return {spanOffset(bounds.left, bounds.right, clip.left, clip.right),
          spanOffset(bounds.bottom, bounds.top, clip.bottom, clip.top)};
}

void ScrollView::onCreate() {
  if (verticalBar_) verticalBar_->moves({this, &ScrollView::followVerticalBar});
  if (horizontalBar_) horizontalBar_->moves({this, &ScrollView::followHorizontalBar});
}

void ScrollView::onStart() {
  begin();
}

void ScrollView::begin() {
  // Any earlier moveBy() has set placed_, so contents that code moved before the start stay there.
  if (!placed_) reset();
}

Panel& ScrollView::panel() const {
  return node().getOrAdd<Panel>();
}

Vec2 ScrollView::alongWay(Vec2 offset) const {
  return {way_ == ScrollWay::Vertical ? 0 : offset.x, way_ == ScrollWay::Horizontal ? 0 : offset.y};
}

Rect ScrollView::contentBounds() const {
  // Set bounds go before measured ones. Without contents the window itself is taken, which makes
  // the view fit and gives no way back.
  return whole_ ? *whole_ : coveredBelow(node()).value_or(panel().clipRect());
}

void ScrollView::contentBounds(std::optional<Rect> whole) {
  whole_ = whole;
  updateBars();
}

Vec2 ScrollView::wayBack() const {
  return alongWay(panel().offsetToFit(contentBounds()));
}

bool ScrollView::contentFits() const {
  const Vec2 spare = alongWay(contentBounds().size() - panel().clipSize());
  return spare.x <= kStillDistance && spare.y <= kStillDistance;
}

bool ScrollView::atEnd() const {
  const Rect window = panel().clipRect(), contents = contentBounds();
  const Vec2 start = pivotShare(pivot_);
  // The end lies opposite the start: contents that start at the bottom end at the top. This is how
  // much still sticks out there; a free view is judged by its height alone.
  const float below = start.y == 0 ? contents.top - window.top : window.bottom - contents.bottom;
  const float beside = start.x == 1 ? window.left - contents.left : contents.right - window.right;
  return (way_ == ScrollWay::Horizontal ? beside : below) <= kStillDistance;
}

void ScrollView::enabled(bool enabled) {
  enabled_ = enabled;
  // Only the momentum goes. moving_ stays, so contents that are outside still come back.
  if (!enabled) speed_ = {};
}

void ScrollView::reset() {
  speed_ = {};
  moving_ = false;
  const Rect window = panel().clipRect();
  const Rect contents = contentBounds();
  const Vec2 start = pivotShare(pivot_);
  // The same point of both rectangles is laid together: for a share of (0, 1) the top left
  // corners, whichever of the two is larger.
  const auto anchor = [&](const Rect& rect) {
    return Vec2{rect.left + rect.width() * start.x, rect.bottom + rect.height() * start.y};
  };
  moveBy(alongWay(anchor(window) - anchor(contents)));
}

void ScrollView::moveBy(Vec2 offset) {
  placed_ = true;
  const Vec3 scale = node().scale();
  // The position counts in the parent's units, the clip offset in the object's own. At scale 2 an
  // offset of 10 moves the object by 20 and the window back by 10 * 2, so it stays in place.
  node().position(node().position() + Vec3(offset.x * scale.x, offset.y * scale.y));
  panel().clipOffset(panel().clipOffset() - offset);
  updateBars();
}

void ScrollView::scroll(float wheelDelta) {
  // Friction uses the speed up after exactly this distance.
  const float speed = -wheelDelta * kWheelStep * kFriction;
  // A speed v that fades with friction k goes v / k in all: one notch gives 400, and 400 / 4 =
  // 100. Speeds add up, so quick notches go further.
  speed_ = speed_ + (way_ == ScrollWay::Horizontal ? Vec2{-speed, 0} : Vec2{0, speed});
  moving_ = true;
}

void ScrollView::restrictAtOnce() {
  speed_ = {};
  moveBy(wayBack());
}

bool ScrollView::movesAlong(Vec2 delta) const {
  if (way_ == ScrollWay::Free) return true;
  // A drag that is equally long both ways counts as vertical, so just one of a vertical and a
  // horizontal view claims it.
  return (std::abs(delta.x) > std::abs(delta.y)) == (way_ == ScrollWay::Horizontal);
}

void ScrollView::press() {
  pressed_ = true;
  dragged_ = false;
  speed_ = {};
  lastTime_ = world().clock().realTime();
}

void ScrollView::drag(Vec2 worldDelta) {
  const Vec3 start = node().toLocal({});
  // The delta is a direction, not a point: taking away where the world's origin lands leaves only
  // turn and scale.
  Vec2 offset = alongWay((node().toLocal(worldDelta) - start).xy());
  // Set before the return, so release() reports a finished drag even when there was nothing to
  // move.
  dragged_ = true;
  if (contentFits()) return;
  const Vec2 back = wayBack();
  if (back.x != 0) offset.x *= kOutsideDrag;
  if (back.y != 0) offset.y *= kOutsideDrag;
  moveBy(offset);

  // Older steps fade while new ones are added, which smooths the speed over uneven steps. At 300
  // pixels a second in steps of 0.01 seconds it settles near 331.
  speed_ = speed_ * speedKept() + offset * (1 / kSpeedMemory);
}

void ScrollView::release() {
  pressed_ = false;
  // A finger that rested for 0.1 seconds keeps exp(-2), about 14 %, of its speed.
  speed_ = speed_ * speedKept();
  moving_ = true;
  if (dragged_) dragFinished_();
}

// Share of the speed that is left after the time since it was last asked; a finger that rests
// before it lets go leaves the contents where they are.
float ScrollView::speedKept() {
  return std::exp(-timePassed() / kSpeedMemory);
}

float ScrollView::timePassed() {
  const double now = world().clock().realTime();
  // Asking also restarts the measurement, so each step may ask only once.
  return static_cast<float>(now - std::exchange(lastTime_, now));
}

void ScrollView::onFrame() {
  if (pressed_) return;
  // Asked even when nothing moves. Otherwise the first frame after a long rest would count all of
  // that time as one step.
  const float passed = timePassed();
  if (!moving_) return;
  const Vec2 back = wayBack();
  if (back.x * speed_.x < 0) speed_.x = 0;  // it would lead further out
  if (back.y * speed_.y < 0) speed_.y = 0;
  const bool near = back.length() < kStillDistance;
  // The exact distance of a fading speed over the frame, so the way hardly depends on the frame
  // rate. Close to the edge the whole rest is taken at once, as a share of it would never quite
  // arrive.
  const Vec2 offset = speed_ * ((1 - std::exp(-kFriction * passed)) / kFriction) +
                      back * (near ? 1 : 1 - std::exp(-kPullBack * passed));
  speed_ = speed_ * std::exp(-kFriction * passed);
  moveBy(offset);
  if (!near || speed_.length() > kStillSpeed) return;
  // All is settled before the callback, so a movement that it starts is not wiped out afterwards.
  speed_ = {};
  moving_ = false;
  stoppedMoving_();
}

void ScrollView::updateBars() {
  if (linked_ || (!verticalBar_ && !horizontalBar_)) return;
  const Rect window = panel().clipRect();
  const Rect contents = contentBounds();
  // Setting a bar's value may call back into followBar(), which then does nothing. The other way
  // round, the same flag keeps moveBy() from setting a bar that is leading the view.
  linked_ = true;
  const auto show = [](const Handle<Slider>& bar, float before, float length, float seen) {
    if (!bar) return;
    bar->node().active(length > seen + kStillDistance);
    // With contents of 400, a window of 100 and 150 hidden before it, the thumb covers 0.25 and
    // the value is 150 / 300 = 0.5. The condition also keeps the division below from a length of
    // zero.
    bar->thumbShare(length > seen ? seen / length : 1);
    bar->value(length > seen ? before / (length - seen) : 0);
  };
  show(verticalBar_, contents.top - window.top, contents.height(), window.height());
  show(horizontalBar_, window.left - contents.left, contents.width(), window.width());
  linked_ = false;
}

void ScrollView::followVerticalBar(float value) {
  const Rect window = panel().clipRect();
  const Rect contents = contentBounds();
  const float hidden = contents.height() - window.height();
  // Undoes the value made in updateBars(): with 300 hidden, 0.5 puts the contents' top 150 above
  // the window's. What is passed on is the way there from the present place.
  followBar({0, window.top + hidden * std::clamp(value, 0.0F, 1.0F) - contents.top}, hidden);
}

void ScrollView::followHorizontalBar(float value) {
  const Rect window = panel().clipRect();
  const Rect contents = contentBounds();
  const float hidden = contents.width() - window.width();
  // The sign is turned, since hidden contents at the start lie to the left, where x is smaller.
  followBar({window.left - hidden * std::clamp(value, 0.0F, 1.0F) - contents.left, 0}, hidden);
}

void ScrollView::followBar(Vec2 offset, float hidden) {
  if (linked_ || hidden <= 0) return;
  // The bar takes over from any momentum, which would pull the contents away from it in the next
  // frame.
  speed_ = {};
  linked_ = true;
  moveBy(offset);
  linked_ = false;
}

}  // namespace engine
