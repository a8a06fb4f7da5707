// Pages about one thing of the player's, with a tab for each way to look at it and to raise it: a
// hero, a piece of equipment, a treasure.
#pragma once

#include <string>
#include <vector>

#include "playerdata/award.h"
#include "playerdata/level_walk.h"
#include "playerdata/properties/property_gain.h"
#include "services/audio_manager.h"
#include "ui/ui_framwork.h"

// UpdateGUI draws it: when the player comes to it, and after each of its requests.
class DetailTab : public UIFramwork {
 public:
  // The player goes somewhere else, or another thing comes: what is still going on ends.
  virtual void f_Stop();
  // What he has chosen, and not asked for yet, may no longer hold.
  virtual void f_Forget() { f_Stop(); }
  bool f_IsBusy() const { return isBusy_; }

 protected:
  bool isBusy_ = false;  // nobody leaves meanwhile

  // Something now and after the next step, which is empty at the top level. The tab has a template
  // "StepRow" for them, which includes UI/Common/StepRow.
  struct Step {
    std::string name, now, next;
  };
  void f_ShowSteps(std::string_view grid, const std::vector<Step>& steps);
  // What is now stands beside what is next, with an arrow between them, or alone in the middle.
  static void f_PlaceStep(Node& now, Node& arrow, Node& next, bool hasNext);
  static Step f_GetStep(int property, int now, int gain, bool hasNext);  // of an attribute

  // How near the next level is, on an UI/Common/Progress.
  void f_ShowProgress(std::string_view bar, const LevelReached& reached, const LevelNeed& need);

  // Over the hero or thing: what has succeeded, and what it has brought.
  static void f_TellGains(std::vector<std::string> lines, std::vector<PropertyGain> gains);
};

// A page names its tabs once, when it is made, and says which of them it offers. Its template has
// their buttons in a grid "Btn_Grid", and "Particle", where effects are seen.
//
// The player can come to the same page again while it waits, with another thing. When that is over
// it shows what it has shown before.
class DetailPage : public UIFramwork {
 public:
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void UI_HOLD(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UpdateGUI() override;  // the tab; pages add what stands beside it

  virtual ResourceCommonDT f_Thing() const = 0;
  // Something has succeeded.
  void f_Celebrate(std::string_view effect, AudioEffectType sound);

 protected:
  struct Tab {
    const char* button;
    const char* panel;  // a DetailTab
  };
  void f_AddTabs(std::vector<Tab> tabs);
  virtual bool f_IsOffered(int tab) const = 0;
  // Whether the player may go to another one at once.
  virtual bool f_MayLeaveFor(int /*tab*/) { return true; }
  virtual void f_OnTab() {}  // another one is there now

  // What would open it with the thing that it shows now, when that is not what has opened it.
  void f_Shows(Arg data) { shown_ = std::move(data); }

  int f_Tab() const { return tab_; }
  void f_Begin(int tab);  // with another thing; with the first tab when it does not offer that one
  // The player wants to go there. False while he has to wait, or is asked whether he is sure.
  bool f_ChangeTab(int tab, bool isSure = false);
  bool f_IsBusy() const;
  void f_StopTabs();
  // The way back. A window that has opened the page, and waits too, comes with the page behind it.
  void f_Leave(bool isAboveWindow);

 private:
  DetailTab& tabAt(int tab) const;
  void showTab(int tab);
  void lightButton();
  void OnTab(Node& /*button*/, const Arg& tab) { f_ChangeTab(tab.toInt()); }

  struct Waiting {
    Arg shown;
    int tab, opening;
  };

  std::vector<Tab> tabs_;
  int tab_ = 0;
  Arg shown_;
  int opening_ = 0;  // how often it has been opened
  std::vector<Waiting> waiting_;
};

// Where the thing can be obtained.
class GetWayTab : public DetailTab {
 public:
  void UpdateGUI() override;
};
