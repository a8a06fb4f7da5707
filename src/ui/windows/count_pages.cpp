/*
 * Asks the player for a number and hands it to the opener. Each page's UI_OPEN turns its
 * parameters into a title, goods and a range for f_Ask, which stores the callback and starts the
 * chooser. Confirming reads the count, closes the window and then calls back.
 */
#include "ui/windows/count_pages.h"

#include "engine/ui/label.h"
#include "framework/util/message_box.h"
#include "ui/painters.h"

void CountWindow::f_CustomAwake() {
  f_CloseBy({"BtnBlack", "BtnCancel"});
  f_RegClickEvent("BtnConfirm", this, &CountWindow::f_ConfirmHandle);
}

void CountWindow::f_Ask(const std::string& title, const ResourceCommonDT& goods, CountRange range,
                        Callback<int> onConfirm) {
  onConfirm_ = std::move(onConfirm);
  f_SetText("LabelTitle", title);
  UITool::f_SetItem(f_GetObject("Item"), goods);
  f_GetObject<CountChooser>("Count")->f_Start(std::move(range), {this, &CountWindow::f_OnCount});
}

void CountWindow::f_ConfirmHandle() {
  const int count = f_GetObject<CountChooser>("Count")->f_Count();
  const Callback<int> onConfirm = onConfirm_;  // it may open the window anew
  UI_CLOSE();
  // SellPage lets the count go down to 0; confirming that just closes the window.
  if (count > 0) onConfirm(count);
}

void MutiOperatePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto param = data.object<MutiOperateParam>();
  if (!param) return MessageBox::ASSERT("MutiOperatePage 必须传入 MutiOperateParam");
  // With startTimes 0 and canUserTimes 7 the chooser starts at 7. With canUserTimes 0 no limit is
  // added below.
  CountRange times{.start = param->startTimes > 0 ? param->startTimes : param->canUserTimes};
  if (param->canUserTimes > 0) times.limits = {{param->canUserTimes, "该道具最大的操作数量为{0}"}};
  f_SetText("LabelHint", param->userHint);
  f_Ask(param->title, param->goods, times, param->onConfirmOperateCallback);
}

void SellPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto param = data.object<SellPageParam>();
  if (!param) return MessageBox::ASSERT("批量出售传入参数错误");
  // Both are set before f_Ask starts the chooser, because f_OnCount multiplies by them: 4 pieces
  // at 25 show 100.
  moneyType_ = param->moneyType;
  sellNum_ = param->SellNum;
  f_Ask(param->title, param->goods,
        {.least = 0,
         .leastTip = "出售的数量不可以小于0",
         .limits = {{param->goods.mResourceNum, "出售数量不能超出道具上限"}}},
        param->onConfirmBuyCallback);
}

void SellPage::f_OnCount(int count) {
  UITool::f_SetIncome(f_GetObject("LabelPrice"),
                      {EM_ResourceType::Money, moneyType_, count * sellNum_});
}
