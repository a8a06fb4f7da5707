// The daily stages on the dungeon's page, with those first that are open today.
#pragma once

#include "dungeon/daily/daily_pve_info_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/sprite.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"

// It keeps no copy of the stages, so each draw() reads the pool afresh and nothing here can go
// stale.
class DailyPvePanel : public SubPanelBase {
 public:
  void f_Open() override;
  void f_RegEvent() override;
  void f_UnregEvent() override;

  FIELDS_AFTER(SubPanelBase, grid_, item_)

 private:
  void draw();
  void f_OnDailyPveItemClick(Node& item, const DailyPveInfoPool::Ref& stage);
  // Registering and removing the listener both build their callback here, so that they name the
  // same object and method.
  ccCallback redraw() { return {this, &DailyPvePanel::draw}; }

  Handle<Node> grid_, item_;
  UIWrapComponent list_;
};

// It does not remember its stage; whoever holds changed data has to call f_UpdateByInfo again.
class DailyPveItem : public Component {
 public:
  void f_UpdateByInfo(const DailyPveInfoPoolDT& stage);

  FIELDS(tTitle, tOpenStr, LabelTimes, tImage, tRoleImage, tLockIcon, mZeroTimesTip, tAward, tCost)

 private:
  Handle<Label> tTitle, tOpenStr, LabelTimes;
  Handle<Sprite> tImage, tRoleImage;
  Handle<Node> tLockIcon, mZeroTimesTip, tAward, tCost;
};
