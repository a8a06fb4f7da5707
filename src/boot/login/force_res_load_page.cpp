/*
 * Turns progress events into a text and a slider position.
 */
#include "boot/login/force_res_load_page.h"

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/game/events.h"
#include "framework/util/math.h"

void ForceResLoadPage::f_CustomAwake() {
  uiEvents().f_AddListener(UIMessageDef::UI_RESOURCELOADPROGRESS,
                           {this, &ForceResLoadPage::On_ResProgressEvent});
}

void ForceResLoadPage::On_ResProgressEvent(const Arg& leftAndTotal) {
  // The text "30;120" means 30 files left of 120: done is 90 and the slider stands at 0.75. With
  // fewer than two numbers, at() throws.
  const std::vector<int> files = ccMath::f_String2ArrayInt(leftAndTotal.text(), ";");
  const int total = files.at(1), done = total - files.at(0);
  f_SetText("TxtLoading", formatted("正在解压资源...（{0}/{1}）", done, total));
  f_GetObject<Slider>("Slider")->value(static_cast<float>(done) / static_cast<float>(total));
}
