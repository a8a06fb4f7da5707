// The player's heroes, and the fragments that make more of them.
#pragma once

#include "bags/fragment_bag_page.h"
#include "cards/card_fragment_pool.h"
#include "cards/card_pool.h"

class CardBagPage : public FragmentBagPage {
 public:
  void f_CustomAwake() override;

 private:
  void OnCard(Node& row, const CardPool::Ref& card);
  void OnCardClick(Node& row, const CardPool::Ref& card);
  void OnFragment(Node& row, const CardFragmentPool::Ref& stack);
  void f_Synthesis(int fragmentId, int cards, SocketCallbackDT callbacks) override;
};
