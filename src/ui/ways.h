// The rows behind the ways from one feature to another; assembly/ways.cpp has them.
#pragma once

#include <span>
#include <string_view>

#include "framework/engine.h"
#include "net/messages/values.h"
#include "playerdata/achievement.h"
#include "playerdata/privileges.h"

// What has to be open for a page or for one of its tabs, and the tip for who is not there yet.
struct PageGate {
  std::string_view page;
  int tab;  // none = all of them
  EM_NeedLevel system;
  int tip;
  int fixedLevel = 0;          // of what the game parameters do not tell
  bool (*isOpen)() = nullptr;  // when it does not hang on the level
};
std::span<const PageGate> pageGates();

// Pages that want to be told a tab that they have.
struct PageTabs {
  std::string_view page;
  int first, last;
  int usual;  // none = the page knows itself
};
std::span<const PageTabs> pageTabs();

// Where a task can be done.
template <class Task>
struct Errand {
  Task task;
  std::string_view page;
  int tab = kNone;
};
std::span<const Errand<EM_DailyTaskCondition>> dailyErrands();
std::span<const Errand<EM_AchievementTaskCondition>> achievementErrands();
