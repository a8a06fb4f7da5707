// The arrow of the tutorial, and the girl who tells what to tap.
#pragma once

#include <span>

#include "engine/app/in_sight.h"
#include "engine/ui/label.h"
#include "framework/engine.h"

// Where they stand beside something: never on it, inside of the screen, and where they hide least
// of what else is seen.
struct GuidancePlace {
  Vec2 side;       // of the thing, from which the arrow points at it
  Vec2 tip;        // of the arrow
  float size = 1;  // of the arrow
  Rect words, girl;

  float hidden(std::span<const engine::Seen> seen) const;  // as hiddenBelow tells it
};
GuidancePlace f_PlaceBeside(Rect thing, Rect screen, Vec2 wordsSize,
                            std::span<const engine::Seen> seen = {});

class GuidanceArr : public Component {
 public:
  void f_Show(Handle<Node> place, const std::string& text, bool hasArrow);
  void f_Hide() { node().active(false); }
  // Stays beside it when it moves, and looks for a better place when the page has come to rest.
  // False when it cannot be seen any more.
  bool f_Follow();
  const GuidancePlace& place() const { return stands_; }

  // "Text" holds the words and the girl; the frame lies around the thing.
  FIELDS(mFrame, mArr, mText, mWords, mLabel, mGirl)

 private:
  void stand();

  Handle<Widget> mFrame, mWords;
  Handle<Node> mArr, mText, mGirl;
  Handle<Label> mLabel;
  Handle<Node> place_;
  GuidancePlace stands_;
  Vec3 placedFor_, lookedAt_;  // where it was
  float leastHidden_ = 0, lastHidden_ = 0;
  double nextLook_ = 0;
};
