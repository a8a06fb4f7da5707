// One kind of goods: to use one of them, or to buy one more from the item shop.
#pragma once

#include "shop/shop_resource_pool.h"
#include "ui/ui_framwork.h"
#include "ui/windows/params.h"

class GoodUseAndBuyPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  ResourceCommonDT good() const { return {EM_ResourceType::Good, m_Param.m_iGoodId, 0}; }
  bool isSoldOut() const;
  void f_RequestShopFailed();
  void f_UseBtn();
  void f_BuyBtn();

  GoodUseAndBuyPageParam m_Param;
  ShopResourcePool::Ref sold_;  // none when the shop does not have it
};
