// Progress bars, sliders and scroll bars.
#include "engine/ui/slider.h"

#include <algorithm>

#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/ui/sprite.h"

namespace engine {

namespace {

constexpr const char* kBar = "Bar";
constexpr const char* kThumb = "Thumb";
constexpr float kShortestThumb = 40;

}  // namespace

void Slider::onCreate() {
  // Needs the thumb to be there already: one that is added later gives the slider no touch area.
  if (node().child(kThumb)) TouchTaker::onCreate();
  show();
}

void Slider::value(float value) {
  // Also ends the round when a callback sets the same value again.
  if (value == value_) return;
  value_ = value;
  show();
  // Both callbacks run after the value is stored and drawn, so they find the slider in its new
  // state.
  scroll_(value);
  change_(value);
}

Handle<Widget> Slider::thumb() const {
  const Handle<Node> thumb = node().child(kThumb);
  return thumb ? thumb->get<Widget>() : nullptr;
}

Rect Slider::thumbWay(const Widget& thumb) const {
  const Handle<Widget> ground = node().get<Widget>();
  Rect way = ground ? ground->localRect() : Rect{};
  // The middle stays half a thumb away from either end: on a ground from -100 to 100, a thumb of
  // 40 moves from -80 to 80. Across its direction the way has no extent.
  const float half = (vertical_ ? thumb.height() : thumb.width()) / 2;
  if (vertical_)
    way = {way.centre().x, way.bottom + half, way.centre().x, way.top - half};
  else
    way = {way.left + half, way.centre().y, way.right - half, way.centre().y};
  return way;
}

void Slider::show() {
  const float shown = std::clamp(value_, 0.0F, 1.0F);
  const Handle<Node> bar = node().child(kBar);
  if (const Handle<Picture> picture = bar ? bar->get<Picture>() : nullptr) {
    if (vertical_) picture->fillWay(Fill::Down);
    picture->fill(shown);
  }
  if (const Handle<Widget> thumb = this->thumb()) {
    const Rect way = thumbWay(*thumb);
    // One formula serves both directions, as the way's width or height is 0 and that term drops
    // out.
    thumb->node().position(Vec2{way.left + way.width() * shown, way.top - way.height() * shown});
  }
}

void Slider::thumbShare(float share) {
  const Handle<Widget> thumb = this->thumb();
  const Handle<Widget> ground = node().get<Widget>();
  if (!thumb || !ground) return;
  if (vertical_)
    thumb->height(std::max(ground->height() * share, kShortestThumb));
  else
    thumb->width(std::max(ground->width() * share, kShortestThumb));
  // Another length moves the ends of the way, so the thumb has to be placed anew.
  show();
}

void Slider::onPress(bool pressed) {
  if (pressed) followPointer();
}

void Slider::onDrag(Vec2) {
  followPointer();
}

void Slider::followPointer() {
  const Handle<Widget> thumb = this->thumb();
  if (!thumb) return;
  const Rect way = thumbWay(*thumb);
  const Vec2 point = node().toLocal(App::get().touches().pointer()).xy();
  // On a vertical way from 80 down to -80, a pointer at 40 gives (80 - 40) / 160 = 0.25. The
  // pointer's place counts, not the distance dragged, so a press alone makes the thumb jump there.
  const float share =
      vertical_ ? (way.top - point.y) / way.height() : (point.x - way.left) / way.width();
  value(std::clamp(share, 0.0F, 1.0F));
}

}  // namespace engine
