// Where the heroes of the line-up stand in a fight: the player drags them to their places.
#pragma once

#include "team/cloth_array_data.h"
#include "ui/ui_framwork.h"

// A window. The server is told of each change at once: however it is left, they stand there.
class ClothArrayPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;  // as the server has it

 private:
  void f_Save();
  void f_Leave();

  ClothArrayData::Array heroes_{};  // by where they stood when the page opened
};
