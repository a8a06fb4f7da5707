// Strengthens a treasure: up to four others are fed to it at once.
#pragma once

#include "equipment/manage/treasure_manage.h"
#include "equipment/treasure_food.h"
#include "ui/lists/ui_wrap_component.h"

class TreasureIntenTab : public TreasureTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;
  void f_Stop() override;

 private:
  void showFood();
  void OnPlace(Node& button, const Arg& place);
  void OnFood(Node& row, const TreasurePool::Ref& food);
  void OnChoose(Node& row, const TreasurePool::Ref& food);
  void Intensify_AutoAdd();
  void Intensify_Butten();
  void f_Feed();
  void OnFed(int levelBefore);

  FoodPlaces tmpTrea_;
  int place_ = 0;  // that the player fills
  UIWrapComponent foods_;
};
