// Gives spare copies of something, and money, for something else: the frame of the pages for heroes
// and for treasures.
#pragma once

#include "cards/exchange/exchange.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

// One side is chosen in the list, then the other one in a window. Both sides are none before that.
// The parts of the templates are in assets/UI/Exchange.
class ExchangePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UpdateGUI() override;

 protected:
  enum class Side { Spent, Gained };

  // Which one the list is for, and the tip for who has not chosen both.
  ExchangePage(Side listed, int nothingChosen) : listed_(listed), nothingChosen_(nothingChosen) {}

  virtual AwardList f_GetList() const = 0;
  virtual ExchangeTerms f_GetTerms() const = 0;  // of what is chosen in the list

  bool isChosen(Side side) const { return sides_[static_cast<std::size_t>(side)].mResourceId != 0; }
  const ResourceCommonDT& chosen(Side side) const { return sides_[static_cast<std::size_t>(side)]; }
  void f_Choose(Side side, const ResourceCommonDT& thing);
  void f_OpenWindow(AwardList others);

 private:
  Side other() const { return listed_ == Side::Spent ? Side::Gained : Side::Spent; }
  Callback<Node&, const ResourceCommonDT&> rowOf(Side side);
  void OnExchange();
  void OnExchanged();

  const Side listed_;
  const int nothingChosen_;
  std::array<ResourceCommonDT, 2> sides_;
  UIWrapComponent list_, window_;
};
