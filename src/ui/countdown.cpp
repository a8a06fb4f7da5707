/*
 * Keeps a label's text in step with the server's time through a component that looks at the clock
 * each frame but writes only when the seconds left have changed. f_CountDown adds that component
 * or reuses the one already there, so a label has a single countdown.
 */
#include "ui/countdown.h"

#include <algorithm>

#include "engine/ui/label.h"
#include "framework/game/session.h"
#include "framework/ui/ui_base.h"
#include "tables/util/common_tools.h"

namespace {

std::string timeLeft(int64_t seconds) {
  constexpr int kDay = 24 * 3600;
  // 288309 seconds are 3 days and 29109 seconds, which is 8 hours, 5 minutes and 9 seconds.
  const auto days = static_cast<int>(seconds / kDay);
  const std::string time = CommonTools::f_GetStringBySecond(static_cast<int>(seconds % kDay));
  return days > 0 ? formatted("{0}天 {1}", days, time) : time;
}

// The page itself, not a row or a tab of it.
Handle<ccUIBase> pageAbove(Node& label) {
  Handle<ccUIBase> page;
  // Goes on to the root without stopping, so the topmost page wins.
  for (Handle<Node> object = &label; object; object = object->parent())
    if (const Handle<ccUIBase> above = object->get<ccUIBase>()) page = above;
  return page;
}

class Countdown : public Component {
 public:
  int64_t end = 0;  // 0 = it stands still
  std::string text;
  ccCallback onOver;

  void onFrame() override {
    if (end == 0) return;
    const int64_t left = std::max<int64_t>(end - session().f_GetServerTime(), 0);
    const int64_t before = std::exchange(shown_, left);
    if (before != left) node().get<Label>()->text(formatted(text, timeLeft(left)));
    if (left > 0) return;
    // Both end and onOver are emptied before the step runs, since it may start a new countdown on
    // this label, which clearing afterwards would wipe out.
    end = 0;
    if (onOver) return std::exchange(onOver, {})({});
    const Handle<ccUIBase> page = pageAbove(node());
    if (before > 0 && page) page->f_Renew();
  }
  void begin() { shown_ = kNone; }

 private:
  int64_t shown_ = kNone;
};

}  // namespace

void UITool::f_CountDown(const Handle<Node>& label, int64_t end, std::string text,
                         ccCallback onOver) {
  Handle<Countdown> countdown = label->get<Countdown>();
  if (!countdown) countdown = &label->add<Countdown>();
  // A little later, so that its own step comes first.
  if (end > session().f_GetServerTime()) session().f_HoldsUntil(end + 1);
  countdown->end = end;
  countdown->text = std::move(text);
  countdown->onOver = std::move(onOver);
  countdown->begin();
  // Draws at once instead of a frame later; with an end already past, the step runs within this
  // call.
  countdown->onFrame();
}
