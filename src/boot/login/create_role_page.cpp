/*
 * Lets the player pick one of two heroes and a name, then submits both through the bridge.
 * Choosing a hero restarts its words and asks for a suggested name; the answers come back through
 * callbacks that UI_OPEN puts into the bridge. A wait tip covers the time between request and
 * answer. Success, told by the submit answer or by the start of the game, saves the login and
 * opens the loading page.
 */
#include "boot/login/create_role_page.h"

#include "boot/login/login_attempt.h"
#include "engine/app/app.h"
#include "engine/draw/writing.h"
#include "engine/ui/figure.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/role_name.h"
#include "services/resource_manager.h"
#include "services/static_value.h"
#include "tables/base/sc_pool.h"
#include "tables/battle/role_model.h"
#include "tables/cards/card.h"
#include "tables/util/common_tools.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table. The first stands for the first fault of a name, and so on.
constexpr int kNameFaults = 1662, kTaken = 1667, kOtherFailure = 1668;

// At 0.55 the words are complete after about 1.8 seconds.
constexpr float kWritingSpeed = 0.55F;  // of the words about a hero, per second

// What the page has for each kind of role.
struct Role {
  int card;
  const char *button, *model, *words;
};
// The order has to match EM_RoleType, since the index in this table serves as the enum value: 0 is
// Boy, 1 is Girl.
constexpr Role kRoles[] = {{1000, "BtnRoleBoy", "BoyModelPoint", "BoyTexText"},
                           {1001, "BtnRoleGirl", "GirlModelPoint", "GirlTexText"}};

void tip(int textId) {
  UITool::Ui_Trip(textId);
}

}  // namespace

void CreateRolePage::f_CustomAwake() {
  f_RegClickEvent("BtnBeginGame", this, &CreateRolePage::OnBeginGameClick);
  f_RegClickEvent("Dice", this, &CreateRolePage::OnBtnDiceClick);
  uiEvents().f_AddListener(UIMessageDef::UI_STARTGAME, {this, &CreateRolePage::onStartGame});
  for (const Role& role : kRoles) {
    f_RegClickEvent(role.button, this, &CreateRolePage::OnBtnRoleClick, &role - kRoles);
    const CardDT* card = tables().m_CardSC.f_GetSC(role.card);
    const RoleModelDT* model = card ? tables().m_RoleModelSC.f_GetSC(card->iStatelId1) : nullptr;
    // Without its table rows a hero gets no figure here; the button is registered already and can
    // still be chosen.
    if (!model) continue;
    resources().f_PreloadRoleRes(model->iModel);
    f_GetObject<Figure>(role.model)->figure(std::to_string(model->iModel));
  }
}

void CreateRolePage::UI_OPEN(const Arg& bridge) {
  UIFramwork::UI_OPEN(bridge);
  // When no bridge is given the page keeps the one it has, so there is one to put the callbacks
  // into.
  if (const auto given = bridge.object<LoginPage2SelCharacer>()) bridge_ = given;
  bridge_->Login_RequestNewNameResp = {this, &CreateRolePage::OnGetRandomNameCallback};
  bridge_->Login_NoNameResp = {this, &CreateRolePage::onNoName};
  bridge_->Login_SubmitResp = {this, &CreateRolePage::OnSumitCallback};
  select(EM_RoleType::Boy);
}

void CreateRolePage::OnBtnRoleClick(Node&, const Arg& type) {
  // A click on the hero already chosen must not restart the words or replace the name.
  if (type.toEnum<EM_RoleType>() != selectRoleType_) select(type.toEnum<EM_RoleType>());
}

void CreateRolePage::select(EM_RoleType type) {
  selectRoleType_ = type;
  textFillValue_ = 0;
  for (const Role& role : kRoles) {
    const bool isChosen = &role - kRoles == static_cast<int>(type);
    f_GetObject(role.button)->child("On")->active(isChosen);
    f_GetObject(role.model)->active(isChosen);
    f_GetObject(role.words)->active(isChosen);
    // Both pictures go back to empty, because f_Update fills only the chosen one and counts from
    // zero again.
    f_GetObject<Picture>(role.words)->fill(0);
  }
  OnBtnDiceClick();
}

void CreateRolePage::f_Update() {
  if (textFillValue_ >= 1) return;
  textFillValue_ += kWritingSpeed * static_cast<float>(App::get().options().fixedStep);
  f_GetObject<Picture>(kRoles[static_cast<int>(selectRoleType_)].words)->fill(textFillValue_);
}

// --- The name ---

void CreateRolePage::OnBtnDiceClick() {
  UITool::f_OpenOrCloseWaitTip(true);
  bridge_->Sel_RequestNewName(selectRoleType_);
}

void CreateRolePage::OnGetRandomNameCallback(const Arg& name) {
  UITool::f_OpenOrCloseWaitTip(false);
  f_GetObject<Input>("InputRoleName")->suggest(writing().shown(name.text()));
}

// The player can still write one.
void CreateRolePage::onNoName(const Arg& result) {
  UITool::f_OpenOrCloseWaitTip(false);
  UITool::Ui_Trip(UITool::f_GetError(result.toInt()));
}

void CreateRolePage::OnBeginGameClick() {
  const Handle<Input> input = f_GetObject<Input>("InputRoleName");
  std::string name = input->text();
  const auto fault = f_CheckRoleName(name);
  // Written back before the fault is looked at, so the field shows the same text that the check
  // left in name.
  input->text(name);
  // Fault 0 gives text 1662, fault 1 gives 1663.
  if (fault) return tip(kNameFaults + static_cast<int>(*fault));
  UITool::f_OpenOrCloseWaitTip(true);
  bridge_->Sel_RequestSubmit(static_cast<int>(selectRoleType_), name);
}

void CreateRolePage::OnSumitCallback(const Arg& result) {
  // The submit answer and UI_STARTGAME both end here; if the second comes after a success, it
  // finds the page closed and must not open LoadingPage again.
  if (!f_IsOpen()) return;
  UITool::f_OpenOrCloseWaitTip(false);
  const int code = result.toInt();
  if (code == eOR_DuplicateRoleName) return tip(kTaken);
  if (code == OR_Error_Disconnect) return UITool::Ui_Trip(UITool::f_GetError(code));
  if (code != OR_Succeed)
    return UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kOtherFailure) + std::to_string(code));
  saveLogin(true);
  ccUIManage::f_Close("CreateRolePage");
  ccUIManage::f_Open("LoadingPage", EM_Scene::GameMain);
}

// The role was made, and only the answer was lost with the line.
void CreateRolePage::onStartGame() {
  OnSumitCallback(OR_Succeed);
}
