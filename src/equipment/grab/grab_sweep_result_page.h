// What each fight of a sweep has brought.
#pragma once

#include "equipment/grab/grab_results_page.h"

class GrabSweepResultPage : public GrabResultsPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;

 private:
  Routine f_ShowResult(std::vector<SC_GrabTreasure> grabs);
  void OnClose();

  bool isShowResultEnd_ = false;
  WaitId showing_ = 0;
};
