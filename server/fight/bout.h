// The rules of a fight: heroes strike in turns, gather anger for their skills, and lay buffs.
#pragma once

#include <map>
#include <random>

#include "server/fight/fight.h"

namespace server {

class Bout {
 public:
  struct Attack {
    stAttackInfor head;
    std::vector<stBeAttackInfor> hits;
  };
  using Turn = std::vector<Attack>;

  Bout(std::mt19937& random, const Side& own, const Side& enemies);

  FightResult run();
  // What has happened, for the record.
  std::vector<stRoleInfor> roles() const;  // by their slots
  const std::vector<Turn>& turns() const { return turns_; }

 private:
  struct Burden {
    int turns = 0;       // his own that it still lasts
    int64_t damage = 0;  // of burns, in each of them
  };

  struct Unit {
    Fighter fighter;
    bool isEnemy = false;
    int64_t hp = 0;
    int anger = 0;
    std::map<int, Burden> buffs{};  // by rows of the buff table
    int shownBuffs = 0;
    bool isGone = false;  // fallen, and the record says so

    int64_t id() const { return fighter.role.m_iId; }
    int place() const { return fighter.role.m_iPos; }
    int of(int property) const { return fighter.property.f_GetProperty(property); }
    bool isAlive() const { return hp > 0; }
  };
  using Units = std::vector<Unit*>;

  Units living(bool enemies);
  bool happens(int rate);  // in ten-thousandths

  // --- One after another, whenever it is somebody's turn ---
  Attack act(Unit& unit);
  void burn(Unit& unit);
  const MagicDT& choose(const Unit& unit);
  void use(Unit& unit, const MagicDT& skill);
  void wearOff(Unit& unit);
  void tellOfAll();
  static int digitsOf(const Unit& unit);

  // --- Parts of it ---
  bool isTogether(const Unit& unit, const MagicDT& joint);
  Units targetsOf(const Unit& unit, const MagicDT& skill);
  void strike(const Unit& by, Unit& target, const MagicDT& skill);
  void heal(const Unit& by, Unit& target, const MagicDT& skill);
  void layBuff(Unit& by, const Units& struck, const MagicDT& skill);
  static double practice(const Unit& unit);  // what the level of his skills makes of them
  int64_t attackOf(const Unit& unit, const MagicDT& skill);
  void tell(const Unit& unit, EM_AttackType kind, stBeAttackInfor hit = {});

  std::mt19937& random_;
  std::vector<Unit> units_;  // in the order in which they act
  Attack attack_;            // the one that happens now
  std::vector<Turn> turns_;
  int64_t damage_ = 0;  // that enemies have taken
};

}  // namespace server
