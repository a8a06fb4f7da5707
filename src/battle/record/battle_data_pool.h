// The record of the last fight, as the server has sent it.
#pragma once

#include "battle/record/create_attack_buf.h"
#include "net/conn/base_socket.h"

class BattleDataPool : public Tracked {
 public:
  void RegSocketMessage();

  const CreateAttackBuf::RoleList& f_GetRoleList() const { return record_.f_GetRoleList(); }
  std::shared_ptr<BattleTurn> f_GetBattleTurn(int index) const {
    return record_.f_GetBattleTurn(index);
  }
  int f_GetMaxTurn() const { return record_.f_GetMaxTurn(); }
  bool f_CheckIsLoadSuc() const { return record_.f_CheckIsLoadSuc(); }
  // A record has come of which nothing can be shown.
  bool isUnreadable() const { return isUnreadable_; }
  void f_Reset();

 private:
  void Callback_SocketData_BattleData(const MessageBody& fight);

  CreateAttackBuf record_;
  bool isUnreadable_ = false;
};
