// Replays a fight from the server's record, turn by turn.
#pragma once

#include <vector>

#include "battle/record/role_attack.h"
#include "battle/replay/battle_mask_bg.h"
#include "battle/replay/battle_pop.h"
#include "battle/units/role_pool.h"

// It stands in the battle scene and waits for a record. When the heroes are on the field it tells
// the pages (UI_DIALOG_BATTLESTART) and begins when they let it (DIALOGSTARBATTLE). At the end,
// whatever the record was like, they hear UI_DIALOG_BATTLEFINISH, once.
class BattleManager : public Component {
 public:
  // That of the scene; raises GoneError where there is none.
  static BattleManager& GetInstance();

  Handle<RoleControl> f_GetRoleControl(int64_t iId) const { return roles_.f_GetRoleControl(iId); }
  bool isPlaying() const { return isPlaying_; }
  // How fast the figures of the fight move; 1 = as they are made.
  float f_GetTimeScale() const { return heldFrames_ > 0 ? 0 : speed_; }
  // A blow has landed: everybody stands still for a moment, so that it is felt. A critical one also
  // shakes the field.
  void f_HoldUp(bool isCritical);
  // The numbers of a hit have come up; what covers the field waits until they have been read, and
  // until nobody falls any more.
  void f_HitShown();
  bool f_IsRead() const;

  // An attacker and those whom he hits step out of the dark, and back.
  void f_SetBattleDepth(RoleControl& attacker);
  void f_ResetBattleDepth();

  void onCreate() override;
  void onStart() override;
  void onFrame() override;

  Handle<Node> m_Fighters;  // units and effects stand below it
  Handle<BattlePop> m_BattlePop;
  Handle<BattleMaskBG> m_BattleMaskBG;
  std::vector<Handle<Node>> m_aPos;          // side A's six places, then side B's
  std::vector<Handle<Node>> m_aBattleIndex;  // where attackers go, as EM_StayPos counts
  FIELDS(m_Fighters, m_BattlePop, m_BattleMaskBG, m_aPos, m_aBattleIndex)

 private:
  void CreateGame();
  void InitRole();
  void InitMessage();
  void DoSpeed(int speed);
  void showSpeed() const;
  void StartNewTurn();
  void f_RoleAttack();
  Vec3 place(const Handle<Node>& point) const;  // below m_Fighters, however the field shakes
  Vec3 attackPos(const RoleAttack& attack, const RoleControl& attacker) const;
  void On_ShowLastTurn();
  void showAtOnce(const BattleTurn& turn);
  void CallBack_BattleEnd();
  // What comes next in the fight; it takes the place of what was to come.
  void wait(double seconds, void (BattleManager::*next)());

  RolePool roles_;
  int iTurns_ = 0;  // that have begun
  std::shared_ptr<BattleTurn> turn_;
  bool isPlaying_ = false;  // neither over nor skipped
  double waited_ = 0;       // seconds, for the record
  int next_ = kNone;        // the timer of what comes next
  float speed_ = 1;
  int heldFrames_ = 0;
  double readAt_ = 0;
  std::vector<Handle<RoleControl>> beaten_;  // in what was skipped
};
