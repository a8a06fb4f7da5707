// The path of destiny: points that the player lights one after another, for all heroes of the
// line-up.
#pragma once

#include "net/conn/base_socket.h"
#include "net/messages/goods.h"

struct BattleFormationsDT;

class BattleFormPool : public Tracked {
 public:
  static constexpr int kPoints = 9;  // of a formation

  void RegSocketMessage();

  int iDestinyProgress() const { return progress_.value_or(0); }  // the last point that is lit

  // --- Formations, from 1 ---
  static int f_GetFormations();  // how many there are
  // Null when there is none such.
  static const BattleFormationsDT* f_GetPoint(int formation, int position);
  const BattleFormationsDT* f_GetNext() const;  // to light; null when all are lit
  int f_GetFormation() const;                   // that of the next point, or the last one
  int f_GetLitPoints(int formation) const;

  void f_QueryBattleForm(SocketCallbackDT callbacks);  // asks the server once
  void f_BattleForm(SocketCallbackDT callbacks);       // lights the next point
  // Whether the player has what the next point needs.
  void CheckRedPoint() const;

 private:
  void onProgress(const SC_BattleForm& message);

  std::optional<int> progress_;  // none before the server has told
};
