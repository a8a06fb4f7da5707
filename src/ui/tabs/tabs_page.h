// Pages whose tabs come and go, such as the activities: a column of buttons, and beside it what the
// chosen one offers.
#pragma once

#include <optional>
#include <vector>

#include "playerdata/reddot_message_pool.h"
#include "ui/ui_framwork.h"

// A tab is a row of its page's table, and a template whose root is a SubPanelBase. That is made
// when the tab is first chosen, opened whenever the player comes to it, also from another page, and
// closed when he goes: data are asked for and timers begin in f_Open.
struct TabKind {
  int type = 0;           // as tables and other pages number it
  int name = 0;           // of its button
  const char* view = "";  // template in the folder of the page
  std::optional<EM_ReddotMsgType> dot = {};
  bool (*isThere)() = nullptr;  // null = always; asked all the time, so that it shows at once
};

// The template has "ActBtnItemParent" with "ActBtnItemExample" for the buttons, and "ItemRoot".
// Tabs whose red dots were lit come first, the last one at the top; then those of the table.
//
//   class ActivityPage : public TabsPage {
//    public:
//     ActivityPage() : TabsPage("UI/UIPrefab/GameMain/Activity", kActivities) {}
//   };
class TabsPage : public UIFramwork {
 public:
  // Opened with a type, or without one at the first tab.
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void UI_HOLD(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void InitRaddot() override;
  void UpdateGUI() override;  // the buttons; the tabs draw themselves

  // Whether any tab is there: for the way in.
  static bool f_HasTabs(const std::vector<TabKind>& kinds);
  // For a tab that leads to another one.
  void f_ChooseTab(int type);
  int f_Tab() const { return chosen_ ? chosen_->type : kNone; }

 protected:
  TabsPage(const char* folder, const std::vector<TabKind>& kinds)
      : folder_(folder), kinds_(kinds) {}
  virtual std::string f_GetTabName(const TabKind& kind) const;  // a text of the translation table

 private:
  using Kinds = std::vector<const TabKind*>;

  Kinds offered() const;
  void show(const TabKind* kind);
  void begin();  // the chosen one anew
  void end();
  void refresh();
  void onButton(Node& button, const TabKind* kind);
  void showDots();

  const char* const folder_;
  const std::vector<TabKind>& kinds_;
  Kinds shown_;  // in the order of their buttons
  const TabKind* chosen_ = nullptr;
  std::map<const TabKind*, Handle<SubPanelBase>> panels_;
  bool isTimed_ = false;
};
