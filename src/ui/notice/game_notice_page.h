// Shows a notice until its time is over; it may lock the game meanwhile, or end it.
#pragma once

#include <memory>

#include "net/messages/common.h"
#include "ui/ui_framwork.h"

// Opened with a shared CMsc_SC_GameNotice.
class GameNoticePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void f_Update() override;

 private:
  void onBeside();
  void f_CloseThis();
  int secondsLeft() const;
  bool closesBeside() const;  // a tap there

  std::shared_ptr<CMsc_SC_GameNotice> notice_;
};
