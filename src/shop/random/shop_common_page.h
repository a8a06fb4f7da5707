// A store whose six goods are drawn anew: the player buys each once, or has others brought.
#pragma once

#include "shop/random/shop_store_pool.h"
#include "ui/ui_framwork.h"

// Opened with an EM_ShopType.
class ShopCommonPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_Load();
  void f_ShowRefresh(const ShopStorePoolDT& store, const ShopRandDT& shop);
  void f_ShowSlot(std::size_t place, const ShopStorePoolDT& store);
  void OnItemBuyClick(std::size_t place);
  void OnBtnReFreshClick();
  ShopStorePool::Ref f_Store() const;

  EM_ShopType type_ = EM_ShopType::Card;
};
