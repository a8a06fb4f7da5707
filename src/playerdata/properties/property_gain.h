// Pairs of a place and a value, in which tables write what they add to a hero.
#pragma once

#include <initializer_list>
#include <vector>

#include "playerdata/properties/role_property.h"

struct PropertyGain {
  int propertyId = 0, value = 0;
};

inline void addGains(RoleProperty& property, std::initializer_list<PropertyGain> gains) {
  for (const auto& [id, value] : gains) {
    if (id != 0) property.f_AddProperty(id, value);
  }
}

// Of an awakening level, or of an item for one.
template <class Row>
  requires requires(const Row& row) { row.iAddProId4; }
void addGains(RoleProperty& property, const Row& row) {
  addGains(property, {{row.iAddProId1, row.iAddPro1},
                      {row.iAddProId2, row.iAddPro2},
                      {row.iAddProId3, row.iAddPro3},
                      {row.iAddProId4, row.iAddPro4}});
}

// What has grown, by place.
inline std::vector<PropertyGain> gainsOf(const RoleProperty& property) {
  std::vector<PropertyGain> gains;
  for (int id = EM_RoleProperty::Atk; id < EM_RoleProperty::End; ++id) {
    if (const int value = property.f_GetProperty(id); value > 0) gains.push_back({id, value});
  }
  return gains;
}
