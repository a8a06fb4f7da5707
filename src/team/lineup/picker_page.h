// The frame of the windows that offer what may come to a place of the line-up: UI/Team/Picker.xml
#pragma once

#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

// One of them says what it offers, and draws a row; its button sends the request with f_Change:
//   f_ShowOffers(f_GetCardOffers(position, reinforcement), {this, &SelectCardPage::OnOffer});
class PickerPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_UPDATE(const Arg& data) override { UI_OPEN(data); }  // with what is left

 protected:
  template <class Offer>
  void f_ShowOffers(std::vector<Offer> offers,
                    std::type_identity_t<Callback<Node&, const Offer&>> onOffer) {
    constexpr int kLine = 188, kInLine = 2, kColumn = 800, kLines = 7;
    f_GetObject("NoHave")->active(offers.empty());
    rows_.f_Show(kLine, kInLine, kColumn, kLines, f_GetObject("Offers"), f_GetObject("Offer"),
                 std::move(offers), onOffer);
    rows_.f_ResetView();
  }

  // Closes the window when the change is made; a refusal leaves it open.
  SocketCallbackDT f_Change(std::string done, std::string failed, Callback<> then = {});

 private:
  UIWrapComponent rows_;
};
