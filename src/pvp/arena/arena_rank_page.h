// The first thirty of the arena, and what their places earn each day.
#pragma once

#include "pvp/arena/arena_pool.h"
#include "ui/lists/paged_view.h"
#include "ui/window_page.h"

class ArenaRankPage : public WindowPage {
 public:
  void UI_OPEN(const Arg& data) override;

 private:
  void f_RankItemUpdateByInfo(Node& row, const std::shared_ptr<ArenaPoolDT>& entry);

  PagedView<ArenaPoolDT> ranks_{{.itemSize = 140}, {this, &ArenaRankPage::f_RankItemUpdateByInfo}};
};
