// The path of destiny: points that the player lights one after another, for all heroes of the
// line-up.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/goods.h"

class BattleFormPool : public Tracked {
 public:
  void RegSocketMessage();

  int iDestinyProgress() const { return progress_.value_or(0); }  // the last point that is lit

  void f_QueryBattleForm(SocketCallbackDT callbacks);  // asks the server once
  void f_BattleForm(SocketCallbackDT callbacks);       // lights the next point
  // Whether the player has what the next point needs.
  void CheckRedPoint() const;

 private:
  void onProgress(const SC_BattleForm& message);

  std::optional<int> progress_;  // none before the server has told
};
