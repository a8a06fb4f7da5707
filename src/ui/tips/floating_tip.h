// Tips that pop up at one place, rise and fade, and push the older ones up.
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "ui/ui_framwork.h"

// One of them; it is used again when it has faded. Its template says how its first child moves, and
// how far one tip is from the next:
//   <node id="LabelTipItem" class="LabelTipItem" animation="FloatingTip" pitch="84" hidden="true">
class FloatingTip : public Component {
 public:
  void f_Float();          // from the start, above the others
  void f_Rise(float way);  // makes room for a newer one
  float pitch() const { return pitch_; }
  bool isInUse() const { return node().active(); }
  double showTime() const { return showTime_; }

  FIELDS(animation_, pitch_)

 protected:
  std::string animation_;
  float pitch_ = 0;

 private:
  double showTime_ = 0;
};

// Its template has one tip, and the object "ItemParent" that gets the copies of it.
template <class Tip>
class FloatingTipPage : public UIFramwork {
 protected:
  const std::vector<Handle<Tip>>& tips() const { return tips_; }
  // Starts one when it has been filled; the others rise.
  void f_Tell(std::string_view itemTemplate, const std::function<void(Tip& tip)>& fill) {
    auto idle = std::ranges::find_if_not(
        tips_, &Tip::isInUse, [](const auto& tip) -> auto& { return *tip; });
    if (idle == tips_.end()) {
      const Handle<Node> made = f_GetObject(itemTemplate)->copyTo(*f_GetObject("ItemParent"));
      idle = tips_.insert(idle, made->get<Tip>());
    }
    Tip& next = **idle;
    fill(next);
    for (const Handle<Tip>& tip : tips_) tip->f_Rise(next.pitch());
    next.f_Float();
  }

 private:
  std::vector<Handle<Tip>> tips_;
};
