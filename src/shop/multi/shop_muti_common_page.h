// A shop with fixed prices: its goods under their tabs, and how many of them are left.
#pragma once

#include "shop/multi/shop_kinds.h"
#include "ui/ui_framwork.h"

// Opened with an EM_ShopMutiType.
class ShopMutiCommonPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_Load();
  void f_ShowFirstTab();
  void f_ShowTab(const ShopMutiTab& tab);
  void OnItemBuyClick(const ShopMutiGoods& goods);
  void f_Buy(const ShopMutiGoods& goods, int count);

  const ShopMutiKind* kind_ = nullptr;
  const ShopMutiTab* tab_ = nullptr;
};
