// The message boxes that tell something and wait for a button.
#pragma once

#include <memory>

#include "framework/game/popup.h"
#include "ui/popups/params.h"
#include "ui/ui_framwork.h"

class PopupMenuPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;

  void f_Btn1ClickHandle();
  void f_Btn2ClickHandle();
  // By keys instead: yes, unless that needs a tap, and no where there is a choice.
  void f_Agree() {
    if (data_ && !data_->mNeedsTap) f_Btn1ClickHandle();
  }
  void f_Leave() { data_ && data_->mBtn2Label.empty() ? f_Btn1ClickHandle() : f_Btn2ClickHandle(); }

 private:
  void f_MaskClose(Node& mask);
  void answer(ccCallback handler, Arg argument);

  std::shared_ptr<PopupMenuParams> data_;
};

// Above everything, also above the wait mask: what happened to the connection or to a payment.
class TopPopupMenuPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_Btn1ClickHandle(Node& button);

  std::shared_ptr<TopPopupMenuParams> data_;
};

class SelectPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void onLeft();
  void onRight();

  std::shared_ptr<SelectPageParam> selectPageParam_;
};
