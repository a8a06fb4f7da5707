/*
 * Lists the goods and lets the player use them or follow them to where they are needed. Using runs
 * from CommThing, which settles how many, through CommThingGoods, which sends the request, to
 * UseSuc, which shows what was gained. Opening the page with goods enters the same path at
 * CommThing.
 */
#include "bags/goods_bag_page.h"

#include "bags/goods_errands.h"
#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/award_pool.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

constexpr int kCapacity = 256;
constexpr int kUsed = 282, kNotUsed = 283;

constexpr int kUse = 2, kUseToo = 3, kGoTo = 4;  // what the row says can be done
constexpr int kAwardOfChoice = 5;                // what using it does

}  // namespace

void GoodsBagPage::f_CustomAwake() {
  BagPage::f_CustomAwake();
  f_AddTab({"Btn_CardPage", "CardDragObj", EM_ReddotMsgType::GoodsBagNewGoods, {}, kCapacity},
           &Data_Pool::m_BaseGoodsPool, {this, &GoodsBagPage::OnGoods});
  uiEvents().f_AddListener(UIMessageDef::UI_UpdateGoodsBag, {this, &GoodsBagPage::UpdateGUI});
}

void GoodsBagPage::UI_OPEN(const Arg& data) {
  BagPage::UI_OPEN(data);
  // Without goods in the argument, the page just opens as a plain bag.
  if (const auto goods = data.object<BaseGoodsPoolDT>()) CommThing(goods);
}

void GoodsBagPage::OnGoods(Node& row, const BaseGoodsPool::Ref& goods) {
  const BaseGoodsDT& kind = *goods->m_BaseGoodsDT();
  UITool::f_SetItem(row.child("Cell"), {EM_ResourceType::Good, kind.iId, goods->m_iNum});
  setText(row, "Desc", kind.szReadme);
  const Handle<Node> use = row.child("Use"), go = row.child("GoUrl");
  use->active(kind.iCanUse == kUse || kind.iCanUse == kUseToo);
  f_RegClickEvent(use, this, [this, goods] { CommThing(goods); });
  const GoodsErrand errand = f_GetErrand(kind.szURL);
  // The click handler calls errand unchecked, so the button must stay inactive while errand is
  // null.
  go->active(kind.iCanUse == kGoTo && errand);
  setText(go, "Label", kind.szURL);
  f_RegClickEvent(go, this, [this, errand] { errand(*this); });
}

void GoodsBagPage::CommThing(const BaseGoodsPool::Ref& goods) {
  const BaseGoodsDT& kind = *goods->m_BaseGoodsDT();
  if (kind.iEffect == kAwardOfChoice) return void(ccUIManage::f_Open("SelectAward", goods));
  const auto refill = UITool::f_GetRefill(kind.iId);
  // A refill is limited by what still fits: with 10 held and room for 3 pills, at most 3 can be
  // chosen.
  const int most = refill ? std::min(goods->m_iNum, refill->pills) : goods->m_iNum;
  // Has to come before the shortcut for a single piece, or the last pill would be sent although
  // nothing more fits.
  if (most == 0) return UITool::Ui_Trip(formatted("{0}将超过上限，请先消耗{0}", refill->name));
  if (goods->m_iNum == 1) return CommThingGoods(goods, 1);
  ccUIManage::f_Open(MutiOperateParam{
      .goods = {EM_ResourceType::Good, kind.iId, goods->m_iNum},
      .canUserTimes = most,
      .startTimes = 1,
      .onConfirmOperateCallback = {this, [this, goods](int num) { CommThingGoods(goods, num); }}});
}

void GoodsBagPage::CommThingGoods(const BaseGoodsPool::Ref& goods, int num) {
  pools().m_BaseGoodsPool->f_Use(goods->iId(), num, 0,
                                 f_Wait({this, &GoodsBagPage::UseSuc}, kNotUsed));
}

void GoodsBagPage::UseSuc() {
  UITool::Ui_Trip(kUsed);
  // Read only after the use has succeeded. When the list is empty, the short message is all the
  // player sees.
  const AwardList& gained = pools().m_AwardPool->m_GetLoginAward;
  if (!gained.empty()) ccUIManage::f_Open(GainAwardShowParam{gained});
}
