// A page to try the engine with: ./run --sample
#pragma once

#include "engine/ui/figure.h"
#include "framework/ui/ui_base.h"

class SamplePage : public ccUIBase {
 public:
  void f_CustomAwake() override;
  void UI_CLOSE(const Arg& data) override;

 private:
  void addRow(int index);
  void onHero(Node& row, const Arg& index);
  void onDrum();
  void onClose();

  int beats_ = 0;
};
