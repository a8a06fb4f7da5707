// The sale of a month: its offers, the rebate and the awards for everybody, a tab each.
#pragma once

#include "activities/discount/time_discount_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"
#include "ui/tabs/tabs_page.h"

// A window.
class TimeDiscounPage : public TabsPage {
 public:
  TimeDiscounPage();
  void f_CustomAwake() override;

 private:
  std::string f_GetTabName(const TabKind& kind) const override;
};

// Six things for less.
class DiscountPropTab : public DataTab {
 public:
  DiscountPropTab() : DataTab(kNone) {}

  FIELDS_AFTER(DataTab, Grid, Item, SliderDiscount)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void OnOffer(Node& item, const TimeDiscountPool::Offer& offer);
  void OnBuyDiscountPropClick(const DiscountPropDT& offer);

  Handle<Node> Grid, Item;
  Handle<Slider> SliderDiscount;
  UIWrapComponent offers_;
};

// Ingots back for a recharge, for a while.
class ReduceRechargeTab : public DataTab {
 public:
  ReduceRechargeTab() : DataTab(kNone) {}
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, RechargeOpen, RechargeClose, LabelLevel, LabelReturnValue, LabelTime,
               BtnGetRecharge, BtnGoRecharge, BtnGoto)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;

  Handle<Node> RechargeOpen, RechargeClose;
  Handle<Label> LabelLevel, LabelReturnValue;
  Handle<Node> LabelTime, BtnGetRecharge, BtnGoRecharge, BtnGoto;
};

// Awards that open with what the whole server has bought.
class DiscountWelfareTab : public DataTab {
 public:
  DiscountWelfareTab() : DataTab(kNone) {}

  FIELDS_AFTER(DataTab, Steps, LabelHasGetCount)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;

  Handle<AwardSteps> Steps;
  Handle<Label> LabelHasGetCount;
};
