// Where the player makes treasures of fragments, and wins those that are missing from others.
#pragma once

#include "playerdata/award.h"
#include "ui/ui_framwork.h"

struct TreasureDT;
struct TreasureFragmentsDT;

// Opened with a treasure or with a stack of fragments, it begins with that one; after a fight it
// goes on where the player was.
class GrabTreasurePage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateReddotUI() override;
  // However much news comes at once, it is drawn once, in the next step.
  void UpdateGUI() override { isOutdated_ = true; }
  void f_Update() override;
  void onFrame() override;

 private:
  // --- What is seen ---
  void draw();
  void showList();
  void OnShowItemData(Node& item, const TreasureDT* const& treasure);
  void showProgress();
  void showContent();
  void showFragment(const Handle<Node>& place, const TreasureFragmentsDT& fragment);

  // --- What can be done ---
  void OnTreasureIconClick(int treasure);
  void OnItemCircleClick(const ResourceCommonDT& fragment);
  void OnBtnMixClick();
  void f_Mix(int count);
  void OnBtnOpenOnKeyGrabTreasure();

  std::vector<const TreasureDT*> listNeedFixTreasure_;
  int mixTreasureCount_ = 0;  // how many of the chosen one the fragments make
  bool isOutdated_ = false;
};
