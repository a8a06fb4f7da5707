// The shop: heroes to recruit, and things to buy.
#pragma once

#include "shop/goods_shelf.h"
#include "ui/ui_framwork.h"

// Opened with a tab, or with the ShopResourceDT of something that the player is asked about at
// once.
class ShopPage : public UIFramwork {
 public:
  enum EM_PageIndex { RecruitContent = 1, PropsContent };

  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UpdateGUI() override;

 private:
  void f_ShowTab(EM_PageIndex tab);
  void f_ShowGoods();
  void f_Ask(int id);
  void f_Buy(int id, int count);

  EM_PageIndex tab_ = RecruitContent;
};
