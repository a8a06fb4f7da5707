// The page of a hero: who he is, and all the ways to raise him, a tab each.
#pragma once

#include "cards/card_box.h"
#include "playerdata/properties/property_gain.h"
#include "ui/detail_page.h"
#include "ui/painters.h"

// How much more he has of the attributes that the page shows: hit points, attack and defences.
std::vector<PropertyGain> f_GetGrowth(const RoleProperty& before, const RoleProperty& now);

class CardProperty : public DetailPage {
 public:
  using BoxType = CardBox::BoxType;
  using OpenType = CardBox::OpenType;

  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;
  ResourceCommonDT f_Thing() const override;

  // --- For its tabs ---
  const std::shared_ptr<CardPoolDT>& Card() const { return card_; }
  // His attributes without what he wears.
  const RoleProperty& Pro() const { return property_; }
  // The same as they would be if he had changed like this.
  RoleProperty f_ProIf(const std::function<void(CardPoolDT& hero)>& change) const;
  // Only looked at, by somebody who may not own him.
  bool isBook() const { return openType_ != OpenType::battleArray && openType_ != OpenType::Bag; }
  void UpdateCard();  // the hero has changed
  void f_ShowHero(bool isShown);

 private:
  bool f_IsOffered(int tab) const override;
  bool f_MayLeaveFor(int tab) override;
  bool f_AskToLeave(ccCallback go);
  void f_OnTab() override;
  BoxType tab() const { return static_cast<BoxType>(f_Tab()); }

  void showHero();
  void showStars();  // once he is far enough for them
  void CheckRedPoint();

  void UI_Arrow(Node& button, const Arg& step);
  void f_Step(int step);
  void UI_Chage();
  void UI_Exit();

  std::shared_ptr<CardPoolDT> card_;
  OpenType openType_ = OpenType::Bag;
  RoleProperty property_;
};
