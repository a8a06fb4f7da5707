/*
 * Shows a text, plays its animation and closes the page by a timer; a flag turns away further
 * texts until then.
 */
#include "ui/tips/label_center_tip_page.h"

#include "engine/ui/label.h"
#include "framework/events/time_event.h"
#include "ui/tips/tip_animation.h"

namespace {

constexpr double kShowTime = 0.8;

}  // namespace

void LabelCenterTipPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // A text passed over here does not prolong the one shown.
  if (isShowing_ || !data.isText()) return;
  isShowing_ = true;
  f_SetText("HintText", data.text());
  TipUIAniTemplate::AddAni(*f_GetObject("Root")).f_PlayAni("Pop");
  ccTimeEvent::GetInstance().f_RegEvent(kShowTime, false, {}, {this, [this] {
                                                                 // Without this reset the page would refuse every
                                                                 // later text.
                                                                 isShowing_ = false;
                                                                 UI_CLOSE();
                                                               }});
}
