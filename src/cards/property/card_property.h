// The page of a hero: who he is, and all the ways to raise him, a tab each.
#pragma once

#include "cards/card_box.h"
#include "playerdata/role_property.h"
#include "ui/painters.h"
#include "ui/ui_framwork.h"

class CardTab;

class CardProperty : public UIFramwork {
 public:
  using BoxType = CardBox::BoxType;
  using OpenType = CardBox::OpenType;

  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;
  void UI_HOLD(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;

  // --- For its tabs ---
  const std::shared_ptr<CardPoolDT>& Card() const { return card_; }
  // His attributes without what he wears.
  const RoleProperty& Pro() const { return property_; }
  // Only looked at, by somebody who may not own him.
  bool isBook() const { return openType_ != OpenType::battleArray && openType_ != OpenType::Bag; }
  void UpdateCard();  // the hero has changed
  void f_ShowHero(bool isShown);
  // An effect around the hero.
  void f_PlayEffect(std::string_view name, float life);

 private:
  bool UI_ChangeUI(BoxType tab, bool checkSky = true);
  void UI_ChageTab(Node& /*button*/, const Arg& tab) { UI_ChangeUI(tab.toEnum<BoxType>()); }
  void askToLeaveSky(BoxType tab);
  bool isOffered(BoxType tab) const;
  bool isBusy() const;
  void stopTabs();
  CardTab& tabOf(BoxType tab) const;

  void showHero();
  void showTab(BoxType tab);
  void showTabButtons();
  void CheckRedPoint();

  void UI_Arrow(Node& button, const Arg& step);
  void UI_Chage();
  void UI_Exit();

  std::shared_ptr<CardPoolDT> card_;
  OpenType openType_ = OpenType::Bag;
  BoxType tab_ = BoxType::Intro;
  RoleProperty property_;
};
