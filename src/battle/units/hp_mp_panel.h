// What floats over a unit: its hit points, its anger, and the numbers of each blow.
#pragma once

#include <vector>

#include "battle/units/text_control.h"
#include "engine/scene/node.h"
#include "engine/ui/panel.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "net/messages/battle.h"

enum class EM_BattleMpType { Default, Add, Lost };

class HpMpPanel : public Component {
 public:
  void f_Reset(bool isEnemy);  // of whom it is: both sides have a colour
  void f_InitHp(float fraction) { m_HPPanel->value(fraction); }
  // A blow, or with 0 and eHit_Miss one that went astray. noText: the bars alone.
  void f_LostHp(int hp, float fraction, int result, bool noText);
  void f_AddHp(int hp, float fraction, bool noText);
  void f_Mp(int anger, int change, EM_BattleMpType type);
  int f_GetMp() const { return iMp_; }
  void f_SetEvoLevel(int level);
  // The bars are hidden while the unit is away; numbers that float already are read to their end.
  void f_ShowBars(bool shown) { m_Bars->active(shown); }

  void sortingOrder(int order) { node().get<Panel>()->sortingOrder(order); }

  Handle<Node> m_Bars;
  Handle<Slider> m_HPPanel;
  Handle<Sprite> m_Bar;
  Handle<Tween> m_HPAlph;  // the bar behind it, which follows slowly
  std::vector<Handle<Node>> m_aMPObj;
  Handle<Label> m_MPText, m_EvoLevelText;
  Handle<TextControl> m_HpText, m_Critrcal, m_CritrcalHpText, m_AddHpText, m_Anger, m_AngerNum;
  FIELDS(m_Bars, m_HPPanel, m_Bar, m_HPAlph, m_aMPObj, m_MPText, m_EvoLevelText, m_HpText,
         m_Critrcal, m_CritrcalHpText, m_AddHpText, m_Anger, m_AngerNum)

 private:
  void followSlowly(float fraction);

  int iMp_ = 0;
};
