// The line-up: who fights, how strong each hero is, and what he wears.
#pragma once

#include "cards/card_pool.h"
#include "team/lineup/gear_places.h"
#include "ui/ui_framwork.h"

// Opened with an EM_FormationPos, or with the place that was chosen last. The pages that it opens
// read in the team pool what the player has chosen here.
class LineUpPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& position) override;
  void UI_CLOSE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void showHeads() const;
  void showHero(const CardPool::Ref& card);
  void showAttributes(CardPoolDT& card);
  void showSkills(const CardPoolDT& card);
  void showFates(const CardPoolDT& card) const;
  void showGear() const;
  std::string hint(const CardPool::Ref& card) const;

  void OnCardClick(Node& /*button*/, const Arg& position) {
    f_Choose(position.toEnum<EM_FormationPos>());
  }
  void f_Choose(EM_FormationPos position);
  void OnModelHeroClick();
  void OnEquipClick(Node& button, const Arg& place);
  bool f_GotoGear(const std::shared_ptr<TeamPoolDT>& worn, EM_EquipPart part);
  void OnStrenthMaster();
  void findEquip(EM_EquipPart part);

  // Of the chosen place; null when nobody stands there.
  std::shared_ptr<TeamPoolDT> entry() const;
  CardPool::Ref card() const;
};
