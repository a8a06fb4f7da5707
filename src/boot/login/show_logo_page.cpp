/*
 * Shows the logo for a second, then gives way to ResLoadPage. Meanwhile each tapped corner adds
 * its digit to showLogPW_, and once that equals the text in gloData the saved log setting is
 * flipped. The wait is kept in showing_, so that opening the page again or closing it cancels the
 * one before.
 */
#include "boot/login/show_logo_page.h"

#include "boot/glo_main.h"
#include "engine/app/app.h"
#include "framework/game/glo_data.h"
#include "framework/ui/ui_manage.h"
#include "tables/prefs/local_data_manager.h"
#include "ui/ui_tool.h"

namespace {

constexpr double kShownFor = 1;  // seconds
constexpr int kCorners = 4;

}  // namespace

void ShowLogoPage::f_CustomAwake() {
  for (int corner = 1; corner <= kCorners; ++corner)
    f_RegClickEvent("LogPWBtn" + std::to_string(corner), this, &ShowLogoPage::f_InuptShowLogPW,
                    corner);
  if (!LocalDataManager::f_GetLocalDataIfNotExitSetData(LocalDataType::Bool_ShowLog, false)) return;
  glo_Main::GetInstance().f_StartLog();
  UITool::Ui_Trip("打开Log");
}

void ShowLogoPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Taps from an earlier opening do not count.
  showLogPW_.clear();
  if (App::get().device().network() == Network::None) UITool::Ui_Trip("网络异常，请检查网络连接！");
  cancel(showing_);
  showing_ = after(kShownFor, {this, &ShowLogoPage::goOn});
}

void ShowLogoPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  cancel(showing_);  // somebody else went on
}

void ShowLogoPage::goOn() {
  ccUIManage::f_Close("ShowLogoPage");
  ccUIManage::f_Open("ResLoadPage", false);
}

void ShowLogoPage::f_InuptShowLogPW(Node&, const Arg& digit) {
  showLogPW_ += std::to_string(digit.toInt());
  // All taps are compared, not just the latest ones: after a wrong digit nothing matches until the
  // page is opened again.
  if (showLogPW_ != gloData().glo_strShowLogPW) return;
  showLogPW_.clear();
  const bool shows = !LocalDataManager::f_GetLocalData<bool>(LocalDataType::Bool_ShowLog);
  LocalDataManager::f_SetLocalData(LocalDataType::Bool_ShowLog, shows);
  UITool::Ui_Trip(shows ? "打开log" : "关闭Log");
  if (shows) glo_Main::GetInstance().f_StartLog();
}
