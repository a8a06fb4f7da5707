/*
 * Takes a name and a password twice, checks them on the client, and sends them to the server
 * through GameSocket. On success the pair is saved and both this page and SwichAccountPage are
 * closed. The callback gets only a result code, so the pair waits in wanted_ until then.
 * Complaints about the input go to one label, which a timer clears.
 */
#include "boot/login/register_page.h"

#include "framework/events/time_event.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "net/conn/game_socket.h"
#include "ui/ui_tool.h"

namespace {

constexpr double kHintTime = 0.8;

}  // namespace

void RegisterPage::f_CustomAwake() {
  f_CloseBy({"BtnBlack"});
  f_RegClickEvent("BtnRegister", this, &RegisterPage::OnBtnRegisterClick);
}

void RegisterPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_SetText("LabelHint", "");
  for (const char* input : {"InputUserName", "InputPsw", "InputPswConfirm"})
    f_GetObject<Input>(input)->text("");
}

void RegisterPage::OnBtnRegisterClick() {
  const std::string confirmed = f_GetObject<Input>("InputPswConfirm")->text();
  wanted_ = {f_GetObject<Input>("InputUserName")->text(), f_GetObject<Input>("InputPsw")->text()};
  if (wanted_.name.empty()) return showHint("用户名不能为空！");
  if (wanted_.password.empty() || confirmed.empty()) return showHint("密码不能为空！");
  if (wanted_.password != confirmed) return showHint("两次密码不一致！");
  GameSocket::GetInstance().f_CreateAccount(wanted_.name, wanted_.password,
                                            {this, &RegisterPage::OnRegisterCallback});
}

void RegisterPage::OnRegisterCallback(const Arg& result) {
  const int code = result.toInt();
  // A taken name gets its hint here and then runs on into the next line, which reports the code
  // and returns.
  if (code == OR_Error_AccountRepetition) showHint("用户名已被注册.");
  if (code != OR_Succeed) return MessageBox::DEBUG("注册失败，消息：{0}", code);
  saveAccount(wanted_);
  ccUIManage::f_Close("SwichAccountPage");
  UI_CLOSE();
  UITool::Ui_Trip("账号注册成功");
}

void RegisterPage::showHint(const std::string& text) {
  f_SetText("LabelHint", text);
  ccTimeEvent& timers = ccTimeEvent::GetInstance();
  // The timer of an earlier hint is dropped first, or it would wipe the new text too early.
  timers.f_UnRegEvent(hintId_);
  hintId_ = timers.f_RegEvent(kHintTime, false, {}, {this, [this] { f_SetText("LabelHint", ""); }});
}
