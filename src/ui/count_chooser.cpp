/*
 * Lets the player step a number up and down: each button passes its step to change(), which keeps
 * the sum within the range, and show() stores, draws and reports it.
 */
#include "ui/count_chooser.h"

#include "framework/ui/ui_event_listener.h"
#include "ui/ui_tool.h"

void CountChooser::onCreate() {
  constexpr std::pair<const char*, int> kButtons[] = {
      {"BtnReduceTen", -10}, {"BtnReduceOne", -1}, {"BtnAddOne", 1}, {"BtnAddTen", 10}};
  for (const auto& [name, step] : kButtons)
    ccUIEventListener::Get(*node().child(name)).f_RegClick({this, &CountChooser::change}, step);
}

void CountChooser::f_Start(CountRange range, Callback<int> changed) {
  range_ = std::move(range);
  changed_ = std::move(changed);
  show(range_.start);
}

void CountChooser::change(Node&, const Arg& step) {
  const int wanted = count_ + step.toInt();
  // Without limits this is the end iterator, and the number may grow freely. At 5 with limits of 8
  // and 20, +10 wants 15 and gets 8, with the tip of that limit.
  const auto limit = std::ranges::min_element(range_.limits, {}, &CountLimit::most);
  if (step.toInt() > 0 && limit != range_.limits.end() && wanted > limit->most) {
    if (!limit->tip.empty()) UITool::Ui_Trip(formatted(limit->tip, limit->most));
    show(limit->most);
  } else {
    if (wanted <= range_.least && !range_.leastTip.empty()) UITool::Ui_Trip(range_.leastTip);
    show(std::max(wanted, range_.least));
  }
}

void CountChooser::show(int count) {
  count_ = count;
  label_->text(std::to_string(count));
  changed_(count);
}
