/*
 * Opens a floating tip for each text unless the same one has just appeared; the item fits its
 * frame and animation to the text.
 */
#include "ui/tips/label_tip_page.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "framework/util/message_box.h"

void LabelTipPage::UI_OPEN(const Arg& data) {
  constexpr double kIgnoreTime = 1;  // seconds in which the same text is not shown again
  UIFramwork::UI_OPEN(data);
  if (!data.isText()) return MessageBox::ASSERT("LabelTipPage 参数必须传入字符串");
  const double now = world().clock().realTime();
  const auto isFresh = [&](const Handle<LabelTipItem>& tip) {
    // After that second the same text gets a new tip, even if the old one is still floating.
    return tip->isInUse() && tip->content() == data.text() && now - tip->showTime() <= kIgnoreTime;
  };
  if (std::ranges::any_of(tips(), isFresh)) return;
  f_Tell("LabelTipItem", [&](LabelTipItem& tip) { tip.content(data.text()); });
}

void LabelTipItem::content(const std::string& content) {
  constexpr std::size_t kLong = 3 * 16;  // bytes of so many characters
  constexpr Vec2 kAround{360, 28};       // the ends fade
  text_->text(content);
  // Chosen while the tip is filled, because f_Float plays animation_ right afterwards.
  animation_ = content.size() > kLong ? "FloatingText" : "FloatingTip";
  frame_->size(text_->textSize() + kAround);
}
