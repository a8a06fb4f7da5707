/*
 * Keeps the player's training places and tactics as the server reports them, and sends the
 * requests that change them. Messages replace the stored state, count the red dots anew and
 * broadcast to the pages. Two sets of tactics are kept: used_ is what the heroes fight by now,
 * while tactical_.formatInfo is what the server last sent and what a refused change falls back to.
 * Any change of used_ goes through f_SetTacticals, which links the cards to their table rows
 * before their attributes are counted again.
 */
#include "dungeon/training/tarining_and_tactical_pool.h"

#include "cards/card_pool.h"
#include "framework/game/events.h"
#include "net/conn/ask.h"
#include "net/conn/game_socket.h"
#include "playerdata/base_goods_pool.h"
#include "playerdata/privileges.h"
#include "playerdata/properties/role_property_tools.h"
#include "playerdata/reddot_message_pool.h"
#include "tables/dungeon/tactical.h"
#include "team/cloth_array_data.h"
#include "team/team_pool.h"

namespace {

constexpr uint8_t kNothing = 0;  // the body of a request that has nothing to say

}  // namespace

void TariningAndTacticalPool::f_Init() {
  gameEvents().f_AddListener(MessageDef::TheNextDay, {this, &TariningAndTacticalPool::onNextDay});
}

void TariningAndTacticalPool::RegSocketMessage() {
  GameSocket& game = GameSocket::GetInstance();
  game.f_RegMessage(SocketCommand::SC_TacticalTransInfo, this,
                    &TariningAndTacticalPool::onTarining);
  game.f_RegMessage(SocketCommand::SC_TacticalFormat, this, &TariningAndTacticalPool::onTactical);
}

// --- Training ---

void TariningAndTacticalPool::onTarining(const TariningInfo& info) {
  tarining_ = info;
  CheckTariningRed();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void TariningAndTacticalPool::CheckTariningRed() const {
  // A time stamp other than 0 marks a place with an award, and each such place adds one to the
  // dot. Nothing is reset here.
  for (const TariningInfoItem& slot : tarining_.m_TariningInfo)
    if (slot.TimeStamp != 0)
      pools().m_ReddotMessagePool->f_MsgAdd(EM_ReddotMsgType::TariningGetAward);
}

void TariningAndTacticalPool::onNextDay() {
  // The count goes back without asking the server, so f_GetFreeTime gives all ten free trainings
  // again.
  tarining_.TariningTime = 0;
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

// --- Tactics ---

void TariningAndTacticalPool::onTactical(const TacticalInfo& info) {
  constexpr int kMostStudies = 100'000;  // more than any table has
  tactical_ = info;
  // The limits keep the sums in f_GetTacticalLv and f_GetNextStudy from going negative or
  // overflowing. The count must be stored before f_SetTacticals, because linking the cards looks
  // up rows by it.
  tactical_.maxFormatId = std::clamp(info.maxFormatId, 0, kMostStudies);
  f_SetTacticals(info.formatInfo);
  CheckTacticalRed();
}

const TacticalDT* TariningAndTacticalPool::f_GetTactical(int tactic) const {
  return RolePropertyTools::f_GetTacticalDT(tactical_.maxFormatId, tactic);
}

int TariningAndTacticalPool::f_GetTacticalLv(int tactic) const {
  // Rounds up the number of times the tactic had its turn. After 23 studies tactic 3 has (23 + 10
  // - 3) / 10 = 3 and tactic 4 has 29 / 10 = 2. One not yet studied gets 0: tactic 3 after 2
  // studies is 9 / 10.
  return (tactical_.maxFormatId + kTactics - tactic) / kTactics;
}

const TacticalDT* TariningAndTacticalPool::f_GetNextStudy() const {
  // The id of a row is the number of the study, so the next one follows the count directly.
  return tables().m_TacticalSC.f_GetSC(tactical_.maxFormatId + 1);
}

void TariningAndTacticalPool::f_SetTacticals(const Places& tactics) {
  used_ = tactics;
  f_Relink();
  pools().m_TeamPool->f_AttributesChanged();
  uiEvents().f_BroadcastOnce(UIMessageDef::UI_UPDATE_USERINFOR);
}

void TariningAndTacticalPool::f_Relink() {
  // All cards are cleared first, or a hero who has left the line-up would keep the tactic of his
  // former place.
  for (const auto& card : pools().m_CardPool->f_GetAll()) card->m_TacticalDT = nullptr;
  for (std::size_t place = 0; place < used_.size(); ++place) {
    const EM_FormationPos position = pools().m_ClosethArrayData->m_aClothArrayTeamPoolID()[place];
    if (const auto card = pools().m_TeamPool->f_GetFormationPosCardPoolDT(position))
      card->m_TacticalDT = f_GetTactical(used_[place]);
  }
}

void TariningAndTacticalPool::CheckTacticalRed() const {
  const TacticalDT* next = f_GetNextStudy();
  ReddotMessagePool& dots = *pools().m_ReddotMessagePool;
  // The dot needs both a study that is left and enough tokens to pay for it, the same two
  // conditions that Btn_Study of the page checks.
  if (!next ||
      pools().m_BaseGoodsPool->f_GetHaveNumByTemplate(TacticalGoodsId) < next->iNeedConsume)
    dots.f_MsgReset(EM_ReddotMsgType::TacticalStdySkill);
  else
    dots.f_MsgAdd(EM_ReddotMsgType::TacticalStdySkill);
}

void TariningAndTacticalPool::f_CheckRedPoint() {
  // Training is asked for once its system is open; the tactics are asked for in any case.
  if (f_GetIsOpensystem(EM_NeedLevel::TariningLevel)) f_TrainingSendInfo({});
  f_TacticalSendInfo({});
}

// --- Requests ---

void TariningAndTacticalPool::f_TrainingSendInfo(SocketCallbackDT callbacks) {
  // CheckTariningRed can do no more than add, so without this reset each call would count the same
  // awards again. Before the first load nothing is counted here; onTarining does it when the
  // message comes.
  pools().m_ReddotMessagePool->f_MsgReset(EM_ReddotMsgType::TariningGetAward);
  if (tariningLoaded_.f_IsLoaded()) CheckTariningRed();
  tariningLoaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_TacticalTransInfo, std::move(answer), kNothing);
  });
}

void TariningAndTacticalPool::f_TacticalSendInfo(SocketCallbackDT callbacks) {
  // The tokens may have changed since the last count, so the dot is worked out again from what is
  // held, even though no new request is needed.
  if (tacticalLoaded_.f_IsLoaded()) CheckTacticalRed();
  tacticalLoaded_.f_Load(std::move(callbacks), [](SocketCallbackDT answer) {
    ask(SocketCommand::CS_TacticalFormat, std::move(answer), kNothing);
  });
}

void TariningAndTacticalPool::f_TrainingTransSend(int slot, SocketCallbackDT callbacks) {
  // The slot travels as a single byte and must lie between 0 and 255.
  ask(SocketCommand::CS_TacticalTrans, std::move(callbacks), static_cast<uint8_t>(slot));
}

void TariningAndTacticalPool::f_TrainingGetAward(int slot, SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TacticalPickup, std::move(callbacks), static_cast<uint8_t>(slot));
}

void TariningAndTacticalPool::f_TacticalTransSycee(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TacticalTransSycee, std::move(callbacks), kNothing);
}

void TariningAndTacticalPool::f_OneKeyMoneyTrainingTransSend(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TacticalTransOnekey, std::move(callbacks), kNothing);
}

void TariningAndTacticalPool::f_TacticalPickupOneKey(SocketCallbackDT callbacks) {
  ask(SocketCommand::CS_TacticalPickupOneKey, std::move(callbacks), kNothing);
}

void TariningAndTacticalPool::f_TacticalStudy(SocketCallbackDT callbacks) {
  // Nothing is counted up here: maxFormatId changes when onTactical takes in a message.
  ask(SocketCommand::CS_TacticalStudy, std::move(callbacks), kNothing);
}

void TariningAndTacticalPool::f_TacticalAppCard(const Places& tactics, SocketCallbackDT callbacks) {
  // The new set counts before the server has answered. Since tactical_.formatInfo is left as it
  // was, takeBack can restore it, and it does so before the caller's own failure callback runs,
  // which therefore finds the former tactics in force.
  f_SetTacticals(tactics);
  const auto takeBack = [this, then = std::move(callbacks.m_ccCallbackFail)](const Arg& code) {
    f_SetTacticals(tactical_.formatInfo);
    then(code);
  };
  ask(SocketCommand::CS_TacticalUse, {std::move(callbacks.m_ccCallbackSuc), {this, takeBack}},
      tactics);
}
