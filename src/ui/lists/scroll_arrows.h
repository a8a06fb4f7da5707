// Arrows that tell whether a list goes on above and below what can be seen, or to its sides.
#pragma once

#include "engine/ui/panel.h"
#include "framework/engine.h"

// Lies beside the scroll view:
//   <node class="ScrollArrows" view="ScrollView" top="Arrow_Top" bottom="Arrow_Bottom"/>
class ScrollArrows : public Component {
 public:
  void onCreate() override;
  void onShow() override;

  FIELDS(view_, top_, bottom_, left_, right_)

 private:
  void f_Update();

  Handle<ScrollView> view_;
  Handle<Node> top_, bottom_, left_, right_;
};

// Of a list in a line: the arrow lies in the list itself, and stays at the end that can be seen.
//   <scroll way="horizontal" ...> ... <sprite sprite="Arrow_Right" class="ScrollMore"/> </scroll>
class ScrollMore : public Component {
 public:
  void onCreate() override;

 private:
  void f_Follow();
};
