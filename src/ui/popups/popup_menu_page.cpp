#include "ui/popups/popup_menu_page.h"

#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "framework/util/message_box.h"

namespace {

// The title stands on a plate that goes with it.
void showTitle(const Handle<Label>& title, const std::string& text) {
  title->text(text);
  title->node().parent()->active(!text.empty());
}

void showButton(const Handle<Node>& button, const std::string& caption) {
  button->active(!caption.empty());
  button->getBelow<Label>()->text(caption);
}

}  // namespace

void PopupMenuPage::f_CustomAwake() {
  f_RegClickEvent("Btn1", this, &PopupMenuPage::f_Btn1ClickHandle);
  f_RegClickEvent("Btn2", this, &PopupMenuPage::f_Btn2ClickHandle);
  f_RegClickEvent("MaskClose", this, &PopupMenuPage::f_MaskClose);
}

void PopupMenuPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  data_ = data.object<PopupMenuParams>();
  if (!data_) return MessageBox::ASSERT("PopupMenuPage 参数必须传 PopupMenuParams");
  showTitle(f_GetObject<Label>("Title"), data_->mTitle);
  f_SetText("Content", data_->mContent);
  showButton(f_GetObject("Btn1"), data_->mBtn1Label);
  showButton(f_GetObject("Btn2"), data_->mBtn2Label);
  f_GetObject<Grid>("BtnGrid")->layOut();
}

// What it asks was true before the line broke. What it tells stays.
void PopupMenuPage::UI_UPDATE(const Arg& /*data*/) {
  if (data_ && !data_->mBtn2Label.empty()) UI_CLOSE();
}

void PopupMenuPage::f_Btn1ClickHandle() {
  if (data_) answer(data_->mBtn1ClickHandle, data_->mParam1);
}

void PopupMenuPage::f_Btn2ClickHandle() {
  if (data_) answer(data_->mBtn2ClickHandle, data_->mParam2);
}

// Next to a box that only has to be read a tap is as good as its button.
void PopupMenuPage::f_MaskClose(Node& mask) {
  if (data_ && data_->mBtn2Label.empty()) answer(data_->mBtn1ClickHandle, Handle<Node>(&mask));
}

// The handler may open the box anew, which replaces what is shown; it is closed all the same.
void PopupMenuPage::answer(ccCallback handler, Arg argument) {
  handler(argument);
  UI_CLOSE({});
}

void TopPopupMenuPage::f_CustomAwake() {
  f_RegClickEvent("Btn1", this, &TopPopupMenuPage::f_Btn1ClickHandle);
}

void TopPopupMenuPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  data_ = data.object<TopPopupMenuParams>();
  if (!data_) return MessageBox::ASSERT("TopPopupMenuPage 参数必须传 TopPopupMenuParams");
  showTitle(f_GetObject<Label>("Title"), data_->mTitle);
  f_SetText("Content", data_->mContent);
  f_GetObject("Btn1")->getBelow<Label>()->text(data_->mBtn1Label);
}

void TopPopupMenuPage::f_Btn1ClickHandle(Node& button) {
  if (data_) data_->mBtn1ClickHandle(Handle<Node>(&button));
  UI_CLOSE();
}

void SelectPage::f_CustomAwake() {
  f_CloseBy({"BtnBlack"});
  f_RegClickEvent("BtnLeft", this, &SelectPage::onLeft);
  f_RegClickEvent("BtnRight", this, &SelectPage::onRight);
}

void SelectPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  selectPageParam_ = data.object<SelectPageParam>();
  if (!selectPageParam_) return;
  f_SetText("LabelContent", selectPageParam_->strContent);
  showButton(f_GetObject("BtnLeft"), selectPageParam_->btnLeftTitle);
  showButton(f_GetObject("BtnRight"), selectPageParam_->btnRightTitle);
}

void SelectPage::onLeft() {
  if (const auto param = selectPageParam_) param->OnBtnLeftCallback(param->LeftCallbakcParam);
}

void SelectPage::onRight() {
  if (const auto param = selectPageParam_) param->onBtnRightCallback(param->RightCallbakcParam);
}
