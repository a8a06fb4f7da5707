/*
 * Keeps one unit of a fight: its data, figure, buffs, floating panel and the machine that plays
 * its attacks. Events of the figure and the frames drive that machine unless the game is paused.
 * Blows arrive through f_BeAttack, which changes hit points and panel; a fatal one starts a timer,
 * then the death animation, and at the end of the fade the unit destroys itself. f_Create must run
 * before anything else, as the other methods rely on the figure and the data it stores.
 */
#include "battle/units/role_control.h"

#include "cards/card_pool.h"
#include "engine/scene/world.h"
#include "framework/events/time_event.h"
#include "framework/game/events.h"
#include "framework/game/glo_data.h"
#include "framework/util/message_box.h"
#include "playerdata/data_pool.h"
#include "services/resource_manager.h"
#include "tables/battle/role_model.h"

namespace {

// A mark rather than an amount: isFalling looks for exactly this value to tell a unit that was
// killed here from one that had no hit points to begin with.
constexpr int64_t kDeadHp = -99999;
constexpr double kDiesAfter = 0.1;  // seconds
constexpr float kFieldUnit = 515;   // what heights over the field are measured in

int evolveLevelOf(int64_t cardId) {
  // Units whose id is not in the player's card pool get level 0, which the panel shows as no text.
  const auto card = pools().m_CardPool ? pools().m_CardPool->f_GetForId(cardId) : nullptr;
  return card ? card->m_iEvolveLv() : 0;
}

}  // namespace

void RoleControl::f_Create(RoleControlDT data, const Handle<Node>& model, Vec3 Pos) {
  data_ = std::move(data);
  // Whatever m_iHp the caller has filled in is replaced by the maximum.
  data_.m_iHp = data_.m_iMaxHp;
  home_ = Pos;
  node().position(Pos);
  const bool looksRight = data_.m_EM_Factions == EM_Factions::ePlayer_A;
  node().rotation({0, looksRight ? 180.0F : 0.0F, 0});
  model->parent(node());
  model->resetPlace();
  model->siblingIndex(0);  // buffs surround it
  bufs_ = BufControll(m_BufParent);
  action_ = node().get<CharActionController>();
  action_->f_Init(model->get<Figure>(), {this, [this](const std::string& event) {
                                           if (!paused_) attacks_.Callback_Event(event);
                                         }});
  gameEvents().f_AddListener(MessageDef::PAUSEGAME, {this, [this] { paused_ = true; }});
  gameEvents().f_AddListener(MessageDef::RESUMEGAME, {this, [this] { paused_ = false; }});
  attacks_.f_Change(EM_AttackState::AttackWait);
}

void RoleControl::f_Destory() {
  // Effects and model stand below this node and would be destroyed with it, so they are given back
  // first. The panel hangs elsewhere in the scene and needs its own call.
  bufs_.f_Destory();
  resources().f_DestorySD(f_GetModel());
  if (hpMpPanel_) hpMpPanel_->node().destroy();
  node().destroy();
}

void RoleControl::onFrame() {
  if (!paused_) attacks_.f_Update();
}

int RoleControl::f_GetModelId() const {
  return data_.m_RoleModelDT->iId;
}

bool RoleControl::isFalling() const {
  return data_.m_iHp == kDeadHp;
}

Handle<Node> RoleControl::f_GetModel() const {
  return &action_->f_GetFigure()->node();
}

float RoleControl::f_GetTimeScale() const {
  return action_->f_GetFigure()->speed();
}

void RoleControl::f_Attacking(std::shared_ptr<RoleAttack> attack, Callback<> ended) {
  bufs_.f_ForcesRemoveType5();
  attacks_.f_Attacking(std::move(attack), std::move(ended));
}

void RoleControl::f_GoHome() {
  node().position(home_);
  f_SetAlpha(1);
}

void RoleControl::f_Stand() {
  if (attacks_.isWaiting())
    action_->f_PlayStand();
  else
    MessageBox::DEBUG("攻击未结束，暂停改变状态");
}

// --- Hits ---

void RoleControl::f_BeAttack(int iHp, int iCriticalHit, bool bIsLastTurn) {
  if (f_CheckIsDie()) return;
  // It may be there and hidden, since its anger was told before.
  if (!hpMpPanel_ || attacks_.isWaiting()) f_ShowHpPanel();
  // A unit in the middle of its own attack must not flinch: Behit would replace the skill whose
  // completion the attack waits for.
  const bool flinches = !bIsLastTurn && attacks_.isWaiting();
  if (iCriticalHit == eHit_Fatal) {
    if (flinches) action_->f_PlayBeAttack();
    hpMpPanel_->f_LostHp(iHp, 0, eHit_Fatal, bIsLastTurn);
    // The amount of the blow does not matter here. From now on f_CheckIsDie holds, so further
    // blows and buffs are ignored while the unit is still to be seen.
    data_.m_iHp = kDeadHp;
    ccTimeEvent::GetInstance().f_RegEvent(kDiesAfter, false, {},
                                          {this, &RoleControl::Callback_StartDie});
  } else if (iHp == 0 && iCriticalHit == eHit_Miss) {
    hpMpPanel_->f_LostHp(0, 0, eHit_Miss, bIsLastTurn);
  } else if (iHp > 0) {
    data_.m_iHp += iHp;
    hpMpPanel_->f_AddHp(iHp, hpShare(), bIsLastTurn);
  } else {
    if (flinches) action_->f_PlayBeAttack();
    // Only eHit_Fatal may kill: with 300 left, a blow of -500 leaves 1 and not -200.
    data_.m_iHp = std::max<int64_t>(data_.m_iHp + iHp, 1);
    hpMpPanel_->f_LostHp(iHp, hpShare(), iCriticalHit, bIsLastTurn);
  }
}

float RoleControl::hpShare() const {
  // Without a maximum there is nothing to divide by, and the bar is empty.
  return data_.m_iMaxHp > 0 ? static_cast<float>(data_.m_iHp) / static_cast<float>(data_.m_iMaxHp)
                            : 0;
}

void RoleControl::Callback_StartDie() {
  constexpr float kSeconds = 0.7F;
  attacks_.f_Leave();
  f_UnShowBuf();
  // An attack may have changed the speed; the death is played at the normal one.
  action_->timeScale(1);
  action_->f_PlayDead();
  // The panel is there by now, because f_BeAttack makes it before it registers the timer.
  Tween::begin(hpMpPanel_->node(), TweenKind::Alpha, kSeconds, {}).easing = *Curve::named("in");
  Tween& fade = Tween::begin(node(), TweenKind::Alpha, kSeconds, {});
  fade.easing = *Curve::named("in");
  fade.onEnd({this, [this] {
                f_Destory();         // first, or it gets the next attack as well
                attacks_.f_Leave();  // it may have had another one meanwhile
              }});
}

// --- What floats over it, and who lies above whom ---

HpMpPanel& RoleControl::hpMpPanel() {
  if (hpMpPanel_) return *hpMpPanel_;
  const Handle<Node> panel =
      world().create("UI/UIPrefab/BattleScene/HP", *world().find("HPPanel"), node().name());
  // Measured from home_ and not from the present position, so a panel first made during an attack
  // still hangs over the unit's own place. A height of 0.4 would give 206 units.
  panel->position(node().parent()->toParent(home_) + Vec3(0, gloData().glo_fHpHeight * kFieldUnit));
  hpMpPanel_ = panel->get<HpMpPanel>();
  // Anger may be set long before the first blow, and that alone should not make the bars appear.
  hpMpPanel_->f_ShowBars(false);
  hpMpPanel_->f_Reset(data_.m_EM_Factions == EM_Factions::eEnemy_B);
  hpMpPanel_->f_InitHp(hpShare());
  hpMpPanel_->f_SetEvoLevel(evolveLevelOf(m_iId()));
  orderAroundModel();
  return *hpMpPanel_;
}

void RoleControl::f_UnShowHpPanel() {
  // Tests the handle instead of calling hpMpPanel(), which would create a panel only to hide it.
  if (hpMpPanel_) hpMpPanel_->f_ShowBars(false);
}

void RoleControl::f_SetMP(int anger, int change, EM_BattleMpType type) {
  hpMpPanel().f_Mp(anger, change, type);
  // Brings the front bar up to date after healing, as f_AddHp moves only the slow one when it
  // shows a number.
  hpMpPanel().f_InitHp(hpShare());
}

void RoleControl::f_UpdateBuf(int iBufEffect) {
  if (!f_CheckIsDie()) bufs_.f_UpdateBuf(iBufEffect);
}

int RoleControl::placeDepth() const {
  // Places 0 to 5 give 0, 1, 2, 0, 1, 2; place 4 is thus the middle of its line.
  return data_.m_EM_FormationPos % 3;
}

void RoleControl::f_SetDepthForOther() {
  action_->f_SetDepthForOther(placeDepth());
  orderAroundModel();
}

void RoleControl::f_SetDepthForAttack() {
  action_->f_SetDepthForAttack();
  orderAroundModel();
}

void RoleControl::f_SetDepthForBeAttack() {
  action_->f_SetDepthForBeAttack(placeDepth());
  orderAroundModel();
}

void RoleControl::orderAroundModel() {
  // Buffs share the figure's order and the panel lies one above: in the middle of a line that is
  // 51 and 52 at rest, 91 and 92 when attacked. Each change of the figure's order has to be
  // followed by this call.
  bufs_.f_UpdateDepth(action_->f_GetDepth());
  if (hpMpPanel_) hpMpPanel_->sortingOrder(action_->f_GetDepth() + 1);
}
