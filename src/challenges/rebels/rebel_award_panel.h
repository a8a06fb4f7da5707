// The awards for exploits: how far the player is on the way to each, and the way to take them.
#pragma once

#include "challenges/rebels/rebel_rules.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

class RebelAwardPanel : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;
  void f_RegEvent() override;
  void f_UnregEvent() override;

  FIELDS_AFTER(SubPanelBase, AwaedItemParent, AwardItem, OneKeyGet)

 private:
  using Award = const ExploitAwardDT*;

  void draw();
  void UpdateAwardInfo(Node& item, const Award& award);
  void GetAll();
  void GetAward(int idx);
  void OneGet(const RebelRules::AwardFlags& before) const;
  bool canGet(std::size_t place) const;

  Handle<Node> AwaedItemParent, AwardItem, OneKeyGet;
  std::vector<Award> tAward_;
  UIWrapComponent AwardWrap_;
};
