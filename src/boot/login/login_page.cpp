/*
 * Leads the player from the start screen into the game: store login where there is a store, choice
 * of account and server, consent, then the login itself. Opening the page shows the server of last
 * time and either starts the store login or shows the buttons at once. f_LoginGame checks what is
 * needed and hands over to attempt_, which reports to one of two callbacks. Success opens the
 * loading page; other results leave the player here with a message, except when a role has to be
 * made first.
 */
#include "boot/login/login_page.h"

#include "boot/login/servers.h"
#include "engine/app/app.h"
#include "engine/service/files.h"
#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/game/session.h"
#include "framework/ui/ui_manage.h"
#include "net/messages/result_codes.h"
#include "services/scene_music.h"
#include "services/sdk/sdk_component.h"
#include "services/static_value.h"
#include "tables/util/common_tools.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kNoServer = 1672, kMaintained = 1673;

// What has to be agreed to, and what is said to those who did not.
constexpr const char* kPrivacy = "UserYinSi";
constexpr const char* kTerms = "UserXieYi";
constexpr std::pair<const char*, const char*> kConsents[] = {{kPrivacy, "请仔细阅读隐私政策！！！"},
                                                             {kTerms, "请仔细阅读用户协议！！！"}};

SDKComponent& sdk() {
  return storeSDK();
}

void tip(int textId) {
  UITool::Ui_Trip(textId);
}

}  // namespace

void LoginPage::f_CustomAwake() {
  f_RegClickEvent("BtnLogin", this, &LoginPage::f_LoginGame);
  f_RegClickEvent("BtnSwitchAccount", this, &LoginPage::f_SwichAccount);
  f_RegClickEvent("BtnQuickSwitchAccount", this, &LoginPage::f_BtnQuickSwitchAccount);
  f_RegClickEvent("BtnSelectServer", this, [] { ccUIManage::f_Open("SelectServerPage"); });
  addConsent(kPrivacy, "BtnUserYinSi", "BtnYes_YinSi", "BtnNo_YinSi");
  addConsent(kTerms, "BtnUserXieYi", "BtnYes_XieYi", "BtnNo_XieYi");
  uiEvents().f_AddListener(UIMessageDef::UI_LOGINSERVERNAME,
                           {this, &LoginPage::OnSeleceServerNameMsg});
}

void LoginPage::UI_OPEN(const Arg& startsLogin) {
  UIFramwork::UI_OPEN(startsLogin);
  // Players without a store need an account of the game's own, so the first visit begins with the
  // page for it.
  if (savedAccount().name.empty() && !sdk().IsChannel()) ccUIManage::f_Open("SwichAccountPage");
  f_PlaySceneMusic(AudioMusicType::LoginBg);
  f_SetText("labelVersion", gloData().glo_strVer());
  selectServerOfLastTime();
  // Later choices reach showServer through UI_LOGINSERVERNAME.
  showServer(serverChoice().selectServerDT);
  if (startsLogin.toBool(true))
    f_LoginThroughSDK();
  else
    f_ShowWaysIn(true);
}

// --- The phone's store ---

void LoginPage::f_LoginThroughSDK() {
  f_ShowWaysIn(false);
  const ccCallback listener{this, &LoginPage::f_OnSDKLoginResult};
  // This method runs again for each new store login; removing the listener first keeps it
  // registered once, so one result is not handled twice.
  gameEvents().f_RemoveListener(MessageDef::SDK_LOGIN_RESULT, listener);
  gameEvents().f_AddListener(MessageDef::SDK_LOGIN_RESULT, listener);
  sdk().f_Login();
}

void LoginPage::f_OnSDKLoginResult(const Arg& result) {
  // Only brings the buttons back. The player still has to press BtnLogin to enter the game.
  if (result.toInt() == OR_Succeed) f_ShowWaysIn(true);
}

void LoginPage::f_ShowWaysIn(bool shown) {
  f_GetObject("EnterGameParent")->active(shown);
  // At most one of the two ways to change the account is shown: this one without a store, the
  // quick one with it.
  f_GetObject("SwitchAccountParent")->active(shown && !sdk().IsChannel());
  f_GetObject("BtnQuickSwitchAccount")->active(shown && sdk().IsChannel());
}

void LoginPage::f_BtnQuickSwitchAccount() {
  sdk().f_SwitchAccount(false);
}

// --- The server ---

void LoginPage::OnSeleceServerNameMsg(const Arg& server) {
  showServer(server.row<ServerInforDT>());
}

void LoginPage::showServer(const ServerInforDT* server) {
  constexpr std::pair<EM_ServerState, const char*> kMarks[] = {
      {EM_ServerState::Hot, "LabelHot"},
      {EM_ServerState::New, "LabelNew"},
      {EM_ServerState::Maintain, "LabelMaintain"},
      {EM_ServerState::Unhindered, "LabelUnhindered"}};
  // Without a server all marks go off and the name is empty; otherwise at most one mark matches
  // the state.
  for (const auto& [state, mark] : kMarks)
    f_GetObject(mark)->active(server && f_GetServerState(*server) == state);
  f_SetText("LabelServerName", server ? server->szName : "");
}

// --- Into the game ---

void LoginPage::f_SwichAccount() {
  ccUIManage::f_Open("SwichAccountPage");
}

void LoginPage::f_LoginGame() {
  const SavedAccount account = savedAccount();
  const ServerInforDT* server = serverChoice().selectServerDT;
  // With a store the saved name may well be empty, since saveLogin keeps nothing there; the
  // store's userId is checked further down instead.
  if (!sdk().IsChannel() && account.name.empty())
    return void(ccUIManage::f_Open("SwichAccountPage"));
  if (!server) return tip(kNoServer);
  if (f_GetServerState(*server) == EM_ServerState::Maintain) return tip(kMaintained);
  // The first consent that is refused ends the try with its own request, so privacy is asked for
  // before the terms.
  for (const auto& [consent, request] : kConsents)
    if (App::get().settings().getInt(consent, 1) <= 0) return UITool::Ui_Trip(request);
  // A store player without a userId has to log in there first. This try ends here, and the button
  // must be pressed again afterwards.
  if (sdk().IsChannel() && session().channel->userId.empty()) return f_LoginThroughSDK();
  attempt_.start(account, {this, &LoginPage::Callback_Login},
                 {this, &LoginPage::OnTimeOutCallback});
}

void LoginPage::Callback_Login(const Arg& result) {
  const int code = result.toInt();
  // Not a failure, so no message: CreateRolePage takes over and opens the loading page itself.
  if (code == eOR_CreateAndLogin) return;  // a role is made first
  if (code == OR_Succeed) return void(ccUIManage::f_Open("LoadingPage", EM_Scene::GameMain));
  UITool::Ui_Trip(loginFailure(code));
}

void LoginPage::OnTimeOutCallback() {
  UITool::Ui_Trip(loginFailure(OR_Error_LoginTimeOut));
}

// --- What players agree to ---

void LoginPage::addConsent(const char* box, const char* open, const char* yes, const char* no) {
  // The name in box travels with all three clicks and serves as node name, settings key and file
  // name, so these have to stay the same.
  f_RegClickEvent(open, this, &LoginPage::showConsent, box);
  f_RegClickEvent(yes, this, &LoginPage::agree, box);
  f_RegClickEvent(no, this, &LoginPage::hideConsent, box);
}

void LoginPage::showConsent(Node&, const Arg& box) {
  const std::string file = "Texts/" + box.text() + ".txt";
  // For "UserYinSi" this reads Texts/UserYinSi.txt into the label "UserYinSiText". A file that
  // cannot be read leaves the label empty.
  f_GetObject<Label>(box.text() + "Text")
      ->text(files::readText(App::get().options().assetFolders, file).value_or(""));
  f_GetObject(box.text())->active(true);
}

void LoginPage::agree(Node& button, const Arg& box) {
  // The same key that f_LoginGame reads; 1 passes its check, 0 or less does not.
  App::get().settings().set(box.text(), 1);
  hideConsent(button, box);
}

// Also the last step of agree. It changes no setting, so closing the text by itself leaves the
// stored answer as it was.
void LoginPage::hideConsent(Node&, const Arg& box) {
  f_GetObject(box.text())->active(false);
}
