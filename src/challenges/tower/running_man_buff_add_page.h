// Behind a chapter of the tower: one of three buffs for the rest of the run, paid with its stars.
#pragma once

#include "challenges/tower/running_man_pool.h"
#include "engine/ui/label.h"
#include "ui/ui_framwork.h"

struct RunningManBuffAddPageParam {
  static constexpr const char* kPage = "RunningManBuffAddPage";
  RunningManPool::Ref m_PoolDt = {};  // the chapter
  Callback<> m_FinishHandle = {};     // when the player has his buff
};

// It stays until the player has chosen.
class RunningManBuffAddPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void draw();
  void f_BtnAddItem(int place);
  void f_BtnChallenge();
  void f_RuningManBuffHandle();

  RunningManBuffAddPageParam param_;
  int buffIdx_ = 0;  // the chosen one, from 1
};

class RunningManBuffAddItem : public Component {
 public:
  void f_UpdateByInfo(int place, int buffId, bool isChosen);

  FIELDS(mSelectIcon, mPropertyLabel, mStarCostLabel)

 private:
  Handle<Node> mSelectIcon;
  Handle<Label> mPropertyLabel, mStarCostLabel;
};
