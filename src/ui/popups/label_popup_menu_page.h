// Asks for a text, such as the manifesto of a legion.
#pragma once

#include <memory>

#include "ui/popups/params.h"
#include "ui/ui_framwork.h"

class LabelPopupMenuPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_BtnHandle1() { answer(param_->BtnHandle1); }
  void f_BtnHandle2() { answer(param_->BtnHandle2); }
  void answer(const ccCallback& handler);

  std::shared_ptr<LabelPopupMenuPageParam> param_;
};
