// A chapter of the legion's dungeon with its four camps, and the attack on one of them.
#pragma once

#include "legion/dungeon/legion_dungeon_page.h"
#include "ui/window_page.h"

// Opened with the number of the chapter, or with the note of a fight that the player comes from.
class LegionTollgatePage : public LegionDungeonPage {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 protected:
  void f_OnAnew() override { f_ToChapters(); }

 private:
  Handle<Node> f_GetCamp(int camp) const;  // from 1
  void f_UpdateCamp(const LegionTollgatePoolDT& camp);
  void f_TollgateItemClick(int index);
  void f_OpenBoxes();
  void f_ToChapters();

  LegionDungeonPool::Ref mCurInfo;  // null = unknown
};

// Opened with Arg(camp) of the current chapter, from 1.
class LegionTollgateChallengePage : public WindowPage {
 public:
  void f_OnNewDay() override { UI_CLOSE(); }
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  void f_Challenge();

  int camp_ = 0;
};
