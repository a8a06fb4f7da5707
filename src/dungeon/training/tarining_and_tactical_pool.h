// The training ground, whose places bring awards, and the tactics that heroes fight by.
#pragma once

#include "net/messages/goods.h"
#include "playerdata/lists/load_gate.h"

struct TacticalDT;

// Pages hear of all news by UIMessageDef::UI_UPDATE_USERINFOR.
class TariningAndTacticalPool : public Tracked {
 public:
  static constexpr int TariningGoodsId = 131, TacticalGoodsId = 132;  // what they take
  static constexpr int kTactics = 10;                                 // take turns in being studied
  static constexpr int kFreeTrainings = 10;                           // a day
  static constexpr int kMoneyPrice = 71, kSyceePrice = 72;            // rows of the game parameters
  using Places = std::array<uint8_t, 6>;  // a tactic for each place in the fight; 0 = none

  void f_Init();
  void RegSocketMessage();

  // --- Training ---
  const TariningInfo& m_TariningInfo() const { return tarining_; }
  int f_GetFreeTime() const { return std::max(kFreeTrainings - tarining_.TariningTime, 0); }

  // --- Tactics ---
  const TacticalInfo& m_TacticalInfo() const { return tactical_; }
  // The highest level that has been studied of a tactic, or null.
  const TacticalDT* f_GetTactical(int tactic) const;
  int f_GetTacticalLv(int tactic) const;
  const TacticalDT* f_GetNextStudy() const;  // null when all is known
  // What the heroes who stand there fight by.
  const Places& f_GetTacticals() const { return used_; }
  void f_Relink();  // somebody else stands there

  // Has the red dots counted anew, and asks once for what that needs.
  void f_CheckRedPoint();

  // --- Requests; the first two ask once ---
  void f_TrainingSendInfo(SocketCallbackDT callbacks);
  void f_TacticalSendInfo(SocketCallbackDT callbacks);
  void f_TrainingTransSend(int slot, SocketCallbackDT callbacks);
  void f_TrainingGetAward(int slot, SocketCallbackDT callbacks);
  void f_TacticalTransSycee(SocketCallbackDT callbacks);  // trains on all free places, for ingots
  void f_OneKeyMoneyTrainingTransSend(SocketCallbackDT callbacks);  // the same, for the usual price
  void f_TacticalPickupOneKey(SocketCallbackDT callbacks);
  void f_TacticalStudy(SocketCallbackDT callbacks);
  // They fight by these at once, and by the former ones again when the server refuses.
  void f_TacticalAppCard(const Places& tactics, SocketCallbackDT callbacks);

 private:
  void onTarining(const TariningInfo& info);
  void onTactical(const TacticalInfo& info);
  void onNextDay();
  void f_SetTacticals(const Places& tactics);
  void CheckTariningRed() const;
  void CheckTacticalRed() const;

  TariningInfo tarining_;
  TacticalInfo tactical_;
  Places used_{};
  LoadGate tariningLoaded_, tacticalLoaded_;
};
