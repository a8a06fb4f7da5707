/*
 * Lets the player tick one award of a box, set how many boxes to open and send both to the goods
 * pool. UI_OPEN fills the grid from the box's award id and starts the chooser; f_ConfirmHandle
 * turns the ticked cell into a number and makes the request. On success f_UseSuc closes the
 * window, has the bag updated and shows what was gained. tGoods_ keeps the box from opening to
 * request.
 */
#include "ui/windows/select_award.h"

#include "cards/card_box.h"
#include "engine/ui/label.h"
#include "engine/ui/panel.h"
#include "equipment/gear_boxes.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "ui/count_chooser.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

void SelectAward::f_CustomAwake() {
  f_RegClickEvent("SucBtn", this, &SelectAward::f_ConfirmHandle);
  f_RegClickEvent("Sprite", this, &SelectAward::f_CloseUI);
}

void SelectAward::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  tGoods_ = data.object<BaseGoodsPoolDT>();
  if (!tGoods_) return MessageBox::ASSERT("SelectAward 必须传入 BaseGoodsPoolDT");
  const BaseGoodsDT& box = *tGoods_->m_BaseGoodsDT();
  f_SetText("BoxName", box.szName);
  f_SetText("OwnNum", formatted("拥有:{0}", tGoods_->m_iNum));
  // The order of the cells matters: f_Choice sends a position in this grid, not an id.
  GridUtil::f_SetGridView(f_GetObject("GoodsItemParent"), f_GetObject("IconAndNumItem"),
                          pools().m_AwardPool->f_GetAwardPoolDTByAwardId(box.iEffectData),
                          {this, &SelectAward::f_UpdateAward});
  f_GetObject<ScrollView>("GoodsItemView")->reset();
  f_GetObject<CountChooser>("Num")->f_Start({.limits = {{tGoods_->m_iNum, "最多可打开{0}个"}}});
}

void SelectAward::f_UpdateAward(Node& item, const ResourceCommonDT& award) {
  UITool::f_SetItem(item.child("Item"), award);
  // Clears a tick that a cell may still carry, so that nothing is chosen until the player does it.
  item.child("Case")->get<Toggle>()->on(false);
  // The award is captured by value, because the reference ends with this call and the tap comes
  // later.
  f_RegClickEvent(item.child("Item"), this, [this, award] { f_LookAt(award); });
}

// Heroes, equipment and treasures have pages of their own, which tell more than a window.
void SelectAward::f_LookAt(const ResourceCommonDT& award) {
  const Handle<ccUIBase> bag = ccUIManage::GetInstance().f_GetUIHandler("GoodsBagPage");
  // The detail pages want a pool object, but an award not yet gained has none; a fresh one with
  // just the template id set serves for looking.
  const auto oneOf = [&award](auto one) {
    one->m_iTempleteId(award.mResourceId);
    return one;
  };
  switch (award.mResourceType) {
    case EM_ResourceType::Card:
      UITool::f_GotoFromWindow(
          *this, bag,
          CardBox{oneOf(std::make_shared<CardPoolDT>()), CardBox::OpenType::SelectAward});
      break;
    case EM_ResourceType::Equip:
      UITool::f_GotoFromWindow(*this, bag,
                               EquipBox{.tEquipPoolDT = oneOf(std::make_shared<EquipPoolDT>()),
                                        .oType = EquipBox::OpenType::SelectAward});
      break;
    case EM_ResourceType::Treasure:
      UITool::f_GotoFromWindow(
          *this, bag,
          TreasureBox{.tTreasurePoolDT = oneOf(std::make_shared<TreasurePoolDT>()),
                      .IsSelectAward = true});
      break;
    default:
      ccUIManage::f_Open("ResourceCommonItemDetailPage", std::make_shared<ResourceCommonDT>(award));
  }
}

// The third cell ticked gives 3, which leaves 0 free for no choice. Inactive cells are passed over
// but still counted, so the number keeps to the grid's order. If several are ticked, the first one
// wins.
int SelectAward::f_Choice() const {
  const std::vector<Handle<Node>> items = f_GetObject("GoodsItemParent")->children();
  for (std::size_t i = 0; i < items.size(); ++i)
    if (items[i]->active() && items[i]->child("Case")->get<Toggle>()->on())
      return static_cast<int>(i) + 1;
  return 0;
}

void SelectAward::f_ConfirmHandle() {
  const int choice = f_Choice();
  // Stops before the request, so 0 is not sent as a choice.
  if (choice == 0) return UITool::Ui_Trip("未选择物品");
  pools().m_BaseGoodsPool->f_Use(tGoods_->iId(), f_GetObject<CountChooser>("Num")->f_Count(),
                                 choice, f_Wait({this, &SelectAward::f_UseSuc}));
}

void SelectAward::f_UseSuc() {
  // Closing comes first, so the award window opens after this one has gone and the bag has been
  // told.
  f_CloseUI();
  const AwardList& gained = pools().m_AwardPool->m_GetLoginAward;
  // With an empty list no award window opens.
  if (!gained.empty()) ccUIManage::f_Open(GainAwardShowParam{gained});
}

// Serves both the background tap and a successful use. UI_UPDATE closes without this broadcast.
void SelectAward::f_CloseUI() {
  UI_CLOSE();
  uiEvents().f_Broadcast(UIMessageDef::UI_UpdateGoodsBag);
}
