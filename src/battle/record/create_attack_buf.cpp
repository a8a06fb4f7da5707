/*
 * Turns the bytes of a fight into twelve fighters and a list of turns. They are read strictly in
 * order: the fighters, the head of the fight, then each turn with its attacks and each attack with
 * its hits. Where the bytes run out, f_Create stops and keeps the turns it has completed.
 */
#include "battle/record/create_attack_buf.h"

#include "framework/util/message_box.h"
#include "net/codec/socket_buf.h"

namespace {

// Each of these gives nothing when the record ends before it does. What a record says of its own
// counts is worth no more than the bytes that follow.
std::shared_ptr<RoleAttack> readAttack(ReadBuf& record) {
  const auto attacker = record.f_ReadObj<stAttackInfor>();
  if (!attacker || attacker->iHits < 0) return nullptr;
  auto attack = std::make_shared<RoleAttack>();
  static_cast<stAttackInfor&>(*attack) = *attacker;
  for (int i = 0; i < attacker->iHits; ++i) {
    const auto hit = record.f_ReadObj<stBeAttackInfor>();
    if (!hit) return nullptr;
    attack->m_aData.push_back({*hit});
  }
  return attack;
}

std::shared_ptr<BattleTurn> readTurn(ReadBuf& record) {
  const auto head = record.f_ReadObj<stTurnInfor>();
  // A negative count is refused; zero gives a turn without attacks.
  if (!head || head->iAttacks < 0) return nullptr;
  auto turn = std::make_shared<BattleTurn>();
  turn->m_iCurTurns = head->m_iCurTurns;
  for (int i = 0; i < head->iAttacks; ++i) {
    auto attack = readAttack(record);
    if (!attack) return nullptr;
    turn->m_aTurnData.push_back(std::move(attack));
  }
  return turn;
}

}  // namespace

bool CreateAttackBuf::f_Create(std::span<const uint8_t> record) {
  f_Reset();
  MessageBox::DEBUG("战斗数据");
  ReadBuf buf;
  buf.f_Save(record, static_cast<int>(record.size()));
  // f_Reset leaves the old fighters in place, so each one is overwritten here, if need be with a
  // default.
  for (stRoleInfor& role : roles_) role = buf.f_ReadObj<stRoleInfor>().value_or(stRoleInfor{});
  const auto fight = buf.f_ReadObj<stFightInfor>().value_or(stFightInfor{});
  // An iMaxTurn of zero or less reads no turn and still counts as success.
  while (f_GetMaxTurn() < fight.iMaxTurn) {
    auto turn = readTurn(buf);
    if (!turn) {
      logError(formatted("战斗数据不完整：{0}/{1}", f_GetMaxTurn(), fight.iMaxTurn));
      return false;
    }
    turns_.push_back(std::move(turn));
  }
  MessageBox::DEBUG("{0} 战斗波次 {1}", fight.iWaves, f_GetMaxTurn());
  return true;
}

std::shared_ptr<BattleTurn> CreateAttackBuf::f_GetBattleTurn(int index) const {
  return index >= 0 && index < f_GetMaxTurn() ? turns_[index] : nullptr;
}
