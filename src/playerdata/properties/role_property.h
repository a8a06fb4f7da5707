// The numbers with which a hero fights.
#pragma once

#include <algorithm>
#include <vector>

#include "playerdata/properties/base_property.h"

// Their places. Rates and bonuses are in ten-thousandths.
struct EM_RoleProperty {
  enum : int {
    Atk = 1,
    Hp,  // what is added to the hit points of the hero himself
    Def,
    MDef,  // defence against magic
    AddAtk,
    AddHp,
    AddDef,
    AddMDef,
    Anger,
    Energy,
    CritR,
    AntiknockR,
    HitR,
    DodgeR,
    DamageR,
    InjurySR,
    PInjuryAR,
    PInjurySR,
    Deadly,
    IgDefCR,
    IgDefR,
    SuckCR,
    SuckR,
    BounceCR,
    BounceR,
    MBounceCR,
    MBounceR,
    RcvHpCR,
    RcvHpR,
    RcvAnger,
    ExpR,  // more experience
    End
  };
};

// Tables say "so much of that place"; where they name place 0 they mean nothing.
class RoleProperty : public BaseProperty<EM_RoleProperty::End> {
 public:
  int64_t f_GetHp() const { return hp_; }
  void f_UpdateHp(int64_t hp) { hp_ = hp; }
  void f_AddHp(int64_t hp) { hp_ = std::max<int64_t>(hp_ + hp, 0); }

  RoleProperty& operator+=(const RoleProperty& other) { return add(other, 1); }
  RoleProperty& operator-=(const RoleProperty& other) { return add(other, -1); }
  friend RoleProperty operator-(RoleProperty a, const RoleProperty& b) { return a -= b; }

 private:
  RoleProperty& add(const RoleProperty& other, int times);

  int64_t hp_ = 0;
};

// What a hero's talents give to others of the line-up.
struct TalentBonus {
  // 2 = everyone, 3 to 6 = the heroes of camp 1 to 4.
  int target = 0;
  int propertyId = 0, value = 0;
  friend bool operator==(const TalentBonus&, const TalentBonus&) = default;
};
using OtherProperty = std::vector<TalentBonus>;
