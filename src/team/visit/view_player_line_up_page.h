// A window with the heroes of another player's line-up, and what they wear.
#pragma once

#include "team/visit/view_player_line_up_param.h"
#include "team/visit/view_player_line_up_pool.h"
#include "ui/ui_framwork.h"

class ViewPlayerLineUpPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;

 private:
  void ask();
  void showTeam(const ViewPlayerLineUpPool::Team& team);
  void UpdateModelData(EM_FormationPos position);
  std::string nameOf(const CardPoolDT& card) const;

  ViewPlayerLineUpPageParam param_;
  ViewPlayerLineUpPool::Team team_;
};
