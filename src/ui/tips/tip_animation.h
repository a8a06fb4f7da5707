// Movements in steps that several pages share, as templates below assets/UI/Animations.
#pragma once

#include <string>

#include "engine/scene/node.h"
#include "framework/engine.h"

// Plays them on its object. Each child of a template's root is a step: its tweens run together, and
// the next step comes when all of them have ended.
//   <node>
//     <node class="tween-group"> <node class="tween" kind="scale" from="0 0 1" .../> ... </node>
//     <node class="tween-group"> <node class="tween" kind="alpha" from="1 0" to="0 0" .../> </node>
//   </node>
class TipUIAniTemplate : public Component {
 public:
  // That of the object, added when it has none.
  static TipUIAniTemplate& AddAni(Node& go) { return go.getOrAdd<TipUIAniTemplate>(); }

  // From the first step; what it was playing breaks off.
  void f_PlayAni(const std::string& name, Callback<> ended = {});

 private:
  void playNextStep();

  std::string name_;
  Handle<Node> steps_;
  int next_ = 0;
  Callback<> ended_;
};
