/*
 * Sells extra attempts for ingots. UI_OPEN refuses before the base page opens if the daily limit
 * is used up or one attempt is too dear; otherwise it starts the chooser, whose count feeds the
 * price label through f_OnCount. Confirming passes the count to the opener's buy function, and the
 * answer ends in f_OnBought, which closes the page. The opener's parameters stay in param_
 * throughout.
 */
#include "ui/windows/buy_times_page.h"

#include "framework/game/events.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/properties/game_formula.h"
#include "playerdata/user_data_unit.h"
#include "ui/count_chooser.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kMostAtOnce = 255;  // the request has room for no more

ResourceCommonDT ingots(int count) {
  return {EM_ResourceType::Money, eUserAttr_Sycee, count};
}

}  // namespace

void LegionDungeonBuyPage::f_CustomAwake() {
  f_CloseBy({"CancelBtn", "BtnClose", "BlackBG"});
  f_RegClickEvent("SureBtn", this, &LegionDungeonBuyPage::f_OnSure);
  uiEvents().f_AddListener(UIMessageDef::UI_LEGION_FORCE_CLOSE,
                           {this, &LegionDungeonBuyPage::f_OnLegionLeft});
}

void LegionDungeonBuyPage::UI_OPEN(const Arg& data) {
  const auto param = data.object<BuyTimesParam>();
  if (!param) return MessageBox::ASSERT("LegionDungeonBuyPage 必须传入 BuyTimesParam");
  param_ = param;
  // With a limit of 5 and 3 bought, 2 are for sale; 0 or less ends here with a tip.
  const int forSale = param_->limit - param_->bought;
  if (forSale < 1) return UITool::Ui_Trip("没有可购买次数");
  if (!UITool::f_IsEnough(ingots(costOf(1)))) return;

  UIFramwork::UI_OPEN(data);
  f_SetText("TitleLabel", param_->title);
  f_SetText("DungeonLeftTimesLabel", formatted("[f5c14c]当前次数：[-]{0}", param_->left));
  f_SetText("BuyLeftTimesLabel", formatted("[f5c14c]还可购买：[-]{0}", forSale));
  f_GetObject<CountChooser>("Count")->f_Start({.limits = {{forSale, "今日最多还可购买{0}次"},
                                                          {payable(), "元宝不足，最多购买{0}次"},
                                                          {kMostAtOnce, "一次最多购买{0}次"}}},
                                              {this, &LegionDungeonBuyPage::f_OnCount});
}

void LegionDungeonBuyPage::f_OnLegionLeft() {
  // The listener is registered once in f_CustomAwake and param_ outlives a closing, so f_IsOpen
  // has to be asked too.
  if (param_ && param_->isOfLegion && f_IsOpen()) UI_CLOSE();
}

int LegionDungeonBuyPage::costOf(int times) const {
  return GameFormula::f_CrossServerBattleBuyTimesCost(param_->price, param_->bought, times);
}

int LegionDungeonBuyPage::payable() const {
  const int owned = pools().m_UserData->f_GetProperty(eUserAttr_Sycee);
  // Starting at 1 relies on UI_OPEN having checked that one can be paid. If one, two and three
  // cost 10, 30 and 60, then 50 ingots give 2.
  int times = 1;
  while (times < kMostAtOnce && costOf(times + 1) <= owned) ++times;
  return times;
}

void LegionDungeonBuyPage::f_OnCount(int times) {
  UITool::f_SetPrice(f_GetObject("SyceeCost"), ingots(costOf(times)));
}

void LegionDungeonBuyPage::f_OnSure() {
  // One callback serves both outcomes, so f_OnBought must tell them apart by the result code.
  const ccCallback bought(this, &LegionDungeonBuyPage::f_OnBought);
  param_->buy(f_GetObject<CountChooser>("Count")->f_Count(), f_Wait(bought, bought));
}

void LegionDungeonBuyPage::f_OnBought(const Arg& result) {
  const bool isBought = result.toInt() == OR_Succeed;
  UITool::Ui_Trip(isBought ? "购买成功" : UITool::f_GetFailure(param_->failText, result.toInt()));
  UI_CLOSE();
}
