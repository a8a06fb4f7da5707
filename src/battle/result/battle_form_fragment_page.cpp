#include "battle/result/battle_form_fragment_page.h"

#include "framework/util/message_box.h"
#include "ui/painters.h"

void BattleFormFragmentPage::f_CustomAwake() {
  constexpr int kFragment = 109;  // of the goods table
  f_RegClickEvent("MaskClose", this, &BattleFormFragmentPage::f_MaskClose);
  UITool::f_SetItem(f_GetObject("Fragment"), {EM_ResourceType::Good, kFragment, 1});
}

void BattleFormFragmentPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  param_ = data.object<BattleFormFragmentParam>();
  if (!param_) MessageBox::ASSERT("BattleFormFragmentPage 必须传入 BattleFormFragmentParam");
}

void BattleFormFragmentPage::f_MaskClose() {
  UI_CLOSE();
  if (const auto param = std::exchange(param_, nullptr)) param->mCallback(param->data);
}
