// Tips that pop up where they hide least, rise and fade.
#pragma once

#include <algorithm>
#include <functional>
#include <string>
#include <vector>

#include "ui/ui_framwork.h"

// One of them; it is used again when it has faded. Its template says how its first child moves:
//   <node id="LabelTipItem" class="LabelTipItem" animation="FloatingTip" hidden="true">
class FloatingTip : public Component {
 public:
  void f_Float();  // from the start, above the others
  bool isInUse() const { return node().active(); }
  double showTime() const { return showTime_; }

  FIELDS(animation_)

 protected:
  std::string animation_;

 private:
  void findPlace(float less);

  double showTime_ = 0;
};

// Its template has one tip, and the object "ItemParent", at the greatest height, that gets the
// copies of it.
template <class Tip>
class FloatingTipPage : public UIFramwork {
 protected:
  const std::vector<Handle<Tip>>& tips() const { return tips_; }
  // Starts one when it has been filled.
  void f_Tell(std::string_view itemTemplate, const std::function<void(Tip& tip)>& fill) {
    auto idle = std::ranges::find_if_not(tips_, &Tip::isInUse,
                                         [](const auto& tip) -> auto& { return *tip; });
    if (idle == tips_.end()) {
      const Handle<Node> made = f_GetObject(itemTemplate)->copyTo(*f_GetObject("ItemParent"));
      idle = tips_.insert(idle, made->get<Tip>());
    }
    fill(**idle);
    (*idle)->f_Float();
  }

 private:
  std::vector<Handle<Tip>> tips_;
};
