/*
 * Runs the game from its start to its end on one object that outlives the scenes. onStart prepares
 * preferences, sound and listeners and begins to load resources; afterwards each step hands round
 * network messages and events, and each frame looks after scene loading and the keys. A change of
 * account goes through the loading page to the login scene, whose arrival clears listeners,
 * connections and player data before a login page can open. Because that clears the listeners for
 * the account as well, they are registered in a method of their own.
 */
#include "boot/glo_main.h"

#include "boot/login/login_attempt.h"
#include "cards/card_pool.h"
#include "engine/app/app.h"
#include "engine/app/touches.h"
#include "engine/draw/canvas.h"
#include "engine/service/files.h"
#include "framework/game/popup.h"
#include "framework/game/session.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "legion/legion_infor.h"
#include "legion/legion_player_pool.h"
#include "net/conn/chat_socket.h"
#include "net/conn/game_socket.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "services/audio_manager.h"
#include "services/main_object.h"
#include "services/moments.h"
#include "services/resource_manager.h"
#include "services/sdk/sdk_component.h"
#include "tables/prefs/local_data_manager.h"
#include "team/team_pool.h"
#include "ui/gained.h"
#include "ui/popups/popup_menu_page.h"
#include "ui/screen_adaptive.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kRestAfter = 600;  // seconds without a touch

Handle<glo_Main>& instance() {
  return App::get().single<Handle<glo_Main>>();
}

// Gathers what the store's SDK wants to know about the player. The pools are used without a test,
// so it may be called only when they exist, which is why onRoleChanged waits for isStartGame.
SDKRoleInfo currentRole() {
  const UserDataUnit& user = *pools().m_UserData;
  const LegionInfor& legion = *pools().m_LegionInfor;
  const int post = pools().m_LegionPlayerPool->m_iSelfPos();
  return {.iServerId = user.m_iServerId(),
          .strServerName = user.m_strServerName(),
          .strRoleName = user.m_szRoleName(),
          .iRoleId = user.m_iUserId(),
          .iBalance = user.f_GetProperty(eUserAttr_Sycee),
          .iVipLevel = user.m_iVipLv(),
          .iRoleLevel = user.f_GetProperty(eUserAttr_Level),
          .strLegionName = legion.f_getUserLegion()->LegionName,
          .strCreateTime = std::to_string(user.m_CreateTime()),
          .strGender = user.m_szSexDesc(),
          .iPower = pools().m_TeamPool->f_GetTotalBattlePower(),
          .iLegionId = legion.m_iLegionId(),
          .iJobId = user.f_GetProperty(eUserAttr_MainCard),
          .strJobName = pools().m_CardPool->f_GetRoleJob(),
          .iLegionPositionId = post,
          .strLegionPositionName = LegionTool::f_GetPosDesc(post)};
}

// The back key of phones. The space bar does the same, unless it is needed for writing: also by
// somebody who has not touched the field yet, or waits for an answer.
bool isBackPressed() {
  const Touches& touches = App::get().touches();
  // The page that waits for an answer covers the fields below it; it is handed to canWrite so that
  // a field under it still counts and keeps the space bar.
  const Handle<ccUIBase> mask = ccUIManage::GetInstance().f_GetUIHandler("WaitTipPage");
  return touches.keyPressed("Escape") ||
         (touches.commandPressed("Space") && !touches.canWrite(mask ? &mask->node() : nullptr));
}

void handleMessages() {
  // The sockets come first, so that events raised by their messages can still be handed round in
  // the same pass.
  GameSocket::GetInstance().f_Update();
  ChatSocket::GetInstance().f_Update();
  gameEvents().f_Update();
  uiEvents().f_Update();
}

}  // namespace

glo_Main& glo_Main::GetInstance() {
  return *instance();
}

// --- Start and steps ---

void glo_Main::onCreate() {
  // A scene that is loaded again may bring another copy of this object. The first one stays and
  // the copy removes itself, without touching the shared instance.
  if (instance()) {
    node().destroy();
    return;
  }
  instance() = this;
  mainObject() = &node();
  ScreenControl::Instance().f_InitScreenDesign(Canvas::kDesignWidth, Canvas::kDesignHeight);
}

void glo_Main::onStart() {
  world().keepAcrossScenes(node());
  f_StartLog();
  session().f_ReadAccountInfor();
  // These write only where nothing is stored yet, so a player's own choices survive each start.
  LocalDataManager::f_SetLocalDataIfDataNotExist(LocalDataType::Float_MusicVolumn, 1.0F);
  LocalDataManager::f_SetLocalDataIfDataNotExist(LocalDataType::Float_EffectVolumn, 1.0F);
  LocalDataManager::f_SetLocalDataIfDataNotExist(LocalDataType::String_UserName, "");
  LocalDataManager::f_SetLocalDataIfDataNotExist(LocalDataType::String_Password, "");
  AudioManager& audio = audioManager();  // takes the volumes from there

  Moments::call(moments().starts);
  ccUIManage::f_Open("ShowLogoPage");
  const auto click = [&audio] {
    // Until the resource table is loaded there is no click to play, and asking for it would only
    // give a report.
    const bool hasAssets = !resources().m_ResourceSC().f_GetAll().empty();  // with its sound
    if (hasAssets) audio.f_PlayAudioButtle(AudioButtle::ButtonNormal);
  };
  ccUIManage::GetInstance().f_RegClick({&audio, click});
  ccUIManage::GetInstance().f_RegClickSleep(kRestAfter, {this, &glo_Main::Callback_ClickSleep});
  uiEvents().f_AddListener(MessageDef::START_LOG, {this, &glo_Main::f_StartLog});
  startLoadResourceTime_ = world().clock().realTime();
  load_.f_StartLoad({this, &glo_Main::Callback_LoadResSuc});
  storeSDK().f_Init();
  App::get().touches().onRefused(
      {this, [] { UITool::Ui_Trip("密码只能使用字母、数字和符号，请切换到英文输入"); }});
  // The list may live longer than this object, so the entry holds a handle and tests it instead of
  // keeping a bare pointer.
  moments().roleChanges.push_back([self = Handle(this)] {
    if (self) self->onRoleChanged();
  });
  listenForAccount();
}

void glo_Main::onStep() {
  log_.SaveLog();
  handleMessages();
}

void glo_Main::onFrame() {
  if (world().clock().frameTime() == 0) handleMessages();  // no step comes while time stands
  const bool atLogin = staticValue().m_curScene == EM_Scene::Login;
  // Reset as soon as it is done, so that the broadcast goes out once for each loading and not in
  // every frame after it.
  if (asyncOperation && asyncOperation->done()) {
    asyncOperation = nullptr;
    if (atLogin) gameEvents().f_Broadcast(MessageDef::LOADING_LOGIN_SCENE_SUC);
  }
  // answerByKey stands first because it must run in every frame to notice when a question appears.
  // An open question also keeps the back key from leaving the game.
  if (!answerByKey() && !atLogin && isBackPressed()) storeSDK().f_Exit();
  tellFailedWrites();
}

// A question that is open is answered before anything else, but not by the key that has led to it.
bool glo_Main::answerByKey() {
  const ccUIManage& pages = ccUIManage::GetInstance();
  // Another question would lie below this one.
  if (pages.f_CheckUIIsOpen(TopPopupMenuParams::kPage)) return true;
  const bool isAsked = pages.f_CheckUIIsOpen(PopupMenuParams::kPage);
  // In the first frame of a question the old value is false, so it returns true without looking at
  // the keys. From the second frame on both are true and the keys count. Without a question it
  // returns false and the key is free for others.
  if (!std::exchange(isAsked_, isAsked) || !isAsked) return isAsked;
  PopupMenuPage& question =
      *pages.f_GetUIHandler(PopupMenuParams::kPage)->node().get<PopupMenuPage>();
  if (App::get().touches().keyPressed("Return"))
    question.f_Agree();
  else if (isBackPressed())
    question.f_Leave();
  return true;
}

// Whatever it was that could not be saved, the player can only do something about the disk.
void glo_Main::tellFailedWrites() {
  const std::string reason = files::takeFailure();
  if (!reason.empty()) UITool::Ui_Trip(formatted("无法保存游戏数据：{0}", reason));
}

void glo_Main::onQuit() {
  GameSocket::GetInstance().f_Close();
  ChatSocket::GetInstance().f_Close();
}

// Leaves nothing behind that belongs to the old scene's pages: first their listeners, then the
// held and the open pages. The sceneEnds hooks run last. Listeners of gameEvents stay.
void glo_Main::f_ChangeScene() {
  uiEvents().f_Clear();
  ccUIHoldPool::GetInstance().f_ClearHold();
  ccUIManage::GetInstance().f_Clear();
  Moments::call(moments().sceneEnds);
}

void glo_Main::Callback_LoadResSuc() {
  MessageBox::DEBUG("加载资源、表格花费{0}秒.",
                    world().clock().realTime() - startLoadResourceTime_);
  // The player's data are set up before the flag and the broadcast, so whoever reacts to these
  // finds them ready.
  Moments::call(moments().playerChanges);
  staticValue().m_isLoadResources = true;
  uiEvents().f_Broadcast(UIMessageDef::UI_RESOURCECOMPLETE);
}

void glo_Main::Callback_ClickSleep() {
  constexpr const char* kPage = "SleepTimePage";
  const bool isHome = staticValue().m_curScene == EM_Scene::GameMain;
  // The rest page opens only on the home scene, never in the middle of a guide, and not a second
  // time over itself.
  if (isHome && !moments().isBeingGuided() && !ccUIManage::GetInstance().f_CheckUIIsOpen(kPage))
    ccUIManage::f_Open(kPage);
}

// --- Accounts ---

void glo_Main::listenForAccount() {
  uiEvents().f_AddListener(UIMessageDef::UI_STARTGAME, {this, &glo_Main::onStartGame});
  gameEvents().f_AddListener(MessageDef::PlayerLvUpdate, {this, &glo_Main::onRoleChanged});
  gameEvents().f_AddListener(MessageDef::LOGINEROINFOR, {this, &glo_Main::onLoginLost});
  gameEvents().f_AddListener(MessageDef::TheLineIsBack, {this, [] { UITool::f_ShowLost(); }});
  gameEvents().f_AddListener(MessageDef::SDK_EXIT_BY_GAMEUI,
                             {this, &glo_Main::f_OnSDKExitByGameUI});
  gameEvents().f_AddListener(MessageDef::SDK_CHANGE_ACCOUNT,
                             {this, &glo_Main::f_OnSDKChangeAccount});
}

void glo_Main::onStartGame() {
  // From here on onRoleChanged reports to the SDK; before, there is no role to report.
  staticValue().isStartGame = true;
  pools().m_UserData->InitDataDefault();
  SwichAccountCheck();
  SDKComponent& sdk = storeSDK();
  // A new role is announced as created before it enters the game, so the SDK gets both reports in
  // this order.
  if (!session().m_isHaveRole) sdk.f_SetRoleInfo(EM_SetRoleInfoType::CreateRole, currentRole());
  sdk.f_SetRoleInfo(EM_SetRoleInfoType::EnterGame, currentRole());
}

void glo_Main::onRoleChanged() {
  if (staticValue().isStartGame)
    storeSDK().f_SetRoleInfo(EM_SetRoleInfoType::LvUpRole, currentRole());
}

// Whoever plays here for the first time starts with settings of their own.
void glo_Main::SwichAccountCheck() const {
  using enum LocalDataType;
  const int64_t player = session().m_iUserId;
  const bool isFirst = LocalDataManager::f_SetLocalDataIfDataNotExist(Long_LastLoginUserID, player);
  // If nothing was stored, player 7 is written down and keeps the present settings; 7 again
  // changes nothing. When 9 comes next, the stored 7 differs, and sound, battle speed and guidance
  // start afresh.
  if (isFirst || LocalDataManager::f_GetLocalData<int64_t>(Long_LastLoginUserID) == player) return;
  LocalDataManager::f_SetLocalData(Long_LastLoginUserID, player);
  staticValue().m_isPlayMusic = staticValue().m_isPlaySound = true;
  LocalDataManager::f_SetLocalData(Float_MusicVolumn, 1.0F);
  LocalDataManager::f_SetLocalData(Float_EffectVolumn, 1.0F);
  LocalDataManager::f_SetLocalData(Int_BattleSpeed, 1);
  LocalDataManager::f_SetLocalData(FirstGuidance, kNone);
}

// On the way into the game, and without a line, there is no other way back to the login page.
void glo_Main::onLoginLost(const Arg& result) {
  // Takes the same way as a change of account from the SDK: the broadcast ends in
  // f_OnSDKChangeAccount.
  const auto loginAgain = [] {
    gameEvents().f_Broadcast(MessageDef::SDK_CHANGE_ACCOUNT, EM_SDKAccountState::LoginOut);
  };
  ccUIManage::f_Open(TopPopupMenuParams{.mTitle = "警告",
                                        .mContent = loginFailure(result.toInt()),
                                        .mBtn1Label = "重新登录",
                                        .mBtn1ClickHandle = loginAgain});
}

void glo_Main::f_OnSDKExitByGameUI(const Arg& exit) {
  // The event brings the action that really leaves the game. It runs only when the player agrees,
  // and without it there is nothing to ask.
  const auto sureExit = exit.object<ccCallback>();
  if (!sureExit) return;
  ccUIManage::f_Open(PopupMenuParams{.mTitle = "系统提示",
                                     .mContent = "退出游戏",
                                     .mBtn1Label = "确定",
                                     .mBtn1ClickHandle = *sureExit,
                                     .mBtn2Label = "取消",
                                     .mNeedsTap = true});
}

void glo_Main::f_OnSDKChangeAccount(const Arg& state) {
  storeSDK().f_UpdateAccountState(state.toEnum<EM_SDKAccountState>());
  staticValue().isStartGame = true;  // nothing has to be waited for
  // Registered before the loading page opens, so the arrival of the login scene cannot be missed.
  gameEvents().f_AddListener(MessageDef::LOADING_LOGIN_SCENE_SUC,
                             {this, &glo_Main::f_OnLoadingLoginSceneSuc});
  ccUIManage::f_Open("LoadingPage", EM_Scene::Login);
}

void glo_Main::f_OnLoadingLoginSceneSuc() {
  // The listeners go first, so that nothing of the old player reacts while connections and data
  // are taken down.
  gameEvents().f_Clear();
  uiEvents().f_Clear();
  GameSocket::Destroy();
  ChatSocket::Destroy();
  Moments::call(moments().playerChanges);
  staticValue().f_ReInit();
  // f_OnSDKChangeAccount has set this to true for the loading; the next onStartGame sets it again.
  staticValue().isStartGame = false;
  ccUIManage::GetInstance().f_UnSetCurClickButton();
  // Has to follow the two f_Clear calls above, which have removed these listeners too.
  listenForAccount();
  const EM_SDKAccountState state = storeSDK().AccountState();
  // For Invalid no page is opened here. Otherwise the page is told whether the player has logged
  // out, which is true for LoginOut alone.
  if (state != EM_SDKAccountState::Invalid)
    ccUIManage::f_Open("LoginPage", state == EM_SDKAccountState::LoginOut);
}
