// The tactics: ten of them on a circle that turns with each study, and the heroes who fight by
// them.
#pragma once

#include "dungeon/training/tarining_and_tactical_pool.h"
#include "engine/ui/label.h"
#include "ui/ui_framwork.h"

// A tactic on the circle, which is dragged to a hero.
class TacticalItem : public Component {
 public:
  void f_Show(int tactic);                   // with its level
  void f_ShowDesc(const std::string& desc);  // for a moment
  void f_HideDesc();
  bool f_IsDescShown() const { return SkillDesc->active(); }

  FIELDS(SkillIcon, SkillName, SkillDesc, SkillLabel)

 private:
  Handle<Node> SkillIcon, SkillDesc;
  Handle<Label> SkillName, SkillLabel;
  WaitId hiding_ = 0;
};

class TacticalPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;
  void f_Update() override;
  void UpdateGUI() override;

 private:
  void UpdateMain();

  // --- Heroes ---
  void UpdateCardSkill();
  void Btn_OpenTeam(int place);
  int f_GetSkillPos(const Node& item) const;  // the place below it, or kNone
  void f_SetSkill(int place, int tactic);

  // --- The circle ---
  void UpdateCricleOut();
  void UpdateSkill();
  void placeItems();
  Vec3 pointOf(int tactic) const;  // on the circle, for its item
  void Btn_Drag(Node& item, bool isPressed, int tactic);

  // --- Studies ---
  void UpdateGoods();
  void Btn_Study();
  Routine StudySuc();

  std::vector<Handle<TacticalItem>> items_;
  int shownStudies_ = 0;     // on the circle
  bool isStudying_ = false;  // until the circle lies still again
  bool isTurning_ = false;
};
