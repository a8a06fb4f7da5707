/*
 * Lets the player buy from one of two random stores and have its goods drawn anew. UI_OPEN settles
 * type_, and after that each lookup, request and price goes by it. The page keeps no copy of the
 * store: f_Load asks the server, the answer lands in the record of ShopStorePool, and UpdateGUI
 * draws from that record and the store's table row. Clicks read the same record again, test what
 * the client can test by itself, and leave the rest to the server, whose refusals come back as
 * codes.
 */
#include "shop/random/shop_common_page.h"

#include "cards/card_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"
#include "net/messages/result_codes.h"
#include "playerdata/data_pool.h"
#include "playerdata/have_num.h"
#include "playerdata/privileges.h"
#include "playerdata/user_data_unit.h"
#include "shop/goods_shelf.h"
#include "shop/keeper.h"
#include "ui/countdown.h"
#include "ui/money.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

using enum EM_ResourceType;

// Ids of texts. Some are whole messages, others are pieces that f_ShowRefresh and tellRefusal join
// with numbers, names or a reason.
enum Text {
  LoadingFailed = 386,
  FreeRefreshes = 410,
  AllOfThem = 411,
  BuyingFailed = 412,
  RefreshedEnough = 413,
  RefreshingFailed = 414,
  ItCosts = 415,
  ForARefresh = 416,
  RefreshesToday = 419,
  BagIsFull = 420,
  NotThere = 1931,
};

constexpr int kFreshToken = 203;                        // goods
constexpr int kOfHeroes = 12081, kOfAwakening = 14041;  // who sells there: role models

// Tokens come first; who has neither is asked for them.
ResourceCommonDT priceOf(const ShopRandDT& shop) {
  // Money is chosen in one case alone: enough of it and too few tokens. The price tag and the test
  // before a refresh both come from here, so the player is tested for the same price he was shown,
  // unless his holdings have changed since.
  const bool hasTokens = f_GetResourceHaveNum(Good, shop.iItem) >= shop.iItemNum;
  const bool hasMoney = f_GetResourceHaveNum(Money, shop.iCoin) >= shop.iCoinNum;
  if (hasMoney && !hasTokens) return {Money, shop.iCoin, shop.iCoinNum};
  return {Good, shop.iItem, shop.iItemNum};
}

ResourceCommonDT goodsOf(const ShopRandGoodsDT& row) {
  return {static_cast<EM_ResourceType>(row.iGoodsType), row.iGoodsId, row.iGoodsNum};
}

// Places count from 0, so the six slots are the nodes Item0 to Item5. The same number goes to the
// server when the player buys.
std::string slotName(std::size_t place) {
  return "Item" + std::to_string(place);
}

const auto tellRefusal = [](const Arg& code) {
  const int result = code.toInt();
  // Reaching the limit has a message of its own; other codes get the general text followed by the
  // reason.
  if (result == eOR_TimesLimit) return UITool::Ui_Trip(RefreshedEnough);
  UITool::Ui_Trip(CommonTools::f_GetTransLanguage(RefreshingFailed) + UITool::f_GetReason(result));
};

}  // namespace

void ShopCommonPage::f_CustomAwake() {
  f_RegClickEvent("BtnReturn", this, &ShopCommonPage::f_GoBack);
  f_RegClickEvent("BtnFresh", this, &ShopCommonPage::OnBtnReFreshClick);
  // Each handler copies i, as it runs long after the loop has ended.
  for (std::size_t i = 0; i < ShopStorePoolDT::kGoods; ++i)
    f_RegClickEvent(f_GetObject(slotName(i))->child("BtnBuy"), this,
                    [this, i] { OnItemBuyClick(i); });
}

void ShopCommonPage::UI_OPEN(const Arg& data) {
  // Whatever is not Awake opens the Card store, so type_ holds one of the two kinds that the rest
  // of the page tells apart.
  type_ =
      data.toInt() == static_cast<int>(EM_ShopType::Awake) ? EM_ShopType::Awake : EM_ShopType::Card;
  UIFramwork::UI_OPEN(data);
  // Without a table row there are neither prices nor limits to show, so the page closes before it
  // asks the server for anything.
  if (!ShopStorePool::f_GetShop(type_)) {
    UITool::Ui_Trip(NotThere);
    return f_GoBack();
  }
  const bool isForHeroes = type_ == EM_ShopType::Card;
  f_ShowMoney(
      {eUserAttr_Sycee, kFreshToken, isForHeroes ? eUserAttr_GeneralSoul : eUserAttr_GodSoul});
  f_SetText("Title", isForHeroes ? "神将商店" : "领悟商店");
  f_ShowKeeper(*this, isForHeroes ? kOfHeroes : kOfAwakening);
  // Draws what the pool already has before the request goes out. On a first visit there may be no
  // record yet, and UpdateGUI then hides the offers.
  UpdateGUI();
  f_Load();
}

void ShopCommonPage::UI_UPDATE(const Arg& data) {
  UIFramwork::UI_UPDATE(data);
  f_Load();
}

// The server counts the free refreshes.
void ShopCommonPage::f_Load() {
  pools().m_ShopStorePool->f_GetShopRandInfo(type_, f_Wait({}, LoadingFailed));
}

ShopStorePool::Ref ShopCommonPage::f_Store() const {
  return pools().m_ShopStorePool->f_GetForId(static_cast<int>(type_));
}

void ShopCommonPage::UpdateGUI() {
  const ShopStorePool::Ref store = f_Store();
  const ShopRandDT* shop = ShopStorePool::f_GetShop(type_);
  // Needs both halves: the record tells the state of the store, the table row its costs and its
  // highest number of free refreshes.
  f_GetObject("Offers")->active(store && shop);
  if (!store || !shop) return;
  for (std::size_t i = 0; i < ShopStorePoolDT::kGoods; ++i) f_ShowSlot(i, *store);
  f_ShowRefresh(*store, *shop);
}

void ShopCommonPage::f_ShowSlot(std::size_t place, const ShopStorePoolDT& store) {
  Node& slot = *f_GetObject(slotName(place));
  const ShopRandGoodsDT* goods = store.goods[place];
  // A place whose goods the client does not know is hidden, but the others do not move up: a
  // slot's number must stay the place that the server knows.
  slot.active(goods != nullptr);
  if (!goods) return;
  const bool isBought = store.hasBought(place);
  UITool::f_SetItem(slot.child("Cell"), goodsOf(*goods));
  UITool::f_SetPrice(slot.child("Price"), {Money, goods->iCostId, goods->iCostNum});
  f_ShowNeed(slot, goodsOf(*goods));
  // Exactly one of the two is visible, so a bought slot offers no button.
  slot.child("BtnBuy")->active(!isBought);
  slot.child("HasBuy")->active(isBought);
}

void ShopCommonPage::f_ShowRefresh(const ShopStorePoolDT& store, const ShopRandDT& shop) {
  const auto text = [](int id) { return CommonTools::f_GetTransLanguage(id); };
  const ResourceCommonDT money(Money, shop.iCoin, shop.iCoinNum);
  // This line names the price in money even when priceOf picks tokens for the tag on the button.
  f_SetText("LabelHint", formatted("{0}{1}{2}{3}", text(ItCosts), money.mResourceNum, money.mName(),
                                   text(ForARefresh)));
  const std::string free =
      formatted("{0}{1}/{2}", text(FreeRefreshes), store.freeTimes, shop.iFreeTimes);
  // Say the next free refresh comes at 1600. At server time 1500 the countdown gets 1600; from
  // 1600 on it gets 0, even if the record still has the old count. A next of 0, when none is
  // missing, also counts as due.
  const int64_t next = ShopStorePool::f_GetNextFree(store, shop);
  const bool isDue = next <= session().f_GetServerTime();  // the server does not think so yet
  f_SetText("LabelTimesLeft", next == 0 ? free + text(AllOfThem) : free);
  // The {0} is left in the text for the countdown to fill in. When the time has run out f_Load
  // asks for the new count, since the page does not raise freeTimes itself.
  UITool::f_CountDown(f_GetObject("LabelTimesLeft"), isDue ? 0 : next, free + "（{0}）",
                      {this, &ShopCommonPage::f_Load});
  const int limit = ShopStorePool::f_GetRefreshLimit(type_, pools().m_UserData->m_iVipLv());
  f_SetText("LabelPropFreshTimesLeft",
            formatted("{0}{1}/{2}", text(RefreshesToday), store.propFreshTimes, limit));
  const bool isFree = store.freeTimes > 0;
  // Grey needs both: no free refresh left and the paid ones used up. With 0 free and 5 of 5 paid
  // it is grey; one free refresh is enough to bring the colour back.
  f_GetObject<Sprite>("BtnFresh")->grey(!isFree && store.propFreshTimes >= limit);
  f_GetObject("FreshFree")->active(isFree);
  f_GetObject("FreshPrice")->active(!isFree);
  UITool::f_SetPrice(f_GetObject("FreshPrice"), priceOf(shop));
}

void ShopCommonPage::OnItemBuyClick(std::size_t place) {
  const ShopStorePool::Ref store = f_Store();
  // The record may be missing, and so may the goods in it; either way there is nothing to buy.
  const ShopRandGoodsDT* goods = store ? store->goods[place] : nullptr;
  if (!goods) return;
  const ResourceCommonDT thing = goodsOf(*goods);
  // Room in the bag matters for heroes alone, so other goods skip this test.
  if (thing.mResourceType == Card && pools().m_CardPool->f_Count() > f_GetBagCapacity())
    return UITool::Ui_Trip(BagIsFull);
  if (!UITool::f_IsEnough({Money, goods->iCostId, goods->iCostNum})) return;
  // Keeps a copy of the goods, because the record may have been overwritten with a new draw by the
  // time the answer arrives.
  const auto show = [thing] { ccUIManage::f_Open(GainAwardShowParam{{thing}}); };
  pools().m_ShopStorePool->f_ShopRandBuy(type_, place, f_Wait({this, show}, BuyingFailed));
}

void ShopCommonPage::OnBtnReFreshClick() {
  const ShopStorePool::Ref store = f_Store();
  const ShopRandDT* shop = ShopStorePool::f_GetShop(type_);
  if (!store || !shop) return;
  // A free refresh skips the price. The request names just the store, not how it is paid, so this
  // test affects nothing but whether the client asks at all.
  if (store->freeTimes < 1 && !UITool::f_IsEnough(priceOf(*shop))) return;
  pools().m_ShopStorePool->f_ShopRandRefresh(type_, f_Wait({}, {this, tellRefusal}));
}
