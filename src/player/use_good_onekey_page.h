// How many pills to use at once, when energy, vigour or crusade tokens have run out.
#pragma once

#include "ui/windows/count_pages.h"

// Opened with the id of the goods.
class UseGoodOnekeyPage : public CountWindow {
 public:
  void UI_OPEN(const Arg& goodId) override;
};
