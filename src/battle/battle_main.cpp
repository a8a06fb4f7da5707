#include "battle/battle_main.h"

#include "battle/fight.h"
#include "battle/fight_kinds.h"
#include "dungeon/dungeon_pool.h"
#include "engine/app/app.h"
#include "engine/scene/world.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "engine/ui/sprite.h"
#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/math.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "services/scene_music.h"
#include "services/static_value.h"
#include "tables/prefs/local_data_manager.h"
#include "tables/util/common_tools.h"
#include "ui/dialog/dialog_pool.h"
#include "ui/needs.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_Fight_Enum;

constexpr int kFastest = 3;
constexpr int kStopped = 0;  // a further speed for the replay

constexpr int kAbove = 300, kBehind = 0;  // sorting orders; those who fight have 50 to 200

constexpr double kLookAgain = 1, kLongestWait = 15;  // seconds, for the result

Unlock tripleSpeed() {
  return {"战斗三倍速", f_GetSysOpenLevel(EM_NeedLevel::BattleNum3Level),
          EM_VipPrivilege::TripleSpeed};
}
Unlock skipping(EM_Fight_Enum kind) {
  return {kind == eFight_CrusadeRebel ? "跳过叛军战斗" : "跳过战斗",
          f_GetSysOpenLevel(EM_NeedLevel::DungeonJumpLevel), EM_VipPrivilege::SkipFight};
}

// Of these the player has to see the end, until he may skip them.
constexpr EM_Fight_Enum kWatched[] = {eFight_DungeonMain,  eFight_DungeonElite,
                                      eFight_Legend,       eFight_DailyPve,
                                      eFight_CrusadeRebel, eFight_LegionDungeon};

const BattleCommonConfig& fight() {
  return staticValue().m_Param<BattleCommonConfig>();
}

// False when nobody has anything to say there.
bool openDialog(EM_DialogcCondition condition, std::optional<int> param, ccCallback finished) {
  auto lines = pools().m_DialogPool->f_GetCurNeedDialog(condition, param);
  if (lines.empty()) return false;
  return ccUIManage::f_Open(DialogPageParams{std::move(lines), condition, std::move(finished)});
}

void hide(const char* partOfField) {
  if (const Handle<Node> part = App::get().world().find(partOfField)) part->active(false);
}

}  // namespace

// --- Before the fight ---

void BattleMain::f_CustomAwake() {
  f_RegClickEvent("BattleSpeedBtn", this, &BattleMain::On_BattleSpeedBtn);
  f_RegClickEvent("BattleSpeedBtn2", this, &BattleMain::On_BattleSpeedBtn2);
  f_RegClickEvent("BattlePauseBtn", this, &BattleMain::On_BattlePauseBtn);
  f_RegClickEvent("BattleFinishBtn", this, &BattleMain::f_BattleFinishHandle);
  const int chosen =
      LocalDataManager::f_GetLocalDataIfNotExitSetData(LocalDataType::Int_BattleSpeed, 1);
  iSpeed_ = std::clamp(chosen, 1, kFastest);
  DoSpeed();
  showPlace();
}

void BattleMain::f_InitMessage() {
  UIFramwork::f_InitMessage();
  AddEventListener(UIMessageDef::UI_SETBATTLEUIDEPTH,
                   {this, [this](const Arg& isBehind) {
                      node().get<Panel>()->sortingOrder(isBehind.toBool() ? kBehind : kAbove);
                    }});
  const auto listen = [this](const char* event, auto handler) {
    uiEvents().f_AddListener(event, {this, handler});
  };
  listen(UIMessageDef::UI_DIALOG_BATTLESTART, &BattleMain::f_BattleStart);
  listen(UIMessageDef::UI_DIALOG_ROLEBEFOREDEATH, &BattleMain::f_RoleBeforeDeath);
  listen(UIMessageDef::UI_DIALOG_BATTLEFINISH, &BattleMain::f_BattleFinish);
  listen(UIMessageDef::UI_BATTLE_TURNINFOR, &BattleMain::On_UpdateTurns);
  listen(UIMessageDef::UI_BATTLE_ACTIVE, &BattleMain::SkillEffect);
}

void BattleMain::showPlace() {
  const FightKind& kind = f_GetFightKind(fight().m_eBattleType);
  f_PlaySceneMusic(kind.music);
  if (const Handle<Node> field = world().find("BattleBG"))
    field->get<Sprite>()->sprite("battlebg" + std::to_string(kind.background));
}

// --- What the player wants ---

void BattleMain::DoSpeed() {
  f_GetObject<Sprite>("SpeedText")->sprite("x" + std::to_string(iSpeed_));
  f_GetObject("BattleSpeedBtn2")->active(true);
  goOnAt(iSpeed_);
}

// Ends a pause too.
void BattleMain::goOnAt(int speed) {
  speedShown_ = speed;
  setPaused(false);
  uiEvents().f_Broadcast(UIMessageDef::UI_BATTLE_SPEED, speed);
}

// Who may not have the triple speed yet is told so, and begins anew; his choice is kept.
void BattleMain::On_BattleSpeedBtn() {
  constexpr int kDoubleSpeedText = 2126;
  const bool isFree = !gloData().glo_StarGuidance;
  if (!isFree && !f_GetIsOpensystem(EM_NeedLevel::BattleNumLevel)) {
    DoSpeed();  // the way back from slow motion is open to everybody
    return UITool::Ui_Trip(kDoubleSpeedText, f_GetSysOpenLevel(EM_NeedLevel::BattleNumLevel));
  }
  iSpeed_ = iSpeed_ >= kFastest ? 1 : iSpeed_ + 1;
  if (isFree || iSpeed_ < kFastest || tripleSpeed().isOpen()) {
    LocalDataManager::f_SetLocalData(LocalDataType::Int_BattleSpeed, iSpeed_);
  } else {
    iSpeed_ = 1;
    announce("PopTextBox", "PopText", tripleSpeed().requirement());
  }
  DoSpeed();
}

void BattleMain::On_BattleSpeedBtn2() {
  f_GetObject<Sprite>("SpeedText")->sprite("xE");
  f_GetObject("BattleSpeedBtn2")->active(false);  // the other one says it now, and leads back
  goOnAt(kSlowMotion);
}

void BattleMain::On_BattlePauseBtn() {
  if (bIsPauses_) return goOnAt(speedShown_);
  setPaused(true);
  uiEvents().f_Broadcast(UIMessageDef::UI_BATTLE_SPEED, kStopped);
}

void BattleMain::setPaused(bool paused) {
  bIsPauses_ = paused;
  f_GetObject<Sprite>("PauseSign")->sprite(paused ? "Battle_Resume" : "Battle_Pause");
}

void BattleMain::f_BattleFinishHandle() {
  const EM_Fight_Enum kind = fight().m_eBattleType;
  const bool isWatched = gloData().glo_StarGuidance && !fight().m_bIsHandle &&
                         std::ranges::find(kWatched, kind) != std::end(kWatched);
  if (isWatched && !UITool::f_IsUnlocked(skipping(kind))) return;
  uiEvents().f_Broadcast(UIMessageDef::UI_SHOWLASTTURN);
  hideControls();
}

// --- What happens in the fight ---

void BattleMain::f_BattleStart() {
  f_GetObject("TopMask")->active(false);
  // The page of the dialog lets the fight begin when all is said.
  if (!openDialog(EM_DialogcCondition::BattleStart, {}, {}))
    uiEvents().f_Broadcast(UIMessageDef::DIALOGSTARBATTLE);
}

void BattleMain::f_RoleBeforeDeath(const Arg& conditionParam) {
  constexpr int kWrongCondition = 2143;
  if (!conditionParam.isInt())
    return MessageBox::ASSERT("{0}", CommonTools::f_GetTransLanguage(kWrongCondition));
  openDialog(EM_DialogcCondition::RoleBeforDeath, conditionParam.toInt(), {});
}

void BattleMain::On_UpdateTurns(const Arg& turn) {
  constexpr int kTurnText = 2130;
  f_SetText("LabelTurns", turn.text() + "/15");
  announce("CurTurns", "CurTurnsText",
           CommonTools::f_GetTransLanguage(kTurnText, ccMath::NumberToChinese(turn.text())));
}

// For a moment; also when it is still there with another text.
void BattleMain::announce(const char* box, const char* label, const std::string& text) {
  f_SetText(label, text);
  f_GetObject(box)->active(false);
  f_GetObject(box)->active(true);
}

// The show of a joint skill has the whole screen.
void BattleMain::SkillEffect(const Arg& isActive) {
  node().active(isActive.toBool());
  if (const Handle<Node> map = world().find("BattleMap")) map->active(isActive.toBool());
}

// --- Its end ---

void BattleMain::hideControls() {
  for (const char* control :
       {"BattleSpeedBtn", "BattleSpeedBtn2", "BattlePauseBtn", "Turns", "BattleFinishBtn"})
    f_GetObject(control)->active(false);
}

void BattleMain::f_BattleFinish() {
  if (std::exchange(isOver_, true)) return;
  hideControls();
  hide("HPPanel");
  gameEvents().f_Broadcast(MessageDef::PAUSEGAME);
  overSince_ = world().clock().realTime();
  lookForResult();
}

// The server's word on the fight may come late, or never.
void BattleMain::lookForResult() {
  const FightKind& kind = f_GetFightKind(fight().m_eBattleType);
  if (kind.hasResult()) return showResult();
  const double waited = world().clock().realTime() - overSince_;
  if (waited >= kLongestWait) return f_LeaveBattle();
  if (waited == 0) UITool::Ui_Trip(kind.waitText);
  ccTimeEvent::GetInstance().f_RegEvent(kLookAgain, false, {}, {this, &BattleMain::lookForResult});
}

// Only the fights of a story end with words.
void BattleMain::showResult() {
  // Whoever is left on the field can be seen until the result covers it.
  const auto show = [showResult = f_GetFightKind(fight().m_eBattleType).showResult] {
    showResult();
    hide("BattleManager");
  };
  const bool isWon = pools().m_DungeonPool->mDungeonFinishInfo.StarNum > 0;
  if (!isWon || !openDialog(EM_DialogcCondition::BattleFinish, {}, {this, show})) show();
}
