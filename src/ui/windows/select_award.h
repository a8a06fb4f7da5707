// Opens boxes of the goods bag that leave a choice. Opens with the BaseGoodsPoolDT of the box.
#pragma once

#include <memory>

#include "playerdata/base_goods_pool.h"
#include "ui/ui_framwork.h"

class SelectAward : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& /*data*/) override { UI_CLOSE(); }  // he may have less now

 private:
  void f_UpdateAward(Node& item, const ResourceCommonDT& award);
  void f_LookAt(const ResourceCommonDT& award);
  int f_Choice() const;  // counted from 1; 0 = none
  void f_ConfirmHandle();
  void f_UseSuc();
  void f_CloseUI();

  std::shared_ptr<BaseGoodsPoolDT> tGoods_;
};
