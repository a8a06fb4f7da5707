// The strengthen masters of a hero: what he gains because all that he wears has got so far, and
// what is missing for more.
#pragma once

#include "tables/equipment/master.h"
#include "team/team_pool_dt.h"
#include "ui/ui_framwork.h"

// Of the hero who is chosen on the line-up page.
class StrengthenMasterPage : public UIFramwork {
 public:
  void f_CustomAwake() override;
  void UI_OPEN(const Arg& data) override;
  void UI_UNHOLD(const Arg& data) override;
  void UpdateGUI() override;

 private:
  struct Piece;

  int levelOf(EM_Master master) const;  // -1 when the hero does not wear all that counts
  std::vector<Piece> pieces() const;
  void OnPiece(Node& item, const Piece& piece);
  void showMaster(const char* block, int level, const MasterDT* row, const std::string& hint);
  void f_Goto(const Piece& piece);  // to the tab where it can be improved
  void OnMaster(Node& button, const Arg& master);

  std::shared_ptr<TeamPoolDT> wearer_;
  EM_Master master_ = EM_Master::EquipIntensify;
};
