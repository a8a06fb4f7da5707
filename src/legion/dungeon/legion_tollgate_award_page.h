// The chests behind the camps of a chapter, and what lies in them.
#pragma once

#include "legion/dungeon/legion_dungeon_pool.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

// A window with a tab for each camp of a chapter, whose number opens it.
class LegionCampsPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void f_OnNewDay() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 protected:
  virtual void f_ToStart() = 0;  // another camp has been chosen

  LegionDungeonPool::Ref mCurInfo;  // null = unknown
  int mCurType = 1;                 // the camp
  const LegionTollgatePoolDT& f_GetCamp() const;
  LegionTollgateBoxes& f_GetBoxes() const;
};

class LegionTollgateAwardPage : public LegionCampsPage {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;

 protected:
  void f_ToStart() override { boxes_.f_ResetView(); }

 private:
  bool f_CheckBoxValid() const;
  void f_UpdateBox(Node& item, const LegionTollgateBox& box);
  void f_BoxClick(Node& item, const LegionTollgateBox& box);
  void f_OnFailed(int code);

  UIWrapComponent boxes_;
};

// What all of them hold, and how many of each are left.
class LegionTollgateAwardPreviewPage : public LegionCampsPage {
 public:
  void UpdateGUI() override;

 protected:
  void f_ToStart() override { awards_.f_ResetView(); }

 private:
  void f_UpdateAward(Node& item, const LegionDungeonRules::BoxAward& award);

  UIWrapComponent awards_;
};
