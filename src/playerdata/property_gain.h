// Pairs of a place and a value, in which tables write what they add to a hero.
#pragma once

#include <initializer_list>

#include "playerdata/role_property.h"

struct PropertyGain {
  int propertyId = 0, value = 0;
};

inline void addGains(RoleProperty& property, std::initializer_list<PropertyGain> gains) {
  for (const auto& [id, value] : gains) {
    if (id != 0) property.f_AddProperty(id, value);
  }
}
