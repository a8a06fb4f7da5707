/*
 * Runs the tabs of a bag. A derived page adds them while it wakes, and each brings a fill that
 * draws its rows and returns a count. Opening the page or switching a toggle leads to f_Begin,
 * which notes the tab in current_ and redraws it through UpdateGUI.
 */
#include "bags/bag_page.h"

#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "playerdata/privileges.h"
#include "tables/util/common_tools.h"
#include "ui/painters.h"
#include "ui/red_dots.h"

void BagPage::f_CustomAwake() {
  f_RegClickEvent("BackBtn", this, &BagPage::f_GoBack);
  f_ShowMoney({eUserAttr_Sycee, eUserAttr_Money, eUserAttr_Energy});
}

void BagPage::addTab(BagTab tab, Fill fill) {
  // Taken before the push, so it is the place the new tab will get.
  const int index = static_cast<int>(tabs_.size());
  f_GetObject<Toggle>(tab.button)->onChange({this, [this, index](bool on) {
                                               f_Change(index, on);
                                             }});
  tabs_.push_back({std::move(tab), std::move(fill)});
}

void BagPage::InitRaddot() {
  for (const Tab& tab : tabs_) {
    const Handle<Node> button = f_GetObject(tab.button);
    UITool::f_BindReddot(button, {tab.news});
    UITool::f_BindReddot(button, tab.waiting);
  }
}

void BagPage::UpdateReddotUI() {
  for (const Tab& tab : tabs_) pools().m_ReddotMessagePool->f_ForceUpdateUI(tab.news);
}

void BagPage::UI_OPEN(const Arg& tab) {
  UIFramwork::UI_OPEN(tab);
  const int wanted = tab.toInt();
  // With two tabs, 1 is kept, while -1 or 2 falls back to 0. At least one tab must have been
  // added.
  const int first = wanted > 0 && wanted < std::ssize(tabs_) ? wanted : 0;
  const Handle<Toggle> toggle = f_GetObject<Toggle>(tabs_[first].button);
  // Turning a toggle on reaches f_Begin through f_Change. One that is already on would report no
  // change, so f_Begin is called directly.
  toggle->on() ? f_Begin(first) : toggle->on(true);
}

// What has come while the player looked at a tab is no news either.
void BagPage::f_Change(int tab, bool isOn) {
  if (isOn) return f_Begin(tab);
  pools().m_ReddotMessagePool->f_MsgReset(tabs_[tab].news);
}

void BagPage::f_Begin(int tab) {
  current_ = tab;
  UpdateGUI();
  f_GetObject<BagList>(tabs_[tab].list)->rows.f_ResetView();
}

void BagPage::UpdateGUI() {
  constexpr const char* kFits = "27cc42";
  constexpr const char* kTooMany = "ef3612";
  const Tab& tab = tabs_[current_];
  if (f_IsOpen()) pools().m_ReddotMessagePool->f_MsgReset(tab.news);  // he sees it
  const int count = tab.fill(*f_GetObject<BagList>(tab.list));
  const Handle<Node> capacity = f_GetObject("BagCapacity");
  capacity->active(tab.capacityText != 0);
  if (tab.capacityText == 0) return;
  const int room = f_GetBagCapacity();
  // A full bag still fits: 200/200 is green, 201/200 red.
  setText(capacity, "Label",
          CommonTools::f_GetTransLanguage(tab.capacityText) +
              formatted("[{0}]{1}/{2}", count > room ? kTooMany : kFits, count, room));
}
