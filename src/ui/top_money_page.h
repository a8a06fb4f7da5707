// The player's money at the top of a page. Pages name its kinds with UIFramwork::f_ShowMoney.
#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "framework/engine.h"

// A part of the page that shows it, so that it comes, waits and goes with that page and lies below
// the windows over it. UI/Common/FullPage has it; other templates include UI/Common/TopMoney.
class TopMoneyPage : public Component {
 public:
  void f_Show(std::vector<int> listMoneyType);
  void onCreate() override;
  void onShow() override { draw(); }

  FIELDS(grid_, item_)

 private:
  void draw();
  void drawKind(Node& item, const int& money);

  Handle<Node> grid_, item_;
  std::vector<int> listMoneyType_;
};
