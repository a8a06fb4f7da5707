// Raises the stars of a piece of equipment: each try may bring the next one nearer.
#pragma once

#include "equipment/manage/equip_manage.h"

class EquipStarTab : public EquipTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;
  void f_Stop() override;

 private:
  // As the server numbers them, and as the template has their buttons.
  enum Payment { kUndecided, kSilver, kIngots, kFragments };

  ResourceCommonDT costOf(Payment payment) const;
  void showPayments();
  void OnPayment(Node& button, const Arg& payment);
  void UpStar_BtnUp();
  void UpStar_BtnAuto();
  void setAuto(bool isAuto);
  void f_Try();
  void OnTried(const EquipPoolDT& before);

  Payment payment_ = kUndecided;
  bool isAuto_ = false;
  bool isTrying_ = false;
  int run_ = 0;  // answers to tries of earlier ones count for nothing
};
