// The smaller pages of the dungeon: what sweeps have brought, what a first win brings, and whether
// to fight on after the day's fights.
#pragma once

#include "dungeon/dungeon_pool.h"
#include "ui/ui_framwork.h"

struct DungeonSweepPageParam {
  static constexpr const char* kPage = "DungeonSweepPage";
  std::vector<DungeonSweepResult> results;
};

// One result after the other, until all are there.
class DungeonSweepPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_CLOSE(const Arg& data = {}) override;
  void f_Update() override;

 private:
  Routine f_ShowResult(std::vector<DungeonSweepResult> results);
  static void f_UpdateByInfo(Node& row, int idx, const DungeonSweepResult& result);

  WaitId showing_ = 0;
  float targetValue_ = 0, curValue_ = 0;  // of the scroll bar, which follows
};

// The ingots of a first win, and who was beaten for them. Behind it lies the way home.
class DungeonFirstWinPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;

 private:
  void f_MaskClose();
};

struct ResetLevelWindowParam {
  static constexpr const char* kPage = "ResetLevelWindowPage";
  ccCallback m_OnConfirmCallback = {};
  Arg obj = {};  // for the callback
  int m_WasteSyceeCount = 0;
  int m_LeftFreshTimes = 0;
};

class ResetLevelWindowPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UPDATE(const Arg& /*data*/) override { UI_CLOSE(); }  // it may have been done

 private:
  void confirm();

  ResetLevelWindowParam param_;
};
