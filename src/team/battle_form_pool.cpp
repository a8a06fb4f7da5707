/*
 * Keeps one running count of lit points and derives the formation, the next point and the red dot
 * from it. The count changes only in onProgress, when the server tells it; the two request methods
 * merely ask.
 */
#include "team/battle_form_pool.h"

#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/reddot_message_pool.h"
#include "tables/battle/battle_formations.h"
#include "team/team_pool.h"

void BattleFormPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_BattleForm, this,
                                         &BattleFormPool::onProgress);
  // A point may have been lit meanwhile.
  gameEvents().f_AddListener(MessageDef::TheLineIsBack,
                             {this, [this] {
                                // Before the first answer there is nothing to refresh;
                                // f_QueryBattleForm will ask then.
                                if (progress_) ask(SocketCommand::CS_QueryBattleFormation, {});
                              }});
}

void BattleFormPool::onProgress(const SC_BattleForm& message) {
  const auto points = static_cast<int>(tables().m_BattleFormationsSC.f_GetAll().size());
  // Stored before the calls below, as CheckRedPoint already reads it.
  progress_ = std::clamp(message.id, 0, points);
  CheckRedPoint();
  pools().m_TeamPool->f_AttributesChanged();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void BattleFormPool::CheckRedPoint() const {
  const BattleFormationsDT* next = f_GetNext();
  const bool canLight = next && f_GetIsOpensystem(EM_NeedLevel::BattleFormLevel) &&
                        pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(next->iActivePorpID) >=
                            next->iActivePorpCount;
  pools().m_ReddotMessagePool->f_MsgSet(EM_ReddotMsgType::BattleForm_CanAct, canLight ? 1 : 0);
}

// What comes after a missing point can never be lit.
int BattleFormPool::f_GetFormations() {
  // An incomplete last formation is dropped: 20 points give 20 / 9 = 2.
  int points = 0;
  while (tables().m_BattleFormationsSC.f_GetSC(points + 1)) ++points;
  return points / kPoints;
}

const BattleFormationsDT* BattleFormPool::f_GetPoint(int formation, int position) {
  // Formation 3, position 2 is id 2 * 9 + 2 = 20.
  return tables().m_BattleFormationsSC.f_GetSC((formation - 1) * kPoints + position);
}

const BattleFormationsDT* BattleFormPool::f_GetNext() const {
  return tables().m_BattleFormationsSC.f_GetSC(iDestinyProgress() + 1);
}

int BattleFormPool::f_GetFormation() const {
  // With 9 points lit this is already formation 2; the minimum keeps the last formation when all
  // are lit.
  return std::min(iDestinyProgress() / kPoints + 1, f_GetFormations());
}

int BattleFormPool::f_GetLitPoints(int formation) const {
  // With 12 lit, formation 1 has 9, formation 2 has 3 and formation 3 has 0.
  return std::clamp(iDestinyProgress() - (formation - 1) * kPoints, 0, kPoints);
}

void BattleFormPool::f_QueryBattleForm(SocketCallbackDT callbacks) {
  // Checked on each call, even if the progress is known, because the player's goods and level can
  // change without it.
  CheckRedPoint();
  if (progress_)
    callbacks.m_ccCallbackSuc(OR_Succeed);
  else
    ask(SocketCommand::CS_QueryBattleFormation, std::move(callbacks));
}

void BattleFormPool::f_BattleForm(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_BattleFormation, std::move(callbacks));
}
