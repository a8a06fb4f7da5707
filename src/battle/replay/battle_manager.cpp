/*
 * Drives the replay as a chain of timers and callbacks. CreateGame looks for the record and places
 * the fighters, and DIALOGSTARBATTLE starts the first turn. StartNewTurn and f_RoleAttack then
 * hand over to each other until no turn is left and CallBack_BattleEnd closes the fight. There is
 * one timer for the next step, so a new step replaces the one that was waiting, and isPlaying_
 * stops the chain once the fight is skipped or over.
 */
#include "battle/replay/battle_manager.h"

#include "battle/battle_config.h"
#include "battle/record/battle_data_pool.h"
#include "engine/app/app.h"
#include "engine/scene/world.h"
#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "tables/prefs/local_data_manager.h"

namespace {

constexpr const char* kPage = "BattleMainPage";
constexpr int kPlaces = 6;  // on each side

// Seconds
constexpr double kLookAgain = 1, kLongestWait = 10;  // for the record
constexpr double kBeforeTurn = 1, kAfterLastTurn = 0.2, kAfterSkip = 1.5;

// The battle page lies above the field, or behind those who fight in the dark.
void sendPageBehind(bool isBehind) {
  ccUIManage& pages = ccUIManage::GetInstance();
  if (pages.f_GetUIHandler(kPage))
    pages.f_SendMsg(kPage, UIMessageDef::UI_SETBATTLEUIDEPTH, isBehind);
}

Handle<BattleManager>& instance() {
  return App::get().single<Handle<BattleManager>>();
}

}  // namespace

BattleManager& BattleManager::GetInstance() {
  if (!instance()) throw GoneError("init BattleMain Fail");
  return *instance();
}

// --- Before the fight ---

void BattleManager::onCreate() {
  instance() = this;
}

void BattleManager::onStart() {
  CreateGame();
}

void BattleManager::CreateGame() {
  const BattleDataPool& record = *pools().m_BattleDataPool;
  // A record with at least one turn is played. An unreadable one, or none after ten seconds of
  // looking once a second, leads straight to the end, so that the pages are not left waiting.
  if (record.f_CheckIsLoadSuc()) {
    InitRole();
    InitMessage();
    DoSpeed(LocalDataManager::f_GetLocalDataIfNotExitSetData(LocalDataType::Int_BattleSpeed, 1));
  } else if (record.isUnreadable() || waited_ >= kLongestWait) {
    CallBack_BattleEnd();
  } else {
    waited_ += kLookAgain;
    wait(kLookAgain, &BattleManager::CreateGame);
  }
}

void BattleManager::InitRole() {
  MessageBox::DEBUG("初始战斗角色信息");
  const auto& all = pools().m_BattleDataPool->f_GetRoleList();
  for (std::size_t i = 0; i < all.size(); ++i) {
    const stRoleInfor& role = all[i];
    if (role.m_iId < 1) continue;
    // The index in the list decides the side, m_iPos the place on it: index 7 with m_iPos 2 stands
    // at m_aPos[8]. Positions outside 0 to 5 are dropped before they can reach the lookup.
    const bool isA = i < kPlaces;
    if (role.m_iPos < 0 || role.m_iPos >= kPlaces) {
      MessageBox::ASSERT("超出有效位置点 {0} {1}", role.m_iPos, kPlaces);
      continue;
    }
    roles_.f_CreateRole(role, isA ? EM_Factions::ePlayer_A : EM_Factions::eEnemy_B, *m_Fighters,
                        place(m_aPos.at(role.m_iPos + (isA ? 0 : kPlaces))));
  }
  roles_.f_ForEach(&RoleControl::f_SetDepthForOther);
  isPlaying_ = true;
  uiEvents().f_Broadcast(UIMessageDef::UI_DIALOG_BATTLESTART);
  MessageBox::DEBUG("战斗开始");
}

void BattleManager::InitMessage() {
  uiEvents().f_AddListener(UIMessageDef::UI_BATTLE_SPEED,
                           {this, [this](const Arg& speed) { DoSpeed(speed.toInt()); }});
  uiEvents().f_AddListener(UIMessageDef::UI_SHOWLASTTURN, {this, &BattleManager::On_ShowLastTurn});
  // Once a turn has been counted, further requests to start change nothing.
  uiEvents().f_AddListener(UIMessageDef::DIALOGSTARBATTLE, {this, [this] {
                                                              if (iTurns_ == 0) StartNewTurn();
                                                            }});
}

void BattleManager::DoSpeed(int speed) {
  // kSlowMotion is a marker and stands for 0.3; other values are the factor itself.
  speed_ = speed == kSlowMotion ? 0.3F : static_cast<float>(speed);
  showSpeed();
}

void BattleManager::showSpeed() const {
  for (const auto& action : m_Fighters->allBelow<CharActionController>())
    action->timeScale(f_GetTimeScale());
}

// From the next frame on: all whom a skill strikes at once stay in step.
void BattleManager::f_HoldUp(bool isCritical) {
  // A critical blow gives 5 + 1 = 6 at normal speed and 1 + 1 = 2 at triple speed; slow motion
  // counts as normal. The one added is used up by the next onFrame, which is where the figures are
  // stopped.
  const float frames = (isCritical ? 5.0F : 2.0F) / std::max(speed_, 1.0F);
  // The longer hold wins, so blows that land together do not add up.
  heldFrames_ = std::max(heldFrames_, static_cast<int>(frames) + 1);
  if (isCritical && m_BattlePop) m_BattlePop->f_Shake();
}

void BattleManager::f_HitShown() {
  constexpr double kReading = 0.9;  // seconds, at the usual speed
  // At triple speed this is 0.3 seconds; slow motion does not lengthen it.
  readAt_ = world().clock().time() + kReading / std::max(speed_, 1.0F);
}

bool BattleManager::f_IsRead() const {
  return world().clock().time() >= readAt_ && !roles_.isAnyoneFalling();
}

void BattleManager::onFrame() {
  if (heldFrames_ == 0) return;
  // Counted down before the speed is shown, so the frame that reaches zero sets the figures moving
  // again.
  --heldFrames_;
  showSpeed();
}

// --- Turns and attacks ---

void BattleManager::wait(double seconds, void (BattleManager::*next)()) {
  ccTimeEvent& timers = ccTimeEvent::GetInstance();
  // Without this, a step from before a skip could still run beside the new one.
  timers.f_UnRegEvent(next_);
  next_ = timers.f_RegEvent(seconds, false, {}, {this, next});
}

void BattleManager::StartNewTurn() {
  if (!isPlaying_) return;
  // iTurns_ is the number of turns begun and so also the index of the next. Behind the last the
  // pool gives null, and that ends the fight.
  turn_ = pools().m_BattleDataPool->f_GetBattleTurn(iTurns_);
  if (!turn_) return wait(kAfterLastTurn, &BattleManager::CallBack_BattleEnd);
  ++iTurns_;
  uiEvents().f_Broadcast(UIMessageDef::UI_BATTLE_TURNINFOR, std::to_string(iTurns_));
  MessageBox::DEBUG("新的一波 {0}", iTurns_);
  wait(kBeforeTurn, &BattleManager::f_RoleAttack);
}

void BattleManager::f_RoleAttack() {
  // An attacker may report back after the fight has been skipped; his call must not go on with the
  // turn.
  if (!isPlaying_) return;
  // Attacks whose attacker is not on the field are passed over. For the others the loop is left,
  // and the callback given to f_Attacking enters this method again for the next attack.
  while (const auto attack = turn_->f_GetCurRoleAttack()) {
    const Handle<RoleControl> attacker = f_GetRoleControl(attack->m_iId);
    if (!attacker) continue;
    attack->m_v3AttackPos = attackPos(*attack, *attacker);
    return attacker->f_Attacking(attack, {this, &BattleManager::f_RoleAttack});
  }
  StartNewTurn();
}

Vec3 BattleManager::place(const Handle<Node>& point) const {
  return m_Fighters->toLocal(point->worldPosition());
}

Vec3 BattleManager::attackPos(const RoleAttack& attack, const RoleControl& attacker) const {
  const int index = attack.m_iStayPos;
  const auto points = static_cast<int>(m_aBattleIndex.size());
  if (index >= 0 && index < points) return place(m_aBattleIndex[index]);
  // An index without a point leaves the attacker where he stands. That is reported unless it is
  // one of these two values.
  if (index != eStay_Home && index != eStay_Passes)
    MessageBox::ASSERT("超出有效位置点 {0} {1}", index, points);
  return attacker.node().position();
}

void BattleManager::f_SetBattleDepth(RoleControl& attacker) {
  // Everybody goes back first, so that nobody keeps the depth of an earlier attack.
  roles_.f_ForEach(&RoleControl::f_SetDepthForOther);
  attacker.f_SetDepthForAttack();
  for (const stBeAttackInfor& hit : attacker.f_GetRoleAttack()->m_aData) {
    // An attacker who also hits himself keeps the depth he has just been given.
    if (hit.m_iIsBaseAttack != eBase || hit.m_iId == attacker.m_iId()) continue;
    const Handle<RoleControl> target = f_GetRoleControl(hit.m_iId);
    if (target && !target->f_CheckIsDie()) target->f_SetDepthForBeAttack();
  }
  m_BattleMaskBG->f_Open();
  sendPageBehind(true);
}

void BattleManager::f_ResetBattleDepth() {
  roles_.f_ForEach(&RoleControl::f_SetDepthForOther);
  m_BattleMaskBG->f_Close();
  sendPageBehind(false);
}

// --- The end ---

// Everything that is still to come happens at once; whoever dies of it falls at the end.
void BattleManager::On_ShowLastTurn() {
  // Lets one call through and stops the chain: from here on StartNewTurn and f_RoleAttack return
  // at once.
  if (!std::exchange(isPlaying_, false)) return;
  gameEvents().f_ForceBroadcast(MessageDef::PAUSEGAME);  // before anybody moves once more
  roles_.f_ForEach(&RoleControl::f_GoHome);
  roles_.f_ForEach(&RoleControl::f_Stand);
  f_ResetBattleDepth();
  const BattleDataPool& record = *pools().m_BattleDataPool;
  // A turn under way is finished first, beginning with its current attack. If none has begun, the
  // first one is fetched here.
  if (!turn_) turn_ = record.f_GetBattleTurn(iTurns_++);
  for (; turn_; turn_ = record.f_GetBattleTurn(iTurns_++)) showAtOnce(*turn_);
  m_BattlePop->f_Destory();
  wait(kAfterSkip, &BattleManager::CallBack_BattleEnd);
}

void BattleManager::showAtOnce(const BattleTurn& turn) {
  constexpr int kOrdinary = 1;
  for (const auto& attack : turn.f_GetRest())
    for (const RoleAttack::Hit& hit : attack->m_aData)
      if (const auto unit = f_GetRoleControl(hit.m_iId)) {
        // Only what the played segments have left over is applied: with shares 4 and 6 and the
        // first one shown, a hit of 1000 still brings 600. Hits not yet played have all ten tenths
        // left.
        unit->f_BeAttack(RoleAttack::harmOf(hit, hit.left), kOrdinary, true);
        // Deaths are only noted here; CallBack_BattleEnd makes these units fall.
        if (hit.m_iCirt == eHit_Fatal) beaten_.push_back(unit);
      }
}

void BattleManager::CallBack_BattleEnd() {
  // The last blow is seen to its end, also at triple speed.
  if (roles_.isAnyoneFalling()) return wait(kAfterLastTurn, &BattleManager::CallBack_BattleEnd);
  // Still set when the last turn ended by itself; clearing it makes a late request to skip do
  // nothing.
  isPlaying_ = false;
  // CreateGame plays whatever turns it finds in the pool, so these must be gone before the next
  // fight.
  pools().m_BattleDataPool->f_Reset();
  if (m_BattlePop) m_BattlePop->f_Destory();
  // Whoever is left stays on the field until the page covers it, and goes with the scene.
  roles_.f_ForEach(&RoleControl::f_PlayStand);
  // Their damage was applied in showAtOnce, so the amount is 0 and only the fatal blow is still to
  // come. It follows f_PlayStand, which is called on everybody.
  for (const Handle<RoleControl>& unit : std::exchange(beaten_, {}))
    if (unit) unit->f_BeAttack(0, eHit_Fatal, true);
  MessageBox::DEBUG("战斗结束");
  gameEvents().f_Broadcast(MessageDef::PAUSEGAME);
  uiEvents().f_Broadcast(UIMessageDef::UI_DIALOG_BATTLEFINISH);
}
