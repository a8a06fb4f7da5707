// Who has the most exploits, who has struck the hardest, and what their places bring.
#pragma once

#include "challenges/rebels/rebel_army_pool.h"
#include "engine/ui/label.h"
#include "engine/ui/touch.h"
#include "ui/ui_framwork.h"

// f_Open() starts with exploits and the panel appears only when the server has answered.
class RebelRankPanel : public SubPanelBase {
 public:
  void f_Init(UIFramwork& parentUI) override;
  void f_Open() override;

  FIELDS_AFTER(SubPanelBase, ExploitRank_Btn, DPSRank_Btn, RankAwad_Btn, Ranking, PlayerParent,
               RankAward, MyRank, AimRank, RankAwardNum, RankAwardNum2, Body1, Body2, Body3)

 private:
  void UpdateExploitRank(EM_RebelRank rank);
  // Also opens the panel and leaves the award preview.
  void draw();
  // Called again whenever details of a listed player arrive.
  void UpdateRank();
  void UpdateItem(Node& row, const CrusadeRebelRank& entry);
  void UpdateLeg();
  void AwardPreview();

  Handle<Toggle> ExploitRank_Btn;
  Handle<Node> DPSRank_Btn, RankAwad_Btn, Ranking, PlayerParent, RankAward;
  Handle<Label> MyRank, AimRank, RankAwardNum, RankAwardNum2, Body1, Body2, Body3;
  // The ranking last chosen; it is set before asking, so answers are drawn for the latest choice.
  EM_RebelRank m_RankType_ = EM_RebelRank::Exploit;
};
