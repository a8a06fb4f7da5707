/*
 * Shows how many fragments of a kind are held against how many one thing needs, and offers either
 * making it or finding more. Making runs from f_Compose, which may ask for a number, to f_Send,
 * which calls the derived page's f_Synthesis and then opens the result.
 */
#include "bags/fragment_bag_page.h"

#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/ui/ui_manage.h"
#include "services/static_value.h"
#include "tables/util/common_tools.h"
#include "ui/getway/get_way_page.h"
#include "ui/navigation.h"
#include "ui/needs.h"
#include "ui/painters.h"
#include "ui/windows/params.h"

void FragmentBagPage::f_SetFragments(Node& row, const Fragments& fragments) {
  const auto& [held, need, thing, title] = fragments;
  UITool::f_SetItem(row.child("Cell"), {held.mResourceType, held.mResourceId, 0});
  const Handle<Node> num = row.child("Num");
  // 15 of 20 gives 0.75, and 30 of 20 gives 1.5. A need of 0 counts as 1, to avoid dividing by
  // zero.
  num->get<Slider>()->value(static_cast<float>(held.mResourceNum) /
                            static_cast<float>(std::max(need, 1)));
  setText(num, "Text", formatted("{0}/{1}", held.mResourceNum, need));
  const bool isEnough = held.mResourceNum >= need;
  const Handle<Node> compose = row.child("BtnSynthesis"), get = row.child("BtnGet");
  compose->active(isEnough);
  get->active(!isEnough);
  row.child("LackOfTip")->active(!isEnough);
  // The handler keeps its own copy of fragments, since the reference ends with this call.
  f_RegClickEvent(compose, this, [this, fragments] { f_Compose(fragments); });
  f_RegClickEvent(get, this,
                  [this, held = held] { f_FindMore(held.mResourceType, held.mResourceId); });
}

// After a fight for them the player finds himself here again.
void FragmentBagPage::f_FindMore(EM_ResourceType type, int id) {
  using enum EM_GetWayToBattle;
  staticValue().m_Param<GetWayToBattleParam>() = {
      type == EM_ResourceType::CardFragment ? CardBag : EquipBag, type, id};
  UITool::f_ShowWays(*this, type, id);
}

void FragmentBagPage::f_Compose(const Fragments& fragments) {
  // Whole things only: 45 held at 20 each gives 2, while 39 gives 1 and skips the window.
  const int most = fragments.held.mResourceNum / std::max(fragments.need, 1);
  if (most < 2) return f_Send(fragments, 1);
  ccUIManage::f_Open(MutiOperateParam{
      .goods = fragments.held,
      .canUserTimes = most,
      .onConfirmOperateCallback = {this, [=, this](int things) { f_Send(fragments, things); }},
      .title = CommonTools::f_GetTransLanguage(fragments.title)});
}

void FragmentBagPage::f_Send(const Fragments& fragments, int things) {
  // Runs after this method has returned, so it copies thing and the number instead of using the
  // reference.
  const auto show = [this, thing = fragments.thing, things] {
    UITool::f_GotoPage(*this, EquipSythesis{{{thing.mResourceType, thing.mResourceId, things}}});
  };
  f_Synthesis(fragments.held.mResourceId, things, f_Wait({this, show}));
}
