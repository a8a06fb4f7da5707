// The turntable: a light runs around its ten prizes until it stops at the one that was drawn.
#pragma once

#include "ui/window_page.h"

class TurntablePage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void showPrizes();
  void showRecords();
  void f_Draw(bool isTen);
  void begin();
  void step();
  void stop();
  void f_GetBox(int index);
  void light(int slot);

  int index_ = 0;  // the slot that is lit
  int steps_ = 0;
  bool isTurning_ = false;
  WaitId ticking_ = 0;
};
