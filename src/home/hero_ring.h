// The ring on which the heroes of the line-up stand. It turns under the finger.
#pragma once

#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "framework/engine.h"
#include "team/team_places.h"

struct CardPoolDT;

// Where one hero of the line-up stands, or one more could.
class HeroSlot : public Component {
 public:
  void f_Show(EM_FormationPos position);
  // So many places round the ring from the front one, to the right.
  void f_Place(float places);

  Handle<Node> mTouch;
  FIELDS(mTouch, mHero, mModel, mPlate, mName, mGlitter, mLight, mEmpty, mOpen, mLock, mOpenLevel)

 private:
  void showHero(const CardPoolDT& card);
  void showEmpty(EM_FormationPos position);
  void onClick(EM_FormationPos position) const;

  Handle<Node> mHero, mModel, mGlitter, mLight;
  Handle<Node> mEmpty, mOpen, mLock;
  Handle<Widget> mPlate;
  Handle<Label> mName, mOpenLevel;
};

// A drag of a thousand units turns it by a place. Let go, it turns on to the next one.
class HeroRing : public Component {
 public:
  // The line-up has changed. Happens by itself, and not before somebody sees it.
  void InitOrUpdateModelData();
  void f_RegDrag(Node& touch);  // one more object that it can be turned by
  // To the right since it was built, in places.
  float turned() const { return static_cast<float>(steps_) + part_; }

  void onCreate() override;
  void onShow() override;
  void onStep() override;

 private:
  void onChanged();
  void onPress(Node& touched, const Arg& isPressed);
  void drag();
  void turn(float part);

  std::vector<Handle<HeroSlot>> slots_;  // by EM_FormationPos
  bool isOutdated_ = true;
  int shownLevel_ = 0;  // of the player
  int steps_ = 0;
  float part_ = 0;  // of the next step; below 0 to the left
  int way_ = 0;     // in which it turns on by itself: 1 right, -1 left
  bool isPressed_ = false, isDragged_ = false;
  float pressedAt_ = 0, draggedFrom_ = 0;  // where the pointer was
};
