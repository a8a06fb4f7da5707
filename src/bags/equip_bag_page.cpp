/*
 * Builds two tabs by giving the base page a pool and a row callback for each. Equipment rows are
 * filled through f_SetGearRow, and clicking one opens its EquipBox. Fragment rows go through
 * f_SetFragments, and when the player makes something from them, control comes back to f_Synthesis
 * here.
 */
#include "bags/equip_bag_page.h"

#include "bags/gear_row.h"
#include "equipment/gear_boxes.h"
#include "playerdata/privileges.h"
#include "ui/navigation.h"
#include "ui/painters.h"

namespace {

using enum EM_ReddotMsgType;
using enum EM_ResourceType;

constexpr int kCapacity = 228, kRefined = 229, kComposeEquips = 233;

}  // namespace

void EquipBagPage::f_CustomAwake() {
  FragmentBagPage::f_CustomAwake();
  f_AddTab({"Btn_CardPage", "CardDragObj", EquipBagNewGoods, {}, kCapacity},
           &Data_Pool::m_EquipPool, {this, &EquipBagPage::OnEquip},
           {this, &EquipBagPage::OnEquipClick});
  f_AddTab({"Btn_FragmentPage", "FragmentDragObj", EquipFragmentBagNewGoods, {EquipBag_Fragment}},
           &Data_Pool::m_EquipFragmentPool, {this, &EquipBagPage::OnFragment});
}

void EquipBagPage::OnEquip(Node& row, const EquipPool::Ref& equip) {
  const EquipDT& kind = *equip->m_EquipDT();
  row.name("EquipItem");
  // The second gain takes index 1 of the refining values because it is paired with iRefinProId2. A
  // gain of 0 hides its line.
  f_SetGearRow(row, {.thing = {Equip, kind.iId, 0},
                     .id = equip->iId(),
                     .level = equip->m_lvIntensify,
                     .refined = equip->m_lvRefine,
                     .refinedText = kRefined,
                     .first = {kind.iIntenProId, equip->f_GetEquipPro()},
                     .second = {kind.iRefinProId2, equip->f_GetEquipRefinePro()[1]}});
  const Handle<Node> stars = row.child("star");
  const bool hasStars = f_GetIsOpensystem(EM_NeedLevel::EquipUpStar) && equip->m_iMaxStars() > 0;
  // Set both ways, so a row can also lose the stars it showed for another piece.
  stars->active(hasStars);
  if (hasStars) UITool::f_UpdateStarNum(stars, equip->m_sstars, equip->m_iMaxStars());
}

void EquipBagPage::OnEquipClick(Node&, const EquipPool::Ref& equip) {
  UITool::f_GotoPage(*this, EquipBox{equip});
}

void EquipBagPage::OnFragment(Node& row, const EquipFragmentPool::Ref& stack) {
  const EquipFragmentsDT& kind = *stack->m_EquipFragmentsDT();
  f_SetFragments(row, {.held = {EquipFragment, kind.iId, stack->m_iNum},
                       .need = kind.iBondNum,
                       .thing = {Equip, kind.iDstEquipId, 1},
                       .title = kComposeEquips});
}

// Here pieces counts finished equipment, not fragments: with 45 held and 20 needed for one, it is
// 1 or 2.
void EquipBagPage::f_Synthesis(int fragmentId, int pieces, SocketCallbackDT callbacks) {
  pools().m_EquipFragmentPool->f_Synthesis(fragmentId, pieces, std::move(callbacks));
}
