// The windows that show awards. What they open with stands in ui/windows/params.h.
#pragma once

#include "ui/lists/ui_wrap_component.h"
#include "ui/ui_framwork.h"
#include "ui/windows/params.h"

// Base of those that can have a page under them which goes and comes back together with them, when
// something full-screen is opened from there.
class AwardWindow : public UIFramwork {
 public:
  void UI_HOLD(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;

 protected:
  Handle<ccUIBase> mNeedHoldUI;
};

class GainAwardShowPage : public AwardWindow {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data) override;

 private:
  void MaskCloseHandle();
};

class ItemsShowPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void OnUpdateItem(Node& row, const ResourceCommonDT& thing);

  UIWrapComponent m_contentWrapComponent;
};

class AwardGetSubPage : public AwardWindow {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& /*data*/) override { UI_CLOSE(); }  // they may have been taken

 protected:
  void f_Show(const AwardGetSubPageParam& param);

 private:
  void f_GetBtn();

  AwardGetSubPageParam mParam;
};

class PreviewBoxPage : public AwardGetSubPage {
 public:
  void UI_OPEN(const Arg& data) override;
};

class BoxGetSubPage : public AwardGetSubPage {
 public:
  void UI_OPEN(const Arg& data) override;
};
