// A button for some stages and for each place where fights are, to watch one right away:
// tests/flows/battle/battle.flow takes their pictures.
#pragma once

#include "ui/ui_framwork.h"

class FightGallery : public UIFramwork {
 public:
  void f_CustomAwake() override;
};
