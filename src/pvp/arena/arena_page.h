// The arena: the player's place and what it earns, and those whom he can challenge or sweep.
#pragma once

#include "pvp/arena/arena_pool.h"
#include "ui/ui_framwork.h"

class ArenaPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UpdateGUI() override;

 private:
  using Entry = std::shared_ptr<ArenaPoolDT>;

  void f_AskList();
  void f_OnList();
  void f_ShowSelf();
  void f_ShowArenaList();
  void f_UpdateItem(Node& item, const Entry& entry);
  void f_SelectItem(const Entry& entry);
  void f_ClickPortrait(const Entry& entry);
  void f_Challenge(const Entry& entry);
  void f_Sweep(const Entry& entry);
  void f_OnRefused(int text, int code);

  int64_t chosen_ = 0;  // the opponent who stands out
};

// "You have never stood so high": what that is worth.
class ArenaBreakAwardPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
};
