// The chapters of the legion's dungeon, and what is decided and earned there once a chapter.
#pragma once

#include "legion/dungeon/legion_dungeon_page.h"
#include "ui/lists/ui_wrap_component.h"
#include "ui/window_page.h"

struct LegionChapterDT;

class LegionChapterPage : public LegionDungeonPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 protected:
  void f_OnAnew() override { f_ToCurrent(); }

 private:
  using Ref = LegionDungeonPool::Ref;

  void f_ToCurrent();
  void f_ChapterItemUpdateByInfo(Node& item, const Ref& chapter);
  void f_ChapterItemClick(Node& item, const Ref& chapter);

  UIWrapComponent chapters_;
};

// An award for each chapter that the legion has passed. They are taken one after another.
class LegionChapterAwardPage : public WindowPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_OnRow(Node& row, const LegionChapterDT* const& chapter);
  void f_ChapterAwardItemClick(int chapter);

  UIWrapComponent rows_;
};

// Its chief decides which chapter comes at midnight. That counts when he closes the window.
class LegionChapterResetPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_SelectBtnClick(bool isBack);
  void f_OnCloseBtnClick();

  bool isBack_ = false;  // the same one once more
};
