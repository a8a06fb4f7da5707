// The show before a joint skill: the hero leaps out of the dark, with those who strike with him.
#pragma once

#include <string>

#include "engine/ui/figure.h"
#include "engine/ui/sprite.h"
#include "ui/ui_framwork.h"

struct MagicDT;

// What is to be seen. It plays when its object is shown, and says so when it is over.
class MagicEffect : public Component {
 public:
  void f_SetCardHead(const MagicDT& skill);  // the heroes of the skill
  void f_SetMagicName(const std::string& name) { MagicName->sprite("Ink_" + name); }
  void f_SetCardPoint(const std::string& figure);  // who leaps
  void f_SetEffectBgColor(int Important);          // as role models have it in iFitMagic
  // All is made for somebody who looks to the left; isTurned: he looks to the right.
  void f_SetRotation(bool isTurned);
  void f_SetChangeAttack(Callback<> Change) { change_ = std::move(Change); }

  void onShow() override;

  FIELDS(CardHeadGrid, CardHead, MagicName, CardPoint, EffectBgColor, Time)

 private:
  void f_DeleGameobjectEvent() { change_(); }

  Handle<Node> CardHeadGrid, CardHead;
  Handle<Sprite> MagicName, EffectBgColor;
  Handle<Figure> CardPoint;
  float Time = 1;  // seconds
  Callback<> change_;
};

// Opened with a FitSkillParam. The fight waits until it is over.
class FitSkill : public UIFramwork {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void end(const Callback<>& change);
};
