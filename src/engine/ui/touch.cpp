// Touch areas, buttons, toggles and draggable objects.
#include "engine/ui/touch.h"

#include "engine/scene/template.h"
#include "engine/ui/bounds.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"

namespace engine {

namespace {

constexpr float kPressedScale = 0.95F;

std::vector<TouchArea*>& shownAreas() {
  static std::vector<TouchArea*> areas;
  return areas;
}

// The page that an object stands in, or its whole scene.
Handle<Node> pageOf(Node& node) {
  Handle<Node> page, top;
  for (Handle<Node> above = &node; above; above = above->parent()) {
    top = above;
    // Each match replaces the one before, so the outermost object with ListedObjects wins, not the
    // nearest.
    if (above->has<ListedObjects>()) page = above;
  }
  return page ? page : top;
}

}  // namespace

void TouchTaker::onCreate() {
  node().getOrAdd<TouchArea>();
}

TouchArea::~TouchArea() {
  // The list holds plain pointers, so an area must not outlive its entry. Erasing one that onHide
  // has already removed does nothing.
  std::erase(shownAreas(), this);
}

void TouchArea::onShow() {
  shownAreas().push_back(this);
}

void TouchArea::onHide() {
  std::erase(shownAreas(), this);
}

const std::vector<TouchArea*>& TouchArea::shown() {
  return shownAreas();
}

Rect TouchArea::rect() const {
  if (const Handle<Panel> panel = node().get<Panel>(); panel && panel->clips())
    return panel->clipRect();
  if (const Handle<Widget> widget = node().get<Widget>(); widget && widget->width() > 0)
    return widget->localRect();
  // Reached also when the widget has no width; if nothing is covered below, the rectangle is
  // empty.
  return coveredBelow(node()).value_or(Rect{});
}

bool TouchArea::contains(Vec2 point) const {
  if (!rect().contains(node().toLocal(point).xy())) return false;
  for (Handle<Panel> panel = node().getAbove<Panel>(); panel;) {
    if (panel->clips() && !panel->clipRect().contains(panel->node().toLocal(point).xy()))
      return false;
    // Every panel up to the top is asked, each in its own coordinates. The search goes on from the
    // parent, past the panel just tested.
    const Handle<Node> above = panel->node().parent();
    panel = above ? above->getAbove<Panel>() : nullptr;
  }
  return true;
}

void Button::onCreate() {
  TouchTaker::onCreate();
  // The field may be false without enabled() having been called, so the touch area and the picture
  // learn of it here.
  if (!enabled_) enabled(false);
}

void Button::enabled(bool enabled) {
  enabled_ = enabled;
  node().getOrAdd<TouchArea>().enabled(enabled);
  if (const Handle<Picture> picture = node().get<Picture>()) picture->grey(!enabled);
}

void Button::onPress(bool pressed) {
  // A second press in a row would take the shrunken scale for the released one: 1 would become
  // 0.95 and stay so after the release.
  if (pressed == pressed_) return;
  pressed_ = pressed;
  if (pressed) releasedScale_ = node().scale();
  node().scale(pressed ? releasedScale_ * kPressedScale : releasedScale_);
}

void Toggle::onCreate() {
  TouchTaker::onCreate();
  showObjects();
}

void Toggle::onClick() {
  // In a group, a click on the toggle that is on does nothing unless mayAllBeOff_ is set.
  if (!on_ || group_ == 0 || mayAllBeOff_) on(!on_);
}

void Toggle::on(bool on) {
  if (on == on_) return;
  // The others go off first, so their callbacks run before this one's and two are not on at once.
  // They go through set(), which does not search the group again.
  if (on && group_ != 0)
    for (const Handle<Toggle>& other : pageOf(node())->allBelow<Toggle>())
      if (other && other.get() != this && other->group_ == group_) other->set(false);
  set(on);
}

void Toggle::set(bool on) {
  if (on == on_) return;
  on_ = on;
  // Reads on_, so it has to follow the assignment; the callback then finds the objects already
  // switched.
  showObjects();
  change_(on);
}

void Toggle::showObjects() {
  for (const Handle<Node>& object : shown_)
    if (object) object->active(on_);
}

void Draggable::onDrag(Vec2 delta) {
  // Added in world coordinates, so a scaled parent does not change how far the object moves.
  node().worldPosition(node().worldPosition() + delta);
}

}  // namespace engine
