// Parts of the hero page that follow its hero by themselves.
#pragma once

#include <array>

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/engine.h"

struct CardPoolDT;

// His attributes.
class UpdatePro : public Component {
 public:
  void onShow() override { onStep(); }
  void onStep() override;

  FIELDS(HpLabel, AtkLabel, PhyDefLabel, MagDefLabel)

 private:
  Handle<Label> HpLabel, AtkLabel, PhyDefLabel, MagDefLabel;
  std::array<int64_t, 4> shown_{};
};

// What a level adds to them, and how far the next one is.
class UpdateUp_Pro : public Component {
 public:
  void onShow() override;
  void onStep() override;

  FIELDS(HpLabel, AtkLabel, PhyDefLabel, MagDefLabel, LvLabel, ExpLabel, UiSlider)

 private:
  Handle<Label> HpLabel, AtkLabel, PhyDefLabel, MagDefLabel, LvLabel, ExpLabel;
  Handle<Slider> UiSlider;
  std::shared_ptr<const CardPoolDT> card_;
  int CardLv_ = 0, Exp_ = 0;
};
