// Where the player redeems gift codes.
#pragma once

#include "ui/ui_framwork.h"

class ExchangeCodeCtl : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;
  void f_Renew() override {}  // the code stays

  FIELDS_AFTER(SubPanelBase, InputValue, BtnConfirm)

 private:
  void SendCode();
  void OnUserSignSucCallback();
  void OnUserSignFailCallback(const Arg& code);

  Handle<Input> InputValue;
  Handle<Node> BtnConfirm;
};
