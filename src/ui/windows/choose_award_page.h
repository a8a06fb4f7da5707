// Three covered cards behind a fight. The player turns one and has what it shows; then the other
// two show what else there was.
#pragma once

#include <memory>

#include "ui/ui_framwork.h"
#include "ui/windows/params.h"

class ChooseAwardPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  Handle<Node> cardAt(int index) const;
  void f_ChoseAwardClick(Node& card, const Arg& index);
  Routine f_TurnAll(int touched);
  void f_Turn(int card, const ResourceCommonDT& award);
  AwardList otherAwards() const;  // in any order
  void f_Congratulate();
  void f_BlackBGHandle();
  void f_Return();

  std::shared_ptr<const ChooseAwardParam> chooseAwardParam_;
  bool mAlreadyClick_ = false;
  bool mOverFlag_ = false;  // all has been seen
  WaitId turning_ = 0;      // the cards, from the first tap on
};
