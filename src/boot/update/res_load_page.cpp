/*
 * Shows the progress of the start and opens the login page once the resources are loaded. Events
 * set the text and, during a download, the bar; f_Update moves the bar by itself when there is no
 * download and decides when to leave. UI_OPEN chooses between the two ways and must run first.
 */
#include "boot/update/res_load_page.h"

#include "engine/app/app.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "services/static_value.h"

namespace {

constexpr const char* kStarting = "初始化游戏环境";
constexpr const char* kNoAnswer = "网络异常，正在重新连接……";

// The bar never stands still: it nears the first value while there is work, then passes its end on
// the way to the second.
constexpr float kWhileLoading = 0.8F, kWhenLoaded = 1.2F;
// From 0 towards 0.8 the bar goes to 0.04, then 0.078, with ever smaller steps.
constexpr float kShareOfWay = 0.05F;  // a step

}  // namespace

void ResLoadPage::f_InitMessage() {
  UIFramwork::f_InitMessage();
  uiEvents().f_AddListener(UIMessageDef::UI_RESOURCELOADPROGRESS,
                           {this, &ResLoadPage::showProgress});
  uiEvents().f_AddListener(UIMessageDef::UI_DOWNLOADRESERO, {this, &ResLoadPage::showText});
  uiEvents().f_AddListener(MessageDef::START_LOG, {this, [this] { showText(kStarting); }});
  gameEvents().f_AddListener(MessageDef::GAMEMESSAGEBOX, {this, [this] { showText(kNoAnswer); }});
}

void ResLoadPage::UI_OPEN(const Arg& download) {
  UIFramwork::UI_OPEN(download);
  ccUIManage::f_Close("ShowLogoPage");
  isNeedDownLoadRes_ = download.toBool();
  isChangePage_ = false;
  showText(kStarting);
  f_GetObject<Slider>("Slider")->value(0);
  // The flag is never set back, so only the first opening of this page object fetches the notice.
  if (!std::exchange(isShowNotice_, true)) fetchNotice();
}

void ResLoadPage::f_Update() {
  UIFramwork::f_Update();
  if (isChangePage_) return;
  const bool isLoaded = staticValue().m_isLoadResources;
  if (!isNeedDownLoadRes_) {
    const Handle<Slider> bar = f_GetObject<Slider>("Slider");
    const float aim = isLoaded ? kWhenLoaded : kWhileLoading;
    bar->value(bar->value() + (aim - bar->value()) * kShareOfWay);
    // Aiming at 1.2 lets the bar get past 1, which an aim of 1 would only near.
    if (bar->value() < 1) return;
  }
  if (!isLoaded) return;
  // Keeps later updates from opening the login again, until UI_OPEN resets it.
  isChangePage_ = true;
  ccUIManage::f_Close("ResLoadPage");
  ccUIManage::f_Open("LoginPage");
}

void ResLoadPage::showProgress(const Arg& files) {
  const std::vector<int> count = ccMath::f_String2ArrayInt(files.text(), ";");
  const int total = count.at(1);
  const int done = total - count.at(0);
  showText(formatted("正在为您解压资源包（过程不消耗流量 {0}/{1}）", done, total));
  // "7;10" gives 3 done and 0.3. The sender reports only after a file has come, so the total isn't
  // zero.
  f_GetObject<Slider>("Slider")->value(static_cast<float>(done) / static_cast<float>(total));
}

void ResLoadPage::showText(const Arg& text) {
  f_SetText("TxtLoading", text.text());
}

void ResLoadPage::fetchNotice() {
  const auto show = [](const HttpResult& notice) {
    // A notice that fails or is empty is passed over silently.
    if (notice.ok() && !notice.body.empty()) ccUIManage::f_Open("NoticePanel", notice.text());
  };
  App::get().http().get(gloData().glo_strNotice(), {this, show});
}
