/*
 * Lists the player's awakening items in a single tab, shows the details of one that is tapped, and
 * sells them. BagPage calls OnItem for a row and OnItemClick for a tap, and both write the
 * properties through showProperties. A sale goes from the button of a row to the sell page, whose
 * callback sends the chosen number to the pool.
 */
#include "bags/awaken_equip_bag_page.h"

#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

using enum EM_ReddotMsgType;
using enum EM_ResourceType;

constexpr int kCapacity = 287, kBothDefences = 289, kSellTitle = 291, kSold = 292;

// Both defences grow alike, and are told as one.
void showProperties(const Handle<Node>& labels, const AwakenEquipDT& item) {
  const std::pair<std::string, int> properties[] = {
      {UITool::f_GetProName(item.iAddProId1), item.iAddPro1},
      {UITool::f_GetProName(item.iAddProId2), item.iAddPro2},
      {CommonTools::f_GetTransLanguage(kBothDefences), item.iAddPro3}};
  // Labels are found by their place, so the template needs three children in this order: first
  // property, second property, both defences.
  for (int i = 0; const auto& [name, value] : properties)
    labels->child(i++)->get<Label>()->text(formatted("{0} [a8561c]+{1}[-]", name, value));
}

}  // namespace

void AwakenEquipBagPage::f_CustomAwake() {
  BagPage::f_CustomAwake();
  f_AddTab({"Btn_CardPage", "CardDragObj", AwakenBagNewGoods, {}, kCapacity},
           &Data_Pool::m_AwakenEquipPool, {this, &AwakenEquipBagPage::OnItem},
           {this, &AwakenEquipBagPage::OnItemClick});
  f_RegClickEvent("AwakenEquipInduce_ABg", this,
                  [this] { f_GetObject("ItemInduce")->active(false); });
}

void AwakenEquipBagPage::UI_OPEN(const Arg& data) {
  BagPage::UI_OPEN(data);
  // Details left open at the last visit would otherwise still be shown.
  f_GetObject("ItemInduce")->active(false);
}

void AwakenEquipBagPage::OnItem(Node& row, const AwakenEquipPool::Ref& item) {
  UITool::f_SetItem(row.child("Cell"), {AwakenEquip, item->m_iTempleteId(), item->m_iNum});
  showProperties(row.child("Pro"), *item->m_AwakenEquipDT());
  // The handler keeps its own copy of the item reference, because it runs after OnItem has
  // returned.
  f_RegClickEvent(row.child("SellBtn"), this, [this, item] { OnSellBtn(item); });
}

void AwakenEquipBagPage::OnItemClick(Node&, const AwakenEquipPool::Ref& item) {
  UITool::f_SetItem(f_GetObject("EquipInduce"), {AwakenEquip, item->m_iTempleteId(), 0});
  showProperties(f_GetObject("InducePro"), *item->m_AwakenEquipDT());
  f_GetObject("ItemInduce")->active(true);
}

void AwakenEquipBagPage::OnSellBtn(const AwakenEquipPool::Ref& item) {
  const auto sold = [] { UITool::Ui_Trip(kSold); };
  const auto sell = [this, item, sold](int num) {
    // The tip for a finished sale hangs on the answer to this request, not on the tap that
    // confirms it.
    pools().m_AwakenEquipPool->f_Sell(item->iId(), num, f_Wait({this, sold}));
  };
  ccUIManage::f_Open(SellPageParam{.goods = {AwakenEquip, item->m_iTempleteId(), item->m_iNum},
                                   .moneyType = eUserAttr_GodSoul,
                                   .SellNum = item->m_AwakenEquipDT()->iResolveCount,
                                   .onConfirmBuyCallback = {this, sell},
                                   .title = CommonTools::f_GetTransLanguage(kSellTitle)});
}
