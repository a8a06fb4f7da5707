// Sends heroes to all lands where nobody patrols, at once.
#pragma once

#include "challenges/patrol/patrol_pool.h"
#include "ui/window_page.h"

// What is planned for one of them.
struct PatrolOnekeyData {
  const PatrolLandDT* m_PatrolLandDT = nullptr;
  int m_iCardId = 0;
  const PatrolTypeDT* m_PatrolTypeDT = nullptr;
};

class PatrolOnekeyPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  using Land = std::shared_ptr<PatrolOnekeyData>;

  void f_OnLand(Node& row, const Land& land);
  void f_BtnSelect(const Land& land);
  void f_BtnSelectType(const Land& land);
  void f_BtnSelectTime(const Land& land);
  AwardList f_GetCosts() const;
  void f_BtnBeginPatrol();
  void f_BeginPatrol();

  std::vector<Land> onekeyDatas_;
};
