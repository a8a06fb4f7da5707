// Who has won the most stars in the tower.
#pragma once

#include "challenges/tower/running_man_pool.h"
#include "ui/lists/paged_view.h"
#include "ui/ui_framwork.h"

// Keeps the paged view that draws the ranking and gives it two of its own methods as callbacks.
class RunningManRankPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_RankListUpdateByInfo(Node& row, const std::shared_ptr<RunningManRankPoolDT>& entry);
  void onShown();

  // Both callbacks point to this page; as a member the view is destroyed together with it.
  PagedView<RunningManRankPoolDT> view_{{.itemSize = 140, .rowColNum = 8},
                                        {this, &RunningManRankPage::f_RankListUpdateByInfo},
                                        {this, &RunningManRankPage::onShown}};
};
