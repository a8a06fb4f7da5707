// The player's equipment, and the fragments that make more of it.
#pragma once

#include "bags/fragment_bag_page.h"
#include "equipment/equip_fragment_pool.h"
#include "equipment/equip_pool.h"

class EquipBagPage : public FragmentBagPage {
 public:
  void f_CustomAwake() override;

 private:
  void OnEquip(Node& row, const EquipPool::Ref& equip);
  void OnEquipClick(Node& row, const EquipPool::Ref& equip);
  void OnFragment(Node& row, const EquipFragmentPool::Ref& stack);
  void f_Synthesis(int fragmentId, int pieces, SocketCallbackDT callbacks) override;
};
