/*
 * Drives a panel of the awakening tab that has two faces: an item with what it adds, and the parts
 * that it is made of. Both work on item_, so the panel has to be entered through Equip_Btn or
 * UpdateSytheUI, which set it before a button reads it. Placing and making hand over a request and
 * close the panel without waiting; the answer then goes to the tab or becomes a tip.
 */
#include "cards/property/awaken_item_panel.h"

#include "engine/ui/label.h"
#include "equipment/awaken_equip_pool.h"
#include "framework/ui/ui_manage.h"
#include "tables/cards/awaken_card.h"
#include "ui/lists/grid_util.h"
#include "ui/needs.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"

namespace {

using enum EM_ResourceType;

// Texts of the translation table.
constexpr int kHeroTooLow = 148, kTooFewParts = 153, kNoMoney = 154, kNotMade = 155, kMade = 156;

int haveNum(int item) {
  return pools().m_AwakenEquipPool->f_GetHaveNumByTemplate(item);
}

}  // namespace

void AwakenItemPanel::f_CustomAwake() {
  f_RegClickEvent("AwakenEquipInduce_ABg", this, &AwakenItemPanel::close);
  f_RegClickEvent("EquipBtn", this, &AwakenItemPanel::EquipTo_Btn);
  // item_ is read at the click; while the buttons are registered it is still null.
  f_RegClickEvent("GetWayBtn", this,
                  [this] { UITool::f_ShowWays(page(), AwakenEquip, item_->iId); });
  f_RegClickEvent("GoSytheBtn", this, [this] { UpdateSytheUI(*item_); });
  f_RegClickEvent("SytheBtn", this, &AwakenItemPanel::AwakenEquipSythe);
}

// --- The item ---

void AwakenItemPanel::Equip_Btn(const AwakenEquipDT& item, int place) {
  item_ = &item;
  place_ = place;
  // Placing excludes looking for the item. Making is offered only beside the latter, and only if
  // there is a first part.
  const bool canPlace = place != kNone;
  f_GetObject("EquipBtn")->active(canPlace);
  f_GetObject("GetWayBtn")->active(!canPlace);
  f_GetObject("GoSytheBtn")->active(!canPlace && item.iSynthesisId1 != 0);
  f_GetObject<Layout>("Buttons")->layOut();
  UITool::f_SetItem(f_GetObject("Item"), {AwakenEquip, item.iId, 0});
  const auto write = [this](const char* label, int property, int value) {
    f_SetText(label, formatted("{0}  [3f8a3a]+{1}[-]", UITool::f_GetProName(property), value));
  };
  write("Atk", item.iAddProId1, item.iAddPro1);
  write("Hp", item.iAddProId2, item.iAddPro2);
  write("Def", item.iAddProId3, item.iAddPro3);
  write("MDef", item.iAddProId4, item.iAddPro4);
  f_GetObject("EquipInduce")->active(true);
  f_GetObject("EquipSythe")->active(false);
  node().active(true);
}

void AwakenItemPanel::EquipTo_Btn() {
  const AwakenCardDT* next = card().m_NextAwakenCardDT();
  // The level that the hero needs is in the next row, so without one there is nothing to test or
  // to place.
  if (!next) return close();
  if (card().m_iLv < next->iCardNeedLv) return UITool::Ui_Trip(kHeroTooLow, next->iCardNeedLv);
  // The gains are worked out now and copied into the callback, because item_ may point to another
  // item when the answer comes.
  RoleProperty gained;
  addGains(gained, *item_);
  pools().m_AwakenEquipPool->f_Equip(
      card().iId(), place_, f_Wait({this, [this, gained] { tab().f_TellPlaced(gained); }}));
  close();
}

// --- What it is made of ---

std::vector<AwakenItemPanel::Part> AwakenItemPanel::partsOf(const AwakenEquipDT& item) {
  std::vector<Part> parts;
  // An id without a row adds no part, so the result can be shorter than four. What the player has
  // is counted anew with each call.
  for (const auto& [id, need] : {std::pair(item.iSynthesisId1, item.iSynthesisNum1),
                                 std::pair(item.iSynthesisId2, item.iSynthesisNum2),
                                 std::pair(item.iSynthesisId3, item.iSynthesisNum3),
                                 std::pair(item.iSynthesisId4, item.iSynthesisNum4)})
    if (const AwakenEquipDT* part = tables().m_AwakenEquipSC.f_GetSC(id))
      parts.push_back({part, need, haveNum(id)});
  return parts;
}

void AwakenItemPanel::UpdateSytheUI(const AwakenEquipDT& item) {
  // Without a first part there is nothing to make. The ways to get the item open instead, and
  // item_ stays as it was.
  if (item.iSynthesisId1 == 0) return UITool::f_ShowWays(page(), AwakenEquip, item.iId);
  item_ = &item;
  UITool::f_SetItem(f_GetObject("Made"), {AwakenEquip, item.iId, 0});
  UITool::f_SetHaveNum(f_GetObject("MadeNum"), {AwakenEquip, item.iId, 1});
  UITool::f_SetPrice(f_GetObject("Moeny"), {Money, eUserAttr_Money, item.iMoenyNum});
  GridUtil::f_SetGridView(f_GetObject("Parts"), f_GetObject("Part"), partsOf(item),
                          {[this](Node& cell, const Part& part) { drawPart(cell, part); }});
  f_GetObject("EquipInduce")->active(false);
  f_GetObject("EquipSythe")->active(true);
}

void AwakenItemPanel::drawPart(Node& cell, const Part& part) {
  const Handle<Node> item = cell.child("Item");
  UITool::f_SetItem(item, {AwakenEquip, part.item->iId, 0});
  UITool::f_SetHaveNum(cell.child("Num"), part.have, part.need);
  // The handler takes a copy of the part, so it does not depend on how long the list from partsOf
  // lives.
  f_RegClickEvent(item, this, [this, part] { OnPart(part); });
}

// One that is short may be made of others in its turn.
void AwakenItemPanel::OnPart(const Part& part) {
  // With 1 of 3 the panel moves on to that part and what it is made of; with 3 of 3 its details
  // open.
  if (part.have < part.need) return UpdateSytheUI(*part.item);
  ccUIManage::f_Open("ResourceCommonItemDetailPage",
                     std::make_shared<ResourceCommonDT>(AwakenEquip, part.item->iId, part.have));
}

void AwakenItemPanel::AwakenEquipSythe() {
  const auto isThere = [](const Part& part) { return part.have >= part.need; };
  // The parts are counted again at the click, since the numbers in the grid may be older.
  if (!UITool::f_HasAll(
          page(), {{.isMet = std::ranges::all_of(partsOf(*item_), isThere), .tip = kTooFewParts},
                   UITool::f_Cost({Money, eUserAttr_Money, item_->iMoenyNum}, kNoMoney)}))
    return;
  // Neither answer touches the panel or item_, so it does not matter that the panel is closed by
  // then or shows something else.
  pools().m_AwakenEquipPool->f_Sythe(
      item_->iId, 1,
      f_Wait({this, [] { UITool::Ui_Trip(kMade); }},
             {this, [](const Arg& code) {
                UITool::Ui_Trip(CommonTools::f_GetTransLanguage(kNotMade) +
                                UITool::f_GetReason(code.toInt()));
              }}));
  close();
}
