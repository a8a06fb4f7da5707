/*
 * Shows a text field and two buttons as the parameter object asks, and hands what was typed to the
 * handler of the tapped button. Both buttons go through answer, which trims the text and tests it
 * before the handler gets it.
 */
#include "ui/popups/label_popup_menu_page.h"

#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "playerdata/block_word_pool.h"
#include "playerdata/data_pool.h"
#include "ui/texts/trimmed.h"
#include "ui/ui_tool.h"

void LabelPopupMenuPage::f_CustomAwake() {
  f_RegClickEvent("Btn1", this, &LabelPopupMenuPage::f_BtnHandle1);
  f_RegClickEvent("Btn2", this, &LabelPopupMenuPage::f_BtnHandle2);
}

void LabelPopupMenuPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  param_ = data.object<LabelPopupMenuPageParam>();
  if (!param_) return UI_CLOSE();
  f_SetText("PageTitle", param_->PageTitle);
  f_SetText("LabelTitle", param_->LabelTitel);
  const Handle<Input> input = f_GetObject<Input>("LabelInput");
  input->bytes(param_->MostBytes);
  input->placeholder(param_->DefaultLabel);
  input->text("");
  f_GetObject("Btn1")->getBelow<Label>()->text(param_->BtnLabel1);
  f_GetObject("Btn2")->getBelow<Label>()->text(param_->BtnLabel2);
}

void LabelPopupMenuPage::answer(const ccCallback& handler) {
  const auto param = param_;  // the handler may open the box anew
  // A button without a handler skips the word check and only closes the box, if AutoClose is set.
  if (handler) {
    std::string text = trimmed(f_GetObject<Input>("LabelInput")->text());
    if (!pools().m_BlockWordPool->f_CheckValidity(text)) {
      UITool::Ui_Trip("含有敏感内容");
      // Returns before the handler and UI_CLOSE, so the box stays open with the trimmed text.
      return f_GetObject<Input>("LabelInput")->text(text);
    }
    handler(text);
  }
  if (param->AutoClose) UI_CLOSE();
}
