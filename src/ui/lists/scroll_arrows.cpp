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

void ScrollArrows::f_Update() {
  const Rect all = view_->contentBounds();
  const Rect seen = view_->node().get<Panel>()->clipRect();
  top_->active(all.top - seen.top > kWorthwhile);
  bottom_->active(seen.bottom - all.bottom > kWorthwhile);
}
