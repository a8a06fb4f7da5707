// The one rule for all pages that only members of a legion see: they close when the player is one
// no more.
#pragma once

#include "ui/ui_framwork.h"

// Once, when the page is made:
//   void LegionHallPage::f_CustomAwake() {
//     f_ForMembersOnly(*this);
//     ...
//   }
void f_ForMembersOnly(UIFramwork& page);

// Closes what these pages ask or offer in windows above all others: whether the player is a member
// has changed meanwhile.
void f_DropLegionQuestions();

// On the home page: tells the player how he has lost his legion, at once or when he is back from a
// fight, and leads him out of its pages to where he came from.
class LegionWatch : public Component {
 public:
  void onCreate() override;

 private:
  void tell();
};
