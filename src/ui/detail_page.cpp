/*
 * Runs a page made of tabs, of which one is seen at a time. f_Begin, f_ChangeTab and the return
 * from waiting all go through showTab, which switches the panels, lights the button and draws the
 * tab. f_AddTabs has to come before any of them, as everything looks tabs up by their index in its
 * list. Each time the page is held, what it shows goes on a stack, from which UI_UNHOLD brings it
 * back.
 */
#include "ui/detail_page.h"

#include "engine/ui/grid.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "framework/ui/ui_manage.h"
#include "services/audio_manager.h"
#include "services/static_value.h"
#include "ui/getway/get_way_page.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/texts/texts.h"
#include "ui/tips/add_pro_trip_page.h"

// --- A tab ---

void DetailTab::f_Stop() {
  // The flag must fall together with the waits, or f_ChangeTab and f_Leave would go on refusing.
  isBusy_ = false;
  cancelWaits();
}

void DetailTab::f_ShowSteps(std::string_view grid, const std::vector<Step>& steps) {
  const auto draw = [](Node& row, const Step& step) {
    setText(row, "Name", step.name);
    setText(row, "Now", step.now);
    setText(row, "Next", step.next);
    f_PlaceStep(*row.child("Now"), *row.child("Arrow"), *row.child("Next"), !step.next.empty());
  };
  GridUtil::f_SetGridView(f_GetObject(grid), f_GetObject("StepRow"), steps, {draw});
}

void DetailTab::f_PlaceStep(Node& now, Node& arrow, Node& next, bool hasNext) {
  arrow.active(hasNext);
  next.active(hasNext);
  // "Now" mirrors "Next" around the arrow: with the arrow at 10 and "Next" at 110 it stands at
  // -90, and alone at 10. It is computed from the two that do not move, so a repeated call gives
  // the same place.
  const float middle = arrow.position().x;
  now.position({hasNext ? 2 * middle - next.position().x : middle, now.position().y, 0});
}

DetailTab::Step DetailTab::f_GetStep(int property, int now, int gain, bool hasNext) {
  return {UITool::f_GetProName(property), UITool::f_GetPercentagePro(property, now),
          hasNext ? UITool::f_GetPercentagePro(property, now + gain) : ""};
}

void DetailTab::f_ShowProgress(std::string_view bar, const LevelReached& reached,
                               const LevelNeed& need) {
  const int64_t step = need(reached.level);
  const Handle<Node> object = f_GetObject(bar);
  object->get<Slider>()->value(f_GetShare(reached, need));
  // A step of 0 or less stands for the top level, where there is nothing left to count towards.
  setText(object, "Text", step > 0 ? formatted("{0}/{1}", reached.points, step) : "MAX");
}

void DetailTab::f_TellGains(std::vector<std::string> lines, std::vector<PropertyGain> gains) {
  constexpr Vec2 kOverTheThing{-520, -60};  // which stands beside the tabs
  ccUIManage::f_Open(AddProTripPageParam{std::move(gains), kOverTheThing, std::move(lines)});
}

void GetWayTab::UpdateGUI() {
  DetailPage& page = *node().getAbove<DetailPage>();
  const ResourceCommonDT thing = page.f_Thing();
  f_GetObject<GetWayList>("GetWay_List")->f_Show({thing.mResourceType, thing.mResourceId}, page);
}

// --- The page ---

void DetailPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  shown_ = data;
  // Lets UI_UNHOLD tell whether the page was opened again while it waited.
  ++opening_;
}

void DetailPage::UI_CLOSE(const Arg& data) {
  UIFramwork::UI_CLOSE(data);
  f_StopTabs();
  ccUIManage::f_Close(AddProTripPageParam::kPage);
  staticValue().m_Param<GetWayToBattleParam>() = {};
}

void DetailPage::UI_HOLD(const Arg& data) {
  UIFramwork::UI_HOLD(data);
  f_StopTabs();
  // A stack, because the page can be opened with another thing while it waits and then be held
  // again.
  waiting_.push_back({shown_, tab_, opening_});
}

void DetailPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  if (waiting_.empty()) return;
  const Waiting before = waiting_.back();
  waiting_.pop_back();
  // Still the same opening: the page shows its own thing and needs no redrawing. If it was held at
  // opening 1 and opened again as 2, the numbers differ and the first thing is opened anew.
  if (before.opening == opening_) return;
  UI_OPEN(before.shown);
  // The earlier tab may no longer be offered; then the one that UI_OPEN has left stays.
  if (f_IsOffered(before.tab)) showTab(before.tab);
}

void DetailPage::UI_UPDATE(const Arg& data) {
  // Choices are dropped in all tabs, hidden ones too, before the base class handles the update.
  for (int tab = 0; tab < std::ssize(tabs_); ++tab) tabAt(tab).f_Forget();
  UIFramwork::UI_UPDATE(data);
}

void DetailPage::UpdateGUI() {
  tabAt(tab_).UpdateGUI();
}

void DetailPage::f_Celebrate(std::string_view effect, AudioEffectType sound) {
  constexpr float kLife = 3;
  UITool::f_CreateEffect(f_GetObject("Particle"), effect, {.life = kLife});
  audioManager().f_PlayAudioEffect(sound);
}

void DetailPage::f_Leave(bool isAboveWindow) {
  if (f_IsBusy()) return;
  f_GoBack();
  if (isAboveWindow) ccUIHoldPool::GetInstance().f_UnHold();
}

// --- Its tabs ---

void DetailPage::f_AddTabs(std::vector<Tab> tabs) {
  tabs_ = std::move(tabs);
  for (int tab = 0; tab < std::ssize(tabs_); ++tab)
    f_RegClickEvent(tabs_[tab].button, this, &DetailPage::OnTab, tab);
}

DetailTab& DetailPage::tabAt(int tab) const {
  return *f_GetObject<DetailTab>(tabs_.at(tab).panel);
}

bool DetailPage::f_IsBusy() const {
  for (int tab = 0; tab < std::ssize(tabs_); ++tab)
    if (tabAt(tab).f_IsBusy()) return true;
  return false;
}

void DetailPage::f_StopTabs() {
  for (int tab = 0; tab < std::ssize(tabs_); ++tab) tabAt(tab).f_Stop();
}

void DetailPage::f_Begin(int tab) {
  for (int i = 0; i < std::ssize(tabs_); ++i) f_GetObject(tabs_[i].button)->active(f_IsOffered(i));
  f_GetObject<Layout>("Btn_Grid")->layOut();
  // Tab 0 is taken without asking whether it is offered, so a page has to offer it for every
  // thing.
  showTab(f_IsOffered(tab) ? tab : 0);
}

bool DetailPage::f_ChangeTab(int tab, bool isSure) {
  lightButton();  // the touched one has lit up already
  // Being sure skips only the question of f_MayLeaveFor; a running request still holds the player
  // here. On refusal tab_ is unchanged, so the line above has lit the old button again.
  if (f_IsBusy() || !(isSure || f_MayLeaveFor(tab))) return false;
  f_StopTabs();
  showTab(tab);
  return true;
}

void DetailPage::showTab(int tab) {
  // Set first, because lightButton and f_Tab, which a page may use in f_OnTab, read it.
  tab_ = tab;
  for (int i = 0; i < std::ssize(tabs_); ++i) f_GetObject(tabs_[i].panel)->active(i == tab);
  lightButton();
  f_OnTab();
  tabAt(tab).UpdateGUI();
}

void DetailPage::lightButton() {
  f_GetObject<Toggle>(tabs_.at(tab_).button)->on(true);
}
