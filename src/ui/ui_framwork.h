// The base of all pages of the game, and of the panels that a page shows in turns.
#pragma once

#include "framework/ui/ui_base.h"

class UIFramwork : public ccUIBase {
 protected:
  void onButtonMissing(std::string_view name) override;
};

// One of several panels of a page. Its template binds mPanel, what it shows and hides:
//   <node id="TabGift" class="GiftPanel"> <node name="Panel" field="mPanel"> ... </node> </node>
// Its listeners are there only while it is open.
class SubPanelBase : public Component {
 public:
  virtual void f_Init(UIFramwork& parentUI);  // once, by its page; closed from then on
  virtual void f_Open();
  virtual void f_Close();
  virtual void f_RegEvent() {}
  virtual void f_UnregEvent() {}

  // Its buttons belong to the page, which handles them like its own.
  template <class Target, class Handler>
  void f_RegClickEvent(const Handle<Node>& object, Target* target, Handler handler, Arg data1 = {},
                       Arg data2 = {}) {
    mParentUI->f_RegClickEvent(object, target, handler, std::move(data1), std::move(data2));
  }
  template <class Target, class Handler>
  void f_RegPressEvent(const Handle<Node>& object, Target* target, Handler handler, Arg data = {}) {
    mParentUI->f_RegPressEvent(object, target, handler, std::move(data));
  }

  Handle<UIFramwork> mParentUI;
  Handle<Node> mPanel;
  FIELDS(mPanel)
};
