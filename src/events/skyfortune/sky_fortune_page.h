// The wheel of fortune, and the tab of the activities that leads to it.
#pragma once

#include "ui/window_page.h"

class SkyFortuneCtl : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;

  FIELDS_AFTER(SubPanelBase, LabelTimeLeft, BtnSeeAct, Wheel)

 private:
  void OnBtnSeeActClick();

  Handle<Node> LabelTimeLeft, BtnSeeAct, Wheel;
};

class SkyFortunePage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void showRecords();
  void OnBtnSkyFortuneClick();
  void f_SetTurning(bool isTurning);
  void turn(std::vector<int> multipliers, int stake);
  void stop();
  void onLineBack();
  void showLost();
  void ShowResult(int stake);

  struct Spin {
    int stake = 0;  // 0 = there is none
    int timesBefore = 0;
  };

  bool isTurning_ = false;  // what it brings is not shown yet
  int stake_ = 0;           // of the turn that is seen; 0 = there is none
  Spin lost_;               // its answer went with the line
};
