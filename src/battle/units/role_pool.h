// All who take part in a fight, by the ids of its record.
#pragma once

#include <map>

#include "battle/units/role_control.h"

class RolePool {
 public:
  // One of the record's twelve, below an object. The first six are side A. Nobody for an empty
  // place, and nobody, with a report, for one that the game data do not know.
  void f_CreateRole(const stRoleInfor& role, EM_Factions side, Node& parent, Vec3 Pos);

  // None when he is gone; with a report when there never was one.
  Handle<RoleControl> f_GetRoleControl(int64_t iId) const;
  // Calls this for everyone who lives.
  void f_ForEach(void (RoleControl::*action)()) const;
  bool isAnyoneFalling() const;

 private:
  std::map<int64_t, Handle<RoleControl>> roles_;
};
