// The way into the dungeon: maps with the chapters of the main line, of the elite and of the
// legends, and the daily stages.
#pragma once

#include "dungeon/dungeon_pool.h"
#include "ui/ui_framwork.h"

struct DungeonTab;

// Opened with the number of a tab, or with the Battle2MenuProcessParam of a fight, which leads on
// to its stage.
class DungeonChapterPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void InitRaddot() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateReddotUI() override;
  void UpdateGUI() override;

  // Its page, when the server has told of its stages; -1 = it chooses one by itself.
  void f_OpenChapter(const DungeonPool::Ref& chapter, int tollgateIdx = -1);

 private:
  void SelectBtnHandle(const DungeonTab& tab);
  void f_UpdateByDungeonType(const DungeonTab& tab);
  void onNews();
  void returnFrom(const Battle2MenuProcessParam& fight);

  const DungeonTab* tab_ = nullptr;  // that is shown
};
