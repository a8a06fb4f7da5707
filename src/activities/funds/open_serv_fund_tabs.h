// The opening fund and the welfare that comes with it, a list of awards each.
#pragma once

#include "activities/funds/open_serv_fund_pool.h"
#include "engine/ui/label.h"
#include "ui/tabs/award_steps.h"
#include "ui/tabs/data_tab.h"

// Where the fund is bought, and pays.
class ActOpenServFundCtl : public DataTab {
 public:
  ActOpenServFundCtl();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, Steps, BtnBuy, BtnHasBuy, LabelBuyCount, LabelGet, LabelVip)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;
  void drawSums();
  void OnBuyClick();

  Handle<AwardSteps> Steps;
  Handle<Node> BtnBuy, BtnHasBuy;
  Handle<Label> LabelBuyCount, LabelGet, LabelVip;
};

// What there is for everybody when enough players have bought it.
class ActOpenWelfareCtl : public DataTab {
 public:
  ActOpenWelfareCtl();
  void f_Init(UIFramwork& parentUI) override;

  FIELDS_AFTER(DataTab, Steps, BtnGoto, LabelHasGetCount)

 private:
  void f_Ask(SocketCallbackDT callbacks) override;
  void f_Draw() override;

  Handle<AwardSteps> Steps;
  Handle<Node> BtnGoto;
  Handle<Label> LabelHasGetCount;
};
