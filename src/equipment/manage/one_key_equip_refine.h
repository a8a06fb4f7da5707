// Refines a piece by many levels at once, as far as the player's stones go.
#pragma once

#include "equipment/equip_pool.h"
#include "playerdata/level_walk.h"
#include "ui/ui_framwork.h"

struct OneKeyRefineParam {
  static constexpr const char* kPage = "OneKeyEquipRefine";
  EquipPool::Ref m_EquipPoolDT = {};
  ccCallback m_Callback = {};  // when it is done
};

class OneKeyEquipRefine : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& /*data*/) override { UI_CLOSE(); }  // he may have less now

 private:
  void OnLevel(int level);
  void f_Refine();

  std::shared_ptr<OneKeyRefineParam> param_;
  // Of the player's stones, the most precious first.
  std::vector<int> stones_;
  std::vector<PointItem> items_;
  std::vector<int> Consome_;  // how many of each the chosen level takes
};
