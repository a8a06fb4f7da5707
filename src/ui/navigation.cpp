/*
 * Decides whether a page may be shown and, if so, moves the player there. usualTab puts the tab
 * right before lockedGate is asked, because gates are compared with the corrected tab. Then open
 * either shows a tip and stops, or puts the current page on hold and opens the new one. The holds
 * live in the shared ccUIHoldPool, so an opening that fails has to take back the hold made for it.
 */
#include "ui/navigation.h"

#include "engine/ui/label.h"
#include "framework/ui/ui_manage.h"
#include "playerdata/data_pool.h"
#include "playerdata/user_data_unit.h"
#include "tables/util/common_tools.h"
#include "ui/ui_tool.h"
#include "ui/ways.h"

namespace {

constexpr int kNotThere = 1931;  // tip for a page that this client does not have

int levelOf(const PageGate& gate) {
  return gate.fixedLevel ? gate.fixedLevel : f_GetSysOpenLevel(gate.system);
}

// A gate with a test of its own is judged by that alone; the level counts only where there is
// none.
bool isLocked(const PageGate& gate) {
  return gate.isOpen ? !gate.isOpen()
                     : pools().m_UserData->f_GetProperty(eUserAttr_Level) < levelOf(gate);
}

// Looks for a locked gate, not for the first gate of the page, so a page with several stays shut
// until all that match are passed. A gate without a tab covers the whole page.
const PageGate* lockedGate(std::string_view page, int tab) {
  const auto gates = pageGates();
  const auto gate = std::ranges::find_if(gates, [&](const PageGate& g) {
    return g.page == page && (g.tab == kNone || g.tab == tab) && isLocked(g);
  });
  return gate == gates.end() ? nullptr : &*gate;
}

// With tabs 1 to 4 and a usual one of 2, a request for 3 stays 3 and one for 7 becomes 2. A page
// without a row keeps the tab it was given, except that 0 turns into kNone.
int usualTab(std::string_view page, int tab) {
  const auto rows = pageTabs();
  const auto tabs = std::ranges::find(rows, page, &PageTabs::page);
  if (tabs == rows.end()) return tab == 0 ? kNone : tab;
  return tabs->first <= tab && tab <= tabs->last ? tab : tabs->usual;
}

bool open(ccUIBase* from, std::string_view page, int tab, const Arg& data) {
  tab = usualTab(page, tab);
  int tip = 0, level = 0;
  if (const PageGate* gate = lockedGate(page, tab)) {
    tip = gate->tip;
    level = levelOf(*gate);
  } else if (!ccUIManage::GetInstance().f_CheckHave(page)) {
    tip = kNotThere;
  }
  if (tip != 0) {
    UITool::Ui_Trip(tip, level);
    return false;
  }
  // Who goes to a page that still lies below comes back to it: there is one way home from there.
  const Handle<ccUIBase> there = ccUIManage::GetInstance().f_GetUIHandler(page);
  if (from && there && there->f_IsOpen() && there->place() < from->place()) {
    // The exchange clears the pointer, so the page closed here is not put on hold further down.
    ccUIManage::f_Close(std::exchange(from, nullptr)->m_strMonoName());
    ccUIManage::GetInstance().f_ComeBackTo(*there);
  }
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  if (from) waiting.f_Hold(*from);
  // The tab travels as the data only when the caller gave no data.
  const bool isOpen = ccUIManage::f_Open(page, data.isNone() && tab != kNone ? Arg(tab) : data);
  if (!isOpen && from) waiting.f_UnHold();
  return isOpen;
}

template <class Task>
bool go(ccUIBase& from, std::span<const Errand<Task>> errands, Task task) {
  const auto errand = std::ranges::find(errands, task, &Errand<Task>::task);
  return errand != errands.end() && UITool::f_GotoPage(from, errand->page, errand->tab);
}

}  // namespace

bool UITool::f_GotoPage(ccUIBase& from, std::string_view page, int tab, const Arg& data) {
  return open(&from, page, tab, data);
}

bool UITool::f_GotoFromWindow(ccUIBase& window, const Handle<ccUIBase>& below,
                              std::string_view page, int tab, const Arg& data) {
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  if (below) waiting.f_Hold(*below);
  const bool isOpen = f_GotoPage(window, page, tab, data);
  if (!isOpen && below) waiting.f_UnHold();
  return isOpen;
}

void UITool::f_ShowBelow() {
  ccUIHoldPool& waiting = ccUIHoldPool::GetInstance();
  if (waiting.f_GetHoldNum() > 0) waiting.f_UnHold();
}

bool UITool::f_OpenPage(std::string_view page, int tab, const Arg& data) {
  return open(nullptr, page, tab, data);
}

bool UITool::f_IsOpenPage(std::string_view page, int tab) {
  return !lockedGate(page, usualTab(page, tab)) && ccUIManage::GetInstance().f_CheckHave(page);
}

// A page whose gate has its own test also gives 0, so 0 does not prove that the page is open;
// f_IsOpenPage tells that.
int UITool::f_GetOpenLevel(std::string_view page, int tab) {
  const PageGate* gate = lockedGate(page, usualTab(page, tab));
  return gate && !gate->isOpen ? levelOf(*gate) : 0;
}

void UITool::f_SetLock(Node& sign, std::string_view page, int tab) {
  constexpr int kOpensAt = 8;
  const int level = f_GetOpenLevel(page, tab);
  sign.active(!f_IsOpenPage(page, tab));
  setText(sign, "When", level > 0 ? CommonTools::f_GetTransLanguage(kOpensAt, level) : "未开启");
}

bool UITool::f_DailyGoto(ccUIBase& from, EM_DailyTaskCondition task) {
  return go(from, dailyErrands(), task);
}

bool UITool::f_AchievementGoto(ccUIBase& from, EM_AchievementTaskCondition task) {
  return go(from, achievementErrands(), task);
}
