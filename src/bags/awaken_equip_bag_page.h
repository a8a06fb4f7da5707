// The player's awakening items, and what he gets for selling them.
#pragma once

#include "bags/bag_page.h"
#include "equipment/awaken_equip_pool.h"

class AwakenEquipBagPage : public BagPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnItem(Node& row, const AwakenEquipPool::Ref& item);
  void OnItemClick(Node& row, const AwakenEquipPool::Ref& item);
  void OnSellBtn(const AwakenEquipPool::Ref& item);
};
