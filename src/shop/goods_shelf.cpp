/*
 * Fills the rows of a shop's shelf from ShopMutiGoods, whichever shop they come from. f_Show
 * stores the buy callback and gives the goods to rows_, which has onRow fill a row; a click on its
 * button passes that row's goods back to the callback. f_ShowNeed also serves rows outside the
 * shelf.
 */
#include "shop/goods_shelf.h"

#include "engine/ui/label.h"
#include "framework/ui/ui_event_listener.h"
#include "playerdata/data_pool.h"
#include "playerdata/have_num.h"
#include "tables/base/sc_pool.h"
#include "tables/cards/card_fragment.h"
#include "tables/equipment/equip_fragments.h"
#include "tables/util/common_tools.h"
#include "team/team_pool.h"
#include "ui/open_systems.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"

namespace {

using enum EM_ResourceType;

// The texts from 398 on follow the order of EM_ShopRefresh, so that order must not change alone.
constexpr int kFirstLimit = 398, kOwned = 401;  // texts of the translation table

// What is still to be had, or what unlocks it.
std::string hintOf(const ShopMutiGoods& goods, const UITool::OpenCondition& condition) {
  // What unlocks the good goes before what is left of it, and a text from the shop goes before one
  // made of the numbers.
  if (!condition.isOpen) return condition.hint;
  if (!goods.left.empty()) return goods.left;
  // Refresh may be a bare table number. One above Week would reach text 401, which is kOwned.
  if (!goods.hasLimit() || goods.isSoldOut() || goods.refresh > EM_ShopRefresh::Week) return "";
  // A daily good with limit 5 and 2 bought takes text 399 with the number 3.
  return "[ff5e00]" + CommonTools::f_GetTransLanguage(kFirstLimit + static_cast<int>(goods.refresh),
                                                      int64_t{goods.limit} - goods.bought);
}

// So many fragments make one; 0 = it is no fragment.
int neededOf(const ResourceCommonDT& thing) {
  if (thing.mResourceType == CardFragment)
    if (const auto* row = tables().m_CardFragmentSC.f_GetSC(thing.mResourceId))
      return row->iNeedNum;
  if (thing.mResourceType == EquipFragment)
    if (const auto* row = tables().m_EquipFragmentsSC.f_GetSC(thing.mResourceId))
      return row->iBondNum;
  // A fragment whose id has no row in its table ends here too, and is shown like any other thing.
  return 0;
}

const char* placeOf(const ResourceCommonDT& thing) {
  if (thing.mResourceType != Card && thing.mResourceType != CardFragment) return "";
  const TeamPool& team = *pools().m_TeamPool;
  // The line-up is asked first, so a hero found there is never marked as a reinforcement.
  if (team.f_CheckInTeamForTempId(thing.mResourceId)) return "上阵";
  return team.f_CheckReinforceCardForTempId(thing.mResourceId) ? "援军" : "";
}

}  // namespace

void f_ShowNeed(Node& row, const ResourceCommonDT& thing) {
  const int needed = neededOf(thing);
  // Empty texts are written as well, so that filling a row again leaves nothing of the thing
  // before.
  setText(row, "Have",
          needed > 0
              ? formatted("{0}{1}/{2}", CommonTools::f_GetTransLanguage(kOwned),
                          f_GetResourceHaveNum(thing.mResourceType, thing.mResourceId), needed)
              : "");
  const std::string place = placeOf(thing);
  row.child("Mark")->active(!place.empty());
  setText(row.child("Mark"), "Label", place);
}

void GoodsShelf::f_Show(std::vector<ShopMutiGoods> goods, Callback<const ShopMutiGoods&> onBuy) {
  constexpr int kPitch = 212, kPerLine = 2, kWidth = 690, kRows = 6;
  onBuy_ = std::move(onBuy);
  rows_.f_Show(kPitch, kPerLine, kWidth, kRows, Grid, Row, std::move(goods),
               {this, &GoodsShelf::onRow});
}

void GoodsShelf::onRow(Node& row, const ShopMutiGoods& goods) {
  const UITool::OpenCondition condition = UITool::f_CheckOpen(goods.openType, goods.openValue);
  UITool::f_SetItem(row.child("Cell"), goods.thing);
  f_ShowNeed(row, goods.thing);
  // Must come after f_ShowNeed, which would write the owned number again.
  if (goods.hasLimit()) setText(row, "Have", "");  // there is no room for both
  setText(row, "BuyTimes",
          goods.hasLimit() ? formatted("（{0}/{1}）", goods.bought, goods.limit) : "");
  setText(row, "BuyLimit", hintOf(goods, condition));
  for (std::size_t i = 0; i < 2; ++i) {
    const Handle<Node> price = row.child("Price" + std::to_string(i + 1));
    price->active(i < goods.prices.size());
    if (i < goods.prices.size()) UITool::f_SetPrice(price, goods.prices[i]);
  }
  setText(row, "FullPrice", goods.fullPrice > 0 ? formatted("原价:{0}", goods.fullPrice) : "");
  const Handle<Node> discount = row.child("Discount");
  // 1 to 99 is a real reduction; 0, the default, and 100, the full price, hide the mark.
  discount->active(goods.discount >= 1 && goods.discount < 100);
  discount->getBelow<Label>()->text(UITool::f_GetDiscount(goods.discount) + "折");
  // Of Lock, HasBuy and BtnBuy exactly one is active: a locked good shows only Lock, even when it
  // is sold out as well.
  row.child("Lock")->active(!condition.isOpen);
  row.child("HasBuy")->active(condition.isOpen && goods.isSoldOut());
  setText(row, "HasBuy", goods.isGone ? "已售罄" : "次数已用完");
  row.child("BtnBuy")->active(condition.isOpen && !goods.isSoldOut());
  // The goods are copied into the handler, since the reference need not last until the click.
  ccUIEventListener::Get(*row.child("BtnBuy")).f_RegClick({this, [this, goods] { onBuy_(goods); }});
}
