/*
 * Shows who defends a gate, and lets the player choose how many stars to fight one of them for.
 * Both pages draw from the battle pool and draw again when it broadcasts news. A click on a
 * defender passes canAttack and opens the second page with gate and index, which checks again
 * before it sends the attack. Defenders are handed on by index, because the pool rebuilds its list
 * with each answer.
 */
#include "legion/battle/legion_battle_gate_page.h"

#include "battle/fight.h"
#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "legion/legion_infor.h"
#include "legion/members_only.h"
#include "playerdata/data_pool.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace Rules = LegionBattleRules;

namespace {

LegionBattlePool& pool() {
  return *pools().m_LegionBattlePool;
}

// Tells what keeps the player from attacking somebody who has lost so many stars.
bool canAttack(int starsLost) {
  // The first reason that applies is the one shown, so the order matters. The bound counts as too
  // late: for a battle that begins on Tuesday at 12:00:00, a joining time of Monday 12:00:00 is
  // refused and 11:59:59 passes.
  const Rules::Window battle = pool().f_GetBattleTime();
  const char* reason = nullptr;
  if (pools().m_LegionInfor->m_iIOTime() + Rules::kMembersSince >= battle.begin)
    reason = "加入军团时间距离军团战开始时间不足24小时，不可挑战";
  else if (!pool().f_IsInBattleTime())
    reason = "军团战已过期";
  else if (pool().f_GetLeftTimes() <= 0)
    reason = "挑战次数已用完";
  else if (starsLost >= Rules::kStars)
    reason = "已被击破";
  if (reason) UITool::Ui_Trip(std::string(reason));
  return !reason;
}

}  // namespace

// --- The gate ---

void LegionBattleGatePage::f_CustomAwake() {
  f_ForMembersOnly(*this);
  f_RegClickEvent("BtnBack", this, &LegionBattleGatePage::f_GoBack);
  // Seven items are enough for the largest garrison in the table of gates. The captured index is
  // the position in the pool's list of defenders.
  for (int i = 0; i < std::ssize(shown_); ++i)
    f_RegClickEvent("GateItem" + std::to_string(i), this, [this, i] { f_OnGateItemClick(i); });
  uiEvents().f_AddListener(UIMessageDef::UI_LEGION_BATTLE_DEFENCE_LIST_UPDATE,
                           {this, &LegionBattleGatePage::UpdateGUI});
}

// Draws at once what the pool already holds and then asks for the list. Success needs no callback,
// since the pool's broadcast runs UpdateGUI again. Without a parameter the enemy's inner gate is
// shown.
void LegionBattleGatePage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto param = data.object<LegionBattleGatePageParam>();
  param_ = param ? *param : LegionBattleGatePageParam{.m_iGate = eLegionGate_Inside};
  UpdateGUI();
  pool().f_LegionBattleDefenceList(
      param_.m_bSelfLegion, param_.m_iGate,
      f_Wait({}, {this, [] { UITool::Ui_Trip("军团战防守列表出错"); }}));
}

void LegionBattleGatePage::UpdateGUI() {
  // The listener stands since the page awoke, so news can come before a gate is chosen. Gate 0
  // would make f_GetGateNode raise std::out_of_range.
  if (param_.m_iGate == 0) return;
  const Rules::Gate& gate = Rules::f_GetGate(param_.m_iGate);
  const auto& defenders =
      pool().f_GetSide(param_.m_bSelfLegion).f_GetGateNode(param_.m_iGate).m_DefenderNodes;
  int stars = 0;
  for (std::size_t i = 0; i < shown_.size(); ++i) {
    const Handle<Node> item = f_GetObject("GateItem" + std::to_string(i));
    const bool isThere = i < defenders.size();
    item->active(isThere);
    if (!isThere) continue;
    stars += defenders[i].m_iStarNum;
    f_UpdateDefender(item, defenders[i]);
    // The figure is built anew just when another player takes the place. With 0 in shown_, player
    // 42 gets one and 42 is stored; the next update finds 42 and leaves the figure alone.
    const auto player = pools().m_GeneralPlayerPool->f_GetForId(defenders[i].m_iPlayerId);
    if (player && std::exchange(shown_[i], player->iId()) != player->iId())
      UITool::f_CreateRole(item->child("Point"), HeroLook(player->m_CardId()));
  }
  f_GetObject<Layout>("Defenders")->layOut();
  f_SetText("Title", gate.name);
  // The total comes from the table and not from the list: 7 * 3 = 21 for an outer gate, 1 * 3 = 3
  // for the inner one.
  f_SetText("TotalStarNum", formatted("星数值：{0}/{1}", stars, gate.defenders * Rules::kStars));
  f_SetText("ChallengeTimes", formatted("挑战次数：[72ff00]{0}[-]", pool().f_GetLeftTimes()));
}

void LegionBattleGatePage::f_UpdateDefender(const Handle<Node>& item,
                                            const LegionBattleGateDefenderNode& defender) {
  const Handle<Node> front = item->child("Front");
  const auto player = pools().m_GeneralPlayerPool->f_GetForId(defender.m_iPlayerId);
  setText(*front, "Name", pools().m_GeneralPlayerPool->f_GetName(defender.m_iPlayerId));
  setText(*front, "Power",
          player ? "战力：" + UITool::f_CountToChineseStr(player->m_iBattlePower) : "");
  UITool::f_UpdateStarNum(front->child("Stars"), defender.m_iStarNum);
  front->child("Beaten")->active(defender.m_iStarNum >= Rules::kStars);
}

// Own defenders are refused first, so what follows can read the enemy's side. An index beyond the
// list raises std::out_of_range.
void LegionBattleGatePage::f_OnGateItemClick(int index) {
  if (param_.m_bSelfLegion) return UITool::Ui_Trip("己方军团不可挑战");
  const auto& defenders = pool().f_GetSide(false).f_GetGateNode(param_.m_iGate).m_DefenderNodes;
  if (canAttack(defenders.at(static_cast<std::size_t>(index)).m_iStarNum))
    ccUIManage::f_Open(LegionBattleChallengePageParam{.m_iGate = param_.m_iGate, .m_iIdx = index});
}

// --- The attack ---

void LegionBattleChallengePage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  f_ForMembersOnly(*this);
  for (int stars = 1; stars <= Rules::kStars; ++stars)
    f_RegClickEvent("ChallengeBtn" + std::to_string(stars), this,
                    [this, stars] { f_Challenge(stars); });
  uiEvents().f_AddListener(UIMessageDef::UI_LEGION_BATTLE_DEFENCE_LIST_UPDATE,
                           {this, &LegionBattleChallengePage::UpdateGUI});
}

// The parameter is checked before the base class opens anything. It must be stored before
// UpdateGUI, which finds the defender through it.
void LegionBattleChallengePage::UI_OPEN(const Arg& data) {
  const auto param = data.object<LegionBattleChallengePageParam>();
  if (!param) return MessageBox::ASSERT("LegionBattleChallengePage param error");
  UIFramwork::UI_OPEN(data);
  param_ = *param;
  UpdateGUI();
}

// The pointer leads into the pool's vector and dies with the next defence list, so callers fetch
// it anew and don't keep it. A negative index turns into a huge unsigned one and gives null as
// well.
const LegionBattleGateDefenderNode* LegionBattleChallengePage::f_GetDefender() const {
  if (param_.m_iGate == 0) return nullptr;
  const auto& defenders = pool().f_GetSide(false).f_GetGateNode(param_.m_iGate).m_DefenderNodes;
  const auto index = static_cast<std::size_t>(param_.m_iIdx);
  return index < defenders.size() ? &defenders[index] : nullptr;
}

void LegionBattleChallengePage::UpdateGUI() {
  const LegionBattleGateDefenderNode* defender = f_GetDefender();
  if (!defender) return;
  f_SetText("Name", pools().m_GeneralPlayerPool->f_GetName(defender->m_iPlayerId));
  for (int stars = 1; stars <= Rules::kStars; ++stars) {
    // Stars are lost from the first one up: who has lost 2 has buttons 1 and 2 locked, and 3 can
    // still be fought for.
    const bool isLost = defender->m_iStarNum >= stars;
    f_GetObject("ChallengeBtn" + std::to_string(stars))->active(!isLost);
    f_GetObject("LockTip" + std::to_string(stars))->active(isLost);
  }
}

// Time, tries and stars may have changed since the page was opened, so all is checked again.
// canAttack tells the player the reason itself.
void LegionBattleChallengePage::f_Challenge(int stars) {
  const LegionBattleGateDefenderNode* defender = f_GetDefender();
  if (!defender || !canAttack(defender->m_iStarNum)) return;
  const BattleCommonConfig fight{.m_eBattleType = EM_Fight_Enum::eFight_LegionBattle,
                                 .m_iChapterId = param_.m_iGate};
  pool().f_LegionBattleChallenge(
      param_.m_iGate, param_.m_iIdx, stars,
      f_Fight(*this, fight, {this, [this](const Arg& code) { f_OnFailed(code.toInt()); }}));
}

// Somebody else may be fighting him: then the player sees what that has changed.
void LegionBattleChallengePage::f_OnFailed(int code) {
  if (code == eOR_TimesLimit) return UITool::Ui_Trip("挑战次数已用完");
  if (code == eOR_LegionBattleInvalidMen)
    return UITool::Ui_Trip("新成员无挑战资格(加入时间不足24小时)");
  if (code != eOR_LegionEnemyBusy) return UITool::Ui_Trip("军团战挑战错误");
  UITool::Ui_Trip("目标正在被其他成员挑战");
  // The answer is broadcast by the pool, and both pages draw the new stars from it.
  pool().f_LegionBattleDefenceList(false, param_.m_iGate, f_Wait({}));
}
