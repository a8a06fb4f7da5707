/*
 * Shows a tip and, if given a time, closes itself after it.
 */
#include "shop/pay/pay_mask_page.h"

#include "framework/util/message_box.h"

void PccaccyMaskPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto params = data.object<PccaccyMaskParams>();
  if (!params) return MessageBox::ASSERT("PayMaskPage param error");
  f_SetText("ShowTip", params->showTip);
  // A timer left from an earlier opening would close this one too soon.
  cancel(std::exchange(closing_, 0));
  if (params->showTime > 0) closing_ = after(params->showTime, {this, [this] { UI_CLOSE(); }});
}
