// The base of the pages that tell of several fights for fragments, one after the other.
#pragma once

#include "equipment/grab/grab_texts.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

// Each fight is paid for by the level that the player has reached with those before it; the running
// PlayerLevelInfo begins with his level before the first one.
class GrabResultsPage : public UIFramwork {
 public:
  void UI_OPEN(const Arg& data) override;  // without any
  void UI_CLOSE(const Arg& data) override;

 protected:
  struct Result {
    std::string times = {};
    int fragment = 0;
    std::string noFragment = {};  // what is said without one
    bool isWon = false;
    ResourceCommonDT award = {};
  };
  // As the last row, which the list follows.
  void f_AddResult(const Result& result);

  static constexpr double kShowTime = 0.45;  // seconds until the next one

 private:
  struct Row : Result {
    int money = 0;
    std::string exp;
  };
  void f_ShowRows(int last);
  void OnRow(Node& row, const Row& result);

  std::vector<Row> results_;
  UIWrapComponent rows_;
};
