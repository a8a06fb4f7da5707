// The page of a treasure.
#pragma once

#include "equipment/gear_boxes.h"
#include "equipment/manage/gear_page.h"
#include "equipment/treasure_pool.h"

class TreasureManage : public GearPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  ResourceCommonDT f_Thing() const override;
  GearFacts f_Facts() const override;
  // f_Take can put another treasure in its place, so tabs should ask anew rather than keep a
  // reference.
  const TreasurePool::Ref& Treasure() const { return treasure_; }

 private:
  bool f_IsOffered(int tab) const override;
  Gear f_Gear() const override;
  bool f_Take(const TeamPoolDT& wearer, EM_EquipPart part) override;

  TreasurePool::Ref treasure_;
};

class TreasureTab : public DetailTab {
 protected:
  // Dereferenced unchecked: the tab must lie below a TreasureManage.
  TreasureManage& page() const { return *node().getAbove<TreasureManage>(); }
  // Needs an opened page, as the pointer is null before UI_OPEN has set it.
  TreasurePoolDT& treasure() const { return *page().Treasure(); }
};
