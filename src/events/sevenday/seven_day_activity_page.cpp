/*
 * Shows one day and one tab at a time out of seven days of tasks and half-price offers. day_ and
 * tab_ hold what the player has chosen; a click changes them, and UpdateGUI draws the page anew
 * from them and from the pool, which owns the tasks. Opening, coming back and a new day have the
 * pool load its dates and ask the server before they draw. Tasks become AwardStep rows, and a
 * touched row returns with its id, either to take the award or to lead to where the task is done.
 */
#include "events/sevenday/seven_day_activity_page.h"

#include <algorithm>
#include <tuple>

#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "ui/countdown.h"
#include "ui/gained.h"
#include "ui/money.h"
#include "ui/navigation.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"
#include "ui/windows/params.h"

namespace {

// Tabs 1 to 3 list tasks and tab 4 holds the offer, so loops over tasks run while tab < kOfferTab
// and loops over buttons include it.
constexpr int kDays = SevenDayStanding::kDays, kOfferTab = 4;

// Texts of the translation table.
enum Text {
  InfoFailed = 2098,
  // The two names below count on from here, BuyFailed is 2101 and AwardFailed 2102, so a name put
  // in between would shift their texts.
  Bought = 2100,
  BuyFailed,
  AwardFailed,
  Over = 2115,
  HalfPrice = 2118,
};

SevenActivityTaskPool& pool() {
  return *pools().m_SevenActivityTaskPool;
}

// The day to select, kept within the buttons there are: on day 9 it gives 7. Whether a day is
// locked or past is asked of f_GetDay itself, which may go beyond 7.
int today() {
  return std::clamp(pool().f_GetDay(), 1, kDays);
}

// Filters the whole pool at each call and keeps its order. The list is a new one, so a caller may
// sort it without disturbing the pool.
SevenActivityTaskPool::List tasksOf(int day, int tab) {
  SevenActivityTaskPool::List tasks;
  std::ranges::copy_if(pool().f_GetAll(), std::back_inserter(tasks), [=](const auto& task) {
    return task->m_SevenActivityTaskDT->iDayNum == day && task->m_SevenActivityTaskDT->iPage == tab;
  });
  return tasks;
}

// A task tab has no name of its own; it takes the page name from its first task, and a tab without
// tasks gets an empty one.
std::string tabName(int day, int tab) {
  if (tab == kOfferTab) return CommonTools::f_GetTransLanguage(HalfPrice);
  const auto tasks = tasksOf(day, tab);
  return tasks.empty() ? "" : std::string(tasks.front()->m_SevenActivityTaskDT->szPageName);
}

// "12/30", or a rank, of which less is better; damage is so high that it is told in ten thousands.
std::string progressOf(const SevenActivityTaskPoolDT& task) {
  const SevenActivityTaskDT& row = *task.m_SevenActivityTaskDT;
  if (SevenDayTask::f_IsRank(row))
    return task.m_result < SevenDayTask::kNoRank ? formatted("当前第{0}名", task.m_result)
                                                 : "尚未上榜";
  // Both numbers go in undivided here; 万 only names the unit in which they are told.
  const bool isDamage = row.itype == static_cast<int>(EM_eSevenDay::Rebels_Dam_Max);
  return formatted(isDamage ? "{0}万/{1}万" : "{0}/{1}", task.m_result,
                   SevenDayTask::f_GetAim(row));
}

// What was to be paid on a day that has passed can't be reached any more.
bool isTooLate(const SevenActivityTaskDT& row) {
  // The raw day is needed: a payment due on day 7 is too late from day 8 on, while today() would
  // stay at 7 and never pass it.
  return row.itype == static_cast<int>(EM_eSevenDay::Recharge_X) && row.iDayNum < pool().f_GetDay();
}

// The states are tested in order: taken, then ready, then locked, and what is left has a way to
// go. Locked means that the row names no window to go to or that its day of payment has passed. So
// an unfinished payment of day 2 is seen on day 3 as locked with the button text 已过期, but a
// finished one stays ready and can still be taken.
AwardStep stepOf(const SevenActivityTaskPoolDT& task) {
  const SevenActivityTaskDT& row = *task.m_SevenActivityTaskDT;
  return {.id = row.iId,
          .title = row.szDonditionDesc,
          .note = task.isFinsh || task.isGain ? "" : progressOf(task),
          .awards = task.f_GetAwards(),
          .state = task.isGain                              ? AwardStep::Taken
                   : task.isFinsh                           ? AwardStep::Ready
                   : row.szUIName.empty() || isTooLate(row) ? AwardStep::Locked
                                                            : AwardStep::Way,
          .button = !task.isGain && !task.isFinsh && isTooLate(row) ? "已过期" : ""};
}

}  // namespace

void SevenDayActivityPage::f_CustomAwake() {
  WindowPage::f_CustomAwake();
  // Each handler keeps its own copy of the number; a reference to the loop variable would no
  // longer be valid when the button is clicked.
  for (int day = 1; day <= kDays; ++day)
    f_RegClickEvent("DayNumSeleBtn" + std::to_string(day), this,
                    [this, day] { f_ChangeDayNum(day); });
  for (int tab = 1; tab <= kOfferTab; ++tab)
    f_RegClickEvent("Tab" + std::to_string(tab), this, [this, tab] { f_ChangePage(tab); });
  f_RegClickEvent("Item4Buy", this, &SevenDayActivityPage::f_BuyHalf);
  // The day is looked up at the click, not at registration, as the page may live past midnight.
  f_RegClickEvent("Btn_EveryDayHot", this,
                  [] { ccUIManage::f_Open("EveryDayHotSalePage", today()); });
}

void SevenDayActivityPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  // The choice has to be set before UpdateGUI, which draws from it. Each opening starts at the
  // current day and the first tab.
  day_ = today();
  tab_ = 1;
  pool().f_LoadDate();
  ask();
  UpdateGUI();
  // The list goes to its start only after UpdateGUI has filled it with the rows of this day.
  f_GetObject<AwardSteps>("Tasks")->f_ToStart();
}

// Unlike UI_OPEN this leaves day_, tab_ and the place in the list alone, so that a player who went
// off to do a task finds the page as he left it.
void SevenDayActivityPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  UITool::f_ShowBelow();
  pool().f_LoadDate();
  ask();
  UpdateGUI();
}

// Only the second request is given a text for failure; the first goes out without callbacks.
void SevenDayActivityPage::ask() {
  pool().f_HalfInfo({});
  pool().f_GetTaskInfo(f_Wait({}, InfoFailed));
}

void SevenDayActivityPage::f_OnNewDay() {
  pool().f_LoadDate();
  ask();
  f_ChangeDayNum(today());
}

// --- What is seen ---

void SevenDayActivityPage::f_ChangeDayNum(int day) {
  // A day to come is only previewed. day_ stays as it was, so the page below still shows the day
  // chosen before.
  if (day > pool().f_GetDay()) return f_OpenPreview(day);
  day_ = day;
  f_ChangePage(1);
}

void SevenDayActivityPage::f_ChangePage(int tab) {
  tab_ = tab;
  UpdateGUI();
  f_GetObject<AwardSteps>("Tasks")->f_ToStart();
}

void SevenDayActivityPage::UpdateGUI() {
  showTimes();
  showDays();
  showTabs();
  // Tasks and offer share the same room: exactly one of them is visible, and only that one is
  // filled.
  f_GetObject("Tasks")->active(tab_ != kOfferTab);
  f_GetObject("ItemParent4")->active(tab_ == kOfferTab);
  tab_ == kOfferTab ? showOffer() : showTasks();
}

void SevenDayActivityPage::showDays() {
  for (int day = 1; day <= kDays; ++day) {
    const Handle<Node> button = f_GetObject("DayNumSeleBtn" + std::to_string(day));
    button->child("BtnBgDown")->active(day == day_);
    button->child("Lock")->active(day > pool().f_GetDay());
    UITool::f_UpdateReddot(button, pool().f_GetWaiting(day));
  }
}

void SevenDayActivityPage::showTabs() {
  for (int tab = 1; tab <= kOfferTab; ++tab) {
    const Handle<Node> button = f_GetObject("Tab" + std::to_string(tab));
    const std::string name = tabName(day_, tab);
    // The name is written twice because the pressed look, BtnBgDown, has a label of its own; it
    // would otherwise show the name of another day.
    setText(button, "Name", name);
    setText(button->child("BtnBgDown"), "Name", name);
    button->child("BtnBgDown")->active(tab == tab_);
    UITool::f_UpdateReddot(button, pool().f_GetWaiting(day_, tab));
  }
}

// What can be taken comes first, what was taken last.
void SevenDayActivityPage::showTasks() {
  // The key puts false before true: first not taken, then finished, then the higher id. With 3
  // finished, 5 and 6 open and 7 taken, the order is 3, 6, 5, 7.
  auto tasks = tasksOf(day_, tab_);
  std::ranges::stable_sort(tasks, {}, [](const Task& task) {
    return std::tuple(task->isGain, !task->isFinsh, -task->iId());
  });
  std::vector<AwardStep> steps;
  for (const Task& task : tasks) steps.push_back(stepOf(*task));
  f_GetObject<AwardSteps>("Tasks")->f_Show(std::move(steps),
                                           {this, &SevenDayActivityPage::f_OnTask});
}

void SevenDayActivityPage::showOffer() {
  const HalfDiscountPoolDT* offer = pool().f_GetHalfDiscount(day_);
  f_GetObject("BuyGameObject")->active(offer != nullptr);
  // A day may have no offer. Its node is hidden by then, and the rest would read through a null
  // pointer.
  if (!offer) return;
  const HalfDiscountDT& row = *offer->m_HalfDiscountDT;
  UITool::f_SetItem(f_GetObject("Offer"),
                    {static_cast<EM_ResourceType>(row.iResType), row.iResId, row.iResNum});
  UITool::f_SetIncome(f_GetObject("BeforeMoneyNum"), moneyOf(eUserAttr_Sycee, row.iCostNum));
  UITool::f_SetPrice(f_GetObject("NowMoneyNum"), moneyOf(eUserAttr_Sycee, offer->f_GetPrice()));
  f_GetObject("Item4Buy")->active(!offer->isSoldOut());
  f_GetObject("SoldOut")->active(offer->isSoldOut());
}

void SevenDayActivityPage::showTimes() {
  // The very second of the end counts as over. When the countdown runs out it calls UpdateGUI,
  // which comes here again and now finds isOver true.
  const bool isOver = session().f_GetServerTime() >= pool().f_GetEnd();
  f_GetObject("Btn_EveryDayHot")->active(!isOver);
  UITool::f_CountDown(f_GetObject("ActivityEndTime"), isOver ? 0 : pool().f_GetEnd(),
                      "活动剩余：{0}", {this, &SevenDayActivityPage::UpdateGUI});
  // This must follow f_CountDown, which writes to the same label.
  if (isOver) f_SetText("ActivityEndTime", CommonTools::f_GetTransLanguage(Over));
  // Awards can be taken for a while after the tasks have ended, so only this second countdown
  // closes the page. The broadcast lets others renew what depends on UI_UpdateSevenBtn.
  const auto close = [this] {
    uiEvents().f_BroadcastOnce(UIMessageDef::UI_UpdateSevenBtn);
    UI_CLOSE();
  };
  UITool::f_CountDown(f_GetObject("AcceptAwardTime"), pool().f_GetAwardEnd(), "领奖剩余：{0}",
                      {this, close});
}

// What a day to come brings, each thing once.
void SevenDayActivityPage::f_OpenPreview(int day) const {
  AwardList awards;
  // The offer tab is left out: it has to be paid for and is no award.
  for (int tab = 1; tab < kOfferTab; ++tab)
    for (const Task& task : tasksOf(day, tab)) addAwards(awards, task->f_GetAwards());
  ccUIManage::f_Open(ItemShowPageParam{formatted("第{0}天奖励预览", day), awards});
}

// --- What is touched ---

void SevenDayActivityPage::f_OnTask(const AwardStep& step) {
  // The row is only a copy of what was drawn, so the task is looked up again and its present state
  // decides between taking and going.
  const Task task = pool().f_GetForId(step.id);
  task->isWaiting() ? f_GetAward(step.id) : f_GoWay(*task->m_SevenActivityTaskDT);
}

void SevenDayActivityPage::f_GetAward(int task) {
  pool().f_GetSevenAward(task, UITool::f_WaitForAwards(*this, {}, AwardFailed));
}

void SevenDayActivityPage::f_GoWay(const SevenActivityTaskDT& task) {
  UITool::f_GotoFromWindow(*this, ccUIManage::GetInstance().f_GetUIHandler("MainMenu"),
                           task.szUIName, task.iParam);
}

void SevenDayActivityPage::f_BuyHalf() {
  const HalfDiscountPoolDT& offer = *pool().f_GetHalfDiscount(day_);
  // With too little Sycee nothing is sent. The offer bought is that of the chosen day, which may
  // be an earlier one than today.
  if (!UITool::f_IsEnough(moneyOf(eUserAttr_Sycee, offer.f_GetPrice()))) return;
  const auto tell = [] { UITool::Ui_Trip(Bought); };
  pool().f_GetHalfInfo(day_, UITool::f_WaitForAwards(*this, {this, tell}, BuyFailed));
}
