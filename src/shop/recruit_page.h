// Where the player draws heroes: two kinds, one at a time or ten at once.
#pragma once

#include "shop/shop_lottery_pool.h"
#include "ui/ui_framwork.h"

// A part of the shop page.
class RecruitPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UpdateGUI() override { RefreshUI(); }
  void RefreshUI();
  void f_ShowLost();  // whom the player has drawn while the line took the answer along

 private:
  void OnDraw(Node& button, const Arg& kind, const Arg& mode);
  void f_Show(const std::vector<int>& heroes);
  void f_CountDown();

  EM_RecruitType m_CurRecruitType_ = EM_RecruitType::NorAd;
  bool isLost_ = false;  // the last answer
};
