/*
 * Logs in with a name and password, which are filled in from the saved account if there is one.
 * The button and the Return key both lead to OnBtnLoginClick, which checks the server and the
 * fields before it starts attempt_. The answer arrives in LoginGame_CallBack, or OnTimeOutCallback
 * reports that none came. mIsEnter_ keeps the Return key from starting another login meanwhile.
 */
#include "boot/login/swich_account_page.h"

#include <algorithm>

#include "boot/login/servers.h"
#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "framework/ui/ui_manage.h"
#include "net/messages/result_codes.h"
#include "services/static_value.h"
#include "ui/ui_tool.h"

namespace {

// Codes that have a text of their own; the player sees another code as its number.
constexpr std::pair<int, const char*> kFailures[] = {
    {OR_Error_NoAccount, "没有此账号！"},     {OR_Error_Password, "密码错误！"},
    {OR_Error_SeverMaintain, "服务器维护！"}, {OR_Error_VersionNotMatch, "版本不匹配,请重新下载！"},
    {eOR_IP_Forbidden, "Ip封禁！"},           {eOR_Account_Forbidden, "账号封禁！"},
};

}  // namespace

void SwichAccountPage::f_CustomAwake() {
  f_RegClickEvent("BtnLogin", this, &SwichAccountPage::OnBtnLoginClick);
  f_RegClickEvent("BtnRegister", this, &SwichAccountPage::OnBtnRegisterClick);
  f_CloseBy({"BtnBlack"});
}

void SwichAccountPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const SavedAccount account = savedAccount();
  if (account.name.empty()) return;
  f_GetObject<Input>("InUserName")->text(account.name);
  f_GetObject<Input>("InPsw")->text(account.password);
}

// Where nobody writes. The fields press the button by themselves.
void SwichAccountPage::onFrame() {
  const Touches& touches = App::get().touches();
  // The key works only while BtnLogin can be reached, so it does no more than a tap could.
  if (!mIsEnter_ && touches.commandPressed("Return") && touches.reaches(*f_GetObject("BtnLogin")))
    OnBtnLoginClick();
}

void SwichAccountPage::OnBtnLoginClick() {
  const ServerInforDT* server = serverChoice().selectServerDT;
  const std::string name = f_GetObject<Input>("InUserName")->text();
  const std::string password = f_GetObject<Input>("InPsw")->text();
  if (!server) return UITool::Ui_Trip("没有可用的服务器");
  // Servers under maintenance are listed and can be selected, so the login is refused here.
  if (f_GetServerState(*server) == EM_ServerState::Maintain)
    return UITool::Ui_Trip("此服务器正在维护");
  if (name.empty()) return UITool::Ui_Trip("账号不能为空！");
  if (password.empty()) return UITool::Ui_Trip("密码不能为空！");
  // Set before the start, so that a callback that came at once could still reset it.
  mIsEnter_ = true;
  attempt_.start({name, password}, {this, &SwichAccountPage::LoginGame_CallBack},
                 {this, &SwichAccountPage::OnTimeOutCallback});
}

void SwichAccountPage::OnTimeOutCallback() {
  mIsEnter_ = false;
  UITool::Ui_Trip("服务器返回超时，请检查网络是否连接");
}

void SwichAccountPage::LoginGame_CallBack(const Arg& result) {
  const int code = result.toInt();
  // Both codes count as a login that got through and save it, but only OR_Succeed opens the game
  // scene here.
  mIsEnter_ = code == OR_Succeed || code == eOR_CreateAndLogin;
  if (mIsEnter_) saveLogin(code == OR_Succeed);
  if (code == OR_Succeed) ccUIManage::f_Open("LoadingPage", EM_Scene::GameMain);
  if (mIsEnter_) return;
  const auto failure = std::ranges::find(kFailures, code, &std::pair<int, const char*>::first);
  UITool::Ui_Trip(failure != std::end(kFailures) ? failure->second
                                                 : "登录失败：" + std::to_string(code));
}

// Opens no page: the notices send the player to the login, which creates new accounts.
void SwichAccountPage::OnBtnRegisterClick() {
  UITool::Ui_Trip("注册暂时不可用！");
  UITool::Ui_Trip("请直接登录，新账号会自动创建");
}
