/*
 * Changes the player's name for a price in sycee. The dice button just puts a fetched name into
 * the field, and nothing is changed until the player confirms. Confirming tests for an unchanged
 * name, then the money, then the rules for names, and sends the request last. Success closes the
 * page, opens UserInfoPage and broadcasts two events for what displays the name or the model.
 */
#include "player/rename_page.h"

#include "engine/draw/writing.h"
#include "engine/ui/touch.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/role_name.h"
#include "playerdata/user_data_unit.h"
#include "tables/game/game_param_const.h"
#include "ui/painters.h"
#include "ui/tell_failure.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table. The first fault of a name has the first of its texts, and so on.
constexpr int kNoSycee = 2035, kNameFaults = 2036, kRenamed = 2041, kTaken = 2042,
              kOtherFailure = 2043;

}  // namespace

void RenamePage::f_CustomAwake() {
  f_CloseBy({"BlackBG"});
  f_RegClickEvent("BtnConfirm", this, &RenamePage::OnBtnConfirmClick);
  f_RegClickEvent("BtnDice", this, &RenamePage::OnBtnDiceClick);
}

void RenamePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  f_GetObject<Input>("InputRoleName")->suggest(pools().m_UserData->m_szRoleName());
  UITool::f_SetPrice(f_GetObject("Price"),
                     {EM_ResourceType::Money, eUserAttr_Sycee, GameParamConst::RenameSycee});
}

void RenamePage::OnBtnDiceClick() {
  UserDataUnit& user = *pools().m_UserData;
  // The request gets the lowest bit of the main card's value: an even number such as 1004 gives 0,
  // an odd one such as 1005 gives 1.
  user.f_RequestNewName(user.f_GetProperty(eUserAttr_MainCard) & 1,
                        {this, &RenamePage::OnGetRandomNameCallback});
}

void RenamePage::OnGetRandomNameCallback(const Arg& name) {
  f_GetObject<Input>("InputRoleName")->suggest(writing().shown(name.text()));
}

void RenamePage::OnBtnConfirmClick() {
  const Handle<Input> input = f_GetObject<Input>("InputRoleName");
  UserDataUnit& user = *pools().m_UserData;
  std::string name = input->text();
  // Comes before the money test, so a player with too little sycee can also confirm his present
  // name and leave, with no request sent.
  if (name == user.m_szRoleName()) return UI_CLOSE();
  if (user.f_GetProperty(eUserAttr_Sycee) < GameParamConst::RenameSycee)
    return UITool::Ui_Trip(kNoSycee);
  const auto fault = f_CheckRoleName(name);
  // Written back before the fault is looked at, so the field shows the string as the check left
  // it, which is also the one sent below.
  input->text(name);
  // The fault's number is added to the first text id: fault 2 gives 2038. The ids from 2036 to
  // 2040 are free for faults, and a sixth would run into kRenamed.
  if (fault) return UITool::Ui_Trip(kNameFaults + static_cast<int>(*fault));
  const auto refused = [](const Arg& result) {
    if (result.toInt() == eOR_DuplicateRoleName) return UITool::Ui_Trip(kTaken);
    f_TipFailure(kOtherFailure)(result);
  };
  user.f_ChangeName(name, f_Wait({this, &RenamePage::OnRenameSucCallback}, refused));
}

void RenamePage::OnRenameSucCallback() {
  UITool::Ui_Trip(kRenamed);
  UI_CLOSE();
  ccUIManage::f_Open("UserInfoPage");
  // Broadcast after the page is opened, because UserInfoPage ignores both events while it is
  // closed.
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_MODELINFOR);
}
