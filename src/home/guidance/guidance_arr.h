// The arrow of the tutorial, and the girl who tells what to tap.
#pragma once

#include "engine/ui/label.h"
#include "framework/engine.h"

// Where they stand beside something: never on it, and inside of the screen.
struct GuidancePlace {
  Vec2 side;  // of the thing, from which the arrow points at it
  Vec2 tip;   // of the arrow
  Vec2 box;   // the middle of the girl and her words
};
GuidancePlace f_PlaceBeside(Rect thing, Rect screen, Vec2 boxSize);

class GuidanceArr : public Component {
 public:
  void f_Show(Handle<Node> place, const std::string& text, bool hasArrow);
  void f_Hide() { node().active(false); }
  // Stays beside it when it moves. False when it cannot be seen any more.
  bool f_Follow();

  // "Text" holds the words and the girl; the frame lies around the thing.
  FIELDS(mFrame, mArr, mText, mWords, mLabel, mGirl)

 private:
  void stand();

  Handle<Widget> mFrame, mWords;
  Handle<Node> mArr, mText, mGirl;
  Handle<Label> mLabel;
  Handle<Node> place_;
  Vec3 lastSeen_;
};
