// Refines a piece of equipment with stones: as long as a button is held, or many levels at once.
#pragma once

#include "equipment/manage/equip_manage.h"
#include "equipment/refine_draft.h"

// The server hears of the stones when the next level is reached, a little after the button was let
// go, and when the player leaves.
class EquipRefineTab : public EquipTab {
 public:
  void f_CustomAwake() override;
  void UpdateGUI() override;
  void f_Stop() override;
  void f_Forget() override;

 private:
  LevelNeed need() const;
  void OnStone(Node& button, const Arg& isPressed, const Arg& stone);
  void f_Hold(int stone, const Handle<Node>& place);
  void useStones();
  void f_Send(Callback<> then = {});
  void OnRefined(int levelBefore);
  void OnRefused(const Arg& code);
  void OneKeyRefine();

  RefineDraft draft_;
  bool isSending_ = false;
  // The stone whose button is held, where that is, and how many of them that has used.
  int held_ = 0;
  Handle<Node> place_;
  int used_ = 0;
};
