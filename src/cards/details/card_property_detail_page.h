// All attributes of a hero.
#pragma once

#include "ui/ui_framwork.h"

//   ccUIManage::f_Open("CardPropertyDetailPage", std::make_shared<RoleProperty>(property));
class CardPropertyDetailPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
};
