// Counts which treasures of the bag lead another one to a level of the player's choice.
#pragma once

#include "equipment/treasure_pool.h"
#include "ui/ui_framwork.h"

struct OneKeyTransureUpLvParam {
  static constexpr const char* kPage = "OneKeyTransureUpLv";
  TreasurePool::Ref m_TreasurePoolDT = {};
  ccCallback m_ccCallback = {};  // when the page closes
};

class OneKeyTransureUpLv : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& /*data*/) override { UI_CLOSE(); }  // he may have less now

 private:
  void UpdateConsume();
  void ClosePage();

  std::shared_ptr<OneKeyTransureUpLvParam> param_;
};
