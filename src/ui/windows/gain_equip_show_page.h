// What the player has just won, in all its glory: a covered card, a flash, and there it is. The
// heroes of ten draws come one after the other.
#pragma once

#include "ui/ui_framwork.h"
#include "ui/windows/params.h"

class GainEquipShowPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;

 private:
  Routine f_ShowAll();
  bool isLarge(std::size_t index) const;
  void f_AddHead(std::size_t index);
  void f_Announce(const ResourceCommonDT& thing);
  void f_Reveal(const ResourceCommonDT& thing);
  void f_Describe(const ResourceCommonDT& thing);
  void f_End();
  void OnTouch();

  std::shared_ptr<const EquipSythesis> gain_;
  std::size_t heads_ = 0;  // that have come
  bool isOver_ = false;
  WaitId showing_ = 0;
};
