// How a unit plays its attacks: it goes to its target, strikes, and comes home.
#pragma once

#include <memory>
#include <string>

#include "battle/record/role_attack.h"
#include "framework/machine/machine_manager.h"

class AttackC;
class AttackH;
class RoleControl;

enum class EM_AttackState {
  AttackWait,
  AttackStart,
  AttackC = 3,
  AttackH,
  AttackEnd,
  AttackSkill3MV = 7
};

//   AttackWait → AttackStart → AttackC (cast) → AttackH (blows) → AttackEnd → AttackWait
//
// A joint skill is announced before its start, in AttackSkill3MV. The events of the skill's
// animation lead from the cast to the blows and on to the end.
class AttackMachine : public Tracked {
 public:
  explicit AttackMachine(RoleControl& role);

  // Calls back once: when the attack is over, or when the unit has died.
  void f_Attacking(std::shared_ptr<RoleAttack> attack, Callback<> ended);
  const std::shared_ptr<RoleAttack>& f_GetRoleAttack() const { return attack_; }
  bool isWaiting() const;
  void f_Update() { machine_.f_Update(); }  // every frame
  void Callback_Event(const std::string& event);
  void f_Leave();  // the unit has died: the fight goes on without it

  // --- For the states ---
  RoleControl& role() const { return role_; }
  void f_Change(EM_AttackState state);  // at once
  void f_StartAttack();
  void f_DispBeginBuf();  // what comes before the blows, once
  void f_DispEndBuf();    // and what comes after them
  void Callback_AttackEnd();

 private:
  using Hit = RoleAttack::Hit;
  void eachHit(void (*show)(RoleControl& unit, Hit& hit)) const;
  void openBg();
  void closeBg();

  RoleControl& role_;
  std::shared_ptr<RoleAttack> attack_;
  int slot_ = 0;  // of its skill, 1 to 4
  Callback<> ended_;
  bool isBgOpen_ = false;
  std::shared_ptr<ccMachineStateBase> wait_;
  std::shared_ptr<AttackC> cast_;
  std::shared_ptr<AttackH> hits_;
  ccMachineManager machine_;
};
