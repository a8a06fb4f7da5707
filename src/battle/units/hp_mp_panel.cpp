/*
 * Shows the state of a unit as it is told; it works out no hit points itself. Two bars lie behind
 * each other: the front one jumps to a new fraction, the other follows with a tween. Texts pop up
 * through TextControl, and anger is shown as icons with a number for what exceeds them.
 */
#include "battle/units/hp_mp_panel.h"

#include <algorithm>

#include "framework/util/message_box.h"

void HpMpPanel::f_Reset(bool isEnemy) {
  m_Bar->sprite(isEnemy ? "Bar_Red" : "Bar_Green");
  m_HPPanel->value(0);
  m_MPText->text("");
}

void HpMpPanel::f_LostHp(int hp, float fraction, int result, bool noText) {
  // A miss changes no hit points, so both bars stay.
  if (result != eHit_Miss) {
    m_HPPanel->value(fraction);
    followSlowly(fraction);
  }
  if (noText) return;
  // The sign comes with the number: a blow of -120 reads "-120".
  const std::string number = std::to_string(hp);
  if (result == eHit_Critical) {
    m_Critrcal->f_Show(number);
    m_CritrcalHpText->f_Show(number);
  } else if (result == eHit_Miss) {
    m_HpText->f_Show("Miss");
  } else if (hp != 0) {
    m_HpText->f_Show(number);
  }
}

void HpMpPanel::f_AddHp(int hp, float fraction, bool noText) {
  if (hp == 0) return;
  MessageBox::DEBUG("f_AddHp {0}", hp);
  followSlowly(fraction);
  if (noText)
    m_HPPanel->value(fraction);  // otherwise it follows when anger is told
  else
    m_AddHpText->f_Show(std::to_string(hp));
}

void HpMpPanel::followSlowly(float fraction) {
  // It starts from where the bar is now, so a second blow during the movement does not make it
  // jump back.
  m_HPAlph->from = m_HPAlph->node().scale();
  // The fraction is used as a horizontal scale, and must not leave 0 to 1 or the bar would outgrow
  // its frame.
  m_HPAlph->to = {std::clamp(fraction, 0.0F, 1.0F), 1, 1};
  m_HPAlph->restart();
}

void HpMpPanel::f_Mp(int anger, int change, EM_BattleMpType type) {
  if (type != EM_BattleMpType::Default) {
    const bool isMore = type == EM_BattleMpType::Add;
    MessageBox::DEBUG("{0} {1}", change, isMore ? "增加怒气" : "减少怒气");
    m_Anger->f_Show();
    m_AngerNum->f_Show(formatted("{0}{1}", isMore ? "+" : "-", change));
  }
  iMp_ = anger;
  for (std::size_t i = 0; i < m_aMPObj.size(); ++i)
    m_aMPObj[i]->active(static_cast<int>(i) < anger);
  // With four icons, anger 4 lights them all without a text, and anger 6 lights them all and adds
  // "X6".
  const bool isFull = anger > std::ssize(m_aMPObj);
  m_MPText->node().active(isFull);
  if (isFull) m_MPText->text(formatted("X{0}", anger));
}

void HpMpPanel::f_SetEvoLevel(int level) {
  m_EvoLevelText->text(level == 0 ? "" : std::to_string(level));
}
