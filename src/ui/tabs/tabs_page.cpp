/*
 * Runs a page with a column of tab buttons and one panel for the chosen tab. UI_OPEN works out
 * which tabs are offered, sorts them and picks one; show closes the old panel, opens the new one
 * and redraws the buttons. A timer and UI_UPDATE call refresh, which follows tabs that come and
 * go. The order in shown_ is also that of the buttons, so places in one serve as child indexes in
 * the other.
 */
#include "ui/tabs/tabs_page.h"

#include <algorithm>

#include "engine/app/in_sight.h"
#include "engine/ui/label.h"
#include "framework/game/events.h"
#include "playerdata/data_pool.h"
#include "ui/lists/grid_util.h"
#include "ui/painters.h"
#include "ui/ui_tool.h"

namespace {

constexpr int kNotThere = 1931;  // text

int litOrder(const TabKind& kind) {
  return kind.dot ? pools().m_ReddotMessagePool->f_GetLitOrder(*kind.dot) : 0;
}

}  // namespace

bool TabsPage::f_HasTabs(const std::vector<TabKind>& kinds) {
  return std::ranges::any_of(kinds,
                             [](const TabKind& kind) { return !kind.isThere || kind.isThere(); });
}

void TabsPage::InitRaddot() {
  for (const TabKind& kind : kinds_)
    if (kind.dot)
      pools().m_ReddotMessagePool->f_Reg(*kind.dot, &node(), {this, &TabsPage::showDots});
}

void TabsPage::UI_OPEN(const Arg& data) {
  UIFramwork::UI_OPEN(data);
  end();
  shown_ = offered();
  // Highest lit order first; kinds with equal order, such as those without a dot, keep their order
  // from kinds_.
  std::ranges::stable_sort(shown_, std::greater(),
                           [](const TabKind* kind) { return litOrder(*kind); });
  const auto wanted = std::ranges::find(shown_, data.toInt(), &TabKind::type);
  // Without an argument no tab was asked for, so the first one is taken without a message.
  if (wanted == shown_.end() && !data.isNone()) UITool::Ui_Trip(kNotThere);
  show(wanted != shown_.end() ? *wanted : shown_.empty() ? nullptr : shown_.front());
  // UI_OPEN can run again on the same page; the flag keeps it from starting a second timer.
  if (!std::exchange(isTimed_, true)) every(1, 1, {this, &TabsPage::refresh});
}

void TabsPage::UI_CLOSE(const Arg& data) {
  end();
  UIFramwork::UI_CLOSE(data);
}

void TabsPage::UI_HOLD(const Arg& data) {
  end();
  UIFramwork::UI_HOLD(data);
}

void TabsPage::UI_UNHOLD(const Arg& data) {
  UIFramwork::UI_UNHOLD(data);
  refresh();
  begin();
}

void TabsPage::UI_UPDATE(const Arg& data) {
  refresh();
  UIFramwork::UI_UPDATE(data);
}

void TabsPage::f_ChooseTab(int type) {
  const auto wanted = std::ranges::find(shown_, type, &TabKind::type);
  if (wanted == shown_.end()) return UITool::Ui_Trip(kNotThere);
  show(*wanted);
}

std::string TabsPage::f_GetTabName(const TabKind& kind) const {
  return CommonTools::f_GetTransLanguage(kind.name);
}

// The pointers lead into kinds_, and shown_, chosen_ and panels_ keep them, so kinds_ must not be
// changed or moved once tabs are in use.
TabsPage::Kinds TabsPage::offered() const {
  Kinds all;
  for (const TabKind& kind : kinds_)
    if (!kind.isThere || kind.isThere()) all.push_back(&kind);
  return all;
}

// end needs the old chosen_, so it comes before the change. Null means that no tab is offered: the
// old panel closes and none opens.
void TabsPage::show(const TabKind* kind) {
  end();
  chosen_ = kind;
  begin();
  UpdateGUI();
  const auto place = std::ranges::find(shown_, kind) - shown_.begin();
  // Only after UpdateGUI, which lays out the button that this looks up.
  if (kind) bringInSight(*f_GetObject("ActBtnItemParent")->child(static_cast<int>(place)));
}

void TabsPage::begin() {
  if (!chosen_) return;
  // A panel is made when its tab is first chosen, then kept and opened again.
  Handle<SubPanelBase>& panel = panels_[chosen_];
  if (!panel) {
    const std::string path = formatted("{0}/{1}", folder_, chosen_->view);
    panel = world().create(path, *f_GetObject("ItemRoot"))->get<SubPanelBase>();
    panel->f_Init(*this);
  }
  panel->f_Open();
}

void TabsPage::end() {
  // Uses find, as indexing would add an empty entry for a tab that never had a panel.
  if (const auto panel = panels_.find(chosen_); panel != panels_.end() && panel->second)
    panel->second->f_Close();
}

// Those that are there stay where they are, new ones come last.
void TabsPage::refresh() {
  // The timer is not stopped by UI_CLOSE here, so a tick may find the page closed.
  if (!f_IsOpen()) return;
  const Kinds now = offered();
  const auto isNow = [&](const TabKind* kind) { return std::ranges::find(now, kind) != now.end(); };
  Kinds next;
  std::ranges::copy_if(shown_, std::back_inserter(next), isNow);
  // If A, B, C were shown and D, A, C are offered now, the result is A, C, D.
  for (const TabKind* kind : now)
    if (std::ranges::find(next, kind) == next.end()) next.push_back(kind);
  if (next == shown_) return;
  shown_ = std::move(next);
  // The chosen tab is still there, so only the buttons are redrawn and its panel is not opened
  // anew.
  if (chosen_ && isNow(chosen_)) return UpdateGUI();
  show(shown_.empty() ? nullptr : shown_.front());
}

void TabsPage::UpdateGUI() {
  GridUtil::f_SetGridView(
      f_GetObject("ActBtnItemParent"), f_GetObject("ActBtnItemExample"), shown_,
      {this, [this](Node& button, const TabKind* const& kind) { onButton(button, kind); }});
  showDots();
}

void TabsPage::onButton(Node& button, const TabKind* kind) {
  const std::string name = f_GetTabName(*kind);
  button.name("Tab" + std::to_string(kind->type));
  setText(button, "Name", name);
  button.child("BtnBgDown")->active(kind == chosen_);
  setText(button.child("BtnBgDown"), "Name", name);
  f_RegClickEvent(&button, this, [this, kind] { show(kind); });
}

void TabsPage::showDots() {
  const Handle<Node> column = f_GetObject("ActBtnItemParent");
  for (std::size_t i = 0; i < shown_.size(); ++i) {
    const auto dot = shown_[i]->dot;
    // A kind without a dot counts 0, which clears a dot that the button may have had for another
    // kind.
    const int count = dot ? pools().m_ReddotMessagePool->f_GetNum(*dot) : 0;
    if (const Handle<Node> button = column->child(static_cast<int>(i)))
      UITool::f_UpdateReddot(button, count);
  }
}
