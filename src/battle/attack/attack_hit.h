// The blows of an attack: effects on those who are hit, and their damage piece by piece.
#pragma once

#include "battle/attack/attack_states.h"

class AttackH : public AttackState {
 public:
  explicit AttackH(AttackMachine& attacks) : AttackState(EM_AttackState::AttackH, attacks) {}
  void f_Enter(const Arg&) override;

  // The next piece of every hit.
  void f_RoleDispHarm();

 private:
  using Hit = RoleAttack::Hit;
  bool createEffect(Hit& hit);
};
