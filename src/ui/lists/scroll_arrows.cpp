#include "ui/lists/scroll_arrows.h"

namespace {

constexpr float kWorthwhile = 100;    // less than this may stay hidden
constexpr double kListIsThere = 0.2;  // seconds after its page has shown it

// How far a list goes on beyond each edge of what can be seen.
struct Hidden {
  float top, bottom, left, right;
};
Hidden hiddenOf(const ScrollView& view) {
  const Rect all = view.contentBounds(), seen = view.node().get<Panel>()->clipRect();
  return {all.top - seen.top, seen.bottom - all.bottom, seen.left - all.left,
          all.right - seen.right};
}

}  // namespace

void ScrollArrows::onCreate() {
  view_->onStoppedMoving({this, &ScrollArrows::f_Update});
}

void ScrollArrows::onShow() {
  after(kListIsThere, {this, &ScrollArrows::f_Update});
}

void ScrollMore::onCreate() {
  node().active(false);
  node().getAbove<Panel>()->onClipMoved({this, &ScrollMore::f_Follow});
}

void ScrollMore::f_Follow() {
  constexpr float kFromTheEnd = 26;
  const Rect seen = node().getAbove<Panel>()->clipRect();
  const Hidden hidden = hiddenOf(*node().getAbove<ScrollView>());
  node().position({seen.right - kFromTheEnd, seen.centre().y, 0});
  node().active(hidden.right > kFromTheEnd);
}

void ScrollArrows::f_Update() {
  const Hidden hidden = hiddenOf(*view_);
  const auto show = [](const Handle<Node>& arrow, float length) {
    if (arrow) arrow->active(length > kWorthwhile);
  };
  show(top_, hidden.top);
  show(bottom_, hidden.bottom);
  show(left_, hidden.left);
  show(right_, hidden.right);
}
