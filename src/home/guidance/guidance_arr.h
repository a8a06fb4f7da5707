// The arrow of the tutorial, and the girl who tells what to tap.
#pragma once

#include <span>

#include "engine/ui/label.h"
#include "framework/engine.h"

// Where they stand beside something: never on it, inside of the screen, and where they hide least
// of what else is seen.
struct GuidancePlace {
  Vec2 side;  // of the thing, from which the arrow points at it
  Vec2 tip;   // of the arrow
  Rect words, girl;
};
GuidancePlace f_PlaceBeside(Rect thing, Rect screen, Vec2 wordsSize,
                            std::span<const Rect> seen = {});
// How much of what is seen would lie below this.
float f_Hidden(Rect below, std::span<const Rect> seen);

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
