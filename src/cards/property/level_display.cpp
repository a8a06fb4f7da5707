#include "cards/property/level_display.h"

#include "cards/property/card_property.h"

void UpdatePro::onStep() {
  const RoleProperty& property = node().getAbove<CardProperty>()->Pro();
  const std::array<int64_t, 4> now = {
      property.f_GetHp(), property.f_GetProperty(EM_RoleProperty::Atk),
      property.f_GetProperty(EM_RoleProperty::Def), property.f_GetProperty(EM_RoleProperty::MDef)};
  if (now == std::exchange(shown_, now)) return;
  const Handle<Label> labels[] = {HpLabel, AtkLabel, PhyDefLabel, MagDefLabel};
  for (std::size_t i = 0; i < now.size(); ++i) labels[i]->text(std::to_string(now[i]));
}

void UpdateUp_Pro::onShow() {
  card_ = nullptr;
  onStep();
}

void UpdateUp_Pro::onStep() {
  const auto card = node().getAbove<CardProperty>()->Card();
  if (!card || (card == card_ && card->m_iLv == CardLv_ && card->m_iExp == Exp_)) return;
  card_ = card;
  CardLv_ = card->m_iLv;
  Exp_ = card->m_iExp;
  const CardDT& row = *card->m_CardDT();
  HpLabel->text(formatted("+{0}", row.iAddHP));
  AtkLabel->text(formatted("+{0}", row.iAddAtk));
  PhyDefLabel->text(formatted("+{0}", row.iAddDef));
  MagDefLabel->text(formatted("+{0}", row.iAddMagDef));
  LvLabel->text(formatted("LV.{0}", CardLv_));
  const int need = card->CountNeedExp(CardLv_);
  ExpLabel->text(formatted("{0}/{1}", Exp_, need));
  UiSlider->value(need > 0 ? static_cast<float>(Exp_) / static_cast<float>(need) : 1);
}
