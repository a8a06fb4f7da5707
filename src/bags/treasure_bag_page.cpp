/*
 * Shows treasures in one tab and their fragments in another. A treasure opens its TreasureBox,
 * while the button of a fragment row leads to the page where fragments are grabbed.
 * FragmentItemSynthesisBtnHandle is a separate path that makes the treasure from within the bag
 * and then shows the fragment list again.
 */
#include "bags/treasure_bag_page.h"

#include "bags/gear_row.h"
#include "equipment/gear_boxes.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ReddotMsgType;
using enum EM_ResourceType;

constexpr int kCapacity = 228, kRefined = 244, kKindMissing = 246, kMade = 247, kNotMade = 249;

}  // namespace

void TreasureBagPage::f_CustomAwake() {
  BagPage::f_CustomAwake();
  f_AddTab({"Btn_CardPage", "CardDragObj", TreasureBagNewGoods, {}, kCapacity},
           &Data_Pool::m_TreasurePool, {this, &TreasureBagPage::OnTreasure},
           {this, &TreasureBagPage::OnTreasureClick});
  // This tab gets neither a capacity nor a click on the row, so its rows act through their button
  // alone.
  f_AddTab({"Btn_FragmentPage", "FragmentDragObj", TreasureFragmentBagNewGoods},
           &Data_Pool::m_TreasureFragmentPool, {this, &TreasureBagPage::OnFragment});
}

void TreasureBagPage::OnTreasure(Node& row, const TreasurePool::Ref& treasure) {
  const TreasureDT& kind = *treasure->m_TreasureDT();
  // The two values come in the order of iIntenProId1 and iIntenProId2 and must not be swapped.
  const auto [first, second] = treasure->f_GetTreasurePro();
  // A single treasure passes 0 as its amount, as equipment rows do, and a stack of 3 passes 3.
  const int num = treasure->m_iNum > 1 ? treasure->m_iNum : 0;
  f_SetGearRow(row, {.thing = {Treasure, kind.iId, num},
                     .id = treasure->iId(),
                     .level = treasure->m_lvIntensify,
                     .refined = treasure->m_lvRefine,
                     .refinedText = kRefined,
                     .first = {kind.iIntenProId1, first},
                     .second = {kind.iIntenProId2, second}});
}

void TreasureBagPage::OnTreasureClick(Node&, const TreasurePool::Ref& treasure) {
  UITool::f_GotoPage(*this, TreasureBox{.tTreasurePoolDT = treasure, .IsShowChange = true});
}

// The missing ones are won from others.
void TreasureBagPage::OnFragment(Node& row, const TreasureFragmentPool::Ref& stack) {
  UITool::f_SetItem(row.child("Cell"), {TreasureFragment, stack->m_iTempleteId(), stack->m_iNum});
  f_RegClickEvent(row.child("BtnSynthesis"), this,
                  [this, stack] { UITool::f_GotoPage(*this, "GrabTreasurePage", kNone, stack); });
}

void TreasureBagPage::FragmentItemSynthesisBtnHandle(const TreasureFragmentPool::Ref& fragment) {
  TreasureFragmentPool& pool = *pools().m_TreasureFragmentPool;
  const int treasure = fragment->m_TreasureFragmentsDT()->iTreasureId;
  // Both this check and the synthesis go by the id of the treasure, not of the fragment. Less than
  // one possible treasure means that nothing is sent.
  if (pool.f_CheckTreasureCanMixMaxCount(treasure) < 1) return UITool::Ui_Trip(kKindMissing);
  // Runs on success only; kNotMade is handed over for the other case.
  const auto made = [this] {
    UITool::Ui_Trip(kMade);
    UI_CloseSythes();
  };
  pool.f_Synthesis(treasure, f_Wait({this, made}, kNotMade));
}

void TreasureBagPage::UI_CloseSythes() {
  f_GetObject("FragmentDragObj")->active(true);
}
