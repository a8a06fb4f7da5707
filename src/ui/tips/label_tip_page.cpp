#include "ui/tips/label_tip_page.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "framework/util/message_box.h"
#include "ui/tips/tip_animation.h"

namespace {

constexpr double kIgnoreTime = 1;  // seconds in which the same text is not shown again
constexpr float kPitch = 84;       // from one text to the next

}  // namespace

void LabelTipItem::f_Show(const std::string& content) {
  text_->text(content);
  showTime_ = world().clock().realTime();
  node().position({});
  node().siblingIndex(node().parent()->childCount() - 1);
  node().active(true);
  TipUIAniTemplate::AddAni(*node().child(0)).f_PlayAni("FloatingTip", {this, [this] {
                                                                         node().active(false);
                                                                       }});
}

void LabelTipItem::f_Rise() {
  node().position(node().position() + Vec3(0, kPitch));
}

void LabelTipPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  if (!data.isText()) return MessageBox::ASSERT("LabelTipPage 参数必须传入字符串");
  const double now = world().clock().realTime();
  const auto isFresh = [&](const Handle<LabelTipItem>& item) {
    return item->isInUse() && item->content() == data.text() &&
           now - item->showTime() <= kIgnoreTime;
  };
  if (std::ranges::any_of(items_, isFresh)) return;
  for (const Handle<LabelTipItem>& item : items_) item->f_Rise();
  auto idle = std::ranges::find_if_not(
      items_, &LabelTipItem::isInUse, [](const auto& item) -> auto& { return *item; });
  if (idle == items_.end()) {
    const Handle<Node> made = f_GetObject("LabelTipItem")->copyTo(*f_GetObject("ItemParent"));
    idle = items_.insert(idle, made->get<LabelTipItem>());
  }
  (*idle)->f_Show(data.text());
}
