// The player's treasures, and the fragments of those that he still lacks.
#pragma once

#include "bags/bag_page.h"
#include "equipment/treasure_fragment_pool.h"
#include "equipment/treasure_pool.h"

class TreasureBagPage : public BagPage {
 public:
  void f_CustomAwake() override;

  // For a template that lets the player make a treasure without leaving the bag.
  void FragmentItemSynthesisBtnHandle(const TreasureFragmentPool::Ref& fragment);
  void UI_CloseSythes();

 private:
  void OnTreasure(Node& row, const TreasurePool::Ref& treasure);
  void OnTreasureClick(Node& row, const TreasurePool::Ref& treasure);
  void OnFragment(Node& row, const TreasureFragmentPool::Ref& stack);
};
