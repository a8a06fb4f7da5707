/*
 * Adds another property a number of times, place by place; -1 subtracts it.
 */
#include "playerdata/properties/role_property.h"

RoleProperty& RoleProperty::add(const RoleProperty& other, int times) {
  for (int place = EM_RoleProperty::Atk; place < EM_RoleProperty::End; ++place)
    f_AddProperty(place, other.f_GetProperty(place) * times);
  // Not through f_AddHp, which would stop a difference at 0.
  hp_ += other.hp_ * times;
  return *this;
}
