// Reads the record of a fight: who takes part, and what happens turn by turn.
#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <span>
#include <vector>

#include "battle/record/role_attack.h"

class CreateAttackBuf {
 public:
  // Side A has the first six places, side B the others. An id below 1 is an empty place.
  using RoleList = std::array<stRoleInfor, 12>;
  static constexpr std::size_t kLeastSize = 12 * wireSize<stRoleInfor> + wireSize<stFightInfor>;

  // False when the record breaks off; the turns before that are there.
  bool f_Create(std::span<const uint8_t> record);
  void f_Reset() { turns_.clear(); }  // the fighters are still known

  const RoleList& f_GetRoleList() const { return roles_; }
  std::shared_ptr<BattleTurn> f_GetBattleTurn(int index) const;  // none behind the last
  int f_GetMaxTurn() const { return static_cast<int>(turns_.size()); }
  bool f_CheckIsLoadSuc() const { return !turns_.empty(); }

 private:
  RoleList roles_{};
  std::vector<std::shared_ptr<BattleTurn>> turns_;
};
