// The rebels that the player can fight, alone or with those who have found them, and how he does in
// the crusade against them.
#pragma once

#include "challenges/rebels/rebel_army_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/slider.h"
#include "ui/ui_framwork.h"

struct CardDT;

class RebelArmy : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UpdateReddotUI() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void AskForNews();
  void ShowTotals();
  void UpdateRebel();
  void AskForFinders(const std::vector<RebelArmyPool::Ref>& rebels);
  void ShowNoRebel(bool isShown);
};

// An army on the page.
class RebelItem : public Component {
 public:
  void CreateRebelModel(const RebelArmyPoolDT& rebel);

  FIELDS(Name, Finder, HP, Kill, Model)

 private:
  Handle<Label> Name, Finder;
  Handle<Slider> HP;
  Handle<Node> Kill, Model;
  const CardDT* shown_ = nullptr;  // the hero who stands there
};
