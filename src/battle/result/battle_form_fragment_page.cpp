/*
 * Shows one fixed item with its first use, and hands control back through the param's callback
 * when the mask is clicked.
 */
#include "battle/result/battle_form_fragment_page.h"

#include "framework/util/message_box.h"
#include "ui/first_use.h"
#include "ui/painters.h"

void BattleFormFragmentPage::f_CustomAwake() {
  f_RegClickEvent("MaskClose", this, &BattleFormFragmentPage::f_MaskClose);
}

void BattleFormFragmentPage::UI_OPEN(const Arg& data) {
  static const ResourceCommonDT kFragment{EM_ResourceType::Good, 109, 1};
  UIFramwork::UI_OPEN(data);
  UITool::f_SetItem(f_GetObject("Fragment"), kFragment);
  f_SetText("When", UITool::f_GetFirstUse(kFragment));
  param_ = data.object<BattleFormFragmentParam>();
  if (!param_) MessageBox::ASSERT("BattleFormFragmentPage 必须传入 BattleFormFragmentParam");
}

void BattleFormFragmentPage::f_MaskClose() {
  UI_CLOSE();
  // Emptied before the call, so a second click cannot run the callback again.
  if (const auto param = std::exchange(param_, nullptr)) param->mCallback(param->data);
}
