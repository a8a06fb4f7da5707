/*
 * Shows the player's own data, the resources that recover with time and the sound switches, and
 * leads on to other pages and the store SDK. f_CustomAwake wires the controls, largely from two
 * constant tables, and starts a repeating timer. UI_OPEN sets the switches and draws the rest
 * through UpdateUI, which also runs on two update events. The timer calls ChangeTimes alone, so
 * the countdowns move without a full redraw. The dress panel inside the page is initialised once
 * and opened along with it.
 */
#include "player/user_info_page.h"

#include "cards/hero_look.h"
#include "engine/app/app.h"
#include "engine/ui/slider.h"
#include "engine/ui/sprite.h"
#include "framework/game/glo_data.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/player_level_info.h"
#include "playerdata/recovery.h"
#include "playerdata/user_data_unit.h"
#include "services/audio_manager.h"
#include "services/sdk/sdk_component.h"
#include "services/static_value.h"
#include "tables/cards/car_lv_up.h"
#include "tables/game/game_param.h"
#include "tables/prefs/local_data_manager.h"
#include "team/team_pool.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

// Texts of the translation table.
constexpr int kFull = 1240, kNoContact = 1241, kNoNotice = 1242;

// Ties a recovering resource to the getter of its last recovery time and to its objects on the
// page. The loops in f_CustomAwake and ChangeTimes run over these rows, so a new row gets its
// button, value and countdown without further code.
struct RecoveryRow {
  Recovery recovery;
  int (UserDataUnit::*lastTime)() const;
  const char *value, *timeLeft, *more;  // objects of the page
};
constexpr RecoveryRow kRecoveries[] = {
    {kEnergyRecovery, &UserDataUnit::m_lastEnergyRestoreTime, "EnergyValue", "EnergyTimeLeftValue",
     "BtnAddEnergy"},
    {kVigorRecovery, &UserDataUnit::m_lastVigorRestoreTime, "VigorValue", "VigorTimeLeftValue",
     "BtnAddVigor"},
    {kCrusadeTokenRecovery, &UserDataUnit::m_lastCrusadeRestoreTime, "ChallengeValue",
     "ChallengeTimeLeftValue", "BtnAddChallenge"},
};

// A channel of sound that can be switched off, also for the next time.
struct Channel {
  const char* button;
  // The current state, which UI_OPEN reads for the toggle and switchChannel writes.
  bool StaticValue::* isOn;
  // The key under which the choice is stored, as a volume of 1 or 0.
  LocalDataType volume;
  void (AudioManager::*start)();
  void (AudioManager::*stop)();
};
constexpr Channel kChannels[] = {
    {"MusicSetting", &StaticValue::m_isPlayMusic, LocalDataType::Float_MusicVolumn,
     &AudioManager::f_UnPauseAudioMusic, &AudioManager::f_PauseAudioMusic},
    {"EffectSetting", &StaticValue::m_isPlaySound, LocalDataType::Float_EffectVolumn,
     &AudioManager::f_UnPauseAudioButtle, &AudioManager::f_PauseAudioButtle},
};

void switchChannel(const Channel& channel, bool isOn) {
  // Puts in the new state and compares it with the old one. If they are equal, neither the stored
  // volume nor the audio is touched, which also covers a toggle being set to the state it already
  // has.
  if (std::exchange(staticValue().*channel.isOn, isOn) == isOn) return;
  LocalDataManager::f_SetLocalData(channel.volume, isOn ? 1.0F : 0.0F);
  AudioManager& audio = audioManager();
  (audio.*(isOn ? channel.start : channel.stop))();
}

// A text of the web server, shown by another page.
void showText(const std::string& url, const char* page, int failText) {
  UITool::f_OpenOrCloseWaitTip(true);
  // Bound to nobody: the mask has to go also when the page has gone.
  App::get().http().get(url, [=](const HttpResult& text) {
    // Lifted before the result is looked at, so the mask goes on failure as well as on success.
    UITool::f_OpenOrCloseWaitTip(false);
    // An empty body counts as a failure, so the page is not opened without a text.
    if (!text.ok() || text.body.empty()) return UITool::Ui_Trip(failText);
    ccUIManage::f_Open(page, text.text());
  });
}

SDKComponent& store() {
  return storeSDK();
}

}  // namespace

void UserInfoPage::f_CustomAwake() {
  // act is a plain function pointer, so lambdas with captures do not fit. The handlers that need a
  // row or a channel are registered directly below.
  const auto bind = [this](const char* button, void (*act)()) {
    f_RegClickEvent(button, this, [act] { act(); });
  };
  f_CloseBy({"BtnBlackBg"});
  bind("BtnReviseName", [] { ccUIManage::f_Open("RenamePage"); });
  bind("BtnBugReport", [] { ccUIManage::f_Open("BugReportPage"); });
  bind("BtnConnectGM", [] { showText(gloData().glo_strGMInfor(), "ConnectGMPage", kNoContact); });
  bind("BtnNotice", [] { showText(gloData().glo_strNotice(), "NoticePanel", kNoNotice); });
  bind("BtnSwitchAccount", [] { store().f_SwitchAccount(true); });
  bind("BtnExitLogin", [] { store().f_Exit(); });
  // The handler keeps a reference to the row after the loop has ended. That holds because the
  // table has static storage, and the same goes for the channels below.
  for (const RecoveryRow& row : kRecoveries)
    f_RegClickEvent(row.more, this, [&row] { UITool::f_GetMore(row.recovery.kind); });
  for (const Channel& channel : kChannels)
    f_GetObject<Toggle>(channel.button)->onChange({this, [&channel](bool isOn) {
                                                     switchChannel(channel, isOn);
                                                   }});
  everyReal(1, 1, {this, &UserInfoPage::ChangeTimes});
  // Has to come before the f_Open of the panel in UI_OPEN, as it hands over the page in which the
  // panel looks up its objects.
  f_GetObject<SubPanelBase>("FashionPanel")->f_Init(*this);
}

void UserInfoPage::f_InitMessage() {
  UIFramwork::f_InitMessage();
  for (const char* event : {UIMessageDef::UI_UPDATE_USERINFOR, UIMessageDef::UI_UPDATE_MODELINFOR})
    uiEvents().f_AddListener(event, {this, &UserInfoPage::UpdateUI});
}

void UserInfoPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  for (const Channel& channel : kChannels)
    f_GetObject<Toggle>(channel.button)->on(staticValue().*channel.isOn);
  UpdateUI();
  f_GetObject<SubPanelBase>("FashionPanel")->f_Open();
}

void UserInfoPage::UpdateUI() {
  // The events can arrive while the page is closed. Nothing is lost by leaving here, because
  // UI_OPEN calls this method again.
  if (!f_IsOpen()) return;
  const UserDataUnit& user = *pools().m_UserData;
  // Head, border and name all take the leader's quality or look, so they are drawn together and
  // left as they are when there is no leader.
  if (const auto leader = pools().m_TeamPool->f_GetFormationPosCardPoolDT(eFormationPos_Main)) {
    const int quality = leader->m_CardDT()->iImportant;
    f_GetObject<Sprite>("SpriteHead")->sprite(UITool::f_GetIconSprite(HeroLook(*leader).icon));
    f_GetObject<Sprite>("IconBorder")->sprite(UITool::f_GetImporentCase(quality));
    f_SetText("UserName", UITool::f_GetImporentForName(quality, asWritten(user.m_szRoleName())));
  }
  f_SetText("PlayerIdContent", std::to_string(user.m_iUserId()));
  f_SetText("ServerIdContent", std::to_string(user.m_iServerId()) + user.m_strServerName());
  f_SetText("LabelCardPowValue",
            UITool::f_CountToChineseStr(pools().m_TeamPool->f_GetTotalBattlePower()));
  f_SetText("LabelVip", std::to_string(user.m_iVipLv()));
  f_SetText("LabelVersion", gloData().glo_strVer());
  showLevel();
  ChangeTimes();
}

void UserInfoPage::showLevel() {
  const UserDataUnit& user = *pools().m_UserData;
  const int level = user.f_GetProperty(eUserAttr_Level);
  // The row of the next level supplies the number after the slash: at level 30 row 31 is read, and
  // 250 points with an iCardType of 400 show as 250/400. The last level has no next row and shows
  // max.
  const CarLvUpDT* next = tables().m_CarLvUpSC.f_GetSC(level + 1);
  f_SetText("LabelLevel", formatted("LV.{0}", level));
  f_SetText("LabelEx", formatted("{0}/{1}", user.f_GetProperty(eUserAttr_Exp),
                                 next ? std::to_string(next->iCardType) : "max"));
  f_GetObject<Slider>("SliderLevelBg")->value(user.mExpPercent());
}

void UserInfoPage::ChangeTimes() {
  // The timer calls this too, and this class does not stop it on closing.
  if (!f_IsOpen()) return;
  constexpr int kMinute = 60;
  const UserDataUnit& user = *pools().m_UserData;
  for (const auto& [recovery, lastTime, value, timeLeft, more] : kRecoveries) {
    const int has = user.f_GetProperty(recovery.kind);
    f_SetText(value, formatted("{0}/{1}", has, recovery.full));
    // recovery.minutes is the id of a table row, and the number of minutes is its iParam1. Without
    // the row the value above is still shown, but the countdown is left alone.
    const GameParamDT* minutes = tables().m_GameParamSC.f_GetSC(recovery.minutes);
    if (!minutes) continue;
    // Counted in 64 bits until the remainder is known. With a last time of 1000 and 6 minutes the
    // next is 1360: at server time 1300 there are 60 seconds left, and from 1360 on the result
    // stays at 0.
    const int64_t next = (user.*lastTime)() + int64_t{minutes->iParam1} * kMinute;
    const int left = ccMath::f_ToInt(std::max<int64_t>(next - session().f_GetServerTime(), 0));
    // A value at or above the full mark, such as 130 of 100, shows the text for full instead of a
    // countdown.
    f_SetText(timeLeft, has >= recovery.full ? CommonTools::f_GetTransLanguage(kFull)
                                             : CommonTools::f_GetStringBySecond(left));
  }
}
