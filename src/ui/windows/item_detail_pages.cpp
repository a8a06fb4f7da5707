/*
 * Shows one thing in detail and, for a box of choice, a grid of its contents. UI_OPEN asks
 * contentsOf for the list, and whether that is empty decides between the single and the several
 * layout. A tap on a content cell opens the second page, which runs this same code on that
 * content.
 */
#include "ui/windows/item_detail_pages.h"

#include "engine/ui/panel.h"
#include "framework/ui/ui_manage.h"
#include "framework/util/message_box.h"
#include "playerdata/award_pool.h"
#include "playerdata/data_pool.h"
#include "tables/base/sc_pool.h"
#include "tables/game/base_goods.h"
#include "tables/util/common_tools.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"

namespace {

constexpr int kTitleOfGoods = 2047, kTitleOfOthers = 2048;  // of the translation table
constexpr int kAwardOfChoice = 5;                           // what using such goods gives

// Empty for everything but boxes to choose from.
AwardList contentsOf(const ResourceCommonDT& thing) {
  const bool isGoods = thing.mResourceType == EM_ResourceType::Good;
  // Other resource types skip the lookup, since their ids belong to other tables and could match
  // an unrelated goods record.
  const BaseGoodsDT* goods = isGoods ? tables().m_BaseGoodsSC.f_GetSC(thing.mResourceId) : nullptr;
  // For goods of choice iEffectData is the award id; with another effect it must not be read as
  // one.
  if (!goods || goods->iEffect != kAwardOfChoice) return {};
  return pools().m_AwardPool->f_GetAwardPoolDTByAwardId(goods->iEffectData);
}

}  // namespace

void ResourceCommonItemDetailPage::f_CustomAwake() {
  f_CloseBy({"MaskClose"});
}

void ResourceCommonItemDetailPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  const auto thing = data.object<ResourceCommonDT>();
  if (!thing) return MessageBox::ASSERT("ResourceCommonItemDetailPage 必须传入 ResourceCommonDT");
  const bool isGoods = thing->mResourceType == EM_ResourceType::Good;
  f_SetText("Title", CommonTools::f_GetTransLanguage(isGoods ? kTitleOfGoods : kTitleOfOthers));

  const AwardList contents = contentsOf(*thing);
  const Handle<Node> single = f_GetObject("SingeonItemContent");
  const Handle<Node> several = f_GetObject("MutiItemContent");
  // The two layouts exclude each other, so both are set on each opening; a box shown earlier would
  // otherwise leave its grid visible.
  single->active(contents.empty());
  several->active(!contents.empty());
  UITool::f_SetItem((contents.empty() ? single : several)->child("Item"), *thing);
  GridUtil::f_SetGridView(f_GetObject("MutiItemParent"), f_GetObject("MutiItem"), contents,
                          {this, &ResourceCommonItemDetailPage::OnUpdateItem});
  // A scroll position left from an earlier box would hide the first contents of this one.
  f_GetObject<ScrollView>("MutiItemScrollView")->reset();
}

void ResourceCommonItemDetailPage::OnUpdateItem(Node& cell, const ResourceCommonDT& content) {
  UITool::f_SetItem(&cell, content);
  // The click gets its own copy, because the list in UI_OPEN is gone by the time of a tap. It is
  // shared as a ResourceCommonDT, the type that UI_OPEN of the next page asks for.
  f_RegClickEvent(&cell, this, &ResourceCommonItemDetailPage::OnContentClick,
                  std::make_shared<ResourceCommonDT>(content));
}

void ResourceCommonItemDetailPage::OnContentClick(Node&, const Arg& content) {
  ccUIManage::f_Open("ResourceCommonItemDetail2Page", content);
}
