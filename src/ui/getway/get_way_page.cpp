/*
 * Shows where a thing can be obtained and takes the player there. GetWayPage remembers what was
 * wanted for each place it is opened at and passes it to GetWayList, which draws the ways at once
 * and again when the server has told about chapters. A tap puts the asking page on hold and leaves
 * through the host; UI_UNHOLD brings that page back on return.
 */
#include "ui/getway/get_way_page.h"

#include <set>

#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "services/moments.h"
#include "services/static_value.h"
#include "ui/lists/grid_util.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kNoWay = 1653;  // text of the translation table

}  // namespace

// --- The list ---

bool GetWayList::f_Show(const GetWayPageParam& wanted, ccUIBase& host) {
  host_ = &host;
  asking_ = wanted.m_UIBase;
  const auto ways = f_GetWays(wanted.resourceId);
  // An unknown source becomes an empty list, so the rows of an earlier thing do not stay on
  // screen.
  ways_ = ways.value_or(std::vector<GetWayPageItem>());
  draw();
  view_->reset();
  askForStages();
  if (!ways) {
    const ResourceCommonDT thing(wanted.resourceType, wanted.resourceId, 0);
    UITool::Ui_Trip(kNoWay, thing.mName());
  }
  return ways.has_value();
}

// How many fights are left there is told a little later.
void GetWayList::askForStages() {
  // A set, because several ways can lead to stages of one chapter, which then is asked for once.
  std::set<DungeonPool::Ref> chapters;
  for (const GetWayPageItem& way : ways_)
    if (way.isOpen && way.mDungeonPoolDT && !way.mDungeonPoolDT->mInitByServer)
      chapters.insert(way.mDungeonPoolDT);
  for (const DungeonPool::Ref& chapter : chapters)
    pools().m_DungeonPool->f_DungeonTollgate(chapter, {{this, &GetWayList::draw}, {}});
}

void GetWayList::draw() {
  GridUtil::f_SetGridView(grid_, item_, ways_, {this, &GetWayList::drawWay});
}

void GetWayList::drawWay(Node& item, const GetWayPageItem& way) {
  const std::string sprite = way.mGetWayID + (way.mDungeonPoolDT ? std::to_string(way.mParam) : "");
  item.child("Icon")->get<Sprite>()->sprite(sprite);
  setText(item, "Name", way.mGetWayName + way.f_GetTimesHint());
  setText(item, "Descri", way.mDecri);
  item.child("LabelLock")->active(!way.isOpen);
  const Handle<Node> go = item.child("SprGoto");
  go->active(way.isOpen);
  ccUIEventListener::Get(*go).f_RegClick({this, &GetWayList::OnGotoClick},
                                         std::make_shared<GetWayPageItem>(way));
}

void GetWayList::OnGotoClick(Node&, const Arg& data) {
  const auto way = data.object<GetWayPageItem>();
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  // Held before leaving, and released again below if the way turns out to be closed, so that no
  // page is left waiting.
  if (asking_) waiting.f_Hold(*asking_);
  const bool isGone =
      way->mDungeonPoolDT
          ? UITool::f_GotoPage(*host_, DungeonTollgatePageParam::kPage, 0,
                               std::make_shared<DungeonTollgatePageParam>(DungeonTollgatePageParam{
                                   way->mDungeonPoolDT, way->SelectDungeonTollgateIndex}))
          : UITool::f_GotoPage(*host_, way->mGetWayID, way->mParam);
  if (asking_ && !isGone) waiting.f_UnHold();
}

// --- The window ---

void GetWayPage::f_CustomAwake() {
  f_CloseBy({"MaskClose"});
}

void GetWayPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // Opened without a param, the page goes on with what was last wanted at this place.
  if (const auto param = data.object<GetWayPageParam>()) wanted_[place()] = *param;
  UpdateGUI();
}

void GetWayPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  // Closing ends the search, so a later fight does not lead back to this thing.
  staticValue().m_Param<GetWayToBattleParam>() = {};
}

// The player is back: the page that asked comes back below this one.
void GetWayPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  if (wanted_[place()].m_UIBase) ccUIHoldPool::GetInstance().f_UnHold();
}

void GetWayPage::UpdateGUI() {
  const GetWayPageParam& wanted = wanted_[place()];
  UITool::f_SetItem(f_GetObject("GoodTitle"), {wanted.resourceType, wanted.resourceId, 0});
  const bool isKnown = f_GetObject<GetWayList>("GetWay")->f_Show(wanted, *this);
  // While the player is being guided the window closes again at once, even when ways are known.
  if (!isKnown || moments().isBeingGuided()) UI_CLOSE();
}
