/*
 * Takes in the record that comes with SC_FightRet: it checks the announced size, unpacks the bytes
 * and lets record_ read them, after the turns of the last fight have been dropped.
 */
#include "battle/record/battle_data_pool.h"

#include "framework/util/zip_tools.h"
#include "net/conn/game_socket.h"

namespace {

constexpr int kMostSize = 1 << 20;  // bytes; long fights take a tenth of it

}  // namespace

void BattleDataPool::RegSocketMessage() {
  GameSocket::GetInstance().f_RegMessage(SocketCommand::SC_FightRet, this,
                                         &BattleDataPool::Callback_SocketData_BattleData);
}

void BattleDataPool::Callback_SocketData_BattleData(const MessageBody& fight) {
  f_Reset();
  // Set ahead of the check, so the early return leaves it standing.
  isUnreadable_ = true;
  const int size = fight.values[0];
  if (size < static_cast<int>(CreateAttackBuf::kLeastSize) || size > kMostSize)
    return logError(formatted("战斗数据长度错误 {0}", size));
  const bool isWhole = record_.f_Create(ZipTools::ccUnCompressRaw(fight.bytes, size));
  // A record that breaks off after one turn or more can still be shown.
  isUnreadable_ = !isWhole && !f_CheckIsLoadSuc();
}

void BattleDataPool::f_Reset() {
  record_.f_Reset();
  isUnreadable_ = false;
}
