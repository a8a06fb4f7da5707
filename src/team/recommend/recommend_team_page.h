// Teams of six heroes that fight well together, for each camp.
#pragma once

#include "cards/card_pool.h"
#include "tables/battle/recommend_team.h"
#include "ui/ui_framwork.h"

class RecommendTeamPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnTapItemClick(int camp);
  void f_ShowTeam(int index);
  void showHero(const Handle<Node>& place, const CardPool::Ref& hero);

  std::vector<const RecommendTeamDT*> listTeamDT_;  // of the chosen camp
  int indexListReamDT_ = 0;
};
