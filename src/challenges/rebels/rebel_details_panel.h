// An army and how long it will still be there, with the two ways to attack it.
#pragma once

#include "challenges/rebels/rebel_army_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/ui_framwork.h"

// Opened through UpdateParticylars() rather than f_Open(), because an army must be chosen first.
class RebelDetailsPanel : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  // Draws the army already held, without looking it up again.
  void f_Renew() override { draw(); }
  void f_RegEvent() override;
  void f_UnregEvent() override;
  void UpdateParticylars(int64_t discovererId);

  FIELDS_AFTER(SubPanelBase, ArmyName, Particulars_Lv, Finder, Particulars_Hp, Particulars_Time,
               CresadeNum, HpSlider, ArmyPos, CommonNum, AllOutNum, Btn_Common, Btn_AllOut,
               Btn_Share, CresadeAdd)

 private:
  void draw();
  void f_UpdateTime();
  void CrusadeRebel(bool isAllOut);
  void Share();

  Handle<Label> ArmyName, Particulars_Lv, Finder, Particulars_Hp, Particulars_Time, CresadeNum;
  Handle<Slider> HpSlider;
  Handle<Node> ArmyPos, CommonNum, AllOutNum, Btn_Common, Btn_AllOut, Btn_Share, CresadeAdd;
  // Set by UpdateParticylars() alone and null if its last search found nothing. It is kept even
  // when the pool deletes the army, since the timer still reads it.
  RebelArmyPool::Ref tRebelArmy_;
  WaitId countdown_ = 0;
};
