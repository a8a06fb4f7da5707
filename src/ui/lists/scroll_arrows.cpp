#include "ui/lists/scroll_arrows.h"

namespace {

constexpr float kWorthwhile = 100;    // less than this may stay hidden
constexpr double kListIsThere = 0.2;  // seconds after its page has shown it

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
  const Rect all = node().getAbove<ScrollView>()->contentBounds();
  node().position({seen.right - kFromTheEnd, seen.centre().y, 0});
  node().active(all.right > seen.right + kFromTheEnd);
}

void ScrollArrows::f_Update() {
  const Rect all = view_->contentBounds();
  const Rect seen = view_->node().get<Panel>()->clipRect();
  const auto show = [](const Handle<Node>& arrow, float hidden) {
    if (arrow) arrow->active(hidden > kWorthwhile);
  };
  show(top_, all.top - seen.top);
  show(bottom_, seen.bottom - all.bottom);
  show(left_, seen.left - all.left);
  show(right_, all.right - seen.right);
}
