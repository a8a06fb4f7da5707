// The best of each zone of the battle between servers, above the player's own place.
#pragma once

#include "pvp/crossserver/cross_server_battle_pool.h"
#include "ui/lists/paged_view.h"
#include "ui/window_page.h"

class CrossServerBattleRankPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  using Rank = CrossServerBattleRankPoolDT;

  void f_OnZoneTabClick(int zone);
  void f_UpdateByInfo(Node& row, const std::shared_ptr<Rank>& rank);
  void f_OnShown();

  int m_CurZoneId_ = 0;
  PagedView<Rank> ranks_{{.itemSize = 96, .rowColNum = 10},
                         {this, &CrossServerBattleRankPage::f_UpdateByInfo},
                         {this, &CrossServerBattleRankPage::f_OnShown}};
};
