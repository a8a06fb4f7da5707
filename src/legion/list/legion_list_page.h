// The legions of this server, for a player who belongs to none: he looks for one, asks to be let
// in, or founds his own. It is the way in for members too, whom it leads on.
#pragma once

#include "legion/legion_infor.h"
#include "ui/lists/paged_view.h"
#include "ui/ui_framwork.h"

class LegionListPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

 private:
  using Ref = LegionInfor::Ref;

  void f_ShowList();
  void f_EnterLegion();
  void f_SetSearching(bool isSearching);
  void f_UpdateByInfo(Node& row, const Ref& legion);
  void f_Search();
  void f_Apply(const LegionInfoPoolDT& legion);
  void f_Disapply(const LegionInfoPoolDT& legion);
  ccCallback f_OnRefused(int text);

  PagedView<LegionInfoPoolDT> view_{
      {.itemSize = 240, .itemNum = 2, .itemExtraSize = 780, .rowColNum = 5},
      {this, &LegionListPage::f_UpdateByInfo}};
  bool isSearching_ = false;  // what was found is shown, not the list
};
