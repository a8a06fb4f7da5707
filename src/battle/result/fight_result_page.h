// The base of all pages that tell how a fight has ended.
#pragma once

#include <vector>

#include "engine/ui/slider.h"
#include "playerdata/award.h"
#include "ui/ui_framwork.h"

// The page of a mode says what its fight brought; all the rest is the same everywhere:
//
//   class PatrolBattleFinishPage : public FightResultPage {
//     void UI_OPEN(const Arg& data) override {
//       FightResultPage::UI_OPEN(data);
//       const bool isWon = pools().m_PatrolPool->m_iIsWin > 0;
//       f_ShowResult(isWon);
//       f_ShowAwards(isWon ? awardsOfLand() : AwardList{});
//     }
//   };
//
// Its template is made of UI/Common/ResultGround and ResultLose, which offers the ways to get
// stronger.
class FightResultPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_CLOSE(const Arg& data = {}) override;
  void f_Update() override;

 protected:
  // The ids of its template, as far as they are not the usual ones.
  struct Parts {
    const char* win = "WinObj";
    const char* lose = "LoseObj";
    const char* mask = "CloseMask";  // leads home
    const char* title = "WinTitleParent";
    bool loopsDefeat = false;  // the music of a lost fight goes on and on
  };
  FightResultPage() = default;
  explicit FightResultPage(const Parts& parts) : parts_(parts) {}

  // The part for a won or a lost fight, with its music; over a won one the title, and the stars,
  // which land one after the other.
  void f_ShowResult(bool isWon, int stars = 0);
  // Experience and silver, and how far they have led to the next level: UI/Common/ResultPay.
  void f_ShowPay(int exp, int money);
  // They glitter when the last star has landed.
  void f_ShowAwards(const AwardList& awards);
  // For what else is to be seen then.
  void f_AfterStars(Callback<> step) { after(2 * stars_ + 1, std::move(step)); }

  virtual void f_Return();  // a tap on the mask

 private:
  void showStar(int index);
  void after(int steps, Callback<> step);

  Parts parts_;
  int stars_ = 0;
  std::vector<int> waiting_;  // timers, until the page closes
  Handle<Slider> levelBar_;   // goes from the experience before the fight to that of now
};

// Four ways to get stronger after a lost fight.
class LoseWays : public UIFramwork {
 public:
  void f_CustomAwake() override;
};
