/*
 * Two components that watch the hero of the page above them and rewrite their labels when he
 * changes. Each remembers what it last wrote, so an unchanged hero costs no new texts.
 */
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
  // Forgetting the hero makes the check in onStep fail, so everything is written anew.
  card_ = nullptr;
  onStep();
}

void UpdateUp_Pro::onStep() {
  const CardProperty& page = *node().getAbove<CardProperty>();
  const auto card = page.Card();
  if (!card || (card == card_ && card->m_iLv == CardLv_ && card->m_iExp == Exp_)) return;
  card_ = card;
  CardLv_ = card->m_iLv;
  Exp_ = card->m_iExp;
  // Each breakthrough makes a level worth more.
  const std::vector<PropertyGain> growth = f_GetGrowth(
      page.f_ProIf([](CardPoolDT&) {}), page.f_ProIf([](CardPoolDT& hero) { ++hero.m_iLv; }));
  const Handle<Label> labels[] = {HpLabel, AtkLabel, PhyDefLabel, MagDefLabel};
  // Growth and labels are paired by position: f_GetGrowth must keep this order and give no more
  // than four.
  for (std::size_t i = 0; i < growth.size(); ++i)
    labels[i]->text(formatted("+{0}", growth[i].value));
  LvLabel->text(formatted("LV.{0}", CardLv_));
  const int need = card->CountNeedExp(CardLv_);
  ExpLabel->text(formatted("{0}/{1}", Exp_, need));
  // 30 of 120 fills a quarter; a need of 0 shows a full bar and avoids dividing by zero.
  UiSlider->value(need > 0 ? static_cast<float>(Exp_) / static_cast<float>(need) : 1);
}
