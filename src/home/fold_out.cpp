/*
 * One tween plays forwards to unfold and backwards to fold up. isOpen_ keeps its old value until
 * the movement is over, which is how ended() tells the two apart.
 */
#include "home/fold_out.h"

#include "engine/scene/node.h"

void FoldOut::f_Open() {
  if (isOpen_ || isMoving_) return;
  node().active(true);
  begin().restart();
}

void FoldOut::f_Close() {
  if (!isOpen_ || isMoving_) return;
  begin().backward();
}

void FoldOut::f_Hide() {
  node().getBelow<Tween>()->stop();
  isOpen_ = isMoving_ = false;
  node().active(false);
}

Tween& FoldOut::begin() {
  isMoving_ = true;
  Tween& movement = *node().getBelow<Tween>();
  movement.onEnd({this, &FoldOut::ended});
  return movement;
}

void FoldOut::ended() {
  if (isOpen_) return f_Hide();
  isOpen_ = true;
  isMoving_ = false;
}
