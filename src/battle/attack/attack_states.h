// The steps of an attack.
#pragma once

#include "battle/attack/attack_machine.h"

class AttackState : public ccMachineStateBase {
 protected:
  AttackState(EM_AttackState id, AttackMachine& attacks)
      : ccMachineStateBase(static_cast<int>(id)), attacks_(attacks) {}

  void f_SetComplete(EM_AttackState next) {
    ccMachineStateBase::f_SetComplete(static_cast<int>(next));
  }
  RoleControl& role() const { return attacks_.role(); }
  const RoleAttack& attack() const { return *attacks_.f_GetRoleAttack(); }
  // Shows what comes before the blow. False when the unit does not get to strike.
  bool begin();

  AttackMachine& attacks_;
};

class AttackWait : public AttackState {
 public:
  explicit AttackWait(AttackMachine& attacks) : AttackState(EM_AttackState::AttackWait, attacks) {}
  void f_Enter(const Arg&) override;
};

// The unit fades out where it is, and in where it is to be.
class MovingState : public AttackState {
 public:
  void f_Enter(const Arg&) override;
  void f_Execute() override;

 protected:
  using AttackState::AttackState;
  virtual Vec3 goal() const = 0;
  virtual void move() = 0;  // it cannot be seen now
  virtual void arrive() = 0;

 private:
  float fAlpha_ = 1;
  bool hasMoved_ = false;
};

class AttackStart : public MovingState {
 public:
  explicit AttackStart(AttackMachine& attacks)
      : MovingState(EM_AttackState::AttackStart, attacks) {}
  void f_Enter(const Arg&) override;

 private:
  Vec3 goal() const override { return attack().m_v3AttackPos; }
  void move() override;
  void arrive() override { f_SetComplete(EM_AttackState::AttackC); }
};

// The joint-skill show. It covers the field, and so leaves time to see the last blow.
class AttackSkill3MV : public AttackState {
 public:
  explicit AttackSkill3MV(AttackMachine& attacks)
      : AttackState(EM_AttackState::AttackSkill3MV, attacks) {}
  void f_Enter(const Arg&) override;
  void f_Execute() override;

 private:
  void show();
  void f_ChangeStartAttack() { f_SetComplete(EM_AttackState::AttackStart); }

  bool isDue_ = false;
};

// The skill's animation plays up to its first blow.
class AttackC : public AttackState {
 public:
  explicit AttackC(AttackMachine& attacks) : AttackState(EM_AttackState::AttackC, attacks) {}
  void f_Enter(const Arg&) override;
  void f_CrearteTrajectory();
};

class AttackEnd : public MovingState {
 public:
  explicit AttackEnd(AttackMachine& attacks) : MovingState(EM_AttackState::AttackEnd, attacks) {}
  void f_Enter(const Arg&) override;

 private:
  Vec3 goal() const override;
  void move() override;
  void arrive() override;
};
