// The page of a piece of equipment.
#pragma once

#include "equipment/equip_pool.h"
#include "equipment/gear_boxes.h"
#include "equipment/manage/gear_page.h"

class EquipManage : public GearPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateHead() override;
  ResourceCommonDT f_Thing() const override;
  GearFacts f_Facts() const override;
  // Refers to the page's own pointer, so what it gives changes with the piece shown. It is null
  // until UI_OPEN has accepted a box.
  const EquipPool::Ref& Equip() const { return equip_; }

 private:
  bool f_IsOffered(int tab) const override;
  Gear f_Gear() const override;
  bool f_Take(const TeamPoolDT& wearer, EM_EquipPart part) override;
  void addSuit(GearFacts& facts) const;

  EquipPool::Ref equip_;
};

class EquipTab : public DetailTab {
 protected:
  EquipManage& page() const { return *node().getAbove<EquipManage>(); }
  // Asks the page anew on each call, so a tab follows it to another piece. The pointer is not
  // checked: a piece must be open.
  EquipPoolDT& equip() const { return *page().Equip(); }
};
