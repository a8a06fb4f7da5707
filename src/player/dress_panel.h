// The dresses on the player's page: he chooses one, and his leader puts it on or takes it off.
#pragma once

#include "cards/fanshionable_dress_pool.h"
#include "ui/ui_framwork.h"

class DressPanel : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;

 private:
  using Dress = FanshionableDressPool::Ref;

  void InitFashion();
  void showHero();
  void OnFashionUpdate(Node& row, const Dress& dress);
  void OnFashionClick(int64_t dressId);
  void OnFashionEquipClick(const FanshionableDressPoolDT& dress);
  void OnFashionUnloadClick(const FanshionableDressPoolDT& dress);

  int64_t selectFashionId_ = 0;
  int figure_ = 0;  // that stands there
};
