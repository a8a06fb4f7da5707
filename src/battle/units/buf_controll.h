// The buffs that a unit shows: up to five effects that surround it.
#pragma once

#include <array>

#include "engine/scene/node.h"
#include "engine/ui/figure.h"
#include "framework/engine.h"

class BufControll {
 public:
  static constexpr int kNoBuf = -99;

  BufControll() = default;
  // The effects stand below this object.
  explicit BufControll(Handle<Node> holder) : holder_(std::move(holder)) {}

  // Five decimal digits: 1 = the effect is there, 0 = it is not. kNoBuf hides all.
  void f_UpdateBuf(int value);
  void f_ShowBuf() { holder_->active(true); }
  void f_UnShowBuf() { holder_->active(false); }
  void f_UpdateDepth(int depth);
  void f_Destory();  // gives the effects back
  void f_ForcesRemoveType5() { show(1, false); }

 private:
  void show(std::size_t digit, bool isOn);

  Handle<Node> holder_;
  std::array<Handle<Figure>, 5> effects_;  // by digit, the units first; made when first shown
  int depth_ = 0;
};
