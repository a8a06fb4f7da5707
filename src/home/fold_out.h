// Unfolds an object and folds it up again: the menus and the strips of the home page.
#pragma once

#include "engine/ui/tween.h"
#include "framework/engine.h"

// The first tween on the object or below it says how it unfolds. Folded up, the object is hidden.
class FoldOut : public Component {
 public:
  // Both do nothing while it moves, or when it is so already.
  void f_Open();
  void f_Close();
  void f_Hide();                           // folds it up at once
  bool isOpen() const { return isOpen_; }  // fully
  bool isMoving() const { return isMoving_; }

 private:
  Tween& begin();  // a movement, at whose end ended() comes
  void ended();

  bool isOpen_ = false;
  bool isMoving_ = false;
};
