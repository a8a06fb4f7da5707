#include "ui/countdown.h"

#include <algorithm>

#include "engine/ui/label.h"
#include "framework/game/session.h"
#include "tables/util/common_tools.h"

namespace {

std::string timeLeft(int64_t seconds) {
  constexpr int kDay = 24 * 3600;
  const auto days = static_cast<int>(seconds / kDay);
  const std::string time = CommonTools::f_GetStringBySecond(static_cast<int>(seconds % kDay));
  return days > 0 ? formatted("{0}天 {1}", days, time) : time;
}

class Countdown : public Component {
 public:
  int64_t end = 0;  // 0 = it stands still
  std::string text;
  ccCallback onOver;

  void onFrame() override {
    if (end == 0) return;
    const int64_t left = std::max<int64_t>(end - session().f_GetServerTime(), 0);
    if (std::exchange(shown_, left) != left)
      node().get<Label>()->text(formatted(text, timeLeft(left)));
    if (left > 0) return;
    end = 0;
    std::exchange(onOver, {})({});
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
  countdown->end = end;
  countdown->text = std::move(text);
  countdown->onOver = std::move(onOver);
  countdown->begin();
  countdown->onFrame();
}
