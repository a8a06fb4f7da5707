// The gifts for reaching levels, what each level opens, and the way there.
#pragma once

#include "activities/gifts/rank_gift_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

// Keeps one chosen level and two wrapped lists, with one item callback given a level and the other
// a gift row. The rows arrive as pointers to const, so the page reads them without owning them.
class RankGiftPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UI_UPDATE(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void OnLevel(Node& item, const int& level);
  void OnLevelItemClick(int level);
  void OnGift(Node& item, const RankGiftDT* const& gift);
  void OnBtnGetClick(const RankGiftDT& gift);
  void OnBtnLvUp();
  void drawTime();

  int currentSelectLevel_ = 0;
  UIWrapComponent levels_, gifts_;
};
