// Raises a hero by levels: he learns from stones of experience.
#pragma once

#include "cards/card_food.h"
#include "cards/property/card_tab.h"

class LevelTab : public CardTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;
  void f_Stop() override;

 private:
  void UI_Empty();
  void showPlan(const CardFoodPlan& plan);
  void showFood(const CardFoodPlan& plan);
  void CreateUpGoodsEffect();
  void UI_ShowStones();

  void UI_CardUp(Node& button, const Arg& levels);
  void SendUp(const CardFoodPlan& plan);
  void UpSucceed();

  int levelBefore_ = 0;
  RoleProperty before_;
};
